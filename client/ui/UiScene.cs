namespace client.ui;

/// <summary>What the windows' frame and the screens before the lobby bring into the scenes.</summary>
public static class UiScene
{
    /// <summary>First of all, for every window registers with the manager.</summary>
    public static readonly Func<IHasNode>[] Intro =
    [
        () => new WindowManager(),
        () => new AlertManager(),
        () => new NotificationManager(),
        () => new InGameMenu(),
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
}
