namespace client.shell;

/// <summary>
/// Where the page around a browser build would hand over its player; on a desktop
/// only the state of the login is kept.
/// </summary>
public sealed class BrowserBridge : Singleton<BrowserBridge>
{
    public enum LoginState { WaitingForUser, WaitingForServer, Success, Failed }

    public LoginState state { get; private set; }

    /// <summary>The page may hand over tokens.</summary>
    public bool RecevingTokens { get; set; }

    [Given]
    public void SetLoginToken(string? token)
    {
        if (string.IsNullOrEmpty(token))
        {
            state = LoginState.WaitingForUser;
            return;
        }
        state = LoginState.WaitingForServer;
        RecevingTokens = false;
        LoginController.Instance.LoginWithToken(token);
    }

    /// <summary>The page is seen again: the table has moved on meanwhile.</summary>
    [Given]
    public void OnVisibilityChange(string visibility)
    {
        if (visibility == "visible") Screens.RedrawTable();
    }

    [Given] public void SetBackground(bool inBackground) { }
    [Given] public void OpenBrowserPopup(string url) { }

    public void LoginSuccessful() => state = LoginState.Success;
    public void LoginFailed(string msg) => state = LoginState.Failed;
    [Given] public void LoggedOut() => state = LoginState.WaitingForUser;
}
