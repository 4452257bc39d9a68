namespace core.models.casino;

/// <summary>The events of a roulette table; the table is their emitter.</summary>
public enum RouletteCallbacks
{
    VIEW_STATE_CHANGE,
    TOTAL_BET_CHANGE,
    WINNINGS,
    WINNER_NUMBER,
    TOUR_RANK_CHANGE,
    STATE_SECONDS,
    SELF_BETS_CHANGE,
    BET_ACCEPTED,
    BET_REJECTED,
    CLEAR_BETS_REJECTED,
    REBET_REJECTED,
}
