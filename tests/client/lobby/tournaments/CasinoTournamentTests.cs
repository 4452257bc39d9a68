using client.lobby.chooser;
using client.lobby.tournaments.casino;
using core.models.players;
using core.state;
using core.tours;
using tests.client.games.casino;

namespace tests.client.lobby.tournaments;

/// <summary>The tournaments over the casino's games, against the real house.</summary>
public sealed class CasinoTournamentTests : IDisposable
{
    private readonly MachinePlayer player = new(bots: 6);

    private static CasinoTourWindow List => (CasinoTourWindow)WindowManager.Instance.GetWindow(WindowID.CasinoTour)!;

    private static CasinoTourInfoWindow Details => (CasinoTourInfoWindow)WindowManager.Instance.GetWindow(WindowID.CasinoTourInfo)!;

    private Robot Eyes => player.Client.Eyes;

    public void Dispose() => player.Dispose();

    [Theory]
    [InlineData("slot*", MachinePlayer.Garden, "reels w w w w w", 5000)]
    [InlineData("vpoker*", MachinePlayer.Jacks, "next cards 09 0a 0b 0c 0d 19 1a 1b 1c 1d", 2000)]
    public void Register_play_see_the_rank_and_win(string kind, string game, string luck, int prize)
    {
        Register(kind);
        player.Sit(game);
        player.Client.Until(() =>
        {
            player.Do(luck);
            player.Enter();
            player.Pass(4);
            return GameManager.open_games[0].Get("tour_place") is 1;
        }, 6);
        player.Client.Until(() => Scenes.All<Label>().Any(label => label.IsLive && label.Text.StartsWith("You lead with")), 120);
        AssertWins(kind, prize);
    }

    [Fact]
    public void The_ranking_stays_after_registering_in_the_details()
    {
        Open("slot*");
        Eyes.Click(Row(0).DetailsButton);
        player.Pass(0.3);
        Eyes.Click(Details.RegisterButton);
        player.Pass(0.3);
        Eyes.Click(Details.Tabs.GetActiveChild(1)!);
        Assert.Equal(("Registered players: 7", 7), (Details.RegisteredPlayersText.Text, Details.Scroller.RowCount));
        Assert.False(Details.RegisterButton.IsLive);
    }

    [Fact]
    public void Who_lacks_the_fee_is_told_so()
    {
        Open("slot*");
        player.Do("reject REGISTER_PLAYER BALANCE 50 200");
        Eyes.Click(Row(0).RegisterButton);
        player.Pass(0.3);
        Assert.NotNull(Eyes.TryFind("Registration costs 200 chips. You have 50."));
    }

    [Fact]
    public void The_late_list_of_another_game_is_not_the_awaited_one()
    {
        GameEntry.Enter("vpoker*");
        CasinoTourList.setListData("slot*", []);
        Assert.False(List.EmptyState.ActiveInScene);
        player.Client.Until(() => List.FullState.ActiveInScene);
        player.AssertSound();
    }

    private static CasinoTourListItem Row(int row) => List.Scroller.Visible[row].Get<CasinoTourListItem>()!;

    private void Open(string kind)
    {
        GameEntry.Enter(kind);
        player.Pass(0.5);
    }

    private void Register(string kind)
    {
        Open(kind);
        Eyes.Click(Row(0).RegisterButton);
        player.Pass(0.3);
        Assert.Equal(("Registered", "7"), (Row(0).ClosedText.Text, Row(0).PlayersText.Text));
        WindowManager.Instance.Back();
    }

    private void AssertWins(string kind, int prize)
    {
        var before = Player.self.balance;
        player.Do("tour end");
        Open(kind);
        Assert.Equal(before + prize, Player.self.balance);
        Assert.Equal("Closed", Row(1).ClosedText.Text);
        Eyes.Click(Row(1).DetailsButton);
        player.Pass(0.3);
        Eyes.Click(Details.Tabs.GetActiveChild(1)!);
        var first = Details.Scroller.Visible[0].Get<CasinoTourUserItem>()!;
        Assert.Equal(("player", $"The house’s brass cup + {prize / 1000},000 chips"), (first.NameText.Text, first.PrizeText.Text));
        player.AssertSound();
    }
}
