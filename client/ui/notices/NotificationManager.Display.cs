using Gift = client.ui.notices.QueenNotification;

namespace client.ui.notices;

// One notice after another comes, stays a while, and goes.
public sealed partial class NotificationManager
{
    private string? currentStackKey = "";
    private string stackReplace = "";
    private double stackStart;
    private bool skipCurrentNotification;

    protected override void OnFrame() => NotificationObject.Place(WindowManager.instance is { IsInGame: true });

    private Steps Display()
    {
        var isOn = false;
        while (true)
        {
            if (displayedNotifications.Count == 0 || !MayShow())
            {
                if (isOn) yield return Wait.For(FadeOut());
                isOn = false;
                yield return Wait.Frame;
                continue;
            }
            var notice = displayedNotifications.Dequeue();
            NotificationObject.Show().Put(notice);
            if (notice is not Gift) currentStackKey = notice.StackKey;
            if (!isOn) yield return Wait.For(Fade(0, 1, () => true));
            isOn = true;
            yield return Wait.For(Stay((notice as Gift)?.Duration ?? DisplayDuration));
        }
    }

    private Steps Stay(float duration)
    {
        NotificationObject.fader.Alpha = 1;
        var start = Clock.Now;
        while (Clock.Now - start < duration && !skipCurrentNotification && MayShow())
        {
            yield return Wait.Frame;
            if (Covering.Exists(static covers => covers())) start = Clock.Now;
            else if (start < stackStart)
            {
                NotificationObject.SetText(stackReplace);
                (start, stackStart) = (stackStart, 0);
            }
        }
        skipCurrentNotification = false;
        yield return Wait.Frame;
    }

    private Steps FadeOut()
    {
        yield return Wait.For(Fade(1, 0, MayShow));
        NotificationObject.Show(false);
        currentStackKey = "";
    }

    private Steps Fade(float from, float to, Func<bool> goesOn)
    {
        var start = Clock.Now;
        for (var part = 0f; part < 1 && goesOn(); part = (float)(Clock.Now - start) / FadeDuration)
        {
            NotificationObject.fader.Alpha = from + (to - from) * part;
            yield return Wait.Frame;
        }
        NotificationObject.fader.Alpha = to;
    }
}
