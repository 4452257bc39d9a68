namespace core.models.casino;

/// <summary>What the view of a roulette table shows.</summary>
public enum RouletteClientState
{
    VIEW_STATE_INTRO,
    VIEW_STATE_BUYIN,
    VIEW_STATE_REBUY,
    VIEW_STATE_BET,
    VIEW_STATE_SPIN,
    VIEW_STATE_WINNINGS,
}
