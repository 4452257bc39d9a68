namespace house.table;

/// <summary>How a table has been playing lately, for the lobby. Until it has played, a table shows what is usual for its stakes.</summary>
public sealed class TableStatistics(TableRules rules)
{
    private const decimal Weight = 0.1m;

    public int HandsPerHour { get; } = rules.NormalTime < 10 ? 95 : rules.Seats < 3 ? 110 : 70;

    public decimal AveragePot { get; private set; } = rules.BigBlind * (8 + rules.Number % 9);

    /// <summary>How many of a hundred players see the flop.</summary>
    public decimal SeeFlop { get; private set; } = 28 + rules.Number * 7 % 25;

    public void Played(decimal pot, int players, int sawFlop)
    {
        AveragePot += (pot - AveragePot) * Weight;
        SeeFlop += (100m * sawFlop / players - SeeFlop) * Weight;
    }
}
