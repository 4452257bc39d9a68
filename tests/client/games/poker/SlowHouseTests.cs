/*
 * Delays, holds or cuts the connection through Client.Wire while a seated player keeps clicking,
 * and checks that no request is made twice and no outdated question appears. The usual course is
 * to reach a state at normal speed, set the lag, act, and then watch until the house's answer has
 * taken effect. Assertions inside an Until condition are checked each time it is evaluated, so
 * they also catch a dialog or button that shows up only briefly.
 */
using client.games.buyin;
using client.ui.kit;
using core.api;
using core.models.players;
using core.models.poker;

namespace tests.client.games.poker;

/// <summary>The house takes its time to answer, and whoever waits goes on clicking.</summary>
public sealed class SlowHouseTests : IDisposable
{
    private readonly SeatedPlayer player = new(seed: 3);

    public void Dispose() => player.Dispose();

    [Fact]
    public void Chips_on_their_way_to_the_table_are_not_brought_again()
    {
        player.Sit();
        // Sitting out for the next round is the way to a usable rebuy button here.
        player.Client.Api.callMethod(MethodName.SitOutNextRound, ["Y"], SeatedPlayer.Table.iname);
        var rebuy = SeatedPlayer.Window.ControlPanel.RebuyButton;
        player.Until(() => rebuy is { IsLive: true, IsUsable: true });
        player.Wait(1);
        // The stack is noted and the lag set before the purchase, so that there is a long gap
        // between sending the chips and seeing them.
        var before = SeatedPlayer.Table.self_chips;
        player.Client.Wire!.Lag = TimeSpan.FromSeconds(4);
        player.Client.Eyes.Click(rebuy);
        player.Until(() => SeatedPlayer.IsAskedForChips);
        player.Wait(1);
        ((BuyInWindow)WindowManager.Instance.CurrentWindow!).InputEdited("20");
        player.Client.Eyes.Press(Key.Enter);

        player.Until(() => SeatedPlayer.IsAtTable);
        // Clicks on rebuy every half second until the chips arrive; no click may open the dialog.
        // The sum then proves that 20 was added once.
        for (; SeatedPlayer.Table.self_chips == before; player.Wait(0.5))
        {
            player.Client.Eyes.Click(rebuy);
            Assert.False(SeatedPlayer.IsAskedForChips);
        }

        Assert.Equal(before + 20, SeatedPlayer.Table.self_chips);
    }

    [Fact]
    public void Whoever_has_brought_chips_is_not_asked_to_come_back()
    {
        player.TakeSeat();
        player.Wait(1);
        player.Client.Wire!.Lag = TimeSpan.FromSeconds(3);
        player.Client.Eyes.Press(Key.Enter);

        // Until the house confirms the seat, the player may look like one who sits out, but the
        // button for coming back must not appear.
        player.Until(() =>
        {
            Assert.False(SeatedPlayer.Window.ControlPanel.ImBackButton.IsLive);
            return SeatedPlayer.Table.self_playerstate == PlayerState.WAITING_TO_PLAY;
        });
        player.Until(() => !WindowManager.Instance.LoadingPanel.Active, 1);
    }

    [Fact]
    public void Whoever_brings_chips_as_soon_as_the_connection_is_back_is_not_asked_twice()
    {
        player.TakeSeat();
        // The lag is set before the cut, so the first exchange after the return is already slow
        // when the first click falls into it. The dialog must still be there for the second click,
        // or the cast fails.
        player.Client.Wire!.Lag = TimeSpan.FromSeconds(1);
        player.Client.Wire.Cut();
        player.Client.ComeBack();
        player.Client.Eyes.Click(((BuyInWindow)WindowManager.Instance.CurrentWindow!).SendButton);
        player.Until(() => !WindowManager.Instance.LoadingPanel.Active, 5);
        player.Wait(0.5);
        player.Client.Eyes.Click(((BuyInWindow)WindowManager.Instance.CurrentWindow!).SendButton);

        player.Until(() => SeatedPlayer.IsAtTable, 10);
        player.Until(() =>
        {
            Assert.False(SeatedPlayer.IsAskedForChips || WindowManager.Instance.HasPopup);
            return SeatedPlayer.Table.self_playerstate == PlayerState.WAITING_TO_PLAY && !WindowManager.Instance.LoadingPanel.Active;
        }, 20);
    }

    [Fact]
    public void Whoever_opens_another_window_while_chips_are_on_their_way_is_not_asked_for_more()
    {
        player.TakeSeat();
        player.Wait(1);
        player.Client.Wire!.Lag = TimeSpan.FromSeconds(2);
        player.Client.Eyes.Press(Key.Enter);
        player.Until(() => SeatedPlayer.IsAtTable);
        // Leaving for the settings and coming back shows the table window anew while the purchase
        // is still under way, which must bring neither the dialog nor the rebuy button.
        WindowManager.Instance.ShowWindow(WindowID.Settings);
        player.Wait(0.5);
        WindowManager.Instance.Back();

        player.Until(() =>
        {
            Assert.False(SeatedPlayer.IsAskedForChips || SeatedPlayer.Window.ControlPanel.RebuyButton.IsLive);
            return SeatedPlayer.Table.self_playerstate == PlayerState.WAITING_TO_PLAY && !WindowManager.Instance.LoadingPanel.Active;
        }, 12);
    }

