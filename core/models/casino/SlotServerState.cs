namespace core.models.casino;

/// <summary>The state of a slot machine; the position is the number on the wire.</summary>
public enum SlotServerState
{
    STATE_IDLE,
    STATE_BET,
    STATE_ANIM,
}
