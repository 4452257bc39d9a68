using client.shell.login.social;

namespace client.shell.login;

// Signing in with the account of another service. Brands without one have buttons that are never shown.
public sealed partial class LoginController
{
    private const string GoogleCodeKey = "last_consumed_google_server_auth_code";
    private const string GoogleCodeUsedUp = "Can not resolve google user id from token";

    /// <summary>The name that a first social login will play under.</summary>
    public string selectedSocialUsername = "";
    public string socialRegisterCoupon = "";
    private int facebookTokenErrors;

    // A refused token has led to a new sign-in already.
    private bool fbRelogin;

    /// <summary>The services a build offers; nobody can sign in through the built-in ones.</summary>
    public static IFacebook Facebook { get; set; } = new NoSocialSignIn();
    public static IGoogle Google { get; set; } = new NoSocialSignIn();

    [Given] public string SelectedSocialUsername => selectedSocialUsername;
    [Given] public string SelectedCouponCode => socialRegisterCoupon;

    public void SetSocialUsername(string value, string coupon)
    {
        Log.Plain("selected social username: " + value);
        if (coupon != "") Log.Plain($"Registering with coupon code \"{coupon}\"");
        (selectedSocialUsername, socialRegisterCoupon) = (value, coupon);
    }

    public void LoginWithFacebook()
    {
        if (ClientConfig.Current.FacebookAppID == "")
        {
            Log.Plain("Facebook: no app ID present!");
            Fail("ERROR_FACEBOOK");
            return;
        }
        Credentials.SetFacebookToken("");
        if (Facebook.IsLoggedIn) Facebook.Refresh(OnFacebookRefreshed);
        else Facebook.LogIn(OnFacebookLogin);
    }

    public void LoginWithGoogle()
    {
        Credentials.SetGoogleToken("");
        Log.Plain(Google.IsAuthenticated ? "calling google auth callback because we already logged in" : "logging in with social authenticate");
        if (Google.IsAuthenticated) OnGoogleAuthenticated(true, "");
        else Google.Authenticate(OnGoogleAuthenticated);
    }

    [Given] public void LoginWithTwitter() { }

    /// <summary>Signs out, and after a moment in again.</summary>
    [Given]
    public Steps ReSignGoogle()
    {
        Log.Plain("re-logging user");
        Google.SignOut();
        yield return Wait.Seconds(2);
        Google.Authenticate(OnGoogleAuthenticated);
    }

    private Dictionary<string, string> Social(Dictionary<string, string> fields)
    {
        if (selectedSocialUsername == "") return fields;
        Log.Plain("Using social username " + selectedSocialUsername);
        fields["username"] = selectedSocialUsername;
        if (socialRegisterCoupon != "") fields["coupon"] = socialRegisterCoupon;
        return fields;
    }

    private void OnFacebookRefreshed(FacebookResult result)
    {
        if (result.Token is { Length: > 0 } fresh) LoginWithFacebookToken(fresh);
        else if (fbRelogin)
        {
            Log.Error($"2 Failed to refresh Facebook access token!\n{result}");
            fbRelogin = false;
            Fail("ERROR_FACEBOOK");
        }
        else if (Facebook.CurrentToken is { Length: > 0 } current)
        {
            Log.Plain("2 Access token already valid, logging in");
            LoginWithFacebookToken(current);
        }
        else
        {
            Log.Error($"2 Failed to refresh Facebook access token! Logging in again...\n{result}");
            fbRelogin = true;
            Facebook.LogOut();
            LoginWithFacebook();
        }
    }

    private void OnFacebookLogin(FacebookResult result)
    {
        if (result.Error?.StartsWith("CONNECTION_FAILURE", StringComparison.Ordinal) == true)
        {
            ConnectionManager.Instance.ConnectionFailed();
            EndAttempt();
            LoginFailed("");
        }
        else if (Facebook.IsLoggedIn && result.Token is { Length: > 0 } token)
        {
            Facebook.Ask("/me?fields=email", answer =>
            {
                if (answer.Text("email") is { } email) PlayerEmailHelper.SetEmailAddress(email);
                else Log.Plain("Failed to get email from Facebook");
            });
            LoginWithFacebookToken(token);
        }
        else
        {
            Log.Error($"Generic Facebook error: {result}");
            Fail("ERROR_FACEBOOK");
        }
    }

