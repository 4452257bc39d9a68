namespace core.models.poker;

/// <summary>The stage of a hand; the position is the number on the wire.</summary>
public enum TableState
{
    IDLE,
    BIG_BLIND,
    SMALL_BLIND,
    MISSED_AND_NEW_PLAYER_BLIND,
    DEAL_PLAYERS,
    BET_FIRST,
    DEAL_FLOP,
    BET_FLOP,
    DEAL_TURN,
    BET_TURN,
    DEAL_RIVER,
    BET_RIVER,
    SINGLE_SHOWDOWN,
    SHOWDOWN,
    WINNINGS,
    REBUY,
}
