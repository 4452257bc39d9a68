using client.lobby.chooser;
using client.lobby.rewards;
using client.lobby.tournaments;
using client.lobby.tournaments.casino;
using core.models.casino;
using core.models.players;
using core.state;
using core.tours;
using tests.client.games.casino;
using tests.client.games.casino.roulette;

namespace tests.client.lobby.tournaments;

/// <summary>The tournaments over the casino's games, against the real house.</summary>
public sealed class CasinoTournamentTests
{
    private static CasinoTourWindow List =>
        (CasinoTourWindow)WindowManager.Instance.GetWindow(WindowID.CasinoTour)!;

    private static TourWinPanel Result => TourWinPanel.Instance;

    private static CasinoTourInfoWindow Details =>
        (CasinoTourInfoWindow)WindowManager.Instance.GetWindow(WindowID.CasinoTourInfo)!;

    [Theory]
    [InlineData("slot*", MachinePlayer.Garden, "reels w w w w w", 5000)]
    [InlineData("vpoker*", MachinePlayer.Jacks, "next cards 09 0a 0b 0c 0d 19 1a 1b 1c 1d", 2000)]
    public void Register_play_see_the_rank_and_win(string kind, string game, string luck, int prize)
    {
        using var player = new MachinePlayer(bots: 6);
        var client = player.Client;
        Register(client, kind);
        player.Sit(game);
        client.Until(() =>
        {
            player.Do(luck);
            player.Enter();
            player.Pass(4);
            return GameManager.open_games[0].Get("tour_place") is 1;
        }, 6);
        AssertLeadsAndWins(client, kind, prize);
    }

    [Fact]
    public void The_same_at_roulette()
    {
        using var player = new RoulettePlayer(bots: 6);
        var client = player.Game;
        Register(client, "roulette*");
        player.Sit();
        player.Tap(RouletteNumbers.Of(RouletteVariant.EU).Single(position => position.Value.SequenceEqual([17])).Key);
        player.Spin(17);
        AssertLeadsAndWins(client, "roulette*", 3000);
    }

    [Fact]
    public void Who_registers_in_the_list_and_once_more_in_the_details_over_a_slow_line_pays_once_and_hears_of_no_refusal()
    {
        using var player = new MachinePlayer(bots: 6, seed: 1);
        var client = player.Client;
        Open(client, "slot*");
        var balance = Player.self.balance;
        client.Wire!.Lag = TimeSpan.FromSeconds(1);
        client.Eyes.Click(Row(0).RegisterButton);
        client.Eyes.Click(Row(0).DetailsButton);
        client.Until(() => Details.RegisterButton.IsLive);
        player.Pass(0.3);
        client.Eyes.Click(Details.RegisterButton);
        player.Pass(5);
        Assert.Equal((balance - 200, false, false), (Player.self.balance, Details.RegisterButton.IsLive, WindowManager.Instance.HasPopup));
    }

    [Fact]
    public void The_ranking_stays_after_registering_in_the_details()
    {
        using var player = new MachinePlayer(bots: 6);
        var client = player.Client;
        Open(client, "slot*");
        client.Eyes.Click(Row(0).DetailsButton);
        player.Pass(0.3);
        client.Eyes.Click(Details.RegisterButton);
        Hear(client);
        client.Eyes.Click(Details.Tabs.GetActiveChild(1)!);
        Assert.Equal(("Registered players: 7", 7), (Details.RegisteredPlayersText.Text, Details.Scroller.RowCount));
        Assert.False(Details.RegisterButton.IsLive);
    }

