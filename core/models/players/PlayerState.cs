namespace core.models.players;

/// <summary>Where a player stands at a table; the position is the number on the wire.</summary>
public enum PlayerState
{
    NONE,
    SPECTATING,
    SAT_OUT,
    WAITING_TO_PLAY,
    PLAYING,
}
