using client.games.buyin;
using client.games.menu;
using client.games.multitable;
using client.lobby.chooser;
using client.lobby.tournaments;
using client.lobby.tournaments.poker;
using client.social.profile;
using client.ui.notices;
using core.models.players;
using core.models.poker;
using core.state;
using house.games.tournaments;
using tests.client.games.poker;
using static tests.client.lobby.tournaments.Entrant;

namespace tests.client.lobby.tournaments;

/// <summary>Poker tournaments from the lobby to the prize, against the real house.</summary>
public sealed class TournamentTableTests
{
    private static TourWinPanel Result => TourWinPanel.Instance;

    [Fact]
    public void A_newcomer_holds_cards_within_half_a_minute_and_is_told_the_place()
    {
        using var player = new Entrant("Juniper", "Garden7");
        var before = Player.self.balance;
        var tournament = player.Register(TournamentList.Quick);
        player.Until(() => IsAtTable && Table.self_cards.Count == 2, 30);

        player.Play(() => Result.IsShowing);

        var place = player.Client.House.Ask(_ => tournament.Placings.Single(placing => !placing.Player.IsBot).Place);
        Assert.Equal(place == 1 ? "You won the tournament!" : $"Your final place: {place}", Result.PlaceText.Text);
        Assert.Equal(before - 220 + (place == 1 ? 600 : 0), Player.self.balance);
        player.AssertSound();
    }

    [Theory]
    [InlineData(0.4, 1)]
    [InlineData(1.5, 4)]
    public void Whoever_goes_on_clicking_register_over_a_slow_line_keeps_the_place_and_sits_down_unasked(double pause, double lag)
    {
        using var player = new Entrant(seed: 1);
        var tournament = player.Next(TournamentList.Evening);
        PokerTourInfoWindow.Show(tournament.Name);
        player.Wait(1);
        player.Client.Wire!.Lag = TimeSpan.FromSeconds(lag);
        player.Client.Eyes.Point(Details.RegisterButton);
        for (var clicks = 0; clicks < 8; clicks++)
        {
            player.Client.Eyes.Drag(0, 0, 1);
            player.Client.Pass(pause);
            Assert.True(player.Client.House.Ask(_ => tournament.Players.Any(entrant => !entrant.IsBot)));
        }
        Assert.True(WindowManager.Instance.HasPopup);

        player.Do("tour start");
        player.Until(() => IsAtTable);
        Assert.False(WindowManager.Instance.HasPopup);
    }

    [Fact]
    public void Of_eighteen_the_player_is_moved_rests_and_wins()
    {
        using var player = new Entrant();
        var tournament = player.Start(TournamentList.ThreeTables with { LevelSeconds = 20 });
        Assert.True(SeatedPlayer.Window.Tournament.Warmup.ActiveInScene);
        var first = Table.iname;
        BreakUpOwnTable(player, tournament);
        player.Play(() => Table.iname != first);
        Assert.Equal(player.TableInHouse(tournament), Table.iname);
        Assert.True(MultiTable.Instance.IsOnlyGame(Table.iname!));
        Assert.Contains(NotificationManager.Instance.GetAllNotifications(), notice => notice.Text == "You have a new seat: " + Table.name);

        player.Play(() => Table.ante > 0 && IsAsked, folds: true);
        player.Do("tour break");
        player.Play(() => Table.tour_state == TournamentState.BREAK, folds: true);
        player.Wait(1);
        Assert.Matches(@"Play goes on in 00:5\d", SeatedPlayer.Window.Tournament.Break.Below<Label>()!.Text);
        player.Play(() => IsAsked);
        Assert.False(SeatedPlayer.Window.Tournament.Break.Active);
        player.Do("tour end");
        player.Play(() => Result.IsShowing, folds: true);

        Assert.Equal("6,480 chips", Assert.Single(Result.WinningItems, item => item.Node.Active).Text.Text);
        player.Wait(0.5);
        player.Client.Eyes.Press(Key.Escape);
        Assert.Equal("1. player", SeatedPlayer.Window.Tournament.Winners[0].NameLabel.Text);
        Assert.False(SeatedPlayer.Window.Seats.Node.Active);
        player.Client.Eyes.Wait(0.5f).Press(Key.Enter);
        player.Until(() => Current == Lobby && Lobby.Tours.Any(tour => tour.iname == tournament.Name && tour.is_completed));
        Assert.Empty(GameManager.open_games);
        player.AssertSound();
    }

