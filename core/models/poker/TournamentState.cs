namespace core.models.poker;

/// <summary>Where the tournament of a table stands.</summary>
public enum TournamentState
{
    NONE,
    WARMUP,
    PLAYING,
    BREAK,
    WAITING_BREAK,
    WAITING_BUBBLE,
    END,
}
