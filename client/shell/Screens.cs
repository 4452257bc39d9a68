namespace client.shell;

/// <summary>
/// What the shell asks of the windows. At the very start there are none yet, and in a test there may never be any; the shell
/// works all the same.
/// </summary>
internal static class Screens
{
    /// <summary>The player has tables open.</summary>
    public static bool HasTables => false;

    public static void MessageBox(string text) { }

    public static void Toast(string text) { }

    public static void ShowLoading(bool show) { }

    public static void HideAllWindows() { }

    /// <summary>The current window asks for everything anew.</summary>
    public static void ReactivateWindow() { }

    public static void ShowTables() { }

    public static void RedrawTable() { }

    /// <summary>Closes the views of all tables.</summary>
    public static void ForgetTables() { }

    /// <summary>Closes the views of all tables; chests and jackpots show themselves again.</summary>
    public static void ForgetGames() { }

    /// <summary>A login that happens by itself repeats what the player has read before.</summary>
    public static void SkipLoginMessages(bool skip) { }

    public static void ShowLogin() { }

    public static void ShowLoginFailed() { }

    /// <summary>The first login of the start comes through the loading screen.</summary>
    public static void ShowLobby(bool first) { }

    public static void ShowSocialUsername() { }

    /// <summary>The loading screen tells that there is no connection, and offers to try again.</summary>
    public static void FatalError(string message) { }

    public static void HideError() { }

    public static void ShowUpdatePrompt(Action onDownload, Action onSkip) { }

    public static void ShowForcedUpdatePrompt(Action onDownload) { }

    /// <summary>Writes the texts on the screen anew, over some frames.</summary>
    public static Steps LocalizeSlow() { yield break; }
}