    [Fact]
    public void One_that_begins_takes_nobody_away_from_choosing_chips_for_another_table()
    {
        using var player = new Entrant();
        player.Register(TournamentList.ThreeTables);
        MultiTable.Instance.JoinGameByIname("tpoker_holdem_nl_jp-1");
        player.Until(() => Entrant.IsAtTable);
        var table = Entrant.Table;
        player.Client.Eyes.Click("EmptySeatState");
        player.Until(() => Entrant.Current is BuyInWindow);
        player.Do("tour start");
        player.Until(() => GameManager.open_games.Count == 2);
        player.Wait(3);

        player.Client.Eyes.Click(Assert.IsType<BuyInWindow>(Entrant.Current).SendButton);

        player.Until(() => Entrant.IsAtTable && Entrant.Table.is_tournament, 10);
        player.Until(() => table is { self_sitting_here: true, self_chips: > 0 }, 5);
    }

    [Fact]
    public void Moved_to_a_table_that_is_watched_already_the_window_follows()
    {
        using var player = new Entrant();
        var tournament = player.Start(TournamentList.ThreeTables);
        var own = Table;
        foreach (var other in player.Client.House.Ask(_ => tournament.Seating.Tables.Select(table => table.Instance).ToList()))
            if (other != own.iname) MultiTable.Instance.JoinGameByIname(other);
        player.Wait(1);
        MultiTable.Instance.JoinGameByIname(own.iname!);
        BreakUpOwnTable(player, tournament);
        player.Until(() => IsAsked);

        Assert.NotSame(own, Table);
        Assert.Equal(player.TableInHouse(tournament), Table.iname);
        player.Play(() => !IsAsked);
        player.AssertSound();
    }

    [Fact]
    public void Who_watches_a_table_that_is_broken_up_comes_back_to_the_details()
    {
        using var player = new Entrant();
        var running = Watch(player);
        Assert.Equal((6, false), (Table.num_players, Table.self_sitting_here));

        var watched = Table.iname;
        player.Give(20_000, running.Seating.Tables.Where(table => table.Instance != watched), seat => seat.Chair < 4);
        player.Do("tour bubble");

        player.Until(() => Current == Details);
        Assert.Empty(GameManager.open_games);
        player.AssertSound();
    }

    [Fact]
    public void Who_watches_a_table_goes_on_watching_after_a_lost_connection()
    {
        using var player = new Entrant();
        Watch(player);
        var watched = Table.iname;

        player.LoseConnection();

        Assert.Equal((true, false), (IsAtTable, WindowManager.Instance.HasPopup));
        Assert.Equal(watched, Assert.Single(GameManager.open_games).iname);
        player.AssertSound();
    }

    [Fact]
    public void The_details_of_a_tournament_with_a_seat_won_stay_and_who_leaves_them_is_asked_where_the_prize_should_go()
    {
        using var player = new Entrant();
        var final = player.Next(TournamentList.Final);
        player.GiveLead(player.Start(TournamentList.Satellite));
        player.Do("tour end");
        player.Wait(1);
        Assert.Equal(["A seat in another tournament", "The house’s playing cards", "3,510 chips"],
            Result.WinningItems.Select(item => item.Text.Text));

        player.Client.Eyes.Click(Result.SatelliteInfoButton);
        player.Until(() => Details.UnregisterButton.IsLive);
        player.Wait(1);
        Assert.Equal((Details, final.Name, false), (Current, PokerTourInfoWindow.iname, WindowManager.Instance.HasPopup || Result.IsExpected));
        WindowManager.Instance.Back();
        player.Wait(1);
        Assert.Equal((WindowID.DeliveryItems, true), (Current!.ID, player.Client.Sees("shipping", "TOURNAMENT_ITEM")));
        player.AssertSound();
    }

