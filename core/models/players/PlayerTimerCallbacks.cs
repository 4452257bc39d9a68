namespace core.models.players;

/// <summary>The events of a player's timers; the player is their emitter.</summary>
public enum PlayerTimerCallbacks
{
    TIMER_START,
    TIMER_STOP,
}
