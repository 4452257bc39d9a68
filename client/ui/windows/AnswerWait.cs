namespace client.ui.windows;

/// <summary>
/// Keeps the waiting sign up from a window's request until its answer, but not for
/// ever. End it when the window goes.
/// </summary>
public sealed class AnswerWait
{
    private Routine? patience;

    public bool IsWaiting => patience != null;

    /// <returns>Runs as long as this very wait does, so that a late answer to an
    /// earlier request can be told apart.</returns>
    public Routine Begin(Window window, Action timedOut)
    {
        End();
        WindowManager.Instance.ShowLoading(true);
        return patience = window.After(Requests.Timeout, () =>
        {
            timedOut();
            End();
        });
    }

    /// <summary>Without a wait it leaves the sign alone, which may be another window's.</summary>
    public void End()
    {
        if (patience == null) return;
        patience.Stop();
        patience = null;
        WindowManager.Instance.ShowLoading(false);
    }
}
