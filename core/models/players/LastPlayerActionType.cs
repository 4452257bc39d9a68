namespace core.models.players;

/// <summary>What a player did last in the hand.</summary>
public enum LastPlayerActionType
{
    NONE,
    CHECK,
    BET,
    CALL,
    ALLIN,
    RAISE,
    FOLD,
    REBUY,
    WIN,
}
