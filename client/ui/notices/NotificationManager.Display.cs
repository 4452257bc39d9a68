using Gift = client.ui.notices.QueenNotification;

namespace client.ui.notices;

// One notice after another comes, stays a while, and goes.
public sealed partial class NotificationManager
{
    private string? currentStackKey = "";

    // A newer text for the notice on the screen, until it stands there.
    private Wording? stackReplace;
    private bool skipCurrentNotification;

    // What had to make way before it could be read comes again.
    private Notification? unread;

    private static bool IsWelcome => MayShow() && WindowManager.instance is not { HoldsNotices: true };

    // At the end of the frame, so that it goes with the window.
    void IMoves.Move() => NotificationObject.Place(WindowManager.instance is { IsInGame: true });

    private Steps Display()
    {
        var isOn = false;
        while (true)
        {
            if (unread == null && displayedNotifications.Count == 0 || !IsWelcome)
            {
                if (isOn) yield return Wait.For(FadeOut());
                isOn = false;
                yield return Wait.Frame;
                continue;
            }
            var notice = unread ?? displayedNotifications.Dequeue();
            unread = null;
            stackReplace = null;
            NotificationObject.Show().Put(notice);
            if (notice is not Gift) currentStackKey = notice.StackKey;
            if (!isOn) yield return Wait.For(Fade(0, 1, () => IsWelcome));
            isOn = true;
            yield return Wait.For(Stay(notice));
        }
    }

    private Steps Stay(Notification notice)
    {
        var duration = (notice as Gift)?.Duration ?? DisplayDuration;
        if (IsWelcome) NotificationObject.fader.Alpha = 1;
        var (words, start) = (notice.Words, Clock.Now);
        while (Clock.Now - start < duration && !skipCurrentNotification && IsWelcome)
        {
            yield return Wait.Frame;
            if (stackReplace is { } newer)
            {
                (words, start, stackReplace) = (newer, Clock.Now, null);
                NotificationObject.SetText(words.Text);
            }
            if (!IsCovered) continue;
            // It stays with the panel, while the time that it tells runs on.
            if ((int)start != (int)Clock.Now) NotificationObject.SetText(words.Text);
            start = Clock.Now;
        }
        if (!skipCurrentNotification && !IsWelcome && Clock.Now - start < ReadingTime) unread = notice;
        skipCurrentNotification = false;
        currentStackKey = "";
        yield return Wait.Frame;
    }

    private Steps FadeOut()
    {
        yield return Wait.For(Fade(1, 0, () => IsWelcome));
        NotificationObject.Show(false);
        currentStackKey = "";
        skipCurrentNotification = false;
    }

    private Steps Fade(float from, float to, Func<bool> goesOn)
    {
        var start = Clock.Now;
        for (var part = 0f; part < 1 && goesOn(); part = (float)(Clock.Now - start) / FadeDuration)
        {
            NotificationObject.fader.Alpha = from + (to - from) * part;
            yield return Wait.Frame;
        }
        if (goesOn()) NotificationObject.fader.Alpha = to;
    }
}
