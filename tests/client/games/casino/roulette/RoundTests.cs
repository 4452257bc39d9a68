using System.Globalization;
using client.games.buyin;
using client.games.casino.roulette;
using client.games.menu;
using client.games.multitable;
using client.lobby.chooser;
using client.lobby.rewards;
using client.social.profile;
using core.api;
using core.models.casino;
using core.models.players;
using core.state;
using house.accounts;
using house.games.roulette;
using static core.models.casino.RouletteServerState;
using static tests.client.games.casino.roulette.RoulettePlayer;

namespace tests.client.games.casino.roulette;

public class RoundTests
{
    [Fact]
    public void A_round_counts_down_spins_names_its_winners_and_remembers_its_number()
    {
        using var player = new RoulettePlayer(bots: 6);
        var game = player.Game;
        player.Sit();
        player.Click("SpinButton");
        Assert.Equal(STATE_BET, Table.state);
        game.Until(() => View.NextSpin.Timer.Text == "0:10", step: 0.5);
        Assert.Equal((2, Color.Hex("#FF5555")), (View.NumPlayers, View.NextSpin.Timer.Color));

        // A number on which a regular wins, too.
        var number = game.House.Ask(casino => casino.Games.Values.OfType<RouletteTable>().Single().Seats
            .SelectMany(seat => seat.Bets.Keys).SelectMany(key => RouletteNumbers.Of(RouletteVariant.EU)[key]).Max());
        player.Tap(RouletteNumbers.Of(RouletteVariant.EU).Single(position => position.Value.SequenceEqual([number])).Key);
        player.Spin(number);
        var begun = Clock.Now;
        game.Until(() => View.WinPopup.IsLive);
        Assert.InRange(Clock.Now - begun, 7.5, 10);
        Assert.Equal(("360", $"{number}", 1350), (View.WinPopup.YouWonAmountText.Text, View.winningNumbers.currentWinningNumber.Text, Board.balance));
        Assert.Equal(Table.getWinners(false).Select(winner => winner.name),
            View.WinPopup.WinnerList.Children.Select(row => row.Find("NameText")!.Get<Label>()!.Text));
        Assert.True(View.WinPopup.Winners.Active);
        begun = Clock.Now;
        game.Until(() => Table.state == STATE_BET);
        Assert.InRange(Clock.Now - begun, 4.8, 6);

        player.AwaitBets();
        player.Tap("Ered");
        player.Spin(0);
        game.Until(() => Table.state == STATE_PAY);
        Assert.False(View.WinPopup.YouWon.ActiveInScene);
        Assert.Equal("0", View.winningNumbers.currentWinningNumber.Text);
        Assert.Contains($">{number}<", View.winningNumbers.lastWinningNumbers.Text);
        game.Until(() => Table.state == STATE_BET, seconds: 3);
    }

    [Fact]
    [Trait("Casino", "ours")]
    public void Chips_are_heard_as_they_come_and_go_and_a_larger_win_has_a_longer_figure()
    {
        using var player = new RoulettePlayer();
        player.Sit();
        var ear = new Ear();
        Mixer.Main.Use(ear);
        player.Tap("Ered", "Eblack");
        player.Click("Eraser");
        player.Tap("Ered");
        player.Click("ClearBets");
        Assert.Equal(["bet", "bet", "tick", "fold", "button", "chips"], ear.Heard);

        player.Click("Chip1");
        foreach (var (position, number, figure) in new[] { ("Ered", 1, "win1"), ("z12_4", 17, "win3") })
        {
            player.AwaitBets();
            player.Tap(position);
            player.Spin(number);
            player.Game.Until(() => View.WinPopup.IsLive);
            Assert.Equal(figure, ear.Heard[^1]);
        }
    }

    [Fact]
    public void A_winner_s_row_opens_the_profile()
    {
        using var player = new RoulettePlayer(bots: 6);
        player.Sit();
        player.Game.Until(() => View.NumPlayers == 2, step: 0.5);
        var number = player.Game.House.Ask(casino => casino.Games.Values.OfType<RouletteTable>().Single().Seats
            .SelectMany(seat => seat.Bets.Keys).SelectMany(key => RouletteNumbers.Of(RouletteVariant.EU)[key]).Max());
        player.Tap("Ered", "Eblack");
        player.Spin(number);
        player.Game.Until(() => View.WinPopup.IsLive);
        player.Game.Pass(0.3);
        player.Game.Eyes.Click(View.WinPopup.WinnerList.Children[0]);
        player.Game.Until(() => WindowManager.Instance.CurrentWindow is ProfileWindow, seconds: 2);
    }

