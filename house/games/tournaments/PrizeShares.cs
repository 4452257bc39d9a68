namespace house.games.tournaments;

/// <summary>How a prize pool is divided: a third of the field is paid, six places at most.</summary>
public static class PrizeShares
{
    private static readonly int[][] Percents = [[100], [65, 35], [50, 30, 20], [45, 27, 17, 11], [40, 25, 16, 11, 8], [36, 23, 15, 11, 8, 7]];

    /// <summary>
    /// The chips of each paid place, the winner's first. They add up to the pool: odd chips are the winner's.
    /// </summary>
    public static decimal[] Of(decimal pool, int players)
    {
        var percents = Percents[Math.Clamp(players / 3, 1, Percents.Length) - 1];
        var shares = percents.Select(percent => Math.Floor(pool * percent / 100)).ToArray();
        shares[0] += pool - shares.Sum();
        return shares;
    }
}
