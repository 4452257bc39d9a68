/*
 * Sends bug reports through the player's form to a FakeTracker and checks both ends: the requests
 * the tracker heard and what the window shows afterwards. A report is a login, an issue, some
 * commands and three attachments, in that order, and the login is kept for later reports. Most
 * tests start with Reporter, which opens the form with the tracker's address and key, then use
 * Fill or Send and steer the outcome through tracker.Answer. The answer runs on the tracker's
 * side, so a test can hold it back while the game goes on.
 */
using System.Text;
using client.diagnostics.reports;
using client.games.menu;
using client.ui.account;
using client.ui.header;
using core.models.players;
using tests.client.shop;

namespace tests.client.diagnostics;

public sealed class PlayerReportTests : IDisposable
{
    /// <summary>
    /// xUnit creates the class anew for each test, so no test sees the requests of another.
    /// </summary>
    private readonly FakeTracker tracker = new();

    /// <summary>
    /// Looked up at each use, so that a test can change the settings between two reports.
    /// </summary>
    private static TrackerSettings Brand => ClientConfig.Current.Tracker;

    private static BugReportWindow Window =>
        (BugReportWindow)WindowManager.Instance.GetWindow(WindowID.BugReport)!;

    private string Steps => string.Join(' ', tracker.Heard.Select(request => request.Step));

    public void Dispose() => tracker.Dispose();

    [Fact]
    public void A_ticket_arrives_in_its_order_and_to_the_byte()
    {
        using var player = Reporter();
        // The quote, backslash and line break would end or split the quoted command if sent as
        // they are. The command expected below has the first two escaped and the line break gone.
        PlayerEmailHelper.SetEmailAddress("a\\\" delete\r\n\"@b.hu");
        Log.Error("Something broke");
        // The text before the second card is 17 + 7 + 2 + 474 = 500 UTF-16 units long, and that is
        // what arrives. The backslashes put before the quotes are not counted.
        Send(player, "Ő said \"no\"\n\tand " + new string('x', 7) + "🂡" + new string('x', 474) + "🂡 and more");
        PlayerEmailHelper.SetEmailAddress("");
        player.Reads("bugreporter", "TICKET_SENT");
        Assert.Equal("", Window.DescriptionInput.Text);

        var heard = tracker.Heard;
        const string issue = "POST /rest/issue/PRJ-42/";
        // The number comes from the Location header the tracker gave to the issue, and the
        // commands and attachments go below that path.
        Assert.Equal(
            ["POST /rest/user/login", "PUT /rest/issue", .. Enumerable.Repeat(issue + "execute", 3),
                .. Enumerable.Repeat(issue + "attachment", 3)],
            heard.Select(request => request.Line));
        Assert.Equal("login=robot&password=p%26w", heard[0].Body);
        Assert.False(heard[0].Headers.ContainsKey("Cookie"));
        // The tracker sets two cookies in two headers. They come back as one, joined by a comma,
        // with their attributes still on them.
        Assert.All(heard[1..], request => Assert.Equal(FakeTracker.Cookie, request.Headers["Cookie"]));
        // The summary turns the line break and the tab into a space each and ends after 24 units,
        // just before the first card, so that its surrogate pair is not torn. Its quotes stay as
        // they are, unlike those of the description.
        Assert.Equal(
            ["project=TARVOK", "description=Ő said \\\"no\\\"\n\tand " + new string('x', 7) + "🂡" + new string('x', 474),
                "summary=[BugReport] Ő said \"no\"  and xxxxxxx..."],
            heard[1].Form);
        // Assert.Single also proves that no & or = in the values has split a command into further
        // fields.
        Assert.Equal(
            [
                "command=Build: 1 User: \"player\" Window: \"BugReport\"", "command=UserEmail: \"me@example.org\"",
                """command=UserEmailSystem: "a\\\" delete\"@b.hu" """.TrimEnd(),
            ],
            heard[2..5].Select(request => Assert.Single(request.Form)));

        Assert.Contains("filename=\"42-applog.txt\"", heard[5].Body);
        Assert.Contains("\tSomething broke\n", heard[5].Body);
        Assert.Contains("filename=\"42-netlog.txt\"", heard[6].Body);
        Assert.Matches("^multipart/form-data; boundary=-{27}[0-9a-f]{15}$", heard[7].Headers["Content-Type"]);
        var boundary = heard[7].Headers["Content-Type"].Split('=')[1];
        // FakeTracker reads the body as Latin-1, one letter for each byte, so turning it back into
        // bytes gives the UTF-8 text as it was sent. The line break before the first boundary
        // belongs to the expected bytes.
        Assert.Equal($"\r\n--{boundary}\r\nContent-Disposition: form-data; name=\"files\"; filename=\"42-missingKeys.txt\"\r\n"
            + $"Content-Type: text/plain\r\n\r\n{Localized.GetMissingKeyList()}\r\n--{boundary}--\r\n",
            Encoding.UTF8.GetString(Encoding.Latin1.GetBytes(heard[7].Body)));
    }