    [Fact]
    public void Who_has_lost_all_brings_more_or_is_led_back_to_the_lobby()
    {
        using var player = new RoulettePlayer();
        player.Sit(chips: 100);
        player.Click("Chip3");
        player.Tap("Ered");
        Assert.True(player.Game.Sees("roulette", "LOW_BALANCE"));
        LoseAll();
        player.BuyIn(100);
        Assert.Equal(100, Board.balance);

        // So late that the table has sat the player out.
        LoseAll();
        player.Game.Until(() => Table.self_playerstate == PlayerState.SAT_OUT, step: 1);
        player.BuyIn(100);

        // Lost while the player was in the lobby for so long that the chair is gone.
        player.Tap("Ered");
        player.Spin(0);
        WindowManager.Instance.ShowWindow(WindowID.GameChooser);
        player.Game.Until(() => !Table.self_sitting_here, seconds: 400, step: 5);
        player.Sit(chips: 100);

        LoseAll();
        WindowManager.Instance.Back();
        player.Game.Until(() => GameManager.open_games.Count == 0 && Showing == WindowID.GameChooser, seconds: 2);

        void LoseAll()
        {
            player.Click("Chip2");
            player.Tap("Ered");
            player.Spin(0);
            player.Game.Until(() => Showing == WindowID.BuyIn, step: 0.3);
        }
    }

    [Fact]
    public void Nobody_waits_for_a_player_in_the_lobby_who_is_asked_for_chips_on_coming_back()
    {
        using var player = new RoulettePlayer();
        player.Sit(chips: 150);
        player.Click("Chip2");
        player.Tap("Ered");
        player.Spin(0);
        player.AwaitBets();
        player.Click("Rebet");
        Assert.True(player.Game.Sees("roulette", "LOW_BALANCE"));

        player.Click("Chip1");
        player.Tap("Ered");
        player.Spin(0);
        WindowManager.Instance.ShowWindow(WindowID.GameChooser);
        player.Game.Until(() => Table.state == STATE_IDLE, seconds: 10);
        player.Game.Pass(1);
        Assert.Equal(WindowID.GameChooser, Showing);
        player.Sit(chips: 100);
        Assert.Equal(100, Board.balance);
    }

    [Fact]
    public void Who_comes_back_without_chips_during_a_spin_is_asked_for_them_after_it()
    {
        using var player = new RoulettePlayer();
        player.Sit(chips: 100);
        var other = SeatOther(player);
        player.Click("Chip2");
        player.Tap("Ered");
        player.Spin(0);
        WindowManager.Instance.ShowWindow(WindowID.GameChooser);
        player.Game.Until(() => !Table.self_sitting_here, seconds: 60, step: 0.5);
        At(player, table => table.SetBet(other, "Ered", 10));
        player.Game.Until(() => Table.state == STATE_WAITING_ANIM, seconds: 60, step: 0.2);
        CameraController.StartGame("roulette", 10);
        Assert.NotEqual(WindowID.BuyIn, Showing);
        player.BuyIn(100);
    }

    [Fact]
    public void A_table_that_does_not_let_the_player_in_is_asked_again_and_in_the_end_left()
    {
        using var player = new RoulettePlayer();
        player.Choose();
        player.Game.Until(() => Showing == WindowID.BuyIn);
        player.Game.House.Do("ignore SIT_IN");
        player.BuyIn(100);

        player.Choose(stake: 20);
        player.Game.Until(() => Showing == WindowID.BuyIn);
        ((BuyInWindow)WindowManager.Instance.CurrentWindow!).BuyIn();
        player.Game.Until(() =>
        {
            player.Game.House.Do("ignore SIT_IN");
            return player.Game.Sees("errors", "REQUEST_PROCESS_ERROR");
        }, 2 * Requests.Timeout + StalledGames.GiveUpSeconds + 5);
        Assert.NotEqual(WindowID.RouletteGame, Showing);
    }

    [Theory]
    [InlineData("reject BUY_IN ERROR")]
    [InlineData("ignore BUY_IN")]
    public void Chips_that_were_refused_are_asked_for_again(string mishap)
    {
        using var player = new RoulettePlayer();
        player.Choose();
        player.Game.Until(() => Showing == WindowID.BuyIn);
        player.Game.House.Do(mishap);
        ((BuyInWindow)WindowManager.Instance.CurrentWindow!).BuyIn();
        // The table has told its range when the player had fewer chips.
        GameManager.open_games.OfType<Roulette>().Single().buyin_max = 1;
        player.Game.Until(() => Showing == WindowID.BuyIn && WindowManager.Instance.HasPopup, seconds: 11);
        WindowManager.Instance.ClosePopup();
        player.BuyIn(1000);
    }

