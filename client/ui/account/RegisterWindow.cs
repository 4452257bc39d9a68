namespace client.ui.account;

/// <summary>Opens an account: every field says at once whether it will do, and the button wakes up when all of them will.</summary>
public sealed partial class RegisterWindow : Window
{
    public const int REGISTER_ERROR_USERNAME_EMPTY = 2001, REGISTER_ERROR_USERNAME_ALREADY_REGISTERED = 2002, REGISTER_ERROR_PASSWORD_EMPTY = 2003,
        REGISTER_ERROR_INVALID_EMAIL = 2004, REGISTER_ERROR_EMAIL_ALREADY_REGISTERED = 2005, REGISTER_ERROR_INVALID_COUPON = 2006,
        REGISTER_ERROR_WEAK_PASSWORD = 2007, REGISTER_ERROR_PASSWORD_USERNAME_SIMILAR = 2008, REGISTER_ERROR_INVALID_USERNAME = 2009;

    // The account still has to be activated by e-mail.
    private const int StatusNotActivated = 1;

    private string username = "", password = "", email = "";

    // Asked for and not refused: the service may have opened them after whoever asked was gone.
    private readonly HashSet<(string Username, string Password)> asked = [];
    private bool isAskedAgain;

    /// <summary>The name that nobody had at the login: the next form begins with it.</summary>
    public string WantedName { get; set; } = "";

    public override void OnOpened()
    {
        foreach (var field in new[] { EmailField, PasswordField, PasswordConfirmField }) field.Input.SetSilently("");
        UsernameField.Input.SetSilently(WantedName);
        WantedName = "";
        AcceptTerms.SetSilently(false);
        SubscribeNewsletter.SetSilently(false);
        ShowWaiting(false);
        if (!ClientConfig.Current.CouponCodesEnabled) CouponField.Text = "";
        CouponField.Show(ClientConfig.Current.CouponCodesEnabled);
        EmailField.Show(WebAnswer.SendsEmail);
        Card.Show(!ClientConfig.Current.CouponCodesEnabled && !ClientConfig.Current.email_subscription);
        NewsletterLine.Active = ClientConfig.Current.email_subscription;
        ValidateUsername(UsernameField.Text);
        ValidateEmail("");
        ValidatePassword("");
        (CredentialRules.IsUsernameValid(UsernameField.Text) ? PasswordField : UsernameField).Input.Edit();
    }

    public void ValidateEmail(string value)
    {
        var fine = CredentialRules.IsEmailValid(value);
        Judge(EmailField, value, "EMAIL", fine ? "VALID" : "INVALID");
        ValidateForm();
    }

    public void ValidateUsername(string value)
    {
        Card.Put(value);
        Judge(UsernameField, value, "USERNAME", Verdict(CredentialRules.CheckUsername(value)));
        ValidateForm();
    }

    /// <summary>Looks at the repetition, too, which may be right or wrong now.</summary>
    public void ValidatePassword(string value)
    {
        var verdict = Verdict(CredentialRules.CheckPassword(value));
        // What is there already needn't be asked for.
        if (verdict == "INVALID" && value.Any(char.IsAsciiDigit)) verdict = "NO_CAPITAL";
        else if (verdict == "INVALID" && value.Any(char.IsAsciiLetterUpper)) verdict = "NO_DIGIT";
        Judge(PasswordField, value, "PASSWORD", verdict);
        ValidateConfirmPassword(PasswordConfirmField.Text);
    }

    public void ValidateConfirmPassword(string value)
    {
        Judge(PasswordConfirmField, value, "CONFIRM", value == PasswordField.Text ? "VALID" : "MISMATCH");
        ValidateForm();
    }

    public void ValidateForm() => RegisterButton.Interactable =
        (!EmailField.Node.Active || CredentialRules.IsEmailValid(EmailField.Text))
        && UsernameField.Text != "" && CredentialRules.IsUsernameValid(UsernameField.Text)
        && PasswordField.Text != "" && CredentialRules.IsPasswordValid(PasswordField.Text)
        && PasswordConfirmField.Text == PasswordField.Text && AcceptTerms.IsOn;

    public void Register()
    {
        // A second press of the key would ask for the same name again.
        if (LoadingPanel.Active) return;
        // Nobody could log in with the new account.
        if (!RSAUtil.HasCertificate)
        {
            WindowManager.Instance.MessageBox(Localized.Get("login", "ERROR_CERTIFICATE"));
            return;
        }
        (username, password, email) = (UsernameField.Text, PasswordField.Text, EmailField.Text);
        isAskedAgain = !asked.Add((username, password));
        var fields = new Dictionary<string, string>
        {
            ["username"] = username,
            ["password"] = password,
            ["email"] = email,
            ["email_subscription"] = SubscribeNewsletter.IsOn ? "1" : "0",
        };
        if (ClientConfig.Current.CouponCodesEnabled && CouponField.Text != "") fields["coupon"] = CouponField.Text;
        ShowWaiting(true);
        Run(TarvokAPI.Instance.CallMethod("register", fields, RegisterError, RegisterSuccess));
    }

