namespace client.games.poker.seats;

/// <summary>The badge beside a seat: what its player did last.</summary>
public enum PokerActionState
{
    NONE,
    CHECK,
    FOLD,
    RAISE,
    WIN,
}