    [Fact]
    public void Chips_that_went_with_the_connection_are_still_chosen()
    {
        using var player = new RoulettePlayer();
        player.Choose();
        player.Game.Until(() => Showing == WindowID.BuyIn);
        var dialog = (BuyInWindow)WindowManager.Instance.CurrentWindow!;
        dialog.InputEdited("300");
        player.Game.Interrupted(dialog.BuyIn);
        player.Game.Until(() => Showing == WindowID.BuyIn && WindowManager.Instance.HasPopup, seconds: 11);
        Assert.Equal("300", dialog.ValueInput.Text);
    }

    [Fact]
    public void Chips_whose_arrival_was_not_heard_of_lie_on_the_table_and_when_they_are_lost_more_are_asked_for()
    {
        using var player = new RoulettePlayer();
        player.Choose();
        player.Game.Until(() => Showing == WindowID.BuyIn);
        var dialog = (BuyInWindow)WindowManager.Instance.CurrentWindow!;
        dialog.InputEdited("100");
        player.Game.Interrupted(dialog.BuyIn, (casino, _) => casino.Games.Values.OfType<RouletteTable>().Single().Chips > 0);
        player.Game.Until(() => Board.balance == 100, seconds: 1);
        player.AwaitBets();

        player.Click("Chip2");
        player.Tap("Ered");
        player.Spin(0);
        player.BuyIn(200);
        Assert.Equal((200, false), (Board.balance, WindowManager.Instance.HasPopup));
    }

    [Fact]
    public void Chips_that_came_since_the_player_sat_down_can_be_brought_to_the_table()
    {
        using var player = new RoulettePlayer();
        player.Game.House.Do("balance 300");
        player.Sit(chips: 100);
        player.Game.House.Do("balance 5000");
        player.Click("Chip2");
        player.Tap("Ered");
        player.Spin(0);
        player.Game.Until(() => Showing == WindowID.BuyIn);
        WindowManager.Instance.ShowWindow(WindowID.BuyChips);
        player.Game.House.Do("balance 7000");
        player.Game.Until(() => Table.self_playerstate == PlayerState.SAT_OUT, 40);
        Assert.Equal(WindowID.BuyChips, Showing);
        WindowManager.Instance.Back();
        player.Game.Until(() => Showing == WindowID.BuyIn, 1);
        Assert.Equal(7000, ((BuyInWindow)WindowManager.Instance.CurrentWindow!).AmountSlider.Max);
        player.BuyIn(200);
    }

    [Fact]
    public void The_balance_counts_up_to_what_was_brought_and_not_down_from_the_last_table_s()
    {
        using var player = new RoulettePlayer();
        player.Sit(chips: 1000);
        player.Choose(stake: 20);
        player.Game.Until(() => Showing == WindowID.BuyIn);
        var dialog = (BuyInWindow)WindowManager.Instance.CurrentWindow!;
        dialog.InputEdited("500");
        dialog.BuyIn();
        player.Game.Until(() => Showing == WindowID.RouletteGame, step: 0.03);
        for (var i = 0; i < 40; i++)
        {
            Assert.InRange(double.Parse(Board.BalanceText.Text.Text, CultureInfo.InvariantCulture), 0, 500);
            player.Game.Pass(0.03);
        }
        Assert.Equal("500", Board.BalanceText.Text.Text);
    }

