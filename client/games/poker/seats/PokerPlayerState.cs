namespace client.games.poker.seats;

/// <summary>How a seat of the table looks.</summary>
public enum PokerPlayerState
{
    NONE,
    EMPTY,
    SEATED,
    SITOUT,
}
