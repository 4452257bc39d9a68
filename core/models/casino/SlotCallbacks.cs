namespace core.models.casino;

/// <summary>The events of a slot machine; the machine is their emitter.</summary>
public enum SlotCallbacks
{
    VIEW_STATE_CHANGE,
    SELECTED_BET_CHANGE,
    SELECTED_LINE_CHANGE,
    WINNINGS,
    TOUR_RANK_CHANGE,
}
