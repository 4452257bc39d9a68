namespace core.models.casino;

/// <summary>What the view of a slot machine shows.</summary>
public enum SlotClientState
{
    VIEW_STATE_BUYIN,
    VIEW_STATE_REBUY,
    VIEW_STATE_BET,
    VIEW_STATE_SPIN,
    VIEW_STATE_WINNINGS,
}
