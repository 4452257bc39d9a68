namespace core.models.poker;

/// <summary>The action chosen before the own turn has come.</summary>
public enum ControlPanelPreactionState
{
    PRE_NONE,
    PRE_FOLD,
    PRE_CHECK,
    PRE_CHECKFOLD,
    PRE_CALL,
    PRE_CALL_ANY,
    PRE_CHECK_CALL_ANY,
}
