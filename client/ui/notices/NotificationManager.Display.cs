using Gift = client.ui.notices.QueenNotification;

namespace client.ui.notices;

// One notice after another comes, stays a while, and goes.
public sealed partial class NotificationManager
{
    // Of the notice on the screen, until it begins to go.
    private string? currentStackKey = "";

    // A newer word for it, and since when the player can read the latest.
    private Notification? stackReplace;
    private double stackStart;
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
            NotificationObject.Show().Put(notice);
            currentStackKey = notice.StackKey;
            if (!isOn) yield return Wait.For(Fade(0, 1, () => IsWelcome));
            isOn = true;
            yield return Wait.For(Stay(notice));
        }
    }

    private Steps Stay(Notification notice)
    {
        var duration = (notice as Gift)?.Duration ?? DisplayDuration;
        if (IsWelcome) NotificationObject.fader.Alpha = 1;
        var written = stackStart = Clock.Now;
        while (Clock.Now - stackStart < duration && !skipCurrentNotification && IsWelcome)
        {
            yield return Wait.Frame;
            if (IsCovered) stackStart = Clock.Now;
            // The time that it tells runs on, and the language may change.
            if (stackReplace == null && (int)written == (int)Clock.Now) continue;
            (notice, stackReplace, written) = (stackReplace ?? notice, null, Clock.Now);
            NotificationObject.SetText(notice);
        }
        if (!skipCurrentNotification && !IsWelcome && Clock.Now - stackStart < ReadingTime) unread = stackReplace ?? notice;
        stackReplace = null;
        skipCurrentNotification = false;
        currentStackKey = "";
        yield return Wait.Frame;
    }

    private Steps FadeOut()
    {
        yield return Wait.For(Fade(1, 0, () => IsWelcome));
        NotificationObject.Show(false);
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
