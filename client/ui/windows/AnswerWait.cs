namespace client.ui.windows;

/// <summary>
/// Keeps the waiting sign up from a window's request until that has ended, which <see cref="Requests.Ask"/> promises. Each
/// window has one, which ends with it. The sign stays for as long as anybody else waits.
/// </summary>
public sealed class AnswerWait
{
    public bool IsWaiting => WindowManager.instance?.IsAwaited(this) == true;

    public void Begin() => Show(true);

    public void End() => Show(false);

    /// <param name="isLong">The answer takes its time, and the sign says so.</param>
    public void Show(bool on, bool isLong = false) => WindowManager.instance?.Await(this, on, isLong);
}