    [Fact]
    public void Whatever_keeps_a_report_from_arriving_is_told_and_the_text_stays()
    {
        using var player = Reporter();
        using var elsewhere = new FakeTracker();
        // With another key expected, the connection ends before a request is made, hence the empty
        // list of steps.
        Brand.certString = FakeTracker.Key.Replace('A', 'B');
        Fails("");
        Brand.certString = FakeTracker.Key;
        // Nothing answers at the first address, and the second speaks plain HTTP to a port that
        // expects TLS.
        foreach (var address in (string[])["https://127.0.0.1:1/", tracker.Address.Replace("https", "http")])
        {
            Brand.BaseURL = address;
            Fails("");
        }
        Brand.BaseURL = tracker.Address;
        // The cases that fail at the login must come first: once a login is accepted it is kept,
        // and later reports begin with the issue.
        Fails("login", "login", "403 Forbidden");
        // A status of 200 is not enough; this answer sets no cookies and has a line break after
        // the expected body.
        Fails("login", "login", "200 OK\r\n\r\n<login>ok</login>\n");
        // Neither this redirect nor the foreign Location further down may be followed, which the
        // empty list of the other tracker proves.
        Fails("login", "login", $"307 Moved\r\nLocation: {elsewhere.Address}rest/user/login");
        Fails("login issue", "issue", "500 Broken");
        // A 401 to the issue leads to one new login and one more try, and the second 401 ends it.
        Fails("issue login issue", "issue", "401 Who");
        Fails("issue", "issue", "201 Created");
        Fails("issue", "issue", $"201 Created\r\nLocation: {elsewhere.Address}rest/issue/PRJ-1");
        Fails("issue", "issue", "507 Full", "TICKET_NO_ROOM");
        Assert.Empty(elsewhere.Heard);
        // A report that failed does not count against the limit of reports.
        Assert.False(Preferences.Has(BugReportWindow.PREF_TICKETS));
        WindowManager.Instance.Back();
        Assert.Equal("It broke", player.Open<BugReportWindow>(WindowID.BugReport).DescriptionInput.Text);

        void Fails(string steps, string step = "", string answer = "", string text = "TICKET_FAILED")
        {
            // Requests of earlier cases stay in the list, so only those from here on are compared.
            var before = tracker.Heard.Length;
            tracker.Answer = request => request.Step == step ? answer : null;
            Send(player, "It broke");
            player.Reads("bugreporter", text);
            Assert.Equal(steps, string.Join(' ', tracker.Heard[before..].Select(request => request.Step)));
            Assert.Equal("It broke", Window.DescriptionInput.Text);
            Assert.False(WindowManager.Instance.LoadingPanel.Active);
        }
    }

    [Fact]
    public void An_expired_login_is_renewed_and_failed_commands_and_uploads_do_not_stop_the_ticket()
    {
        using var player = Reporter();
        // FakeTracker notes a request before it asks for the answer, so the first issue finds two
        // in the list and the second finds four. Only the first is refused.
        tracker.Answer = request => request.Step switch
        {
            "issue" => tracker.Heard.Length == 2 ? "401 Who" : "201 Created\r\nLocation: issue/ABC",
            "login" => null,
            _ => "500 Broken",
        };
        Send(player, "It broke");
        player.Reads("bugreporter", "TICKET_SENT");
        // There are two commands here instead of three, because no address of a social login is
        // known.
        Assert.Equal("login issue login issue execute execute attachment attachment attachment", Steps);
        Assert.Equal(tracker.Heard[1].Body, tracker.Heard[3].Body);
        // Files are named after the part behind the dash in the issue's name. ABC has none, so
        // nothing stands before the dash of the file name.
        Assert.Contains("filename=\"-applog.txt\"", tracker.Heard[6].Body);
        Assert.Equal(3, player.Client.Lines.Count(line => line.StartsWith("Warning: Error uploading file: ")));
    }

