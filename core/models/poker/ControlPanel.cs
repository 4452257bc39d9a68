namespace core.models.poker;

/// <summary>The player's action area at a poker table: what it offers now. The table moves it.</summary>
public sealed class ControlPanel : CoreObject
{
    public ControlPanelState state = ControlPanelState.ST_NONE;
    public ControlPanelPreactionState pre_action_state = ControlPanelPreactionState.PRE_NONE;

    /// <summary>Fold; check or call; bet, raise or all in.</summary>
    public ControlPanelButton[] action_buttons = [];

    /// <summary>One for each action that can be chosen before the turn has come.</summary>
    public ControlPanelButton[] pre_action_buttons = [];

    /// <summary>What the server told for the own turn: the price of a call, and the limits of a bet or raise.</summary>
    public double to_call;
    public double raise_min;
    public double raise_max;

    /// <summary>The chosen bet or raise.</summary>
    public double raise_value;
    public double pot_sum;

    /// <summary>The player waits for the big blind instead of paying a missed one.</summary>
    public bool waiting_for_bb;

    /// <summary>The player was sat out and is offered to come back.</summary>
    public bool in_im_back_state;
    public bool in_rebuy_state;
    public bool sitout_next_hand;
    public int active_gift_id;
    public BetState bet_state = BetState.ST_BET;

    /// <summary>When the player answered what the panel asks, by the clock that nobody sets. None until then.</summary>
    public long? answered_at;

    /// <summary>Seconds that the answer has been under way.</summary>
    public double answered_for => answered_at is { } sent ? CoreClock.Provider.GetElapsedTime(sent).TotalSeconds : 0;

    public bool raise_enabled => raise_max > 0;
}
