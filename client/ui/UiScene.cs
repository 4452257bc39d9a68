namespace client.ui;

/// <summary>What the windows' frame and the screens before the lobby bring into the scenes.</summary>
public static class UiScene
{
    private const int TextsAFrame = 100;

    /// <summary>First of all, for every window registers with the manager.</summary>
    public static readonly Func<IHasNode>[] Intro =
    [
        () => new WindowManager(),
        () => new AlertManager(),
        () => new NotificationManager(),
        () => new DemoNotice(),
    ];

    public static readonly Func<IHasNode>[] Menu =
    [
        () => new LoginWindow(),
        () => new RegisterWindow(),
        () => new RegisterSocialUsernameWindow(),
        () => new ForgotPasswordWindow(),
        () => new SettingsWindow(),
        () => new NotificationWindow(),
    ];

    private static WindowManager? Windows => WindowManager.instance;

    /// <summary>What the windows do for the shell. They may not be there yet.</summary>
    public static void Register()
    {
        Look.Wear();
        Screens.AreUp = () => Windows != null;
        Screens.MessageBox = text => Windows?.MessageBox(text);
        Screens.Toast = (text, key) => NotificationManager.instance?.AddNotification(text, key: key);
        Screens.WithdrawToast = key => NotificationManager.instance?.Withdraw(key);
        Screens.HideAllWindows = () => Windows?.HideAllWindows();
        Screens.ReactivateWindow = () => Windows?.Refresh();
        Screens.SkipLoginMessages = skip => AlertManager.SkipLoginMessages = skip;

        Screens.ShowLogin = ShowLogin;
        Screens.ShowLoginFailed = ShowLoginFailed;
        Screens.ShowLobby = ShowLobby;
        Screens.OfferAccount = OfferAccount;
        Screens.ShowSocialUsername = () => Windows?.ShowWindow(WindowID.RegisterSocialUsername);

        Screens.FatalError = FatalError;
        Screens.HideError = () => LoadingScreen.instance?.HideError();
        Screens.ShowUpdatePrompt = (download, skip) => LoadingScreen.instance?.ShowUpdatePrompt(download, skip);
        Screens.ShowForcedUpdatePrompt = download => LoadingScreen.instance?.ShowForcedUpdatePrompt(download);

        Screens.Localize = Localize;
        Screens.LocalizeSlow = LocalizeSlow;
    }

    private static void ShowLogin()
    {
        // At once: a side menu that is just sliding in would stay, and lead past the login.
        Windows?.MenuBar.CloseImmediate();
        if (Windows?.CurrentWindow?.ID != WindowID.Login) Windows?.KeepOnlyMessages();
        Windows?.ShowWindow(WindowID.Login);
        LoadingScreen.instance?.OnLoginError();
        ResetLogin();
    }

    private static void ShowLoginFailed()
    {
        Windows?.ShowWindow(WindowID.Login);
        ResetLogin();
        LoadingScreen.instance?.LoginFailed();
    }

    private static void OfferAccount(string name) => Windows?.PromptYesNo(
        Localized.Get("login", "ERROR_USERNAME_UNKNOWN", new LParams { ["name"] = name }),
        Localized.Get("login", "BTN_REGISTER"), Localized.Get("generic", "RETRY"), () => ShowRegistration(name),
        () => LoginForm?.UsernameInput.Edit());

    private static void ShowRegistration(string name)
    {
        if (Windows?.GetWindow(WindowID.Register) is RegisterWindow form) form.WantedName = name;
        Windows?.ShowWindow(WindowID.Register);
    }

    private static LoginWindow? LoginForm => Windows?.GetWindow(WindowID.Login) as LoginWindow;

    private static void ResetLogin() => LoginForm?.ResetWindow();

    // The first login of the start comes through the loading screen.
    private static void ShowLobby(bool first)
    {
        if (first) LoadingScreen.instance?.LoginSuccessful();
        else Windows?.ShowWindow(WindowID.GameChooser);
    }

    private static void FatalError(string reason)
    {
        Log.Error(reason);
        LoadingScreen.instance?.FatalError(reason);
    }

    private static void Localize()
    {
        foreach (var texts in Scenes.All<UILocalizationDatabase>()) texts.Localize();
    }

    private static Steps LocalizeSlow()
    {
        foreach (var texts in Scenes.All<UILocalizationDatabase>())
        {
            yield return Wait.For(texts.LocalizeSlow(TextsAFrame));
            yield return Wait.Frame;
        }
    }
}