    [Fact]
    [Trait("Casino", "ours")]
    public void Two_accounts_of_one_computer_each_hear_their_result_of_the_same_tournament()
    {
        using var player = new Entrant();
        var tournament = player.Next(TournamentList.Quick);
        player.Client.House.Ask(casino =>
        {
            tournament.Register(casino.Accounts.Find("guest")!);
            return true;
        });
        player.GiveLead(player.Start(TournamentList.Quick));
        player.Do("tour end");
        player.Until(() => Result.IsShowing);
        LoginController.Instance.Logout();
        player.Until(() => Current?.ID == WindowID.Login);

        player.Client.LogIn("guest", "Guest1");
        player.Until(() => Result.IsShowing);
        Assert.StartsWith("Your final place:", Result.PlaceText.Text);
        player.AssertSound();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_result_is_told_over_any_window_also_when_the_table_is_closed(bool isClosed)
    {
        using var player = new Entrant();
        player.GiveLead(player.Start(TournamentList.Quick));
        if (isClosed) MultiTable.Instance.CloseGame(Table.iname!);
        WindowManager.Instance.ShowWindow(WindowID.SearchPlayer);
        if (isClosed) player.Until(() => GameManager.open_games.Count == 0, 120);

        player.Do("tour end");
        player.Until(() => Result.IsShowing);

        Assert.Equal(("You won the tournament!", WindowID.SearchPlayer), (Result.PlaceText.Text, Current!.ID));
        player.AssertSound();
    }

    [Fact]
    public void A_special_prize_opens_no_window_over_the_login()
    {
        using var player = new Entrant();
        player.GiveLead(player.Start(TournamentList.Satellite));
        player.Do("tour end");
        player.Until(() => Result.IsShowing);

        ConnectionManager.Instance.HandleConnectionFailure();
        player.Wait(2);

        Assert.Equal(WindowID.Login, Current!.ID);
    }

    [Fact]
    public void It_opens_over_another_game_and_comes_back_after_a_lost_connection()
    {
        using var player = new Entrant();
        player.Register(TournamentList.Quick);
        GameEntry.Enter("vpoker_jacks");
        player.Until(() => Current?.ID == WindowID.BuyIn);
        player.Until(() => IsAsked);
        int[] cards = [.. Table.self_cards];
        var round = Table.round_id;

        player.LoseConnection();

        Assert.True(IsAsked);
        Assert.Equal(cards, Table.self_cards);
        player.Play(() => Table.round_id != round);
        player.AssertSound();
    }

    [Fact]
    public void It_starts_while_the_connection_is_lost()
    {
        using var player = new Entrant();
        var tournament = player.Register(TournamentList.Quick);
        player.Do("drop");
        player.Client.House.Ask(casino =>
        {
            casino.Tournaments.Start(tournament);
            return true;
        });
        player.Until(() => IsAsked);
        player.AssertSound();
    }

    [Fact]
    public void After_a_lost_connection_the_table_in_front_is_the_same()
    {
        using var player = new Entrant();
        player.Start(TournamentList.Quick);
        var tournament = Table;
        MultiTable.Instance.JoinGameByIname("tpoker_holdem_nl_jp-1");
        player.Until(() => Table != tournament && IsAtTable);
        foreach (var inFront in (string[])["tpoker_holdem_nl_jp-1", tournament.iname!])
        {
            WindowManager.Instance.ShowWindow(WindowID.MultiTable);
            player.Wait(1);
            player.Client.Eyes.Click(MultiTable.Instance.GetGameEntry(inFront)!.Display);
            player.Until(() => IsAtTable);
            player.LoseConnection();
            player.Wait(3);
            Assert.Equal((inFront, true), (Table.iname, IsAtTable));
        }
        WindowManager.Instance.ShowWindow(WindowID.Help);
        player.LoseConnection();
        player.Wait(3);
        Assert.Equal((WindowID.Help, 2), (Current?.ID, MultiTable.Instance.EntryCount));
        player.AssertSound();
    }

    [Fact]
    [Trait("Casino", "ours")]
    public void It_ends_while_the_connection_is_lost()
    {
        using var player = new Entrant();
        var tournament = player.Start(TournamentList.Quick);
        player.Client.House.Ask(casino =>
        {
            casino.Drop(casino.Guests.Single());
            tournament.CutTo(1);
            return true;
        });
        player.Until(() => Result.IsShowing);
        player.Wait(0.5);
        player.Client.Eyes.Press(Key.Escape);
        player.Until(() => Current == Details && Details.StateText is { IsLive: true, Text: "Finished" });
        Assert.Empty(GameManager.open_games);
        player.LoseConnection();
        Assert.False(Result.IsExpected);
    }

    [Fact]
    [Trait("Casino", "ours")]
    public void It_is_won_while_only_the_way_back_is_dead()
    {
        using var player = new Entrant();
        var tournament = player.Start(TournamentList.Quick);
        player.GiveLead(tournament);
        player.Client.Proxy.LosesAnswers = true;
        player.Do("tour end");
        // The house hears the game's polls all the while.
        player.Wait(70);
        Assert.False(Result.IsExpected);
        player.Client.Proxy.Cut();
        player.Client.Proxy.LosesAnswers = false;
        player.Until(() => Result.IsShowing);
        player.Client.Eyes.Press(Key.Escape);
        player.LoseConnection();
        Assert.False(Result.IsExpected);
    }

    [Fact]
    public void Chips_that_count_only_in_a_tournament_are_not_told_as_a_win_after_a_lost_connection()
    {
        using var player = new Entrant();
        var tournament = player.Start(TournamentList.Brisk);
        player.Do("drop");
        player.GiveLead(tournament);
        player.Until(() => Table.self_chips > 100_000);
        player.Wait(5);
        Assert.False(HeadlessGame.TellsOfChipsMeanwhile);
    }

    [Fact]
    public void Logging_out_asks_only_while_the_tournament_runs()
    {
        using var player = new Entrant();
        player.Start(TournamentList.Quick);
        ProfileWindow.ShowProfileWindow(Player.self.id!);
        player.Wait(1);
        player.Client.Eyes.Click("ButtonLogout").Wait(0.5f);
        Assert.NotNull(player.Client.Eyes.TryFind("Your seat in the tournament stays: while play goes on without you, it pays the blinds and folds."));
        player.Client.Eyes.Press(Key.Escape);

        player.Do("tour end");
        player.Until(() => Result.IsShowing);
        player.Client.Eyes.Press(Key.Escape).Wait(1).Click("ButtonLogout");
        player.Until(() => Current?.ID == WindowID.Login);
    }

    [Fact]
    public void A_table_bears_the_tournaments_name_and_the_details_lead_back_to_it()
    {
        using var player = new Entrant();
        player.Start(TournamentList.Brisk);
        Assert.Equal("Brisk six #1", Table.name);

        player.Client.Eyes.Click(InGameMenu.Instance.MenuButton).Wait(0.4f).Click(Localized.Get("menu", "BACK_TOURNAMENT_DETAIL"));
        player.Until(() => Current == Details && Details.Tabs.IsLive);
        player.Wait(1);
        WindowManager.Instance.Back();
        player.Until(() => IsAtTable);

        player.AssertSound();
    }

    [Fact]
    public void The_tile_asks_before_it_leaves_a_tournament()
    {
        using var player = new Entrant();
        player.Start(TournamentList.Brisk);
        var tile = MultiTable.Instance.GetGameEntries().Single().Display;
        foreach (var (answer, left) in new[] { ("BTN_STAY", 1), ("BTN_LEAVE", 0) })
        {
            WindowManager.Instance.ShowWindow(WindowID.MultiTable);
            player.Wait(1);
            player.Client.Eyes.Click(tile.FindChildRecursive("CloseButton")!);
            player.Wait(1);
            Assert.Single(GameManager.open_games);
            player.Client.Eyes.Click(Localized.Get("menu", answer));
            player.Wait(60);
            Assert.Equal(left, GameManager.open_games.Count);
        }
        player.AssertSound();
    }

    [Theory]
    [InlineData(TableState.IDLE)]
    [InlineData(TableState.BET_FIRST)]
    public void Who_closes_the_table_keeps_the_seat_and_finds_it_in_the_details(TableState when)
    {
        using var player = new Entrant();
        var tournament = player.Start(TournamentList.Brisk);
        player.Until(() => Table.state == when);
        MultiTable.Instance.CloseGame(Table.iname!);
        WindowManager.Instance.CloseWindow(WindowID.PokerGame);
        player.Until(() => GameManager.open_games.Count == 0, 120);

        PokerTourInfoWindow.Show(tournament.Name);
        player.Wait(1);
        player.Client.Eyes.Click(Details.Tabs.GetActiveChild(2)!);
        Assert.True(Details.TableScroller.Visible.Single().Get<TourInfoTableListItem>()!.Chosen);
        player.Client.Eyes.Click("Join");
        player.Until(() => IsAsked, 120);
        player.Play(() => !IsAsked);

        WindowManager.Instance.Back();
        player.Until(() => Details.TablesPanel.ActiveInScene);
        player.AssertSound();
    }

    [Fact]
    public void Who_comes_back_before_the_hand_is_over_stays()
    {
        using var player = new Entrant();
        var tournament = player.Start(TournamentList.Brisk);
        player.Until(() => IsAsked);
        MultiTable.Instance.CloseGame(Table.iname!);
        WindowManager.Instance.CloseWindow(WindowID.PokerGame);
        PokerTourInfoWindow.Show(tournament.Name);
        player.Wait(1);
        player.Client.Eyes.Click(Details.Tabs.GetActiveChild(2)!).Click("Join");
        var round = Table.round_id;
        player.Until(() => IsAsked && Table.round_id != round, 120);
        player.AssertSound();
    }

    [Fact]
    public void Who_goes_out_after_closing_the_table_reads_nothing_but_the_place()
    {
        using var player = new Entrant();
        var tournament = player.Start(TournamentList.Brisk);
        player.Until(() => IsAsked);
        MultiTable.Instance.CloseGame(Table.iname!);
        // As if another had won them in that hand.
        player.Client.House.Ask(_ =>
        {
            var seats = tournament.Seating.Seats.OrderBy(seat => seat.Player.IsBot).ToList();
            (seats[0].Chips, seats[1].Chips) = (0, seats[0].Chips + seats[1].Chips);
            return true;
        });
        player.Until(() => Result.IsShowing, 120);
        player.Wait(1);
        Assert.False(WindowManager.Instance.HasPopup);
    }

    [Fact]
    public void Who_lets_the_time_run_out_can_come_back()
    {
        using var player = new Entrant();
        player.Start(TournamentList.Brisk);
        player.Until(() => Table.controlpanel.in_im_back_state, 120);
        var round = Table.round_id;
        player.Until(() => Table.round_id != round, 120);
        player.Wait(0.5);

        // The button stays while the next hand is dealt.
        Assert.NotEqual(TableState.BET_FIRST, Table.state);
        player.Client.Eyes.Click("ImBack2Button");

        player.Until(() => IsAsked && !Table.controlpanel.in_im_back_state, 120);
        player.Play(() => !IsAsked);
        player.AssertSound();
    }

    [Fact]
    public void A_seat_that_is_folded_for_its_player_calls_until_the_player_is_back()
    {
        using var player = new Entrant();
        player.Start(TournamentList.Brisk);
        player.Until(() => Table.controlpanel.in_im_back_state, 120);
        var seat = MultiTable.Instance.GetGameEntries().Single();
        WindowManager.Instance.ShowWindow(WindowID.MultiTable);
        var round = Table.round_id;
        player.Until(() => Table.round_id != round, 120);
        player.Wait(2);
        Assert.Equal((true, false), (seat.IsActionRequired(), Current!.HoldsNotices));
        Assert.NotNull(player.Client.Eyes.TryFind("I’m back"));

        player.Client.Eyes.Click(seat.Display).Wait(0.5f).Click("ImBack2Button");
        player.Until(() => !seat.IsActionRequired(), 5);
        player.AssertSound();
    }

    [Fact]
    public void Omaha_is_dealt_and_shown_with_four_cards()
    {
        using var player = new Entrant();
        GameEntry.Enter("tpoker_omaha_nl_jp");
        player.Wait(1);
        player.Client.Eyes.Click("Seat me anywhere");
        var showdowns = new HashSet<string?>();
        player.Play(() =>
        {
            if (IsAtTable && Table.state == TableState.WINNINGS
                && Table.players.Count(other => other.cards_shown) > 1)
                showdowns.Add(Table.round_id);
            return showdowns.Count == 2;
        });
        Assert.All(Table.players.Where(other => other.cards_shown), other => Assert.Equal(2, other.best_hand.Intersect(other.cards).Count()));
        Assert.All(Table.players.Where(other => other.cards_shown), other => Assert.Equal(4, other.cards.Count));
        player.AssertSound();
    }

    private static Tournament Watch(Entrant player)
    {
        var running = player.Client.House.Ask(casino => casino.Tournaments.All.Single(tournament => tournament.IsRunning));
        PokerTourInfoWindow.Show(running.Name);
        player.Wait(0.5);
        player.Client.Eyes.Click(Details.Tabs.GetActiveChild(2)!).Click("Watch");
        player.Until(() => IsAtTable);
        return running;
    }

    // Only the player and three at each of the other tables reach the bubble.
    private static void BreakUpOwnTable(Entrant player, Tournament tournament)
    {
        player.GiveLead(tournament);
        player.Give(20_000, tournament.Seating.Tables.Where(table => table.Seats.All(seat => seat.Player.IsBot)), seat => seat.Chair < 3);
        player.Do("tour bubble");
    }
}
