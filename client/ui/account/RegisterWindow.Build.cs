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
    public Group Form = new();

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
        var form = Box(
            left.Size(FieldWidth, 388).At(Edge.TopLeft),
            right.Size(FieldWidth, 388).At(Edge.TopRight),
            Row(56,
                TermsButton = Button("…", TermsAndConditions).Key("login", "BTN_TERMS").Size(FieldWidth, 56),
                RegisterButton = Kit.MainButton("…", Register).Key("login", "BTN_CREATE").Grow()).Size(744, 56).At(Edge.Bottom));
        form.Add(Form);
        Compose(Kit.Sheet(Kit.Title("", 46).Key("login", "REGISTER_TITLE"), form));
        RegisterButton.Compose(LoadingPanel = new Throbber().Size(30, 30).At(Edge.Right, 14).Apart().Show(false));
        PasswordField.Input.Kind = PasswordConfirmField.Input.Kind = TextKind.Password;
        EmailField.Input.Kind = TextKind.Email;
    }

    private static Field Entry(string key) => Kit.Field("", "", FieldWidth).Key("login", key);

    private static Node Line(Toggle toggle, string key) =>
        Row(14, toggle, Kit.Line().Key("login", key).Switching(toggle)).Align(Edge.Left).Size(FieldWidth, 40);
}