    [Theory]
    [InlineData(0.05)]
    [InlineData(0.4)]
    public void Until_the_table_has_been_described_again_nothing_can_be_pressed_and_then_the_turn_goes_on(double lag)
    {
        player.Sit();
        player.Until(() => SeatedPlayer.Panel.state == ControlPanelState.ST_ACTION);
        player.Wait(1);
        var call = SeatedPlayer.Window.ControlPanel.GetStateButtonByName("Action", "CheckCallButton")!;
        player.Client.Wire!.Lag = TimeSpan.FromSeconds(lag);
        player.Client.Wire.Cut();
        player.Client.Pass(0.1);
        // Clicks on the call button in every frame until the table is known again. None of them
        // may count, which is why answered_at has to be null afterwards and the turn still open.
        for (; !SeatedPlayer.Table.is_known; player.Client.Pass(0.05))
        {
            Assert.True(WindowManager.Instance.LoadingPanel.Active);
            player.Client.Eyes.Click(call);
        }
        player.Client.Pass(0.5);
        Assert.Equal((false, ControlPanelState.ST_ACTION, null), (WindowManager.Instance.LoadingPanel.Active, SeatedPlayer.Panel.state, SeatedPlayer.Panel.answered_at));
        player.Client.Eyes.Click(call);
        player.Until(() => SeatedPlayer.Panel.state != ControlPanelState.ST_ACTION, 4);
        // The late click must have been taken as a call or check, not ended in a fold.
        Assert.False(SeatedPlayer.Table.self_folded);
    }

    [Fact]
    public void A_choice_made_in_advance_ends_with_the_connection()
    {
        player.Sit();
        player.Until(() => SeatedPlayer.Panel.state == ControlPanelState.ST_PRE_ACTION);
        // Chooses the first advance button, whichever it is; the test only needs some choice that
        // is not PRE_NONE.
        SeatedPlayer.Panel.pre_action_buttons[0].click(player.Client.Api);
        Assert.NotEqual(ControlPanelPreactionState.PRE_NONE, SeatedPlayer.Panel.pre_action_state);
        player.Client.Wire!.Cut();
        player.Client.Pass(0.1);
        Assert.Equal(ControlPanelPreactionState.PRE_NONE, SeatedPlayer.Panel.pre_action_state);
    }

    [Fact]
    public void Whoever_says_to_be_back_plays_on_though_the_hand_ends_before_the_house_hears_it()
    {
        player.Sit();
        var back = SeatedPlayer.Window.ControlPanel.ImBack2Button;
        player.Until(() => back.IsLive && SeatedPlayer.Table.state == TableState.WINNINGS);
        // Requests are held back from before the click until the house has sat the player out, so
        // the wish to be back reaches it only after the hand has ended.
        player.Client.Wire!.HoldsRequests = true;
        player.Client.Eyes.Click(back);
        player.Until(() => SeatedPlayer.Table.self_playerstate == PlayerState.SAT_OUT);
        player.Client.Wire.HoldsRequests = false;
        player.Until(() => SeatedPlayer.Table.self_playerstate == PlayerState.PLAYING, 60);
    }

    [Fact]
    public void Whoever_shows_the_cards_in_time_is_seen_to_do_so()
    {
        player.Sit();
        var (controls, panel) = (SeatedPlayer.Window.ControlPanel, SeatedPlayer.Panel);
        player.Client.Wire!.Lag = TimeSpan.FromSeconds(4);
        // Goes all in at each own turn until the question about showing cards comes. The check of
        // answered_at keeps it from clicking again while an answer is still on its way.
        for (; panel.state != ControlPanelState.ST_SHOW_Q; player.Wait(1))
            if (panel is { state: ControlPanelState.ST_ACTION, answered_at: null }) player.Client.Eyes.Click(controls.RaiseButton).Click(controls.AllInButton);
        // Copies the cards now, so that the comparison at the end does not depend on what the
        // table does with its list later.
        int[] cards = [.. SeatedPlayer.Table.self_cards];

        player.Wait(2);
        player.Client.Eyes.Click(controls.ShowButton);
        player.Until(() => SeatedPlayer.Table.state == TableState.WINNINGS);
        player.Wait(3);

        var seat = SeatedPlayer.Window.GetPlayerObject(SeatedPlayer.Table.self_chair);
        Assert.Equal(cards, seat.CardObjects.Select(card => card.Get<PlayingCard>()!.Card));
    }
}
