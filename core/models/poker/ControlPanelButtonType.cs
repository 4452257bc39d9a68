namespace core.models.poker;

/// <summary>What a button of the action area does.</summary>
public enum ControlPanelButtonType
{
    FOLD,
    CHECK,
    CALL,
    RAISE,
    ALLIN,
    BET,
    CHECK_FOLD,
    CALL_ANY,
    CHECK_CALL_ANY,
}
