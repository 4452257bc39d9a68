using core.models.casino;

namespace house.games.roulette;

/// <summary>
/// What may be bet at a roulette table, and what it pays. Bets are amounts by key:
/// a position, or an announced bet as a whole.
/// </summary>
public sealed record RouletteRules(RouletteVariant Variant, decimal LeastBet)
{
    public int Pockets => Variant == RouletteVariant.US ? 38 : 37;

    public decimal LeastBuyIn => 10 * LeastBet;

    /// <summary>Tables go by 10, 20, 50, 100 and so on, up to fifty million.</summary>
    public static bool IsStake(decimal leastBet)
    {
        for (var ten = 10m; ten <= 10_000_000; ten *= 10)
            if (leastBet == ten || leastBet == 2 * ten || leastBet == 5 * ten) return true;
        return false;
    }

    /// <summary>
    /// Every key exists, every chip is a whole number of least bets, and no position
    /// holds more than its limit.
    /// </summary>
    public bool Allows(IReadOnlyDictionary<string, decimal> bets) =>
        bets.All(bet => ChipsOf(bet.Key) is > 0 and var chips && bet.Value > 0 && bet.Value % (chips * LeastBet) == 0)
        && Spread(bets).GroupBy(part => part.Position).All(parts => parts.Sum(part => part.Amount) <= Limit(parts.Key));

    /// <summary>
    /// All that comes back on this number, winning stakes included. The share is
    /// rounded down: five numbers pay seven times.
    /// </summary>
    public decimal Pays(IReadOnlyDictionary<string, decimal> bets, int number) =>
        Spread(bets).Sum(part => Covered(part.Position) is var numbers && numbers.Contains(number) ? part.Amount * (36 / numbers.Length) : 0);

    /// <summary>How many chips a key lays; 0 for one that this layout lacks.</summary>
    public int ChipsOf(string key) => RouletteNumbers.Spread(Variant, key).Sum(part => part.chips);

    private int[] Covered(string position) => RouletteNumbers.Of(Variant)[position];

    private decimal Limit(string position) => LeastBet * Roulette.minmax_mul[Covered(position).Length][1];

    private IEnumerable<(string Position, decimal Amount)> Spread(IReadOnlyDictionary<string, decimal> bets) => bets.SelectMany(bet =>
        RouletteNumbers.Spread(Variant, bet.Key).Select(part => (part.position, bet.Value / ChipsOf(bet.Key) * part.chips)));
}