    [Fact]
    public void The_game_goes_on_while_the_tracker_thinks()
    {
        using var player = Reporter();
        using var patience = new ManualResetEventSlim();
        // Blocks the tracker's thread, not the game's. The minute keeps a failing test from
        // hanging, and its 500 would show as a failed ticket.
        tracker.Answer = _ => patience.Wait(TimeSpan.FromMinutes(1)) ? null : "500 Never";
        Fill("It broke");
        player.Click(Window.SendButton);
        // A second sending while the first is under way must do nothing; the single issue at the
        // end proves it.
        Window.SendReport();
        player.Await(() => Steps == "login");
        Assert.True(WindowManager.Instance.LoadingPanel.Active);
        player.Click("HeaderBackButton");
        player.Do("balance 5000");
        // Leaving the form takes the loading panel away, though the report is still on its way.
        Assert.Equal((WindowID.GameChooser, 5000, false), (Shopper.Current, Player.self.balance, WindowManager.Instance.LoadingPanel.Active));

        patience.Set();
        player.Await(() => WindowManager.Instance.HasPopup);
        player.Reads("bugreporter", "TICKET_SENT");
        Assert.Single(tracker.Heard, request => request.Step == "issue");
    }

    [Fact]
    public void A_connection_that_is_lost_meanwhile_is_waited_for_beyond_the_report()
    {
        using var player = Reporter();
        using var patience = new ManualResetEventSlim();
        tracker.Answer = _ => patience.Wait(TimeSpan.FromMinutes(1)) ? "500 Broken" : null;
        Fill("It broke");
        player.Click(Window.SendButton);
        player.Client.Proxy.Cut();
        // The reconnect has to be under way before the tracker answers, so that both want the
        // loading panel at once.
        player.Client.Until(() => ConnectionManager.Instance.Status == ConnectionManager.ReconnectStatus.Reconnecting);
        patience.Set();
        player.Await(() => WindowManager.Instance.HasPopup);
        player.Reads("bugreporter", "TICKET_FAILED");
        // The report is over, but the panel stays for the reconnect, which alone may take it away.
        Assert.True(WindowManager.Instance.LoadingPanel.Active);

        player.Client.Until(() => !WindowManager.Instance.LoadingPanel.Active, 10);

        Assert.Equal((ConnectionManager.ReconnectStatus.Idle, "It broke"), (ConnectionManager.Instance.Status, Window.DescriptionInput.Text));
    }

    [Fact]
    public void The_form_wants_an_address_and_a_text_and_takes_five_reports_an_hour_and_ten_a_day()
    {
        using var player = Reporter();
        Window.DescriptionInput.Text = "It broke";
        // An empty address keeps the button off without calling the address invalid; a half-typed
        // one does both.
        Assert.Equal((false, false), (Window.SendButton.Interactable, Window.InvalidEmailLabel.IsLive));
        Window.EmailInput.Text = "me@";
        Assert.Equal((false, true), (Window.SendButton.Interactable, Window.InvalidEmailLabel.IsLive));
        // White space turns the button on, yet the click sends nothing.
        Fill(" \n ");
        player.Click(Window.SendButton);
        Assert.False(WindowManager.Instance.LoadingPanel.Active);

        // Five within the last 60 minutes are the limit. At 61 the oldest drops out and four
        // remain, which leaves room for one.
        Assert.False(TakesOneAfter(59, 4, 3, 2, 1));
        Assert.NotNull(player.Client.Eyes.TryFind(Localized.Get("bugreporter", "TICKET_LIMIT_REACHED", new LParams { ["count"] = 5 })));
        Assert.True(TakesOneAfter(61, 4, 3, 2, 1));
        // All ten lie within the 1,440 minutes of a day, though none within the last hour. The
        // next case has nine.
        Assert.False(TakesOneAfter(1439, 900, 800, 700, 600, 500, 400, 300, 200, 100));
        Assert.True(TakesOneAfter(900, 800, 700, 600, 500, 400, 300, 200, 100));
        // Sent while the clock was a year ahead.
        Assert.False(TakesOneAfter([.. Enumerable.Repeat(-525_600, 5)]));
        // Times in the future count as recent, but not until the clock reaches them: an hour later
        // the form is open again.
        player.Client.Clock.SetDate(TimeSpan.FromMinutes(61));
        Assert.True(player.Open<BugReportWindow>(WindowID.BugReport).InputPanel.Active);
        Assert.True(TakesOneAfter(1441, 4, 3, 2, 1));
        Send(player, "It broke");
        // The four recent times and the new one. The one of 1,441 minutes ago is dropped on
        // saving, and so are the three unusable entries that TakesOneAfter puts in front.
        Assert.Equal(5, Preferences.GetText(BugReportWindow.PREF_TICKETS).Split('_').Length);
        Assert.True(Window.MaxTicketsPanel.Active);

        bool TakesOneAfter(params int[] minutes)
        {
            var times = minutes.Select(ago => player.Client.Clock.GetUtcNow().AddMinutes(-ago).ToUnixTimeSeconds());
            // The letter, the empty entry and the number too large for a date must neither count
            // nor throw. The window is opened again because the form decides then whether it takes
            // a report.
            Preferences.Set(BugReportWindow.PREF_TICKETS, $"x__{long.MaxValue}_{string.Join('_', times)}");
            return player.Open<BugReportWindow>(WindowID.BugReport).InputPanel.Active;
        }
    }

