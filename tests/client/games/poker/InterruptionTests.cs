using client.games.multitable;
using client.games.poker;
using client.games.poker.actions;
using core.models.poker;

namespace tests.client.games.poker;

/// <summary>The table when something comes in between: a redraw, another table, a quick change of mind.</summary>
public sealed class InterruptionTests : IDisposable
{
    private readonly SeatedPlayer seated = new();

    private static PokerGameWindow Window => SeatedPlayer.Window;

    public void Dispose() => seated.Dispose();

    [Fact]
    public void A_redraw_as_the_deal_begins_leaves_the_cards_their_size_and_starts_no_time_bar()
    {
        seated.Sit();
        seated.Until(() => SeatedPlayer.Table is { state: TableState.DEAL_PLAYERS, self_cards.Count: > 0 });
        Window.RenderState(true);
        seated.Wait(0.5);
        Assert.DoesNotContain(Window.Players, seat => seat.Timer.Node.ActiveInScene);

        seated.Until(() => SeatedPlayer.Panel.state == ControlPanelState.ST_ACTION);
        seated.Wait(2);
        Assert.Equal([], TableTruth.Differences(Window, SeatedPlayer.Table));
    }

    [Fact]
    public void A_panel_that_is_wanted_again_while_it_slides_out_comes_back()
    {
        seated.Sit();
        seated.Until(() => SeatedPlayer.Panel.state == ControlPanelState.ST_ACTION);
        seated.Wait(1);

        Window.ControlPanel.state = ControlPanelUIState.EMPTY;
        seated.Client.Pass(0.05);
        Window.ControlPanel.state = ControlPanelUIState.ACTION;
        seated.Wait(1);

        Assert.Equal("Action", Assert.Single(Window.ControlPanel.States, panel => panel.Active).Name);
    }

    [Fact]
    public void A_buy_in_that_another_table_covers_gives_up_its_own_chair()
    {
        var first = SeatedPlayer.Table;
        seated.Client.Eyes.Click("EmptySeatState");
        seated.Until(() => SeatedPlayer.IsAskedForChips);

        MultiTable.Instance.JoinGameByIname("tpoker_holdem_nl_jp-3");
        seated.Until(() => SeatedPlayer.IsAtTable && SeatedPlayer.Table != first);

        seated.Until(() => !first.self_sitting_here, 5);
    }
}
