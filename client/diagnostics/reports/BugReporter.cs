using System.Net;
using System.Net.Security;
using System.Security.Cryptography.X509Certificates;
using client.diagnostics.logs;
using client.diagnostics.tracker;
using core.models.players;

namespace client.diagnostics.reports;

/// <summary>
/// Lets a tester file a bug under an account of their own, with a picture of the screen, both logs and the
/// memory graph. It speaks English only, for it must work when the texts don't.
/// </summary>
public sealed partial class BugReporter : Singleton<BugReporter>
{
    public const string PREF_USERNAME = "gs7dfG2wzw", PREF_PASSWORD = "Z3WcyFnOV7";

    private const int JpegQuality = 75;

    // Other ways to a report than through the settings, which this game doesn't offer.
    [Given] public Key StandaloneKey = Key.F11;
    [Given] public float lastTripleTap, tripleTapDelay = 0.5f;
    [Given] public bool ignoreTouches;

    private string username = "", password = "", loginCookie = "";
    private byte[] screenshotData = [], appLog = [], netLog = [];

    // A submission waits for a new login; it gets one such chance.
    private bool retry, hasRelogged;

    [Given] public static bool Initialized => instance != null;

    private static TrackerSettings Brand => ClientConfig.Current.Tracker;

    private static TrackerClient Tracker => new(Brand.TesterURL, Trusts);

    /// <summary>Takes the picture and the logs, and asks what went wrong.</summary>
    public static void Open() => Instance.Run(Instance.Report());

    public void Login()
    {
        HideForms();
        username = UsernameInput.Text;
        password = PasswordInput.Text;
        LoginThread();
    }

    public void Submit()
    {
        HideForms();
        hasRelogged = false;
        PostThread();
    }

    public void Cancel()
    {
        HideForms();
        MessagePanel.Active = false;
        retry = false;
        DropAttachments();
    }

    /// <summary>The next player finds nothing of what this one has written.</summary>
    public void OnPlayerGone(Message message)
    {
        if (TicketPanel == null) return;
        Cancel();
        EmptyTicket();
    }

    protected override void OnSingle()
    {
        username = Remembered(PREF_USERNAME);
        password = Remembered(PREF_PASSWORD);
        ConnectionManager.Instance.ProtocolChanged += SubscribeToNetData;
        always.Add(PlayerCallbacks.SELF_GONE, OnPlayerGone);
    }

    // Nobody has signed the built-in house's certificate.
    private static bool Trusts(object sender, X509Certificate? certificate, X509Chain? chain,
        SslPolicyErrors errors) =>
        errors == SslPolicyErrors.None || Brand.HouseFolder != null && TrackerClient.HasKey(certificate, Brand.certString);

    private static string Remembered(string key) =>
        Preferences.Has(key) ? Vault.Open(Preferences.GetText(key)) ?? "" : "";

    private static void ForgetAccount()
    {
        Preferences.Delete(PREF_USERNAME);
        Preferences.Delete(PREF_PASSWORD);
        Preferences.Save();
    }

    private void EmptyTicket() => TitleInput.Text = DescriptionInput.Text = "";

    private void DropAttachments() => screenshotData = appLog = netLog = [];

    private void RememberAccount()
    {
        Preferences.Set(PREF_USERNAME, Vault.Lock(username));
        Preferences.Set(PREF_PASSWORD, Vault.Lock(password));
        Preferences.Save();
    }

    private Steps Report()
    {
        yield return Wait.EndOfFrame;
        screenshotData = TakePicture();
        appLog = Logger.instance?.GetFullLog(MAX_LOG_SIZE) ?? [];
        netLog = GetNetLog();

        BuildPanels();
        StaysHereText.Text = BugReportWindow.WhereReportsStay;
        if (Brand is { HouseFolder: not null, Username: not "" })
            (username, password) = (Brand.Username, Brand.Password);
        if (loginCookie != "") Ask(TicketPanel, TitleInput);
        else if (username == "" || password == "") Ask(LoginPanel, UsernameInput);
        else LoginThread();
    }

    private void LoginThread()
    {
        if (ProgressPanel.Active) return;
        ProgressPanel.Active = true;
        Tracker.LogIn(username, password, LoginResponse);
    }

    private void LoginResponse(string? cookie, Exception? error)
    {
        ProgressPanel.Active = false;
        if (cookie == null)
        {
            LoginFailed(error);
            return;
        }
        loginCookie = cookie;
        if (RememberToggle.IsOn) RememberAccount();
        else ForgetAccount();
        MessagePanel.Active = LoginPanel.Active = false;
        if (retry) PostThread();
        else Ask(TicketPanel, TitleInput);
    }

    private void LoginFailed(Exception? error)
    {
        if (error != null) Log.Error("Login error: " + error);
        var status = TrackerClient.StatusOf(error);
        // A tracker that is out of reach, or out of order, says nothing about the account.
        if (error == null || status < HttpStatusCode.InternalServerError) ForgetAccount();
        ShowMessage(status == HttpStatusCode.Forbidden ? "Invalid username or password." : "Login failed.", () => Ask(LoginPanel, UsernameInput));
    }

    private void Relogin()
    {
        retry = hasRelogged = true;
        loginCookie = "";
        HideForms();
        LoginThread();
    }

    private void PostThread()
    {
        retry = false;
        var sent = screenshotData;
        Tracker.Submit(loginCookie, WriteTicket(), error =>
        {
            if (error != null && TrackerClient.StatusOf(error) == HttpStatusCode.Unauthorized && !hasRelogged)
            {
                Relogin();
                return;
            }
            // Unless the next report has been begun meanwhile.
            if (screenshotData == sent)
            {
                DropAttachments();
                if (error == null) EmptyTicket();
            }
            WindowManager.Instance.MessageBox(error == null ? Localized.Get("bugreporter", "TICKET_SUBMITTED")
                : TrackerClient.HasNoRoom(error) ? Localized.Get("bugreporter", "TICKET_NO_ROOM")
                : Localized.Get("bugreporter", "TICKET_UPLOAD_FAILED") + "\n" + error.Message);
        });
    }

    private Ticket WriteTicket()
    {
        var build = VersionLabel.BuildNumber is { Length: > 0 } number ? number : "CUSTOM";
        var window = WindowManager.Instance.CurrentWindow?.ID ?? WindowID.None;
        List<Attachment> files =
        [
            Attachment.AppLog(appLog) with { TellsSize = true },
            Attachment.NetLog(netLog) with { TellsSize = true },
            Attachment.Screenshot(screenshotData) with { TellsSize = true },
        ];
        if (MemoryReporter.instance?.GetSVG() is { Length: > 0 } graph)
            files.Add(Attachment.MemoryGraph(graph));
        files.Add(Attachment.MissingKeys());
        var description = $"'''BUILD: {build}'''\n'''Active Window: {window}'''\n{DescriptionInput.Text}";
        return new Ticket([("project", Brand.TesterProjectKey), ("summary", TitleInput.Text), ("description", description)],
            [Brand.AssigneeCommand], files);
    }
}
