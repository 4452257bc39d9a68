namespace client.ui.windows;

// Windows shown without a predecessor: nothing is closed and nobody is told.
public sealed partial class WindowManager
{
    /// <summary>Shows the base window as soon as the scene has settled.</summary>
    [Given]
    public Steps ShowFirstWindowDelayed()
    {
        yield return Wait.Frame;
        yield return Wait.Frame;
        ShowWindow(BaseWindow);
    }

    [Given] public Steps AnimateWindow(Window to) => ShowAlone(to, false);

    [Given] public Steps AnimateWindowBack(Window to) => ShowAlone(to, true);

    private Steps ShowAlone(Window to, bool back)
    {
        upcomingWindow = to;
        IsGoingBack |= back;
        if (back) Activate(to);
        else Open(to, true);
        PutInFront(to);
        yield return Wait.Frame;
        upcomingWindow = null;
        if (back) IsGoingBack = false;
    }
}
