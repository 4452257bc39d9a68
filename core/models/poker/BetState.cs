namespace core.models.poker;

/// <summary>Whether somebody has bet in this betting round, so that the next one raises.</summary>
public enum BetState
{
    ST_BET,
    ST_RAISE,
}
