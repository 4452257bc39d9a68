/*
 * Follows the tester's ticket from BugReporter's panels to where it ends, in the folder of the
 * practice house or at a FakeTracker. Open shows the login, the ticket or a message, depending on
 * whether an account is at hand and accepted; LogIn and Submit fill in the panels and wait for the
 * next state. The first test also collects, through Overhear, what travels to the game server and
 * searches the tickets and the output for it. The others cover the stored account, the certificate
 * and the change of player.
 */
using System.Text;
using client.diagnostics.logs;
using client.diagnostics.reports;
using client.games.multitable;
using client.shop.chips;
using client.ui.account;
using core.api;
using core.models.players;
using core.net;
using house.games.poker;
using tests.client.shop;

namespace tests.client.diagnostics;

public sealed class TesterReportTests
{
    private static TrackerSettings Brand => ClientConfig.Current.Tracker;

    private static BugReporter Reporter => BugReporter.Instance;

    /// <summary>
    /// Name and password are stored under two keys, and it takes both for an account to count as
    /// remembered.
    /// </summary>
    private static bool IsRemembered =>
        Preferences.Has(BugReporter.PREF_USERNAME) && Preferences.Has(BugReporter.PREF_PASSWORD);

    [Fact]
    public void The_tickets_of_an_evening_reach_the_house_whole_and_hold_no_secret()
    {
        List<string> secrets = ["Player1", "juniper"];
        using var tester = new Shopper(hasTracker: true, platform: () => Overhear(secrets));
        var game = tester.Client;
        secrets.AddRange([LoginController.Instance.Credentials.PasswordHash!, Brand.Password]);

        tester.Open<BuyChipsWindow>(WindowID.BuyChips);
        tester.ClickIn(PurchaseTests.Package);
        tester.Click("PracticeBuy");
        tester.Await(() => Player.self.balance > 100_000);
        tester.Wait(5);
        game.Proxy.Cut();
        // Two secrets are given at the start, one comes with the login, two are added above and
        // two come with the receipt. The eighth is sent with RECONNECT, so the count shows that
        // the game is reconnecting.
        game.Until(() => secrets.Count >= 8);
        var table = game.House.Ask(casino => casino.Games.Values.OfType<PokerTable>().First(open => open.Rules.Password == "juniper").Instance);
        game.Until(() => ConnectionManager.Instance.Status != ConnectionManager.ReconnectStatus.Reconnecting);
        MultiTable.Instance.JoinGameByIname(table, "juniper");
        game.Until(() => Shopper.Current == WindowID.PokerGame);
        // A fall to three bytes is a move that the memory graph draws, and six seconds are enough
        // for a reading. The graph needs more than one point, and the ticket is to have one
        // attached.
        MemoryReporter.Instance.Measure = () => new MemoryReport(3, 2, 1);
        tester.Wait(6);
        WindowManager.Instance.HideMessages();

        tester.Click(tester.Open<SettingsWindow>(WindowID.Settings).BugReportButton);
        // The practice house comes with an account, so the ticket is shown at once, without a
        // login.
        tester.Await(() => Reporter.TicketPanel is { Active: true });
        Assert.StartsWith("This is the practice house", Reporter.StaysHereText.Text);
        Submit(tester, "Ticket submitted.");
        Assert.Equal(("", ""), (Reporter.TitleInput.Text, Reporter.DescriptionInput.Text));
        // The second ticket's log knows of the first one's login.
        var window = tester.Open<BugReportWindow>(WindowID.BugReport);
        window.EmailInput.Text = "me@example.org";
        window.DescriptionInput.Text = "It broke";
        tester.Click(window.SendButton);
        tester.Await(() => WindowManager.Instance.HasPopup);

        var folder = new DataFolder(Brand.HouseFolder!);
        // Ordinal order puts capitals before small letters, so the folder of the second ticket,
        // the player's, comes first. It has neither picture nor memory graph.
        var files = Directory.GetFiles(folder.Root, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal).ToList();
        Assert.Equal("2-applog.txt 2-missingKeys.txt 2-netlog.txt commands.txt ticket.txt "
            + "1-applog.txt 1-memory.svg 1-missingKeys.txt 1-netlog.txt 1-shot.jpg commands.txt ticket.txt",
            string.Join(' ', files.Select(Path.GetFileName)));
        Assert.Equal("Cards\n\n'''BUILD: 1'''\n'''Active Window: Settings'''\nUpside down\n", folder.ReadText("plinth-1/ticket.txt"));
        Assert.Equal("for house\n", folder.ReadText("plinth-1/commands.txt"));
        Assert.Equal(Screen.Width, Texture.Read(folder.Read("plinth-1/1-shot.jpg")).Width);
        var traffic = folder.ReadText("TARVOK-2/2-netlog.txt");
        // The messages that carry secrets must be in the log by name; otherwise the search below
        // could pass because they were never written.
        Assert.All((string[])["LOGIN_SEAMLESS", "LOGIN_ACK", "RECEIPT_CHIP", "RECONNECT", "CHOOSE_GAME"],
            command => Assert.Contains(command, traffic));

        // Everything is searched together: each file of both tickets, the lines of the game and
        // the output of the house.
        var written = string.Join('\n', [.. files.Select(File.ReadAllText), .. game.Lines, game.HouseOutput.ToString()]);
        Assert.All(secrets, secret => Assert.DoesNotContain(secret, written));
        Assert.DoesNotContain("session=", written);
    }

