namespace client.ui.account;

// How the login window looks.
public sealed partial class LoginWindow
{
    private const float Width = 460, Inner = 372;

    public Button FacebookButton = null!, GoogleButton = null!, UsernameButton = null!, RegisterButton2 = null!;
    public Throbber FacebookThrobber = new(), GoogleThrobber = new();

    /// <summary>The choice of a method, and the form for name and password.</summary>
    public Node MethodChoosePanel = null!, CredentialsPanel = null!;

    public Button BackToMethodButton = null!, LoginButton = null!, ForgotPassButton = null!, RegisterButton = null!;
    public Field UsernameField = null!, PasswordField = null!;
    public Node LoadingPanel = null!;
    public Node BetweenLinks = null!;
    public Group FormPanel = new();
    public Label LoginNotesText = null!;

    /// <summary>Where debugging traffic goes; seen only with a developer's setting.</summary>
    public Node DeveloperPanel = null!;

    public TextInput DeebugHost = null!, DeebugPort = null!;

    public TextInput UsernameInput => UsernameField.Input;
    public TextInput PasswordInput => PasswordField.Input;

    protected override void Build()
    {
        ID = WindowID.Login;
        HeaderSettings.IsHeaderVisible = false;
        var plate = Kit.Plate(BuildMethods(), BuildForm()).Size(Width, 0).At(Edge.Top, 0, 196);
        plate.Node.Add(new RowColumn { Vertical = true, Stretch = true, Padding = new Padding(44, 34, 44, 34) });
        Compose(
            new WallLamps(),
            Box(Signboard.Wide(), plate).OnStage(),
            DeveloperPanel = Row(8, DeebugHost = Input("host").Size(200, 50), DeebugPort = Input("port").Size(90, 50)).Size(300, 50)
                .At(Edge.BottomRight, 16, 16).Show(false));
    }

    private Node BuildMethods() => MethodChoosePanel = Column(12,
        Kit.Title().Key("login", "WELCOME").Align(Edge.Centre).Size(0, 38),
        Space(2),
        UsernameButton = Method("icons/user", OpenForm, "BTN_WITH_NAME").Look("brass"),
        FacebookButton = Method("icons/friends", LoginWithFacebook, "BTN_WITH_FACEBOOK", FacebookThrobber),
        GoogleButton = Method("icons/globe", LoginWithGoogle, "BTN_WITH_GOOGLE", GoogleThrobber),
        Kit.Flourish(Inner),
        RegisterButton2 = Kit.FlatButton("…", ShowRegisterWindow).Key("login", "BTN_REGISTER")).Fill();

    private Node BuildForm()
    {
        CredentialsPanel = Column(0,
            Box(
                BackToMethodButton = Kit.FlatIcon("icons/back", ShowMethods).Size(44, 48).At(Edge.Left, -8),
                Kit.Title().Key("login", "TITLE").At(Edge.Centre)).Size(0, 48),
            Space(24),
            UsernameField = Kit.Field().Key("login", "USERNAME_LABEL"),
            Space(16),
            PasswordField = Kit.Field().Key("login", "PASSWORD_LABEL"),
            Space(26),
            LoginButton = Kit.MainButton("…", Login),
            Space(10),
            Row(0, ForgotPassButton = Link("BTN_FORGOT", ShowForgotPassword), BetweenLinks = Space(),
                RegisterButton = Link("BTN_REGISTER", ShowRegisterWindow)).Align(Edge.Centre).Size(0, 48),
            LoginNotesText = Kit.Note().Key("login", "NEWCOMER").Wrap(Inner).Align(Edge.Centre)).Fill();
        CredentialsPanel.Add(FormPanel);
        ForgotPassButton.Text!.Bold = false;
        RegisterButton.Text!.Color = RegisterButton2.Text!.Color = Look.Brass;
        LoginButton.Compose(LoadingPanel = Row(12, new Throbber().Size(30, 30), Kit.Strong().In(Look.BrassLight).Key("login", "LOGGING_IN"))
            .Apart().Show(false));
        // An empty name keeps the keyboard: the second Enter for the log-out leads nowhere.
        UsernameInput.Key("login", "FIELD_USERNAME").OnEnter(OpenForm);
        PasswordInput.For(TextKind.Password).Key("login", "FIELD_PASSWORD").OnEnter(Login);
        return CredentialsPanel;
    }

    private static Button Method(string icon, Action click, string key, Throbber? throbber = null)
    {
        var button = Button("…", click).Icon(icon).Size(0, 56).Key("login", key);
        button.Text!.Size = 18;
        if (throbber != null) button.Compose(throbber.Size(34, 34).At(Edge.Right, 12).Apart().Show(false));
        return button;
    }

    private static Button Link(string key, Action click) =>
        Kit.FlatButton("…", click).Key("login", key).Pad(4, 0, 4, 0);
}
