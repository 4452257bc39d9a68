using client.games.casino;
using client.games.multitable;
using client.lobby.chooser;
using core.state;
using static tests.client.games.casino.MachinePlayer;

namespace tests.client.games.casino;

public sealed class StalledMachineTests : IDisposable
{
    private readonly MachinePlayer player = new();

    public void Dispose() => player.Dispose();

    [Fact]
    public void A_machine_that_never_opens_is_let_go_and_can_be_started_again()
    {
        player.Sit(Jacks);
        player.Do("reject GET_PARAMS ERROR");
        GameEntry.Enter(Garden);
        player.Client.Until(() => GameManager.open_games.Count == 2);

        player.Client.Until(() => GameManager.open_games.Count == 1, StalledGames.AskAgainSeconds + 2);

        player.Sit(Garden);
        player.AssertSound();
    }

    [Fact]
    public void A_refused_deal_and_a_refused_leaving_hold_nobody_for_long()
    {
        player.Sit(Jacks);
        player.Do("reject SET_ROUND_BET_IDX ERROR");
        player.Enter();
        Assert.False(PokerWindow.DealButton.Interactable);
        player.Client.Until(() => PokerWindow.DealButton.Interactable, MachineWatch.PatienceSeconds + 2);

        player.Do("reject LEAVE_CHAIR ERROR");
        MultiTable.Instance.CloseAll();
        player.Client.Until(() => GameManager.open_games.Count == 0, StalledGames.AskAgainSeconds + 2);

        Assert.Equal(0, player.HouseChips);
        player.AssertSound();
    }
}
