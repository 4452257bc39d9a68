namespace core.models.casino;

/// <summary>The state of a video-poker machine; the position is the number on the wire.</summary>
public enum VideoPokerServerState
{
    STATE_IDLE,
    STATE_BET,
    STATE_DEAL_ANIM,
    STATE_HOLD,
    STATE_CHANGE_ANIM,
    STATE_WINNINGS,
}
