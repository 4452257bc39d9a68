namespace house.games.tournaments;

/// <summary>One step of a tournament's rising stakes.</summary>
/// <param name="BreakSeconds">The break that follows it; 0 for none.</param>
public readonly record struct BlindLevel(decimal SmallBlind, decimal Ante, int BreakSeconds)
{
    private const int FirstWithAnte = 3, LevelsBetweenBreaks = 6;

    // The last big blind is more than all chips of the largest field, so every tournament comes to its end.
    private static readonly decimal[] SmallBlinds =
        [10, 15, 25, 50, 75, 100, 150, 200, 300, 400, 600, 800, 1000, 1500, 2000, 3000, 5000, 8000, 15000];

    public decimal BigBlind => SmallBlind * 2;

    /// <summary>All levels, with breaks of this length.</summary>
    public static IReadOnlyList<BlindLevel> Structure(int breakSeconds) =>
    [
        .. SmallBlinds.Select((small, index) => new BlindLevel(
            small,
            index < FirstWithAnte ? 0 : small / 5,
            (index + 1) % LevelsBetweenBreaks == 0 ? breakSeconds : 0)),
    ];
}
