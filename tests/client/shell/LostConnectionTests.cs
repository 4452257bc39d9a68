using client.games.buyin;
using client.games.multitable;
using client.ui.notices;
using core.api;
using core.models.players;
using core.models.poker;
using core.net;
using core.state;
using house.accounts;

namespace tests.client.shell;

public class LostConnectionTests
{
    private const string Lobby = "tpoker_holdem_nl_jp", Table1 = Lobby + "-1";

    private readonly Random random = new(20);

    [Fact]
    public void After_a_hundred_and_fifty_cuts_the_player_still_sits_at_the_table_with_the_right_chips()
    {
        using var client = Seated();

        while (client.Proxy.Cuts < 150)
        {
            for (var left = random.Next(15); left > 0; left--) Play(client);
            var minimised = random.Next(6) == 0;
            if (minimised) client.Minimise(true);
            // In the middle of whatever is said next, or else in a silence.
            client.Proxy.CutAfter(random.Next(3000));
            Play(client);
            client.Proxy.Cut();
            // Often the next connection is cut, too: in the handshake, in the request
            // for the session, in what follows.
            if (random.Next(2) == 0) client.Proxy.CutAfter(random.Next(6000));
            if (minimised)
            {
                client.Pass(3);
                client.Minimise(false);
            }
            client.Until(() =>
            {
                BringChips();
                return IsBack(client);
            }, 30, 0.5);
        }
        Assert.DoesNotContain(client.Lines, line => line.StartsWith("Exception"));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whoever_has_minimised_the_game_or_finds_no_line_for_a_while_keeps_the_seat(bool isMinimised)
    {
        using var client = Seated();
        if (isMinimised) client.Minimise(true);
        client.Proxy.Refuses = true;
        client.Proxy.Cut();
        for (var seconds = 0; seconds < 45; seconds++) client.Pass(1);
        client.Proxy.Refuses = false;
        client.Until(() => IsBack(client), 5, 0.5);
        Assert.Equal(1, client.Lines.Count(line => line == "Logged in successfully!"));
    }

    [Fact]
    public void A_house_that_closes_promises_no_hand_and_is_not_told_as_a_lost_connection()
    {
        using var client = Seated();

        client.House.Do("shutdown 200");
        client.Until(() => client.Sees("errors", "REJ_SHUTDOWN"), 150);
        Assert.False(client.Sees("game", "WAITING_HAND"));
        client.Until(() => WindowManager.Instance.CurrentWindow?.ID == WindowID.Login, 220);
        Assert.True(client.Sees("alert", "LOGIN_REJ_SHUTDOWN"));
        Assert.False(client.Sees("errors", "SERVER_DISCONNECT"));
    }

    [Fact]
    public void The_warning_that_the_house_closes_never_comes_after_the_closing()
    {
        using var client = Seated();
        client.Until(() => WindowManager.Instance.HoldsNotices, 60);

        client.House.Do("shutdown 3");
        // The player's hand is played to its end.
        client.Until(() => WindowManager.Instance.CurrentWindow?.ID == WindowID.Login, 120);
        for (var frames = 0; frames < 20; frames++)
        {
            client.Pass(0.1);
            Assert.False(NotificationManager.Instance.IsNotificationDisplayed);
        }
        // In the list it is a thing of the past.
        Assert.Contains(Localized.Get("errors", "SHUTDOWN_OVER"), NotificationManager.Instance.GetAllNotifications().Select(notice => notice.Text));
    }

    [Fact]
    public void A_login_that_is_cut_at_any_moment_ends_in_the_lobby_or_in_a_plain_message()
    {
        using var client = new HeadlessGame();
        client.Start();
        while (client.Proxy.Cuts < 50)
        {
            client.Proxy.CutAfter(random.Next(12000));
            // A token of the house takes no time to check, as a password does on purpose.
            LoginController.Instance.SetSocialUsername("Finch", "");
            LoginController.Instance.Credentials.SetFacebookToken("house-1");
            LoginController.Instance.Login();
            client.Until(() => HeadlessGame.HasEverything || client.Sees("login", "ERROR_GENERIC"), 20, 0.5);
            client.Proxy.CutAfter(long.MaxValue);
            if (HeadlessGame.HasEverything) LoginController.Instance.Logout();
            else WindowManager.Instance.ClosePopup();
            client.Until(() => !LoginController.IsLoggedIn);
        }
        Assert.DoesNotContain(client.Lines, line => line.StartsWith("Exception"));
    }

    [Fact]
    public void Whoever_loses_the_connection_right_after_the_login_gets_all_that_a_login_brings()
    {
        using var client = new HeadlessGame(seed: 20);
        client.Start();
        // Before that nobody has logged in yet.
        for (var packets = 4; packets < 10; packets++)
        {
            var name = "Finch" + packets;
            GameManager.setBonusTable([]);
            client.Open(name, "Player1");
            client.House.Ask(casino =>
            {
                var player = casino.Accounts.Find(name)!;
                casino.Ledger.Take(player, player.Balance - 100, Reason.Operator);
                return true;
            });
            client.Wire!.CutAfter(packets);
            LoginController.Instance.Login(name, "Player1");
            client.Until(() => HeadlessGame.HasEverything && Player.self.balance == 5_000, 20);
            client.Wire.CutAfter(long.MaxValue);
            client.Until(() => !GameManager.is_outdated && GameManager.getBonusLevels().Count > 0);
            LoginController.Instance.Logout();
            client.Until(() => !LoginController.IsLoggedIn);
        }
    }

    [Fact]
    public void A_connection_that_breaks_again_at_any_moment_of_its_return_comes_back_all_the_same()
    {
        using var client = new HeadlessGame(seed: 20);
        client.Start();
        client.LogIn();
        for (var packets = 0; packets < 12; packets++)
        {
            client.Wire!.Cut();
            client.Pass(0.1);
            client.Wire.CutAfter(packets);
            client.ComeBack();
            client.Wire.CutAfter(long.MaxValue);
            Assert.True(LoginController.IsLoggedIn, $"After {packets} packets");
        }
    }

    [Fact]
    public void An_answer_that_never_comes_is_no_reason_to_leave_a_connection_that_has_brought_others()
    {
        using var client = new HeadlessGame(seed: 20);
        client.Start();
        client.LogIn();
        client.Until(() => HeadlessGame.HasEverything);
        ConnectionManager.Instance.ProtocolChanged += protocol => Callback.subscribe(protocol, GameServerProtocolCallbacks.INBOUND_DATA, message =>
        {
            if (message.data is InboundMessage { command: "CA_MSG_RECONNECT_ACK" }) client.House.Do("ignore GET_PLAYER_XP");
        });

        client.Wire!.Cut();
        client.ComeBack();
        client.Until(() => !GameManager.is_outdated, 20);

        Assert.Single(client.Lines, "Reconnect successful!");
    }

    [Fact]
    public void Who_comes_back_to_a_session_that_has_ended_is_logged_in_again_without_a_word()
    {
        using var client = AwayForTooLong();
        Assert.Equal((ConnectionManager.ReconnectStatus.WaitingForFocus, true), (ConnectionManager.Instance.Status, ConnectionManager.Instance.IsServerClosing));
        client.Minimise(false);
        client.Until(() => client.Lines.Count(line => line == "Logged in successfully!") == 2 && HeadlessGame.HasEverything, 10);
        Assert.False(client.Sees("errors", "SERVER_DISCONNECT"));
        // That was the server of the session before.
        Assert.False(ConnectionManager.Instance.IsServerClosing);
    }

    [Fact]
    public void Who_fills_the_form_in_before_that_is_logged_in_once()
    {
        using var client = AwayForTooLong();
        client.Minimise(false);
        client.Until(() => WindowManager.Instance.CurrentWindow?.ID == WindowID.Login);
        client.LogIn();
        client.Pass(10);
        Assert.Equal(2, client.Lines.Count(line => line == "Logging in with Username player"));
    }

    [Fact]
    public void Who_was_away_for_too_long_is_told_so()
    {
        using var client = new HeadlessGame();
        client.Start();
        client.LogIn();
        client.Pass(5);
        client.House.Do("disconnect INACTIVITY_TIMEOUT");
        client.Until(() => client.Sees("login", "INACTIVITY_TIMEOUT"), 10);
        Assert.False(LoginController.IsLoggedIn);
    }

    [Fact]
    public void Who_has_come_back_since_then_is_not_told_so_later()
    {
        using var client = new HeadlessGame();
        client.Start();
        client.LogIn();
        client.Minimise(true);
        client.Minimise(false);
        client.House.Do("disconnect INACTIVITY_TIMEOUT");
        client.Until(() => client.Lines.Count(line => line == "Logged in successfully!") == 2 && HeadlessGame.HasEverything, 10);
        client.Pass(10);
        client.House.Do("disconnect");
        client.Until(() => client.Sees("errors", "SERVER_DISCONNECT"), 10);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void No_tile_outlasts_a_session_that_ends_while_the_connection_is_away(bool logsOut)
    {
        using var client = new HeadlessGame();
        client.Start();
        client.LogIn();
        client.Api.callM(MethodName.ChooseGame, [Table1], Lobby);
        client.Until(() => MultiTable.Instance.EntryCount == 1);
        BeAwayForTooLong(client);

        if (logsOut) LoginController.Instance.Logout();
        else client.Minimise(false);

        client.Until(() => MultiTable.Instance.EntryCount == 0, 10);
    }

    [Fact]
    public void A_table_that_was_only_watched_is_watched_again()
    {
        using var client = new HeadlessGame();
        client.Start();
        client.LogIn();
        client.Api.callM(MethodName.ChooseGame, [Table1], Lobby);
        client.Until(() => Table?.game_state_received == true);
        var watched = Table;

        // Some servers only give the seats back, and close what they don't name.
        ConnectionManager.Instance.ProtocolChanged += protocol => Callback.subscribe(protocol, GameServerProtocolCallbacks.INBOUND_DATA, message =>
        {
            if (message.data is InboundMessage { command: "CA_MSG_LIST_ACTIVE_GAMES_ACK" } list)
                list.Json["active_games"] = new Record();
        });
        client.Proxy.Cut();
        client.Until(() => ConnectionManager.Instance.Status == ConnectionManager.ReconnectStatus.Reconnecting, 5);
        client.Until(() => ConnectionManager.Instance.Status == ConnectionManager.ReconnectStatus.Idle, 15);
        client.Until(() => Table?.is_known == true, 5);
        Assert.Same(watched, Table);
    }

    [Fact]
    public void The_sign_says_something_though_nobody_has_waited_before()
    {
        using var client = new HeadlessGame();
        client.Start();
        client.LogIn();
        client.Proxy.Cut();
        client.Until(() => WindowManager.Instance.LoadingPanel.Active, 5);
        Assert.Equal("One moment…", WindowManager.Instance.LoadingText.Text);
    }

    [Fact]
    public void A_frame_takes_one_piece_of_what_the_house_says_and_the_next_comes_at_once_when_more_are_waiting()
    {
        using var client = new HeadlessGame();
        client.Start();
        client.LogIn();
        client.Pass(5);
        for (var i = 0; i < 100 && !App.Current.IsHurried; i++)
        {
            for (var piece = 0; piece < 3; piece++)
            {
                client.House.Do("send @core|CA_MSG_PING_ACK|1");
                Thread.Sleep(5);
            }
            App.Current.Step(0.03f);
        }
        Assert.True(App.Current.IsHurried);
    }

    private static TexasHoldem? Table => GameManager.getGameCoreByIname(Table1) as TexasHoldem;

    // At the table, with 500 chips.
    private static HeadlessGame Seated()
    {
        var client = new HeadlessGame();
        client.Start();
        client.LogIn();
        client.Api.callM(MethodName.ChooseGame, [Table1], Lobby);
        client.Until(() => Table?.game_state_received == true);
        client.Api.callM(MethodName.ChooseChair, [-1], Table1);
        client.Until(() => WindowManager.Instance.CurrentWindow is BuyInWindow);
        BringChips();
        client.Until(() => Table!.self_chips == 500);
        return client;
    }

    private void Play(HeadlessGame client)
    {
        client.Pass(0.2);
        BringChips();
        if (Table?.controlpanel is { state: ControlPanelState.ST_ACTION } panel)
            panel.action_buttons[random.Next(2)].click(client.Api);
        // Whoever was away when a blind was asked for has been left out, and comes back before the seat is lost.
        if (Table is { self_playerstate: PlayerState.SAT_OUT, self_chips: > 0 }) client.Api.callM(MethodName.SitIn, [], Table1);
    }

    // A call may have cost all the player had, and the seat waits only so long.
    private static void BringChips()
    {
        if (WindowManager.Instance.CurrentWindow is not BuyInWindow chips) return;
        chips.InputEdited("500");
        chips.BuyIn();
    }

    // The house says the same of the player's chips as the game does.
    private static bool IsBack(HeadlessGame client) =>
        ConnectionManager.Instance.Status == ConnectionManager.ReconnectStatus.Idle && Table is { self_sitting_here: true } table
        && client.House.Do("who").Contains($"Primrose ({Values.Text(table.self_chips)})");

    // Minimised, and the house has forgotten the session since the connection broke.
    private static HeadlessGame AwayForTooLong()
    {
        var client = new HeadlessGame();
        client.Start();
        client.LogIn();
        client.House.Do("send @core|CA_MSG_SERVER_SHUTDOWN|600");
        client.Until(() => ConnectionManager.Instance.IsServerClosing);
        BeAwayForTooLong(client);
        return client;
    }

    private static void BeAwayForTooLong(HeadlessGame client)
    {
        client.Minimise(true);
        client.Proxy.Refuses = true;
        client.Proxy.Cut();
        for (var seconds = 0; seconds < 70; seconds++) client.Pass(1);
        client.Proxy.Refuses = false;
    }
}
