namespace core.models.poker;

/// <summary>What the player's action area shows.</summary>
public enum ControlPanelState
{
    ST_NONE,
    ST_EMPTY,
    ST_ACTION,
    ST_PRE_ACTION,
    ST_BLIND_Q,
    ST_MISSED_BLIND_Q,
    ST_CANCEL_WAIT_BLIND,
    ST_FOLDED,
    ST_SHOW_Q,
    ST_BUYIN,
    ST_SITOUT,
    ST_WAITING,
}
