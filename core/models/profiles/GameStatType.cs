namespace core.models.profiles;

/// <summary>The kinds of statistics a profile shows; the names are the keys they are stored under.</summary>
public enum GameStatType
{
    HOLDEM_TOTAL,
    OMAHA_TOTAL,

    /// <summary>Asks for the round counts only; those are stored under their manager's name.</summary>
    ROUND_STAT,
}