    [Fact]
    public void The_form_knows_the_player_s_address_and_keeps_nothing_for_the_next_player()
    {
        using var player = Reporter();
        PlayerEmailHelper.SetEmailAddress("social@example.org");
        WindowManager.Instance.Back();
        Assert.Equal("social@example.org", player.Open<BugReportWindow>(WindowID.BugReport).EmailInput.Text);
        // Typed without a click first, which shows that the description has the focus when the
        // form opens.
        player.Client.Eyes.Type("It can be told at once");
        Assert.Equal("It can be told at once", Window.DescriptionInput.Text);
        tracker.Answer = _ => "500 Broken";
        Send(player, "It broke");
        player.Reads("bugreporter", "TICKET_FAILED");

        LoginController.Instance.Logout();
        player.Client.Until(() => Shopper.Current == WindowID.Login);
        LoginController.Instance.Login("guest", "Guest1");
        player.Client.Until(() => Shopper.Current == WindowID.GameChooser);
        player.Open<BugReportWindow>(WindowID.BugReport);
        // Both fields were filled before the logout: the address of the social login is forgotten
        // along with the text.
        Assert.Equal(("", ""), (Window.EmailInput.Text, Window.DescriptionInput.Text));
    }

    [Fact]
    public void The_next_player_is_not_thanked_for_a_report_that_was_still_on_its_way()
    {
        using var player = Reporter();
        using var arrival = new ManualResetEventSlim();
        tracker.Answer = _ =>
        {
            arrival.Wait();
            return null;
        };
        Fill("It broke");
        player.Click(Window.SendButton);
        player.ChangeTo("guest", "Guest1");
        player.Open<BugReportWindow>(WindowID.BugReport);
        Assert.False(WindowManager.Instance.LoadingPanel.Active);
        Fill("Here, too");
        arrival.Set();
        // No popup tells of the first report now, so the saved time of sending is the sign that it
        // has arrived.
        player.Await(() => Preferences.Has(BugReportWindow.PREF_TICKETS));
        Assert.Equal((false, "Here, too"), (WindowManager.Instance.HasPopup, Window.DescriptionInput.Text));

        Send(player, "Here, too");
        player.Reads("bugreporter", "TICKET_SENT");
    }

    [Fact]
    public void A_brand_without_a_tracker_offers_no_buttons()
    {
        using var player = new Shopper();
        Assert.False(player.Open<SettingsWindow>(WindowID.Settings).BugReportButton.IsLive);
        Assert.DoesNotContain(InGameMenu.Instance.Node.AllBelow<MenuEntry>(),
            entry => entry.Node.Active && entry.Icon.SpriteName == "icons/bug");
    }

    private static void Fill(string description)
    {
        Window.EmailInput.Text = "me@example.org";
        Window.DescriptionInput.Text = description;
    }

    private static void Send(Shopper player, string description)
    {
        Fill(description);
        player.Click(Window.SendButton);
        // Success and failure both end in a popup, so this returns for either, and the caller
        // checks which it was.
        player.Await(() => WindowManager.Instance.HasPopup);
    }

    private Shopper Reporter()
    {
        var player = new Shopper(brand: brand =>
            brand.Tracker = new TrackerSettings { BaseURL = tracker.Address, Username = "robot", Password = "p&w", certString = FakeTracker.Key });
        // The address of a social login lasts as long as the process, and so from one test to the next.
        PlayerEmailHelper.SetEmailAddress("");
        player.Open<BugReportWindow>(WindowID.BugReport);
        return player;
    }
}
