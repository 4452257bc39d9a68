namespace core.models.casino;

/// <summary>The state of a roulette table; the position is the number on the wire.</summary>
public enum RouletteServerState
{
    STATE_IDLE,
    STATE_BET,
    STATE_WAITING_ANIM,
    STATE_PAY,
    STATE_REBUY,
}
