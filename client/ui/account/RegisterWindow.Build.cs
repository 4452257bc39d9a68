namespace client.ui.account;

// How the registration looks: two columns on the sheet, and a member's card where
// the brand's questions leave room for it.
public sealed partial class RegisterWindow
{
    private const float FieldWidth = 344;

    public Field EmailField = null!, UsernameField = null!, PasswordField = null!, PasswordConfirmField = null!, CouponField = null!;
    public MemberCard Card = new();
    public Toggle AcceptTerms = null!, SubscribeNewsletter = null!;
    public Button RegisterButton = null!, TermsButton = null!;
    public Node NewsletterLine = null!, LoadingPanel = null!;

    protected override void Build()
    {
        ID = WindowID.Register;
        HeaderSettings.IsProfileVisible = false;
        var left = Column(14,
            UsernameField = Entry("USERNAME_LABEL"), PasswordField = Entry("PASSWORD_LABEL"),
                PasswordConfirmField = Entry("PASSWORD_CONFIRM_LABEL")).Align(Edge.TopLeft);
        var right = Column(14,
            Card, EmailField = Entry("EMAIL_LABEL"), CouponField = Entry("COUPON_LABEL"),
            Line(AcceptTerms = Toggle(), "ACCEPT_TERMS"),
            NewsletterLine = Line(SubscribeNewsletter = Toggle(), "NEWSLETTER")).Align(Edge.TopLeft);
        Compose(Kit.Sheet(Kit.Title("", 46).Key("login", "REGISTER_TITLE"), Box(
            left.Size(FieldWidth, 388).At(Edge.TopLeft),
            right.Size(FieldWidth, 388).At(Edge.TopRight),
            Row(56,
                TermsButton = Button("…", TermsAndConditions).Key("login", "BTN_TERMS").Size(FieldWidth, 56),
                RegisterButton = Kit.MainButton("…", Register).Key("login", "BTN_CREATE").Grow()).Size(744, 56).At(Edge.Bottom),
            LoadingPanel = Box(new Throbber().Size(64, 64).At(Edge.Centre)).Show(false))));
        PasswordField.Input.Kind = PasswordConfirmField.Input.Kind = TextKind.Password;
        EmailField.Input.Kind = TextKind.Email;
        var waiting = Picture("").In(Look.Night850.WithAlpha(0.7f)).Stretch();
        LoadingPanel.Holding(waiting);
        waiting.Node.Index = 0;
    }

    private static Field Entry(string key) => Kit.Field("", "", FieldWidth).Key("login", key);

    private static Node Line(Toggle toggle, string key) =>
        Row(14, toggle, Kit.Line().Key("login", key)).Align(Edge.Left).Size(FieldWidth, 40);
}
