/*
 * Checks how the control panel of a hold'em table picks its buttons, pre-chosen actions and events
 * from the price to call, the raise limits and the player's chips. The constructor seats the
 * account at chair 0 with 100 chips, and the tests drive the panel through the table's update and
 * event methods. Results are read from the button arrays, the panel's states and the events raised
 * on the table. Values such as to_call or raise_min must be set before the update call that the
 * buttons are read after.
 */
using core.models;
using core.models.players;
using core.models.poker;

namespace tests.core.models;

public class ControlPanelTests : CoreTest
{
    private readonly TexasHoldem table = new() { iname = "tpoker_holdem_nl-1" };
    private readonly Player me = new() { id = "me", chair = 0, chips = 100 };
    private readonly ControlPanel panel;
    private readonly Events events;

    public ControlPanelTests()
    {
        // The account's id is set before the player is added, so the table can recognise the seat
        // as its own. Events are listened to only after that, which keeps the seating out of the
        // lists.
        Player.self.id = "me";
        table.addPlayer(me);
        panel = table.controlpanel;
        events = new Events(table);
    }

    /// <summary>
    /// The player has 100 chips. A price of 0.00001 still counts as nothing and gives CHECK, while
    /// 0.0001 is a CALL. A raise of 99.99999 is close enough to the stack to become ALLIN for 100.
    /// A price of 100 or 150 takes the whole stack, so the call button is disabled and only all-in
    /// is left. A smallest raise of 0 with chips to spare disables the bet button.
    /// </summary>
    public static TheoryData<double, double, double, ControlPanelButtonType, bool, ControlPanelButtonType, double, bool> Turns => new()
    {
        // to call, smallest raise, chosen raise: the call button and whether it can be pressed, then the raise button
        { 0, 20, 20, ControlPanelButtonType.CHECK, true, ControlPanelButtonType.BET, 20, true },
        { 0.00001, 20, 20, ControlPanelButtonType.CHECK, true, ControlPanelButtonType.BET, 20, true },
        { 0.0001, 20, 20, ControlPanelButtonType.CALL, true, ControlPanelButtonType.BET, 20, true },
        { 10, 20, 99.99999, ControlPanelButtonType.CALL, true, ControlPanelButtonType.ALLIN, 100, true },
        { 10, 0, 20, ControlPanelButtonType.CALL, true, ControlPanelButtonType.BET, 20, false },
        { 100, 0, 0, ControlPanelButtonType.CALL, false, ControlPanelButtonType.ALLIN, 100, true },
        { 150, 0, 0, ControlPanelButtonType.CALL, false, ControlPanelButtonType.ALLIN, 100, true },
        { 10, 120, 0, ControlPanelButtonType.CALL, true, ControlPanelButtonType.BET, 0, true },
    };

    [Theory]
    [MemberData(nameof(Turns))]
    public void The_buttons_of_a_turn_follow_the_price_and_the_chips(
        double to_call, double raise_min, double raise, ControlPanelButtonType call, bool canCall, ControlPanelButtonType type,
        double amount, bool canRaise)
    {
        (panel.to_call, panel.raise_min, panel.raise_value) = (to_call, raise_min, raise);
        table.updateControlPanelState(ControlPanelState.ST_ACTION);
        var buttons = panel.action_buttons;
        // The buttons are told apart by position: index 1 checks or calls, index 2 bets, raises or
        // goes all-in.
        Assert.Equal((call, canCall), (buttons[1].type, buttons[1].enabled));
        Assert.Equal((type, amount, canRaise), (buttons[2].type, buttons[2].amount, buttons[2].enabled));
    }

    [Fact]
    public void After_a_bet_the_button_raises()
    {
        (panel.raise_min, panel.raise_max) = (20, 100);
        table.updateControlPanelBetState(BetState.ST_RAISE);
        // Chair 0 is the account's own. The chosen raise ends up at the smallest one, 20, without
        // the test setting it, and that change is announced before PLAYER_ACTION.
        table.onPlayerAction(0, PlayerActionType.ACTIVATE);
        Assert.Equal((ControlPanelButtonType.RAISE, 20), (panel.action_buttons[2].type, panel.action_buttons[2].amount));
        Assert.Equal(["CONTROLPANEL_BET_STATE_CHANGE", "CONTROLPANEL_RAISE_VALUE_CHANGE", "PLAYER_ACTION"], events.Take());

        // Neither call is a change: the first repeats 20 and the second differs by only 0.000001,
        // which is within the tolerance, so no event follows.
        table.updateControlPanelRaiseValue(20);
        table.updateControlPanelRaiseValue(20.000001);
        Assert.Empty(events);
        // 100 is the whole stack, so the same button turns from RAISE into ALLIN.
        table.updateControlPanelRaiseValue(100);
        Assert.Equal(ControlPanelButtonType.ALLIN, panel.action_buttons[2].type);
        Assert.Equal(100.0, events.Data!["value"]);
    }

