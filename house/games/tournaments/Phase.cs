namespace house.games.tournaments;

/// <summary>How far a poker tournament has come.</summary>
public enum Phase
{
    Announced,
    Registering,
    WarmUp,
    Playing,

    /// <summary>No new hands begin; the break does when the last one is over.</summary>
    BreakComing,
    Break,
    Completed,
    Cancelled,
}
