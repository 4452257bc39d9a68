namespace client.ui.windows;

/// <summary>
/// Keeps the waiting sign up from a window's request until that has ended, which <see cref="Requests.Ask"/> promises. End it when
/// the window goes, too.
/// </summary>
public sealed class AnswerWait
{
    public bool IsWaiting { get; private set; }

    public void Begin()
    {
        IsWaiting = true;
        WindowManager.Instance.ShowLoading(true);
    }

    /// <summary>Without a wait it leaves the sign alone, which may be another window's.</summary>
    public void End()
    {
        if (!IsWaiting) return;
        IsWaiting = false;
        WindowManager.Instance.ShowLoading(false);
    }
}
