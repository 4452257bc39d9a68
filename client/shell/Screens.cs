using client.games.poker;
using client.lobby.rewards;
using client.ui.notices.alerts;

namespace client.shell;

/// <summary>
/// What the shell asks of the windows. At the very start there are none yet, and in a test there may never be any; the shell
/// works all the same.
/// </summary>
internal static class Screens
{
    private const int TextsAFrame = 100;

    private static WindowManager? Windows => WindowManager.instance;

    private static LoginWindow? LoginWindow => Windows?.GetWindow(WindowID.Login) as LoginWindow;

    /// <summary>The player has tables open.</summary>
    public static bool HasTables => MultiTable.instance is { EntryCount: > 0 };

    public static void MessageBox(string text) => Windows?.MessageBox(text);

    public static void Toast(string text) => NotificationManager.instance?.AddNotification(text);

    public static void ShowLoading(bool show) => Windows?.ShowLoading(show);

    public static void HideAllWindows() => Windows?.HideAllWindows();

    /// <summary>The current window asks for everything anew, and keeps what the player did in it.</summary>
    public static void ReactivateWindow() => Windows?.Refresh();

    public static void ShowTables() => Windows?.ShowWindow(WindowID.MultiTable);

    /// <summary>Draws the whole table anew, if that is what the player looks at.</summary>
    public static void RedrawTable() => (Windows?.CurrentWindow as PokerGameWindow)?.ReRenderState();

    /// <summary>Closes the views of all tables; none of them holds a reward back any more.</summary>
    public static void Cleanup()
    {
        MultiTable.instance?.ClearGamesOnDisconnect();
        ChestPanel.instance?.EnableAutoShow();
        JackpotPanel.instance?.EnableAutoShow();
    }

    /// <summary>A login that happens by itself repeats what the player has read before.</summary>
    public static void SkipLoginMessages(bool skip) => AlertManager.SkipLoginMessages = skip;

    public static void ShowLogin()
    {
        // At once: a side menu that is just sliding in would stay, and lead past the login.
        Windows?.MenuBar.CloseImmediate();
        Windows?.ShowLoading(false);
        Windows?.ShowWindow(WindowID.Login);
        LoadingScreen.instance?.OnLoginError();
        LoginWindow?.ResetWindow();
    }

    public static void ShowLoginFailed()
    {
        Windows?.ShowWindow(WindowID.Login);
        LoginWindow?.ResetWindow();
        LoadingScreen.instance?.LoginFailed();
    }

    /// <summary>The first login of the start comes through the loading screen.</summary>
    public static void ShowLobby(bool first)
    {
        if (first) LoadingScreen.instance?.LoginSuccessful();
        else Windows?.ShowWindow(WindowID.GameChooser);
    }

    public static void ShowSocialUsername() => Windows?.ShowWindow(WindowID.RegisterSocialUsername);

    /// <summary>The loading screen tells that there is no connection, and offers to try again.</summary>
    public static void FatalError(string message)
    {
        Log.Error(message);
        LoadingScreen.instance?.FatalError(message);
    }

    public static void HideError() => LoadingScreen.instance?.HideError();

    public static void ShowUpdatePrompt(Action onDownload, Action onSkip) => LoadingScreen.instance?.ShowUpdatePrompt(onDownload, onSkip);

    public static void ShowForcedUpdatePrompt(Action onDownload) => LoadingScreen.instance?.ShowForcedUpdatePrompt(onDownload);

    /// <summary>Writes the texts on the screen anew, over some frames.</summary>
    public static Steps LocalizeSlow()
    {
        foreach (var texts in Scenes.All<UILocalizationDatabase>())
        {
            yield return Wait.For(texts.LocalizeSlow(TextsAFrame));
            yield return Wait.Frame;
        }
    }
}