    [Fact]
    public void An_action_can_be_chosen_and_taken_back()
    {
        // Choosing FOLD replaces CALL, as one button at most stays checked. Pressing the checked
        // button again clears the choice, back to PRE_NONE.
        Press(ControlPanelButtonType.CALL);
        Press(ControlPanelButtonType.FOLD);
        Assert.Equal(ControlPanelPreactionState.PRE_FOLD, panel.pre_action_state);
        Assert.Equal(ControlPanelButtonType.FOLD, Assert.Single(panel.pre_action_buttons, button => button.st_checked).type);
        Press(ControlPanelButtonType.FOLD);
        Assert.Equal(ControlPanelPreactionState.PRE_NONE, panel.pre_action_state);
        Assert.DoesNotContain(panel.pre_action_buttons, button => button.st_checked);
    }

    /// <summary>
    /// A bet of 30 makes checking impossible, so check-or-fold becomes fold and check-or-call-any
    /// becomes call any. A plain CHECK has no second half and stays PRE_CHECK.
    /// </summary>
    [Theory]
    [InlineData(ControlPanelButtonType.CHECK_FOLD, ControlPanelPreactionState.PRE_FOLD)]
    [InlineData(ControlPanelButtonType.CHECK_CALL_ANY, ControlPanelPreactionState.PRE_CALL_ANY)]
    [InlineData(ControlPanelButtonType.CHECK, ControlPanelPreactionState.PRE_CHECK)]
    public void A_bet_turns_a_chosen_check_into_its_second_half(ControlPanelButtonType chosen, ControlPanelPreactionState after)
    {
        table.updateControlPanelState(ControlPanelState.ST_PRE_ACTION);
        Press(chosen);
        // The new highest bet is stored before the handler runs, because the handler takes no
        // argument and has to read it from the table.
        table.max_bet_in_bet_round = 30;
        table.onMaxBetInBetRoundChange();
        Assert.Equal(after, panel.pre_action_state);
        Assert.Equal(
            [ControlPanelButtonType.FOLD, ControlPanelButtonType.CALL, ControlPanelButtonType.CALL_ANY],
            panel.pre_action_buttons.Where(button => button.visible).Select(button => button.type));
        // The button at index 3 carries the price of the call, here the full 30.
        Assert.Equal(30, panel.pre_action_buttons[3].amount);
    }

    [Fact]
    public void A_state_is_announced_when_it_changes_or_by_force_and_never_to_a_spectator()
    {
        table.updateControlPanelState(ControlPanelState.ST_WAITING);
        // Repeating the same state is silent; the third call raises the second event only because
        // of its force argument.
        table.updateControlPanelState(ControlPanelState.ST_WAITING);
        Assert.Equal("ST_WAITING", events.Data!.Text("state"));
        table.updateControlPanelState(ControlPanelState.ST_WAITING, true);
        Assert.Equal(["CONTROLPANEL_STATE_CHANGE", "CONTROLPANEL_STATE_CHANGE"], events.Take());

        // With nobody seated the account is a spectator: the panel still moves to ST_SITOUT, but
        // neither update raises an event.
        table.removePlayers();
        table.updateControlPanelState(ControlPanelState.ST_SITOUT);
        table.updateControlPanelPreActionState(ControlPanelPreactionState.PRE_CALL);
        Assert.Equal(ControlPanelState.ST_SITOUT, panel.state);
        Assert.Empty(events);
    }

    /// <summary>
    /// Looks through hidden buttons too and takes the first of the type. A type that the array
    /// lacks gives null, so the press ends in a NullReferenceException instead of passing
    /// unnoticed.
    /// </summary>
    private void Press(ControlPanelButtonType type) => Array.Find(panel.pre_action_buttons, button => button.type == type)!.click(null!);
}
