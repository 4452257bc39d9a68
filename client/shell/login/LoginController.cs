using core.models.players;
using core.state;
using core.state.alerts;

namespace client.shell.login;

/// <summary>
/// Turns credentials into a player who is logged in: asks the web service for a token, lets the connection
/// manager log in with it, and waits until the core knows the player and the games. What goes wrong on the
/// way is told in the player's language.
/// </summary>
public sealed partial class LoginController : Singleton<LoginController>
{
    public const int LOGIN_RESPONSE_INVALID_USERNAME_OR_PWD = 1000;
    public const int LOGIN_RESPONSE_NOT_ACTIVATED = 1001;
    public const int LOGIN_RESPONSE_USER_BANNED = 1002;
    public const int LOGIN_RESPONSE_USERNAME_TAKEN_2 = 1009;
    public const int LOGIN_RESPONSE_INVALID_COUPON = 2006;
    public const int LOGIN_RESPONSE_USERNAME_REQUIRED = 3001;
    public const int LOGIN_RESPONSE_USERNAME_TAKEN = 3002;
    public const int LOGIN_RESPONSE_USERNAME_UNKNOWN = 3011;
    public const int LOGIN_RESPONSE_TOO_MANY_TRIES = 3013;
    public const int LOGIN_RESPONSE_OTHER_CERTIFICATE = 3014;
    public const int LOGIN_RESPONSE_FB_TOKEN_ERR = 3009;
    public const float LOGIN_TIMEOUT = 30;

    // In bytes: what even a small RSA key can encrypt. Nobody has a longer one.
    private const int LongestPassword = 117;

    /// <summary>Whether the start may log in by itself.</summary>
    public bool AutoLogin = true;

    /// <summary>The login of the start is under way: the loading screen leads on from it.</summary>
    public bool firstLogin;

    private readonly Subscriptions subscriptions = new();
    private static bool isLoggedIn;

    // One attempt runs as long as its time-out does.
    private Routine? loginTimeout, webCall;

    public static bool IsLoggedIn => isLoggedIn;

    /// <summary>Somebody has to log in before the game goes on.</summary>
    public static bool IsLoginNeeded => instance != null && !isLoggedIn;

    /// <summary>An attempt is under way.</summary>
    public bool IsLoggingIn => loginTimeout is { IsRunning: true };

    public SavedCredentials Credentials { get; private set; } = null!;

    /// <summary>The core has told the games once; from then on it knows them.</summary>
    public bool pluginListLoadad { get; private set; }

    [Given] public void SetFirstLoad(bool value) => firstLogin = value;

    public void Login(string user, string pass)
    {
        if (System.Text.Encoding.UTF8.GetByteCount(pass) > LongestPassword)
        {
            Fail("ERROR_USERNAME_PASSWORD");
            return;
        }
        if (!RSAUtil.HasCertificate)
        {
            Fail("ERROR_CERTIFICATE");
            return;
        }
        Credentials.SetUsernamePassword(user, pass);
        Login();
    }

    /// <summary>Logs in with the token that the page around a browser build hands over.</summary>
    public void LoginWithToken(string token)
    {
        Credentials.SetWebglToken(token);
        Login();
    }

    /// <summary>Logs in with the credentials at hand. An attempt that is still under way is given up for it.</summary>
    public void Login()
    {
        Screens.SkipLoginMessages(false);
        Abandon();
        if (!Credentials.IsValid)
        {
            Log.Plain("Error: tried to log in with invalid credentials!");
            ShowLoginScreen();
            return;
        }
        // Only a login that worked is remembered.
        Credentials.Unsave();
        Settings.ForgetAccount();
        Log.Plain("Logging in with " + Credentials);
        switch (Credentials.Type)
        {
            case SavedCredentials.CredentialType.Password:
                Ask("login", new() { ["username"] = Credentials.Username!, ["password"] = Credentials.PasswordHash!, ["encrypted"] = "true" });
                break;
            case SavedCredentials.CredentialType.Facebook:
                Ask("social_login", Social(new() { ["provider"] = "facebook", ["accessToken"] = Credentials.Token! }));
                break;
            case SavedCredentials.CredentialType.GooglePlus when Credentials.Token == "":
                LoginWithGoogle();
                break;
            case SavedCredentials.CredentialType.GooglePlus:
                Log.Plain("Social username (log) " + selectedSocialUsername);
                Ask("social_login", Social(new() { ["provider"] = "google", ["authCode"] = Credentials.Token! }));
                break;
        }
    }

    /// <summary>Forgets the login and leaves the game server; the login screen follows.</summary>
    public void Logout()
    {
        PlayerEmailHelper.Forget();
        Credentials.Reset();
        Credentials.Save();
        ConnectionManager.Instance.Disconnect();
    }

    /// <summary>Brings the player to the login window, whatever was on the screen.</summary>
    public static void ShowLoginScreen()
    {
        isLoggedIn = false;
        Settings.ForgetAccount();
        Screens.ShowLogin();
    }

    public void LoginSuccessful()
    {
        isLoggedIn = true;
        Log.Plain("Logged in successfully!");
        Credentials.Save();
        BrowserBridge.instance?.LoginSuccessful();
        ConnectionManager.Instance.OnLogin();
        Screens.ShowLobby(firstLogin);
    }

    public void LoginFailed(string msg)
    {
        isLoggedIn = false;
        if (msg != "") Screens.MessageBox(msg);
        BrowserBridge.instance?.LoginFailed(msg);
        Screens.ShowLoginFailed();
    }

    /// <summary>A first social login needs a name to play under.</summary>
    public void LoginUsernameRequired(string msg)
    {
        if (msg != "") Screens.MessageBox(msg);
        Screens.ShowSocialUsername();
    }

