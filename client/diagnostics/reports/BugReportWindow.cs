using System.Net;
using System.Net.Security;
using System.Security.Cryptography.X509Certificates;
using client.diagnostics.logs;
using client.diagnostics.tracker;
using client.shell.utils;
using core.models.players;

namespace client.diagnostics.reports;

/// <summary>Lets a player report a problem: the description goes to the brand's tracker, and the game's logs go with it.</summary>
public sealed partial class BugReportWindow : Window
{
    private const int MAX_LOG_SIZE = 1_000_000, SummaryLength = 25, DescriptionLength = 500;
    private const string NoWindow = "NONE";

    private string loginCookie = "";

    // From the click until the report has arrived or failed, or its player has gone. Whoever leaves the window hears the outcome later.
    private Ticket? underWay;
    private bool hasRelogged;

    // The description is that of a report which hasn't arrived, so the next showing keeps it.
    private bool isUnsent;

    /// <summary>The brand has a tracker for players.</summary>
    public static bool IsOffered => ClientConfig.clientData is { Tracker.BaseURL: not "" };

    /// <summary>Tells that the practice house sends nothing away; empty for any other tracker.</summary>
    internal static string WhereReportsStay =>
        Brand.HouseFolder is { } folder ? Localized.Get("bugreporter", "STAYS_HERE", new LParams { ["folder"] = folder }) : "";

    private static TrackerSettings Brand => ClientConfig.Current.Tracker;

    private static TrackerClient Tracker => new(Brand.BaseURL, RemoteCertificateValidationCallback) { WarnsOfRefusedUploads = true };

    /// <summary>The beginning of a description on one line, after the window in which the last error happened.</summary>
    public static string SummaryString(string input, string window)
    {
        var line = input.Replace('\n', ' ').Replace('\r', ' ').Replace('\t', ' ');
        if (line.Length > SummaryLength) line = StringUtils.Start(line, SummaryLength) + "...";
        return window is "" or NoWindow ? line : $"[{window}] {line}";
    }

    public static string Encode(string input) => input.Replace("\"", "\\\"");

    /// <summary>The pinned key alone decides: neither the certificate's name nor who signed it.</summary>
    public static bool RemoteCertificateValidationCallback(object sender, X509Certificate? certificate, X509Chain? chain,
        SslPolicyErrors sslPolicyErrors) => TrackerClient.HasKey(certificate, Brand.certString);

    protected override void OnCreated()
    {
        base.OnCreated();
        WindowManager.Instance.OnBeforeWindowChange += BugReporter.Instance.OnBeforeWindowChange;
    }

    public override void OnActivated()
    {
        base.OnActivated();
        RetrieveTicketTimestamps();
        ValidateButton();
        ShowPanels();
        ShowWhereReportsStay();
        answer.Show(underWay != null);
    }

    public override void OnOpened()
    {
        if (!isUnsent) DescriptionInput.Text = "";
        if (EmailInput.Text == "") EmailInput.Text = PlayerEmailHelper.GetEmail() ?? "";
        ValidateButton();
        Array.Find([EmailInput, DescriptionInput], static field => field.Text == "")?.Edit();
    }

    public override void OnPlayerGone()
    {
        underWay = null;
        isUnsent = false;
        DescriptionInput.SetSilently("");
        EmailInput.SetSilently("");
    }

    public void ValidateButton()
    {
        var isValid = CredentialRules.IsEmailValid(EmailInput.Text);
        InvalidEmailLabel.Show(EmailInput.Text != "" && !isValid);
        SendButton.Interactable = EmailInput.Text != "" && DescriptionInput.Text != "" && isValid;
    }

    public void ShowPanels()
    {
        var can = CanSubmitTicket();
        InputPanel.Active = can;
        MaxTicketsPanel.Active = !can;
        MaxTicketsText.Text = Localized.Get("bugreporter", "TICKET_LIMIT_REACHED", new LParams { ["count"] = MaxTicketsPerHour });
    }

    public void SendReport()
    {
        if (underWay != null || string.IsNullOrWhiteSpace(DescriptionInput.Text)) return;
        underWay = WriteTicket(DescriptionInput.Text);
        isUnsent = true;
        hasRelogged = false;
        answer.Begin();
        if (loginCookie == "") Login(underWay);
        else Send(underWay);
    }

    // Commands run under the tracker's account, so nothing that a player typed may end the quotation or the line.
    private static string Quoted(string input) => '"' + Encode(input.ReplaceLineEndings("").Replace("\\", "\\\\")) + '"';

    private Ticket WriteTicket(string description)
    {
        var window = Logger.lastErrorWindow is { Length: > 0 } known ? known : NoWindow;
        var build = VersionLabel.BuildNumber is { Length: > 0 } number ? number : "-1";
        List<string> commands =
            [$"Build: {build} User: {Quoted(Player.self.name ?? "")} Window: \"{window}\"", $"UserEmail: {Quoted(EmailInput.Text)}"];
        if (PlayerEmailHelper.GetEmail() is { Length: > 0 } systemEmail) commands.Add($"UserEmailSystem: {Quoted(systemEmail)}");
        return new Ticket(
            [
                ("project", Brand.ProjectKey),
                ("description", Encode(StringUtils.Start(description, DescriptionLength))),
                ("summary", SummaryString(description, window)),
            ],
            commands,
            [Attachment.AppLog(Logger.instance?.GetFullLog(MAX_LOG_SIZE) ?? []), Attachment.NetLog(BugReporter.GetNetLog()),
                Attachment.MissingKeys()]);
    }

    private void Login(Ticket ticket) =>
        Tracker.LogIn(Brand.Username, Brand.Password, (cookie, error) => LoginResponse(ticket, cookie, error));

    private void LoginResponse(Ticket ticket, string? cookie, Exception? error)
    {
        if (error != null) Log.Error("Login error: " + error);
        if (cookie == null)
        {
            Error(ticket);
            return;
        }
        loginCookie = cookie;
        Send(ticket);
    }

    private void Send(Ticket ticket) => Tracker.Submit(loginCookie, ticket, error =>
    {
        if (error == null) UpdateTicketCount(ticket);
        else if (TrackerClient.StatusOf(error) == HttpStatusCode.Unauthorized && !hasRelogged) Relogin(ticket);
        else
        {
            Log.Error(error.ToString());
            Finish(ticket, TrackerClient.HasNoRoom(error) ? "TICKET_NO_ROOM" : "TICKET_FAILED");
        }
    });

    private void Relogin(Ticket ticket)
    {
        hasRelogged = true;
        loginCookie = "";
        Login(ticket);
    }

    private void UpdateTicketCount(Ticket ticket)
    {
        ticketTimestamps.Add(Now);
        Preferences.Set(PREF_TICKETS, TicketTimestampString());
        ShowPanels();
        if (underWay == ticket)
        {
            isUnsent = false;
            DescriptionInput.Text = "";
        }
        Finish(ticket, "TICKET_SENT");
    }

    private void Error(Ticket ticket) => Finish(ticket, "TICKET_FAILED");

    // The next player is not to hear of it.
    private void Finish(Ticket ticket, string key)
    {
        if (underWay != ticket) return;
        underWay = null;
        answer.End();
        WindowManager.Instance.MessageBox(Localized.Get("bugreporter", key));
    }
}
