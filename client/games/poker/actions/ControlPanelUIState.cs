namespace client.games.poker.actions;

/// <summary>What the player's own action area offers.</summary>
public enum ControlPanelUIState
{
    NONE,
    EMPTY,
    ACTION,
    PRE_ACTION,
    BLIND_Q,
    CANCEL_WAIT_BLIND,
    FOLDED,
    SHOW_Q,
    BUYIN,
    SITOUT,
    WAITING,
    IMBACK,
}