    [Fact]
    public void A_tester_s_account_is_kept_locked_and_forgotten_only_when_the_tracker_refuses_it()
    {
        using var tracker = new FakeTracker();
        Dictionary<string, byte[]> disk = [];
        using (var tester = new Shopper(disk: disk, brand: Lead))
        {
            Open(tester, () => Reporter.LoginPanel);
            LogIn(tester, () => Reporter.TicketPanel);
            Assert.Equal("login=tess&password=Secret7", tracker.Heard[0].Body);
            // Taken while the first game still runs and handed to the second, which thereby starts
            // with the remembered account.
            disk = tester.Client.Disk();
            Assert.DoesNotContain(disk.Values, file => Encoding.UTF8.GetString(file).Contains("Secret7"));
        }

        using var next = new Shopper(disk: disk, brand: Lead);
        Brand.TesterURL = "https://127.0.0.1:1/";
        Open(next, () => Reporter.MessagePanel);
        // A tracker that can not be reached says nothing about the account, so it is kept. Only
        // the 403 below removes it.
        Assert.Equal(("Login failed.", true), (Reporter.MessageText.Text, IsRemembered));
        Reporter.Cancel();

        Brand.TesterURL = tracker.Address;
        tracker.Answer = _ => "403 Forbidden";
        Open(next, () => Reporter.MessagePanel);
        // The account from the disk was sent without asking the tester. It is the second request
        // because the attempt before never reached this tracker.
        Assert.Equal(tracker.Heard[0].Body, tracker.Heard[1].Body);
        Assert.Equal(("Invalid username or password.", false), (Reporter.MessageText.Text, IsRemembered));

        next.Click(Reporter.MessageButton);
        tracker.Answer = request => request.Step == "issue" ? "401 Who" : null;
        Reporter.RememberToggle.IsOn = false;
        LogIn(next, () => Reporter.TicketPanel);
        Assert.False(IsRemembered);
        Submit(next, "Upload failed :(");
        // After a 401 the login is made once more, then the ticket is given up. The account for it
        // comes from memory, as the toggle kept it off the disk.
        Assert.Equal(["login", "issue", "login", "issue"], tracker.Heard[2..].Select(request => request.Step));
        Assert.Equal(tracker.Heard[3].Body, tracker.Heard[5].Body);

        // Trusted like the house, but with no account that would spare the tester the login.
        void Lead(ClientData brand) =>
            brand.Tracker.LeadToHouse(tracker.Address, "", "", FakeTracker.Key, "nowhere");
    }

