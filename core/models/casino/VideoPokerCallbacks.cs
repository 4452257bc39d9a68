namespace core.models.casino;

/// <summary>The events of a video-poker machine; the machine is their emitter.</summary>
public enum VideoPokerCallbacks
{
    STATE_CHANGE,
    VIEW_STATE_CHANGE,
    SELECTED_BET_CHANGE,
    UPDATE_SELF_CARDS,
    WINNINGS,
    TOUR_RANK_CHANGE,
}