    [Theory]
    [InlineData("bet", "Eblack=10 Ered=10")]
    [InlineData("ClearBets", "Eblack=10")]
    [InlineData("Rebet", "Eblack=10 Ered=10")]
    public void Bets_that_were_laid_or_taken_back_without_an_answer_are_shown_as_they_lie(string what, string bets)
    {
        using var player = new RoulettePlayer();
        player.Sit();
        if (what != "bet") player.Tap("Ered");
        if (what == "Rebet")
        {
            player.Spin(1);
            player.AwaitBets();
        }
        player.Game.Interrupted(() =>
        {
            if (what == "bet") player.Tap("Ered");
            else player.Click(what);
        }, (_, _) => player.Bets == (what == "ClearBets" ? "" : "Ered=10"));
        player.Game.Until(() => !Table.game_state_outdated);
        player.AwaitBets();
        player.Tap("Eblack");
        Assert.Equal(bets, player.Bets);
        Assert.Equal((what == "ClearBets" ? 0 : 1, 1), (ChipsOn("Ered").Length, ChipsOn("Eblack").Length));
        Assert.False(WindowManager.Instance.HasPopup);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_level_reached_in_a_round_that_others_have_won_is_told_at_its_end(bool isBetting)
    {
        using var player = new RoulettePlayer(bots: 6);
        player.Sit();
        player.Game.Until(() => View.NumPlayers == 2, step: 0.5);
        var number = player.Game.House.Ask(casino => casino.Games.Values.OfType<RouletteTable>().Single().Seats
            .SelectMany(seat => seat.Bets.Keys).SelectMany(key => RouletteNumbers.Of(RouletteVariant.EU)[key]).Max());
        player.Tap("z000");
        if (isBetting) player.Game.House.Do("levelup");
        player.Spin(number);
        player.Game.Until(() => Table.state == STATE_PAY);
        if (!isBetting) player.Game.House.Do("levelup");
        player.Game.Until(() => View.WinPopup.IsLive);
        Assert.False(View.WinPopup.YouWon.Active || ChestPanel.Instance.IsShowing);
        player.Game.Until(() => ChestPanel.Instance.IsShowing, seconds: 3);
    }

    [Theory]
    [InlineData(1, true, false)]
    [InlineData(1, true, true)]
    [InlineData(0, false, false)]
    public void A_win_is_told_to_whoever_has_gone_to_the_lobby(int number, bool isWon, bool leaves)
    {
        using var player = new RoulettePlayer();
        player.Sit();
        player.Tap("Ered");
        player.Spin(number);
        var table = Table;
        WindowManager.Instance.ShowWindow(WindowID.GameChooser);
        if (leaves) MultiTable.Instance.CloseGame(table.iname!);
        var words = Localized.Get("roulette", "WON_ELSEWHERE", new LParams { ["game"] = "European roulette", ["money"] = "20" });
        var seen = false;
        for (var i = 0; i < 100; i++)
        {
            player.Game.Pass(0.1);
            seen |= player.Game.Eyes.TryFind(words) != null;
        }
        Assert.Equal((isWon, 1), (seen, table.win_history.Count));
    }

    [Fact]
    public void Every_wait_is_explained()
    {
        using var player = new RoulettePlayer();
        player.Sit();
        var other = SeatOther(player);
        At(player, table => table.SetBet(other, "Ered", 10));
        player.Tap("Ered");
        player.Click("SpinButton");
        player.Hear();
        Assert.True(player.Game.Sees("roulette", "WAIT_FOR_BETS") && View.NextSpin.Timer.IsLive);
        At(player, table => table.Done(other, table.Audience.Sequence));
        player.Game.Until(() => Table.state == STATE_WAITING_ANIM, seconds: 1);
        player.Hear();
        Assert.True(player.Game.Sees("roulette", "NO_MORE_BETS") && !View.NextSpin.Timer.IsLive);
        Table.state = STATE_REBUY;
        player.Hear();
        Assert.True(player.Game.Sees("roulette", "WAIT_FOR_CHIPS"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_has_lost_the_last_chips_is_asked_for_more_while_the_table_waits(bool somebodyWins)
    {
        using var player = new RoulettePlayer();
        player.Sit(chips: 100);
        if (somebodyWins)
        {
            var other = SeatOther(player);
            At(player, table => table.SetBet(other, "Ered", 10));
        }
        foreach (var black in (string[])["Eblack", "Eeven", "E3rd12", "E2nd12", "E19to36"])
            for (var i = 0; i < 2; i++) player.Tap(black);
        player.Spin(5);
        player.Game.Until(() => RoulettePlayer.Showing == WindowID.BuyIn, 25);
        Assert.Equal(STATE_REBUY, Table.state);
        player.BuyIn(500);
        Assert.Equal(500, Table.self_chips);
    }

    [Fact]
    public void The_way_back_leads_to_a_table_that_has_come_again_meanwhile()
    {
        using var player = new RoulettePlayer();
        player.Sit();
        WindowManager.Instance.ShowWindow(WindowID.Settings);
        GameManager.deleteGameByIname(Table.iname!);
        Requests.Send(MethodName.ListActiveGames);
        player.Game.Until(() => MultiTable.Instance.EntryCount == 1);
        WindowManager.Instance.Back();
        player.AwaitBets();
        Assert.Contains(Table, GameManager.open_games);
    }

    [Fact]
    public void The_way_back_leads_to_the_stakes_of_the_wheel_that_was_played()
    {
        using var player = new RoulettePlayer();
        player.Sit();
        WindowManager.Instance.ShowWindow(WindowID.GameChooser);
        GameEntry.Enter("roulette00");
        player.Hear();
        CameraController.StartGame("roulette", 10);
        player.AwaitBets();
        InGameMenu.Instance.Open();
        player.Game.Pass(0.5);
        player.Click(Localized.Get("menu", "QUIT_GAME"));
        Assert.True(WindowManager.Instance.CurrentWindow is RouletteChooserWindow { EUChooser.Active: true, USChooser.Active: false });
    }

    [Theory]
    [InlineData(STATE_BET, 0)]
    [InlineData(STATE_WAITING_ANIM, 10)]
    [InlineData(STATE_PAY, 10)]
    public void Leaving_in_any_phase_brings_the_chips_back(RouletteServerState phase, int won)
    {
        using var player = new RoulettePlayer(bots: 6);
        var bonuses = 0m;
        player.Game.House.Ask(casino =>
        {
            casino.Ledger.Booked += (account, chips, reason) =>
                bonuses += account.IsBot || reason is Reason.BuyIn or Reason.CashOut ? 0 : chips;
            return true;
        });
        var before = Player.self.balance;
        player.Sit();
        player.Tap("Ered");
        if (phase != STATE_BET) player.Spin(1);
        player.Game.Until(() => Table.state == phase, step: 0.3);
        InGameMenu.Instance.Open();
        player.Game.Pass(0.5);
        player.Click(Localized.Get("menu", "QUIT_GAME"));
        Assert.Equal(WindowID.RouletteChooser, Showing);
        player.Game.Until(() => GameManager.open_games.Count == 0, seconds: 8);
        Assert.Equal(before + won + (double)bonuses, Player.self.balance);
        Assert.Equal(0, MultiTable.Instance.EntryCount);
    }

    [Theory]
    [InlineData(false, 1000)]
    [InlineData(true, 1010)]
    public void Whoever_logs_out_reads_what_becomes_of_a_bet(bool isRolling, int chips)
    {
        using var player = new RoulettePlayer();
        player.Sit();
        player.Tap("Ered");
        if (isRolling) player.Spin(1);
        var cashedOut = 0m;
        player.Game.House.Ask(casino =>
        {
            casino.Ledger.Booked += (_, amount, reason) => cashedOut += reason == Reason.CashOut ? amount : 0;
            return true;
        });
        // The table waits for nobody who looks elsewhere, and may have paid by now.
        ProfileWindow.ShowCurrentUserProfileWindow();
        player.Game.Pass(1);
        ((ProfileWindow)WindowManager.Instance.CurrentWindow!).Logout();
        player.Game.Pass(0.4);
        Assert.Equal(isRolling, player.Game.Sees("menu", "LEAVE_SPIN"));
        player.Game.Eyes.Click(Localized.Get("generic", "BTN_PROMPT_YES"));
        player.Game.Until(() => Showing == WindowID.Login);
        player.Game.Until(() => cashedOut > 0, 30);
        Assert.Equal(chips, cashedOut);
    }

    [Fact]
    public void After_a_cut_the_same_bets_lie_there_and_are_played()
    {
        using var player = new RoulettePlayer();
        player.Sit();
        player.Tap("z12_4", "stier");
        player.Game.Proxy.Cut();
        player.Game.Until(() => player.Game.Lines.Count(line => line.EndsWith("roulettegamewindow onactivated")) > 1);
        player.Hear();
        player.AwaitBets();
        Assert.Equal((1, 2, 930, 70), (ChipsOn("z12_4").Length, ChipsOn("stier").Length, Board.balance, Board.totalBet));
        player.Spin(17);
        player.Game.Until(() => View.WinPopup.IsLive, seconds: 11);
        Assert.Equal(1290, Board.balance);

        // A cut while the wheel turns costs only the sight of it: the win is told afterwards.
        player.AwaitBets();
        player.Click("Rebet");
        player.Spin(17);
        player.Game.Proxy.Cut();
        player.AwaitBets();
        player.Game.Until(() => Board.balance == 1580);
        var told = Localized.Get("notifications", "CHIPS_MEANWHILE", new LParams { ["money"] = "290" });
        player.Game.Until(() => player.Game.Eyes.TryFind(told) != null, seconds: 5);
        player.Tap("Ered");
        Assert.Equal("Ered=10", player.Bets);
    }

    [Fact]
    public void A_new_login_finds_the_table_with_its_bets()
    {
        using var player = new RoulettePlayer();
        player.Sit();
        player.Tap("Ered");
        ConnectionManager.Instance.TerminateConnection();
        player.Game.Until(() => Showing == WindowID.Login);
        player.Game.LogIn();
        player.Game.Until(() => MultiTable.Instance.EntryCount == 1 && Showing != WindowID.Login);
        player.Game.Pass(1);
        CameraController.StartGame("roulette", 10);
        player.AwaitBets();
        player.Game.Pass(0.5);
        player.Tap("Eodd");
        Assert.Equal("Eodd=10 Ered=10", player.Bets);
        Assert.Single(ChipsOn("Ered"));
        player.Spin(1);
        player.Game.Until(() => View.WinPopup.IsLive, seconds: 11);
        Assert.Equal(1020, Board.balance);
    }

    [Fact]
    public void A_start_that_was_refused_or_given_up_does_not_block_the_next()
    {
        using var player = new RoulettePlayer();
        player.Choose(stake: 50000);
        player.Game.Until(() => WindowManager.Instance.HasPopup);
        player.Game.Eyes.Press(Key.Escape);
        player.Choose();
        player.Game.Until(() => Showing == WindowID.BuyIn, seconds: 2);
        WindowManager.Instance.Back();
        player.Game.Until(() => GameManager.open_games.Count == 0 && Showing == WindowID.GameChooser, seconds: 2);

        // The house keeps the chair for a minute.
        player.Choose();
        player.Game.Until(() => Showing == WindowID.BuyIn, seconds: 2);
        player.Game.Until(() => GameManager.open_games.Count == 0 && Showing == WindowID.GameChooser, seconds: 70, step: 2);

        // A cut makes the table ask for the chips a second time.
        player.Choose();
        player.Game.Until(() => Showing == WindowID.BuyIn, seconds: 2);
        player.Game.Proxy.Cut();
        player.Game.ComeBack();
        player.Hear();
        player.BuyIn(1000);
    }

    [Fact]
    public void Tiles_keep_their_tables_going_and_lead_back_to_them()
    {
        using var player = new RoulettePlayer();
        player.Sit();
        var first = Table;
        WindowManager.Instance.ShowWindow(WindowID.GameChooser);
        player.Sit(stake: 20);
        var second = Table;
        // Only now, for another casino may have let the newcomer wait while a round passed at the first.
        GoTo(stake: 10);
        player.Tap("Ered");
        GoTo(stake: 20);
        Assert.Equal((0, 20), (ChipsOn("Ered").Length, Board.betValues[0]));
        player.Tap("Eodd");

        // The table that was on the screen last is answered by its tile, the other one by the core.
        WindowManager.Instance.ShowWindow(WindowID.MultiTable);
        player.Game.Until(() => second.win_history.Count == 1, step: 0.5);
        player.Game.Until(() => second.state == STATE_BET, seconds: 1);
        Assert.Single(first.win_history);
        Assert.All(MultiTable.Instance.GetGameEntries(), entry => Assert.True(entry.IsActionRequired()));
        player.Hear();
        Assert.True(MultiTable.Instance.GetGameEntry(second.iname!)!.Display.Find("Glow")!.Active);
        player.Game.Eyes.Click(MultiTable.Instance.GetGameEntry(first.iname!)!.Display);
        Assert.Equal((WindowID.RouletteGame, first, 10), (Showing, Table, Board.betValues[0]));

        GoTo(stake: 20);
        Assert.Equal((WindowID.RouletteGame, second, 2), (Showing, Table, GameManager.open_games.Count));

        void GoTo(int stake)
        {
            WindowManager.Instance.ShowWindow(WindowID.GameChooser);
            player.Choose(stake: stake);
            player.AwaitBets();
            player.Game.Pass(0.5);
        }
    }
    private static Account SeatOther(RoulettePlayer player) => player.Game.House.Ask(casino =>
    {
        var account = casino.OpenAccount("Vera", "", 1000);
        var table = casino.Games.Values.OfType<RouletteTable>().Single();
        table.TakeChair(account, -1);
        table.BuyIn(account, 100);
        table.SitIn(account);
        return account;
    });

    private static void At(RoulettePlayer player, Action<RouletteTable> act) => player.Game.House.Ask(casino =>
    {
        act(casino.Games.Values.OfType<RouletteTable>().Single());
        return true;
    });
}