    [Fact]
    public void A_certificate_that_nobody_has_signed_is_trusted_only_when_it_is_the_house_s_own()
    {
        using var tracker = new FakeTracker();
        using var tester = new Shopper(hasTracker: true);
        Brand.TesterURL = tracker.Address;
        Open(tester, () => Reporter.MessagePanel);
        tester.Click(Reporter.MessageButton);

        // The key now matches the tracker's, but the settings were not made by LeadToHouse, and
        // that decides. The list stays empty because the connection ends before even the login is
        // sent.
        ClientConfig.Current.Tracker = new TrackerSettings { TesterURL = tracker.Address, certString = FakeTracker.Key };
        LogIn(tester, () => Reporter.MessagePanel);
        Assert.Empty(tracker.Heard);
    }

    [Fact]
    public void The_next_player_finds_an_empty_ticket_which_can_not_be_sent()
    {
        using var tester = new Shopper(hasTracker: true);
        Open(tester, () => Reporter.TicketPanel);
        Reporter.TitleInput.Text = Reporter.DescriptionInput.Text = "Between you and me";
        tester.ChangeTo("guest", "Guest1");
        Assert.False(Reporter.TicketPanel.Active);
        Open(tester, () => Reporter.TicketPanel);
        Assert.Equal(("", ""), (Reporter.TitleInput.Text, Reporter.DescriptionInput.Text));
        // With both fields empty the click does nothing, so the panel is still there.
        tester.Click("TicketSubmit");
        Assert.True(Reporter.TicketPanel.Active);
    }

    // Notes the token, the session and the receipt as they really travel.
    private static void Overhear(List<string> secrets) => Scenes.SceneLoaded.Add(scene =>
    {
        if (scene.Name != "menu") return;
        Listen(ConnectionManager.Instance.Protocol);
        // A reconnect brings a new protocol object. Listening to the first alone would miss the
        // RECONNECT message and the test would wait for its eighth secret in vain.
        ConnectionManager.Instance.ProtocolChanged += Listen;

        void Listen(GameServerProtocol protocol) =>
            Callback.subscribe(protocol, GameServerProtocolCallbacks.SEND, message =>
        {
            // The command is the second field and its arguments follow. The receipt is the last
            // field and is noted both in Base64 and decoded, since either form would give it away.
            var fields = (string[])message.data!;
            if (fields[1] == API.MSG_PREFIX + "LOGIN_SEAMLESS") secrets.Add(fields[2]);
            if (fields[1] == API.MSG_PREFIX + "RECONNECT") secrets.Add(fields[3]);
            if (fields[1].EndsWith("RECEIPT_CHIP"))
                secrets.AddRange([fields[^1], Encoding.UTF8.GetString(Convert.FromBase64String(fields[^1]))]);
        });
    });

    private static void Open(Shopper tester, Func<Node?> expected)
    {
        BugReporter.Open();
        // The panel may not exist before the reporter is opened, so it is looked up anew on each
        // pass and null counts as not yet.
        tester.Await(() => expected() is { Active: true });
    }

    private static void LogIn(Shopper tester, Func<Node> expected)
    {
        Reporter.UsernameInput.Text = "tess";
        Reporter.PasswordInput.Text = "Secret7";
        tester.Click("TrackerLogin");
        tester.Await(() => expected().Active);
    }

    private static void Submit(Shopper tester, string outcome)
    {
        Reporter.TitleInput.Text = "Cards";
        Reporter.DescriptionInput.Text = "Upside down";
        tester.Click("TicketSubmit");
        tester.Await(() => WindowManager.Instance.HasPopup);
        // Compares only the beginning, as the message may go on. The popup is closed afterwards so
        // that the next wait for one does not end at once.
        Assert.Contains(Scenes.All<Label>(), label => label.Text.StartsWith(outcome));
        WindowManager.Instance.ClosePopup();
    }
}