    private void LoginWithFacebookToken(string token)
    {
        Credentials.SetFacebookToken(token);
        Login();
    }

    private void OnGoogleAuthenticated(bool success, string message)
    {
        if (!success)
        {
            Log.Error("unable to log in with Google: " + message);
            Fail("ERROR_GOOGLE");
        }
        else if (Google.ServerAuthCode is { Length: > 0 } code) LoginWithGoogleAuthCode(code);
        else
        {
            Log.Plain("getting another server auth code..");
            Google.GetAnotherServerAuthCode(LoginWithGoogleAuthCode);
        }
    }

    private void LoginWithGoogleAuthCode(string code)
    {
        if (code == "")
        {
            Fail("ERROR_GOOGLE");
            return;
        }
        Log.Plain("logged in " + Google.DisplayName);
        Preferences.Set(GoogleCodeKey, Vault.Lock(code));
        Credentials.SetGoogleToken(code);
        Login();
        Google.SignOut();
    }

    // What only social logins can run into. False leaves it to the general answer.
    private bool SocialFailure(int? code, string? message)
    {
        if (message == GoogleCodeUsedUp)
        {
            Google.GetAnotherServerAuthCode(LoginWithGoogleAuthCode);
            return true;
        }
        var facebook = Credentials.Type == SavedCredentials.CredentialType.Facebook;
        if (!facebook && Credentials.Type != SavedCredentials.CredentialType.GooglePlus) return false;
        switch (code)
        {
            case LOGIN_RESPONSE_USER_BANNED: Fail("ERROR_BANNED"); return true;
            case LOGIN_RESPONSE_USERNAME_TAKEN or LOGIN_RESPONSE_USERNAME_TAKEN_2: AskForName("ERROR_USERNAME_TAKEN"); return true;
            case LOGIN_RESPONSE_INVALID_COUPON: AskForName("REGISTER_INVALID_COUPON"); return true;
            case LOGIN_RESPONSE_USERNAME_REQUIRED: ProposeName(facebook); return true;
            case LOGIN_RESPONSE_FB_TOKEN_ERR when facebook: RenewFacebookToken(); return true;
            default:
                if (selectedSocialUsername == "") return false;
                AskForName("ERROR_USERNAME_INVALID");
                return true;
        }
    }

    private void ProposeName(bool facebook)
    {
        EndAttempt();
        if (!facebook)
        {
            selectedSocialUsername = Google.DisplayName;
            Screens.ShowSocialUsername();
            return;
        }
        Facebook.Ask("/me", answer =>
        {
            if (answer.Has("error"))
            {
                Log.Error("Facebook username request result error: " + Values.Text(answer["error"]));
                Fail("ERROR_FACEBOOK");
                return;
            }
            selectedSocialUsername = answer.Text("name") ?? selectedSocialUsername;
            Screens.ShowSocialUsername();
        });
    }

    private void RenewFacebookToken()
    {
        EndAttempt();
        if (++facebookTokenErrors > 1)
        {
            Log.Error("Facebook: too many token errors!");
            GiveUpFacebook();
            return;
        }
        Facebook.Refresh(result =>
        {
            if (result is { Error: null, Token: { Length: > 0 } token })
            {
                LoginWithFacebookToken(token);
                return;
            }
            Log.Error("Facebook: " + (result.Error ?? "invalid token"));
            GiveUpFacebook();
        });
    }

    private void GiveUpFacebook()
    {
        facebookTokenErrors = 0;
        Fail("ERROR_FACEBOOK");
    }

    private void AskForName(string key)
    {
        EndAttempt();
        LoginUsernameRequired(Text(key));
    }

    private void Fail(string key)
    {
        EndAttempt();
        LoginFailed(Text(key));
    }
}
