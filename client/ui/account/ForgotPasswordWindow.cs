namespace client.ui.account;

/// <summary>Lets the web service send an e-mail to whoever forgot the password.</summary>
public sealed class ForgotPasswordWindow : Window
{
    private const int UnknownUser = 3011, UnknownEmail = 3010;

    private bool isEmail;

    /// <summary>Holds the e-mail address, or the name.</summary>
    public Field EmailField = null!;

    [Given] public Label Label => EmailField.Caption;

    public override void OnOpened()
    {
        isEmail = WebAnswer.Offers("korro_email");
        EmailField.Text = "";
        EmailField.Key("login", isEmail ? "EMAIL_LABEL" : "USERNAME_LABEL");
        EmailField.Input.Key("login", isEmail ? "FIELD_EMAIL" : "FIELD_USERNAME");
        EmailField.Input.Edit();
    }

    public void RequestPass()
    {
        // A second press would send a second e-mail.
        if (answer.IsWaiting) return;
        answer.Begin();
        Run(TarvokAPI.Instance.CallMethod("forgot_password",
            new Dictionary<string, string> { [isEmail ? "email" : "name"] = EmailField.Text }, OnError, OnSuccess));
    }

    public void OnSuccess(HttpRequest result)
    {
        var reply = WebAnswer.Read(result);
        answer.End();
        if (reply?["success"] is true)
        {
            Say("FORGOTPASS_SUCCESS");
            WindowManager.Instance.ShowWindow(WindowID.Login);
            return;
        }
        var code = reply?.Integer("code");
        if (code == UnknownUser) Say("FORGOTPASS_UNKNOWN_USER");
        else if (code == UnknownEmail) Say("FORGOTPASS_INVALID_EMAIL");
        else
        {
            Say("FORGOTPASS_INTERNAL_ERROR");
            Log.Error("Password remainder failed; error code: " + code);
            if (reply?.Text("details") is { Length: > 0 } details) Log.Error("Details: " + details);
        }
    }

    public void OnError(string error)
    {
        answer.End();
        Say(error == TarvokAPI.NoAnswer ? "ERROR_TIMEOUT" : "FORGOTPASS_INTERNAL_ERROR");
    }

    protected override void Build()
    {
        ID = WindowID.ForgotPassword;
        HeaderSettings.IsProfileVisible = false;
        Compose(new WallLamps(), AccountPlate.Of(
            Box(new Image("shop/key") { KeepShape = true }.Size(120, 120)).Size(0, 104),
            Kit.Title().Key("login", "FORGOT_TITLE"),
            Kit.Line("", 17).Key("login", "FORGOT_TEXT").In(Look.Mist),
            EmailField = Kit.Field(),
            Kit.MainButton("…", RequestPass).Key("login", "SEND")));
        EmailField.Input.OnEnter(RequestPass);
    }

    private static void Say(string key) => WindowManager.Instance.MessageBox(Localized.Get("login", key));
}