    [Fact]
    public void When_it_ends_the_list_offers_the_next_run_of_its_name_and_the_details_stay_with_the_one_that_is_over()
    {
        using var player = new MachinePlayer(bots: 6);
        var client = player.Client;
        Open(client, "slot*");
        client.Eyes.Click(Row(0).RegisterButton);
        Hear(client);
        client.House.Do("tour end");
        client.Until(() => Result.IsShowing);
        client.Eyes.Press(Key.Escape);
        Hear(client);
        Assert.Equal((true, "6"), (Row(0).RegisterButton.IsLive, Row(0).PlayersText.Text));

        client.Eyes.Click(Row(0).RegisterButton);
        Hear(client);
        client.Eyes.Click(Row(0).DetailsButton);
        Hear(client);
        client.Eyes.Click(Details.Tabs.GetActiveChild(1)!);
        client.House.Do("tour end");
        client.Until(() => Result.IsShowing);
        client.Eyes.Press(Key.Escape);
        Hear(client);
        Assert.Equal((7, false), (Details.Scroller.RowCount, Details.RegisterButton.IsLive));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void When_a_run_ends_the_next_one_is_shown_and_nobody_pays_for_it_unread(bool isInDetails)
    {
        using var player = new MachinePlayer(bots: 6);
        var client = player.Client;
        LookJustBeforeTheEnd();
        var read = ShownEnd();
        client.Until(() => ShownEnd() != read, 15);

        LookJustBeforeTheEnd();
        var (balance, button) = (Player.self.balance, isInDetails ? Details.RegisterButton : Row(0).RegisterButton);
        read = ShownEnd();
        player.Pass(4);
        Assert.Equal(read, ShownEnd());
        client.Eyes.Click(button);
        Hear(client);
        Assert.True(client.Sees("errors", "REGISTER_PLAYER_REJ_STATE"));
        client.Eyes.Press(Key.Escape);
        Assert.NotEqual(read, ShownEnd());
        Assert.Equal(balance, Player.self.balance);

        player.Pass(1);
        client.Eyes.Click(button);
        Hear(client);
        Assert.Equal((balance - 200, false), (Player.self.balance, button.IsLive));
        player.AssertSound();

        void LookJustBeforeTheEnd()
        {
            Open(client, "slot*");
            var end = (double)CasinoTourList.getInfoByTemplName("slot_cup", false)["end_date"]!;
            WindowManager.Instance.ShowWindow(WindowID.GameChooser);
            client.Until(() => end - CoreClock.NowMs / 1000 < 3, 1300, 1);
            Open(client, "slot*");
            if (isInDetails) client.Eyes.Click(Row(0).DetailsButton);
            Hear(client);
        }

        string ShownEnd() => isInDetails ? Details.EndDateObject.ValueText.Text : Row(0).EndText.Text;
    }

    [Fact]
    [Trait("Casino", "ours")]
    public void Who_is_away_when_it_ends_hears_the_place_upon_coming_back_and_once()
    {
        using var player = new MachinePlayer(bots: 6);
        var client = player.Client;
        foreach (var kind in new[] { "slot*", "vpoker*" }) Register(client, kind);
        player.Do("drop");
        player.Do("tour end");
        foreach (var name in new[] { "Slot tournament", "Video poker tournament" })
        {
            client.Until(() => Result.IsShowing);
            Assert.Equal((name, "Your final place: 7"), (Result.NameText.Text, Result.PlaceText.Text));
            client.Eyes.Press(Key.Escape);
            player.Pass(0.5);
        }
        player.Cut();
        Assert.False(Result.IsExpected);
        player.AssertSound();
    }

    [Fact]
    public void Who_lacks_the_fee_is_told_so()
    {
        using var player = new MachinePlayer(bots: 6);
        var client = player.Client;
        Open(client, "slot*");
        player.Do("reject REGISTER_PLAYER BALANCE 50 200");
        client.Eyes.Click(Row(0).RegisterButton);
        player.Pass(0.3);
        Assert.NotNull(client.Eyes.TryFind("Registration costs 200 chips. You have 50."));
    }

    [Fact]
    public void The_late_list_of_another_game_is_not_the_awaited_one()
    {
        using var player = new MachinePlayer(bots: 6);
        var client = player.Client;
        GameEntry.Enter("vpoker*");
        CasinoTourList.setListData("slot*", []);
        Assert.False(List.EmptyState.ActiveInScene);
        client.Until(() => List.FullState.ActiveInScene);
        player.AssertSound();
    }

    private static CasinoTourListItem Row(int row) => List.Scroller.Visible[row].Get<CasinoTourListItem>()!;

    private static void Hear(HeadlessGame client)
    {
        for (var i = 0; i < 4; i++) client.Pass(0.1);
    }

    private static void Open(HeadlessGame client, string kind)
    {
        GameEntry.Enter(kind);
        Hear(client);
    }

    private static void Register(HeadlessGame client, string kind)
    {
        Open(client, kind);
        client.Eyes.Click(Row(0).RegisterButton);
        Hear(client);
        Assert.Equal(("Registered", "7"), (Row(0).ClosedText.Text, Row(0).PlayersText.Text));
        WindowManager.Instance.Back();
    }

    private static void AssertLeadsAndWins(HeadlessGame client, string kind, int prize)
    {
        client.Until(() => Scenes.All<Label>().Any(label => label.IsLive && label.Text.StartsWith("You lead with")), 120);
        var before = Player.self.balance;
        var title = List.Title.Text;
        client.House.Do("tour end");
        client.Until(() =>
        {
            // The jackpot that led to the win is told first.
            if (JackpotPanel.Instance.IsShowing) client.Eyes.Press(Key.Enter);
            return Result.IsShowing;
        });
        Assert.Equal((title, "You won the tournament!"), (Result.NameText.Text, Result.PlaceText.Text));
        var won = Result.WinningItems.Where(item => item.Node.Active).Select(item => item.Text.Text);
        Assert.Equal(["The house’s brass cup", $"{prize / 1000},000 chips"], won);
        // A cup comes by post.
        client.Eyes.Press(Key.Enter);
        client.Until(() => WindowManager.Instance is { HasPopup: true, CurrentWindow.ID: WindowID.DeliveryItems });
        client.Eyes.Wait(0.5f).Press(Key.Enter);
        Open(client, kind);
        Assert.Equal(before + prize, Player.self.balance);
        Assert.Equal("Closed", Row(1).ClosedText.Text);
        client.Eyes.Click(Row(1).DetailsButton);
        Hear(client);
        client.Eyes.Click(Details.Tabs.GetActiveChild(1)!);
        var first = Details.Scroller.Visible[0].Get<CasinoTourUserItem>()!;
        Assert.Equal(("player", $"The house’s brass cup + {prize / 1000},000 chips"), (first.NameText.Text, first.PrizeText.Text));
        Assert.True(client.House.Ask(casino => casino.Ledger.AddsUp));
    }
}
