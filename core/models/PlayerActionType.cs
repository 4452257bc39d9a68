namespace core.models;

/// <summary>What a player does at a poker table; <see cref="ACTIVATE"/> marks the start of a turn.</summary>
public enum PlayerActionType
{
    BET,
    CHECK,
    CALL,
    ALLIN,
    RAISE,
    ACTIVATE,
}