    public void RegisterSuccess(HttpRequest result)
    {
        if (WebAnswer.Read(result) is not { } answer)
        {
            RegisterError("no answer that can be read");
            return;
        }
        var name = WebAnswer.Offers("korro_email") ? email : username;
        if (answer["success"] is not true)
        {
            var own = new Dictionary<string, string> { ["username"] = name, ["password"] = RSAUtil.PubkeyEncrypt(password), ["encrypted"] = "true" };
            if (!MayBeOpenAlready(answer)) Refuse(answer);
            else Run(TarvokAPI.Instance.CallMethod("login", own, RegisterError, login =>
            {
                if (WebAnswer.Read(login)?.Integer("code") == LoginController.LOGIN_RESPONSE_INVALID_USERNAME_OR_PWD) Refuse(answer);
                else LoginController.Instance.Login(name, password);
            }));
            return;
        }
        if (answer.Integer("status") != StatusNotActivated)
        {
            LoginController.Instance.Login(name, password);
            return;
        }
        ShowWaiting(false);
        LoginController.Instance.Credentials.SetUsernamePassword(name, password);
        WindowManager.Instance.MessageBox(Localized.Get("login", CouponField.Text == "" ? "REGISTER_SUCCESS" : "REGISTER_SUCCESS_COUPON"));
        WindowManager.Instance.ShowWindow(WindowID.Login);
    }

    public void RegisterError(string error)
    {
        ShowWaiting(false);
        WindowManager.Instance.MessageBox(Localized.Get("errors", "CONNECTION_ERROR"));
    }

    public void TermsAndConditions() => Browser.Show(ClientConfig.Current.TermsAddress);

    protected override void OnCreated()
    {
        base.OnCreated();
        EmailField.Input.Changed.Add(ValidateEmail);
        UsernameField.Input.Changed.Add(ValidateUsername);
        PasswordField.Input.Changed.Add(ValidatePassword);
        PasswordConfirmField.Input.Changed.Add(ValidateConfirmPassword);
        AcceptTerms.Changed.Add(_ => ValidateForm());
        foreach (var field in new[] { UsernameField, PasswordField, PasswordConfirmField, EmailField, CouponField }) field.Input.OnEnter(Submit);
    }

    // Enter sends a finished form, and in any other leads to the first empty field, or to the terms.
    private void Submit()
    {
        Field[] needed = [UsernameField, PasswordField, PasswordConfirmField, EmailField];
        if (RegisterButton.Interactable) Register();
        else if (Array.Find(needed, field => field.Node.Active && field.Text == "") is { } empty) empty.Input.Edit();
        else if (!AcceptTerms.IsOn) Focus.Set(AcceptTerms, byKeys: true);
    }

    // What is taken may be the player's own account: whose it is, the password tells.
    private bool MayBeOpenAlready(Record answer) => isAskedAgain
        && answer.Integer("code") is REGISTER_ERROR_USERNAME_ALREADY_REGISTERED or REGISTER_ERROR_EMAIL_ALREADY_REGISTERED;

    private void ShowWaiting(bool on)
    {
        Form.Interactable = !on;
        LoadingPanel.Show(on);
    }

    private void Refuse(Record answer)
    {
        Log.Error("Registration refused: " + answer.Integer("code"));
        asked.Remove((username, password));
        ShowWaiting(false);
        WindowManager.Instance.MessageBox(Refusal(answer));
        if (answer.Integer("code") != REGISTER_ERROR_USERNAME_ALREADY_REGISTERED) return;
        // The player goes on there.
        Judge(UsernameField, username, "USERNAME", "TAKEN");
        UsernameField.Input.Edit();
    }

    private static string Refusal(Record answer) => answer.Integer("code") switch
    {
        REGISTER_ERROR_INVALID_COUPON => Localized.Get("login", "REGISTER_INVALID_COUPON"),
        REGISTER_ERROR_USERNAME_ALREADY_REGISTERED => Localized.Get("login", "ERROR_USERNAME_TAKEN"),
        REGISTER_ERROR_INVALID_EMAIL => Localized.Get("login", "REGISTER_INVALID_EMAIL"),
        REGISTER_ERROR_EMAIL_ALREADY_REGISTERED => Localized.Get("login", "REGISTER_EMAIL_ALREADY_REGISTERED"),
        REGISTER_ERROR_INVALID_USERNAME => Localized.Get("login", "REGISTER_INVALID_USERNAME"),
        REGISTER_ERROR_WEAK_PASSWORD => Localized.Get("login", "REGISTER_WEAK_PASSWORD"),
        REGISTER_ERROR_PASSWORD_USERNAME_SIMILAR => Localized.Get("login", "REGISTER_PWD_NAME_SIMILAR"),
        _ => Localized.Get("login", "REGISTER_FAIL", new LParams { ["message"] = answer.Has("message") ? Json.Write(answer["message"]) : "" }),
    };

    private static string Verdict(CredentialRules.CredentialError error) => error switch
    {
        CredentialRules.CredentialError.Valid => "VALID",
        CredentialRules.CredentialError.TooShort => "SHORT",
        CredentialRules.CredentialError.TooLong => "LONG",
        _ => "INVALID",
    };

    private static void Judge(Field field, string value, string subject, string verdict)
    {
        if (value == "") verdict = "EMPTY";
        var remark = Localized.Get("login", $"REGISTER_{subject}_{verdict}");
        if (verdict is "EMPTY" or "VALID") field.Explain(remark, verdict == "VALID");
        else field.Complain(remark);
    }
}
