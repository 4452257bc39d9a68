/*
 * Disturbs a table at awkward moments and checks that window, panels and news come out right. Each
 * test gets its own SeatedPlayer; as a rule it sits down, waits with Until for an exact state,
 * lets movement settle with Wait, and only then interrupts. The interruptions are redraws, dropped
 * connections, results and alerts, departing players, a second table, or state set by hand.
 * Afterwards the test reads the window, or compares it with the table through
 * TableTruth.Differences.
 */
using client.games.multitable;
using client.games.poker;
using client.games.poker.actions;
using client.games.poker.seats;
using client.lobby.rewards;
using client.lobby.tournaments;
using client.ui.kit;
using core.models.players;
using core.models.poker;
using core.state;
using core.state.alerts;
using PokerTable = house.games.poker.PokerTable;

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
        // Catches the short time in which the own cards are known but the deal is still being
        // shown; a redraw at any later state would not touch the deal.
        seated.Until(() => SeatedPlayer.Table is { state: TableState.DEAL_PLAYERS, self_cards.Count: > 0 });
        Window.RenderState(true);
        seated.Wait(0.5);
        // Nobody has a turn during the deal, so no seat may show a running timer.
        Assert.DoesNotContain(Window.Players, seat => seat.Timer.Node.ActiveInScene);

        seated.Until(() => SeatedPlayer.Panel.state == ControlPanelState.ST_ACTION);
        seated.Wait(2);
        Assert.Equal([], TableTruth.Differences(Window, SeatedPlayer.Table));
    }

    [Fact]
    public void The_button_lies_before_the_new_dealer_while_somebody_thinks_about_a_blind()
    {
        // Switched off before sitting down, so that the panel asks about the missed blind instead
        // of posting it unasked.
        Player.self.auto_post_blind = false;
        // The player sits down while a hand is already being bet on, which makes the dealer noted
        // next that of an earlier hand than the one the question belongs to.
        seated.Until(() => SeatedPlayer.Table.state == TableState.BET_FIRST);
        seated.Sit();
        var last = SeatedPlayer.Table.dealer_idx;
        seated.Until(() => SeatedPlayer.Panel.state == ControlPanelState.ST_MISSED_BLIND_Q);
        seated.Wait(1);
        // Guards the check that follows: had the dealer not moved on, a button left at its old
        // place would pass unnoticed.
        Assert.NotEqual(last, SeatedPlayer.Table.dealer_idx);
        // Only the button's place is judged here; other differences are left out of account while
        // the question is open.
        Assert.DoesNotContain(TableTruth.Differences(Window, SeatedPlayer.Table), difference => difference.StartsWith("dealer button"));
    }

    [Theory]
    [InlineData("CheckCallButton")]
    [InlineData("RaiseButton")]
    public void Whoever_acts_as_the_line_breaks_comes_back_to_the_whole_board_and_the_own_buttons(string action)
    {
        seated.Sit();
        for (var breaks = 0; breaks < 6; breaks++)
        {
            seated.Until(() => SeatedPlayer.Panel.state == ControlPanelState.ST_ACTION);
            seated.Wait(1);
            var button = Window.ControlPanel.GetStateButtonByName("Action", action)!;
            seated.Client.Eyes.Click(button);
            // The first click on the raise button opens the choice of an amount, so it takes a
            // second one to act.
            if (action == "RaiseButton") seated.Client.Eyes.Click(button);
            // The connection goes right after the click, so the test does not settle whether the
            // house still heard the action. The table has to come out right in both cases, which
            // is why this is repeated six times.
            Assert.Equal("", seated.Client.House.Do("drop"));

            // Whatever was dealt meanwhile is there, and nobody waits for the player in vain.
            seated.Client.ComeBack();
            // The order of the waits matters: first a fresh game state, then a bidding round in
            // which somebody is to act, and only then the comparison. Compared earlier, the window
            // could agree with an outdated table.
            seated.Until(() => !SeatedPlayer.Table.game_state_outdated);
            seated.Until(() => SeatedPlayer.Table is { is_bid_round: true, acting_idx: >= 0 });
            seated.Until(() => TableTruth.Differences(Window, SeatedPlayer.Table).Count == 0, 3);
            // The own buttons are due only if the turn is the player's. Single throws when no
            // panel or more than one is active, so two panels lying over each other fail the test
            // as well.
            if (SeatedPlayer.Table.acting_idx == SeatedPlayer.Table.self_chair)
                seated.Until(() => Window.ControlPanel.States.Single(panel => panel.Active).Name == "Action", 3);
        }
    }

    [Fact]
    public void A_level_that_the_players_turn_hides_at_once_is_told_again_afterwards()
    {
        seated.Sit();
        // A level is announced at each look until the turn comes, so the last announcement falls
        // directly before it. The turn is checked first, so none is made once it is there.
        seated.Until(() =>
        {
            if (SeatedPlayer.Panel.state == ControlPanelState.ST_ACTION) return true;
            GameManager.onLevelUp("tpoker_holdem_nl_jp");
            return false;
        });
        seated.Wait(1);
        // Hidden, but still owed to the player: these two flags together make the panel come back
        // after the turn.
        Assert.Equal((false, true), (ChestPanel.Instance.IsShowing, ChestPanel.Instance.IsExpected));

        seated.Act(0);
        seated.Until(() => ChestPanel.Instance.IsShowing, 60);
        // The panel stays in view for a while before the next turn, so that afterwards it counts
        // as read and is no longer expected.
        seated.Wait(2);
        seated.Until(() => SeatedPlayer.Panel.state == ControlPanelState.ST_ACTION);
        seated.Wait(0.25);
        Assert.False(ChestPanel.Instance.IsExpected);
    }

    [Theory]
    [InlineData(TableState.WINNINGS, true)]
    [InlineData(TableState.IDLE, false)]
    [InlineData(TableState.BET_FIRST, false)]
    public void Whoever_comes_back_reads_the_winning_hand_only_while_it_is_being_paid(TableState found, bool isNamed)
    {
        // Nobody sits down here; the state is written by hand. The winning hand keeps its text in
        // all three cases, so the table's state alone decides whether it is shown. With BET_FIRST,
        // for example, "ONE_PAIR" is still set but must be out of sight.
        var table = SeatedPlayer.Table;
        (table.state, table.winning_hand) = (TableState.WINNINGS, "ONE_PAIR");
        WindowManager.Instance.Refresh();
        Assert.True(Window.WinningHand.Active);

        table.state = found;
        table.onGameState();
        Assert.Equal(isNamed, Window.WinningHand.Active);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_winner_whose_plate_turns_back_out_of_sight_still_has_a_name_to_read(bool isHiddenFirst)
    {
        seated.Sit();
        seated.Until(() => SeatedPlayer.Panel.state == ControlPanelState.ST_ACTION);
        seated.Wait(1);
        var seat = Window.GetPlayerObject(SeatedPlayer.Table.self_chair);
        // The win turns the plate to its brass side, on which the name takes another colour. That
        // colour has to be undone when the plate turns back.
        seat.actionState = PokerActionState.WIN;
        seated.Wait(0.5);
        Assert.Equal(Look.OnBrass, seat.NameText.Color);

        // Covers both orders: the seat is hidden either before the state changes, or straight
        // after it, while the plate has had no time to turn.
        if (isHiddenFirst) seat.Show(false);
        seat.actionState = PokerActionState.NONE;
        seat.Show(false);
        seat.Show();
        // Had the turn back been lost with the hidden seat, the name would still wear the colour
        // meant for brass.
        Assert.Equal((Look.Ivory, Look.Brass), (seat.NameText.Color, seat.ChipsText.Color));
    }

    [Theory]
    [InlineData(AlertID.HOLDEM_SEAT_LOST, false)]
    [InlineData(AlertID.HOLDEM_SEAT_LOST, true)]
    [InlineData(AlertID.AUTH_REACTIVATION_BONUS_LOOP, false)]
    public void News_waits_until_the_player_has_acted_and_has_read_a_result(AlertID news, bool hasResult)
    {
        seated.Sit();
        seated.Until(() => SeatedPlayer.Panel.state == ControlPanelState.ST_ACTION);
        seated.Wait(1);
        // Raised during the player's turn, so it has to be held back: no popup may cover the
        // buttons.
        Alert.basicAlert(news, new Record { ["name"] = "Rowan" }, AlertIconType.WARNING);
        seated.Wait(1);
        Assert.False(WindowManager.Instance.HasPopup);

        // The result is reported during the same turn. Once the player has acted it comes first,
        // and the alert waits until Escape has put it away.
        if (hasResult) TexasHoldem.onSelfFellOut(new Record { ["id"] = Player.self.id, ["place"] = 3 });
        seated.Act(0);
        if (hasResult)
        {
            seated.Until(() => TourWinPanel.Instance.IsShowing, 5);
            seated.Wait(1);
            Assert.False(WindowManager.Instance.HasPopup);
            seated.Client.Eyes.Press(Key.Escape);
        }
        seated.Until(() => WindowManager.Instance.HasPopup, 5);
    }

    [Fact]
    public void A_result_makes_way_for_the_players_turns_until_it_is_put_away()
    {
        seated.Sit();
        TexasHoldem.onSelfFellOut(new Record { ["id"] = Player.self.id, ["place"] = 3 });
        // Two rounds show that the result returns after each turn and not just once. A turn hides
        // it without counting as having read it.
        for (var turns = 0; turns < 2; turns++)
        {
            seated.Until(() => TourWinPanel.Instance.IsShowing);
            seated.Until(() => SeatedPlayer.Panel.state == ControlPanelState.ST_ACTION);
            seated.Wait(1);
            Assert.False(TourWinPanel.Instance.IsShowing);
            seated.Act(0);
        }
        seated.Until(() => TourWinPanel.Instance.IsShowing);
        // Putting it away by hand is what ends the expectation, unlike the turns above.
        seated.Client.Eyes.Press(Key.Escape);
        Assert.False(TourWinPanel.Instance.IsExpected);
    }

    [Fact]
    public void A_result_comes_even_over_a_table_that_has_gone_in_the_middle_of_a_hand()
    {
        seated.Sit();
        seated.Until(() => SeatedPlayer.Panel.state == ControlPanelState.ST_ACTION);
        seated.Wait(1);
        TexasHoldem.onSelfFellOut(new Record { ["id"] = Player.self.id, ["place"] = 3 });
        // The table vanishes while the player is still to act, so no act can ever end this turn. A
        // result that waited for one would never appear.
        GameManager.deleteGameByIname(SeatedPlayer.Table.iname!);

        seated.Until(() => TourWinPanel.Instance.IsShowing, 10);
        seated.Client.Eyes.Press(Key.Escape);
        // The table's window goes once the result is put away. The comparison also holds when no
        // window is open at all, since null differs from the id.
        seated.Until(() => WindowManager.Instance.CurrentWindow?.ID != WindowID.PokerGame, 5);
    }

    [Theory]
    [InlineData(TableState.BIG_BLIND)]
    [InlineData(TableState.BET_FIRST)]
    public void When_everybody_has_left_the_last_hand_is_put_away_and_the_player_reads_what_is_awaited(TableState stage)
    {
        seated.Sit();
        // The player must be in the hand, so that there are own cards on the table to be put away
        // later.
        seated.Until(() => SeatedPlayer.Table is { self_playerstate: PlayerState.PLAYING } table && table.state == stage);
        seated.Until(() =>
        {
            // The bots are sent off again at each look, in case others sit down meanwhile. ToList
            // fixes who is to go before the first chair is emptied, so the walk does not run over
            // changing seats.
            seated.Client.House.Ask(casino =>
            {
                var table = (PokerTable)casino.Games[SeatedPlayer.Table.iname!];
                foreach (var seat in table.Seats.Where(seat => seat.Player.IsBot).ToList()) table.LeaveChair(seat.Player);
                return true;
            });
            // Being alone is not enough: the idle time leaves room for the last hand to be cleared
            // before the window is checked.
            return SeatedPlayer.Table is { num_players: 1, idle_for: > 6 };
        }, 60);
        Assert.DoesNotContain(Window.CardHandler.tableCards, card => card.IsEnabled);
        Assert.DoesNotContain(Window.Players, seat => seat.CardObjects.Count > 0 || seat.ActionImage.Active);
        Assert.True(seated.Client.Sees("game", "WAITING_PLAYERS"));
    }

    [Fact]
    public void A_button_that_goes_away_leaves_the_others_where_the_player_expects_them()
    {
        seated.Sit();
        seated.Until(() => SeatedPlayer.Panel.state == ControlPanelState.ST_ACTION);
        seated.Wait(1);
        var (fold, call) = (Window.ControlPanel.GetStateButtonByName("Action", "FoldButton")!,
            Window.ControlPanel.GetStateButtonByName("Action", "CheckCallButton")!);
        var before = fold.Node.WorldPosition;
        call.Show(false);
        // Lays the row out at once. Without it the old positions would still stand, and the
        // comparison would pass whatever the hidden button does to the others.
        Layout.Now();
        Assert.Equal(before, fold.Node.WorldPosition);
    }

    [Fact]
    public void A_panel_that_is_wanted_again_while_it_slides_out_comes_back()
    {
        seated.Sit();
        seated.Until(() => SeatedPlayer.Panel.state == ControlPanelState.ST_ACTION);
        seated.Wait(1);

        Window.ControlPanel.state = ControlPanelUIState.EMPTY;
        // Short enough that the panel is still on its way out when it is wanted again.
        seated.Client.Pass(0.05);
        Window.ControlPanel.state = ControlPanelUIState.ACTION;
        seated.Wait(1);

        Assert.Equal("Action", Assert.Single(Window.ControlPanel.States, panel => panel.Active).Name);
    }

    [Fact]
    public void A_choice_that_comes_too_late_for_the_turn_counts_for_nothing()
    {
        seated.Sit();
        var late = Window.ControlPanel.GetStateButtonByName("PreAction", "PreCallAnyButton")!;
        // The pointer rests on the choice, and the row slides away as the turn comes.
        seated.Client.Until(() =>
        {
            if (SeatedPlayer.Panel.state == ControlPanelState.ST_PRE_ACTION && late.IsLive) seated.Client.Eyes.Point(late);
            if (SeatedPlayer.Panel.state != ControlPanelState.ST_ACTION) return false;
            if (late.IsLive) return true;
            seated.Wait(1);
            seated.Act(1);
            return false;
        }, 300, 0.03);
        // A drag over no distance presses where the pointer already rests, as a player would who
        // clicks a moment too late. The choice must not be noted for a later turn.
        seated.Client.Eyes.Drag(0, 0, 1);
        Assert.Equal(ControlPanelPreactionState.PRE_NONE, SeatedPlayer.Panel.pre_action_state);
    }

    [Fact]
    public void A_buy_in_that_another_table_covers_gives_up_its_own_chair()
    {
        // Kept because SeatedPlayer.Table means the other table after the change.
        var first = SeatedPlayer.Table;
        seated.TakeSeat();

        MultiTable.Instance.JoinGameByIname("tpoker_holdem_nl_jp-3");
        seated.Until(() => SeatedPlayer.IsAtTable && SeatedPlayer.Table != first);

        // Nobody has cancelled the question for chips; being covered by another table must be
        // enough to free the chair.
        seated.Until(() => !first.self_sitting_here, 5);
    }

    [Fact]
    public void What_is_read_of_a_gift_at_one_table_does_not_lie_over_the_next()
    {
        Window.GiftDetailPanel.Open(new Gift { name = "rose", from = "Wren" });
        // Makes sure that the panel really was open, or its absence at the next table would prove
        // nothing.
        Assert.True(Window.GiftDetailPanel.IsLive);
        var first = SeatedPlayer.Table;
        MultiTable.Instance.JoinGameByIname("tpoker_holdem_nl_jp-3");
        seated.Until(() => SeatedPlayer.IsAtTable && SeatedPlayer.Table != first);
        Assert.False(Window.GiftDetailPanel.IsLive);
    }
}
