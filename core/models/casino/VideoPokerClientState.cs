namespace core.models.casino;

/// <summary>What the view of a video-poker machine shows.</summary>
public enum VideoPokerClientState
{
    VIEW_STATE_BUYIN,
    VIEW_STATE_REBUY,
    VIEW_STATE_BET,
    VIEW_STATE_HOLD,
    VIEW_STATE_WINNINGS,
}
