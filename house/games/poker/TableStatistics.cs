namespace house.games.poker;

/// <summary>
/// How a table has been playing lately, for the lobby. Until it has played, a table
/// shows what is usual for its stakes.
/// </summary>
public sealed class TableStatistics(TableRules rules, int number)
{
    private const decimal Weight = 0.1m;

    private decimal secondsAHand = rules.NormalTime < 10 ? 38 : rules.Seats < 3 ? 33 : 51;

    public int HandsPerHour => (int)Math.Round(3600 / secondsAHand);

    public decimal AveragePot { get; private set; } = rules.BigBlind * (8 + number % 9);

    /// <summary>How many of a hundred players see the flop.</summary>
    public decimal SeeFlop { get; private set; } = 28 + number * 7 % 25;

    /// <summary>A hand has taken so long, with the pause before it and the rebuys after it.</summary>
    public void Took(TimeSpan time) => secondsAHand += ((decimal)time.TotalSeconds - secondsAHand) * Weight;

    public void Played(decimal pot, int players, int sawFlop)
    {
        AveragePot += (pot - AveragePot) * Weight;
        SeeFlop += (100m * sawFlop / players - SeeFlop) * Weight;
    }
}
