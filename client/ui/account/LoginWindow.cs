using System.Globalization;
using core.net.deebug;

namespace client.ui.account;

/// <summary>The way in: a name and a password, or the account of another service, as the web service offers it.</summary>
public sealed partial class LoginWindow : Window
{
    private bool hasUsernameLogin, hasEmailLogin, hasFacebookLogin, hasGoogleLogin, loggingIn;

    // Somebody has an account by now.
    private bool hadPlayer;

    public override NoticePlace NoticePlace => NoticePlace.BelowHeader;

    public override void OnActivated()
    {
        base.OnActivated();
        // Nobody waits any more for the login that another form had begun.
        if (WindowManager.Instance.ActivatedFromBack) LoginController.instance?.Abandon();
        // First of all, for only a form that works can take the keyboard.
        ResetWindow();
        // Before the form opens, which begins with the first empty field.
        var lastName = LoginController.instance?.Credentials.LastName ?? "";
        if (lastName != "") UsernameInput.Text = lastName;
        PasswordInput.Text = "";
        ForgotPassButton.Show(WebAnswer.SendsEmail);
        BetweenLinks.Show(WebAnswer.SendsEmail);
        LoginNotesText.Show(WebAnswer.OpensFirstAccount && !hadPlayer && UsernameInput.Text == "");
        ReadProviders();
        FacebookButton.Show(hasFacebookLogin);
        GoogleButton.Show(hasGoogleLogin);
        UsernameButton.Show(hasUsernameLogin || hasEmailLogin);
        BackToMethodButton.Show();
        ShowMethods();
        if (hasUsernameLogin || hasEmailLogin)
        {
            UsernameField.Key("login", hasUsernameLogin ? "USERNAME_LABEL" : "EMAIL_LABEL");
            UsernameInput.Key("login", hasUsernameLogin ? "FIELD_USERNAME" : "FIELD_EMAIL");
            if (!hasFacebookLogin && !hasGoogleLogin)
            {
                UsernameButton.Clicked.Invoke();
                BackToMethodButton.Show(false);
            }
        }
        DeebugHost.Text = DeeBug.host;
        DeebugPort.Text = DeeBug.port.ToString(CultureInfo.InvariantCulture);
        DeveloperPanel.Show(Preferences.Has("developer"));
        if (ClientConfig.clientData?.LoginScreenSettings is { } brand)
        {
            UsernameButton.Show((hasUsernameLogin || hasEmailLogin) && brand.ShowNativeLogin);
            GoogleButton.Show(hasGoogleLogin && brand.ShowGoogleLogin);
            FacebookButton.Show(hasFacebookLogin && brand.ShowFacebookLogin);
        }
    }

    public override void OnPlayerGone()
    {
        hadPlayer = true;
        UsernameInput.SetSilently("");
        LoginNotesText.Show(false);
    }

    /// <summary>Ends the look of a login that is under way.</summary>
    public void ResetWindow()
    {
        SetLoggingIn(false);
        EnableButtons(true);
        FacebookThrobber.Show(false);
        GoogleThrobber.Show(false);
    }

    /// <summary>Shows that the login with the credentials at hand is under way.</summary>
    public void JumpToLoginAnimation()
    {
        var type = LoginController.Instance.Credentials.credentialType;
        if (type == SavedCredentials.CredentialType.Password)
        {
            SetLoggingIn(true);
            ShowForm();
            return;
        }
        ShowSigningIn(type);
    }

    public void DisableButtons() => EnableButtons(false);

    public void Login()
    {
        if (loggingIn) return;
        if (UsernameInput.Text == "" || PasswordInput.Text == "")
        {
            WindowManager.Instance.MessageBox(Localized.Get("errors", "INVALID_LOGIN"));
            OpenForm();
            return;
        }
        LoginController.Instance.Login(UsernameInput.Text, PasswordInput.Text);
        if (LoginController.Instance.IsLoggingIn) JumpToLoginAnimation();
    }

    public void LoginWithFacebook()
    {
        ShowSigningIn(SavedCredentials.CredentialType.Facebook);
        LoginController.Instance.LoginWithFacebook();
    }

    public void LoginWithGoogle()
    {
        ShowSigningIn(SavedCredentials.CredentialType.GooglePlus);
        LoginController.Instance.LoginWithGoogle();
    }

    [Given] public void Logout() => LoginController.Instance.Logout();

    public void ShowForgotPassword() => WindowManager.Instance.ShowWindow(WindowID.ForgotPassword);

    public void ShowRegisterWindow() => WindowManager.Instance.ShowWindow(WindowID.Register);

    protected override void OnCreated()
    {
        base.OnCreated();
        DeebugHost.Ended.Add(text => DeeBug.host = text);
        DeebugPort.Ended.Add(text =>
        {
            if (int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var port)) DeeBug.port = port;
        });
    }

    // It comes before the attempt, which may fail at once and then has to find something to undo.
    private void ShowSigningIn(SavedCredentials.CredentialType type)
    {
        SetLoggingIn(false);
        DisableButtons();
        ShowMethods();
        FacebookThrobber.Show(type == SavedCredentials.CredentialType.Facebook);
        GoogleThrobber.Show(type == SavedCredentials.CredentialType.GooglePlus);
    }

    private void ReadProviders()
    {
        hasFacebookLogin = WebAnswer.Offers("facebook");
        hasUsernameLogin = WebAnswer.Offers("korro_loginname") || WebAnswer.Offers("custom");
        hasEmailLogin = WebAnswer.Offers("korro_email");
        hasGoogleLogin = WebAnswer.Offers("google");
    }

    private void ShowMethods()
    {
        MethodChoosePanel.Active = true;
        CredentialsPanel.Active = false;
    }

    private void ShowForm()
    {
        MethodChoosePanel.Active = false;
        CredentialsPanel.Active = true;
    }

    // Ready to type what is missing.
    private void OpenForm()
    {
        ShowForm();
        (UsernameInput.Text == "" ? UsernameInput : PasswordInput).Edit();
    }

    private void SetLoggingIn(bool on)
    {
        loggingIn = on;
        FormPanel.Interactable = !on;
        LoadingPanel.Show(on);
        LoginButton.Text!.Text = on ? "" : Localized.Get("login", "BTN_LOGIN");
    }

    private void EnableButtons(bool on)
    {
        foreach (var button in new[] { UsernameButton, FacebookButton, GoogleButton, RegisterButton2 }) button.Interactable = on;
    }
}