    /// <summary>The core knows who has logged in.</summary>
    public void OnSelfLoggedIn(Message msg) => OnLogin();

    /// <summary>The core knows the games.</summary>
    public void OnPluginListLoaded(Message msg)
    {
        pluginListLoadad = true;
        OnLogin();
    }

    public void OnAlert(Message msg) => Log.Plain("Something went wrong in the line.");

    public void OnConfigLoaded(Message msg) =>
        Log.Plain("config loaded callback, initializing purchasing (ios/android only)");

    /// <summary>The game server has refused the token; why, an alert tells.</summary>
    internal void OnRejected()
    {
        EndAttempt();
        ConnectionManager.Instance.TerminateConnection();
        ShowLoginScreen();
    }

    /// <summary>Nobody waits for the attempt any more. Its connection would log in after all.</summary>
    internal void Abandon()
    {
        if (IsLoggingIn) ConnectionManager.Instance.TerminateConnection();
        EndAttempt();
    }

    /// <summary>Whatever comes of the attempt now comes too late.</summary>
    internal void EndAttempt()
    {
        Stop(loginTimeout);
        Stop(webCall);
        loginTimeout = webCall = null;
        if (ConnectionManager.instance is { } connection) connection.OnConnectionError -= OnSocketError;
    }

    protected override void OnSingle()
    {
        isLoggedIn = false;
        Facebook.ActivateApp();
    }

    protected override void OnEnabled()
    {
        Credentials = new SavedCredentials();
        subscriptions.Add(PlayerCallbacks.SELF_LOGGED_IN, OnSelfLoggedIn);
        subscriptions.Add(GlobalCallbacks.CONFIG_LOADED, OnConfigLoaded);
        subscriptions.Add(typeof(GameManager), GameManagerCallbacks.PLUGIN_LIST_LOADED, OnPluginListLoaded);
        subscriptions.Add(typeof(Alert), AlertCallbacks.ALERT, OnAlert);
    }

    protected override void OnDisabled() => subscriptions.Clear();

    private static string Text(string key) => Localized.Get("login", key);

    // The attempt begins: from here on it ends in a success, in a message, or after the time-out.
    private void Ask(string method, Dictionary<string, string> fields)
    {
        ConnectionManager.Instance.OnConnectionError += OnSocketError;
        loginTimeout = After(LOGIN_TIMEOUT, OnTimeout);
        webCall = Run(TarvokAPI.Instance.CallMethod(method, fields, onAPIError, LoginResponse));
    }

    private void LoginResponse(HttpRequest response)
    {
        Record answer;
        try
        {
            answer = Record.Parse(response.Text);
        }
        catch (FormatException error)
        {
            onAPIError(error.Message);
            return;
        }
        var success = answer["success"] is true;
        Log.Plain("...login response: " + (success ? "success" : "fail"));
        if (success)
        {
            facebookTokenErrors = 0;
            AutoLogin = false;
            if (!ConnectionManager.Instance.Connect(answer.Nested("result")?.Text("token") ?? "")) return;
            selectedSocialUsername = socialRegisterCoupon = "";
            Screens.Cleanup();
            return;
        }
        // Only the envelope: whatever else the service sends along may hold a token.
        var envelope = new Record { ["success"] = answer["success"], ["code"] = answer["code"], ["message"] = answer["message"] };
        Log.Plain("Failure response:\n" + envelope.ToJson());
        var code = answer.Integer("code");
        Log.Plain($"Login error, code: {code}, Message: {answer.Text("message")}");
        if (SocialFailure(code, answer.Text("message"))) return;

        EndAttempt();
        var name = Credentials.Username;
        // A remembered one may be from before the house had new keys, and then it only has to be typed again.
        var isTyped = Credentials.Password != "";
        Credentials.Reset();
        Credentials.Save();
        if (code != LOGIN_RESPONSE_USERNAME_UNKNOWN) Screens.MessageBox(Text(code switch
        {
            LOGIN_RESPONSE_USER_BANNED => "ERROR_BANNED",
            LOGIN_RESPONSE_NOT_ACTIVATED => "ERROR_NOT_ACTIVATED",
            LOGIN_RESPONSE_INVALID_USERNAME_OR_PWD => "ERROR_USERNAME_PASSWORD",
            LOGIN_RESPONSE_TOO_MANY_TRIES => "ERROR_TOO_MANY_TRIES",
            LOGIN_RESPONSE_OTHER_CERTIFICATE when isTyped => "ERROR_CERTIFICATE",
            _ => "ERROR_GENERIC",
        }));
        ShowLoginScreen();
        // After the login window, which puts away what was asked before.
        if (code == LOGIN_RESPONSE_USERNAME_UNKNOWN) Screens.OfferAccount(name ?? "");
        AutoLogin = false;
    }

    private void OnLogin()
    {
        Log.Plain("onLogin");
        Log.Plain("plugin list loaded: " + pluginListLoadad);
        if (!pluginListLoadad || !IsLoggingIn) return;
        EndAttempt();
        LoginSuccessful();
    }

    private void OnTimeout()
    {
        Abandon();
        LoginFailed(Text("ERROR_TIMEOUT"));
        ShowLoginScreen();
    }

    private void onAPIError(string error)
    {
        Log.Error("Login API error:" + error);
        GiveUp();
    }

    private void OnSocketError(string message)
    {
        Log.Error("Error while logging in!\n" + message);
        GiveUp();
        Credentials.Reset();
    }

    private void GiveUp()
    {
        Abandon();
        Screens.MessageBox(Text("ERROR_GENERIC"));
        ShowLoginScreen();
    }
}
