/*
 * Checks the roulette rules by trying bets against every pocket of a wheel. RouletteRules says how
 * many chips a bet key needs, whether a set of bets is allowed and what it returns on a number.
 * The key tables of the core library serve as the measure for the European and the American wheel,
 * both for single bets and for series.
 */
using core.models.casino;
using house.games.roulette;
using static core.models.casino.RouletteVariant;

namespace tests.house.games.roulette;

public class RouletteRulesTests
{
    [Theory]
    [InlineData(EU)]
    [InlineData(US)]
    public void Over_all_pockets_each_bet_returns_36_stakes_and_the_five_numbers_35(RouletteVariant variant)
    {
        var rules = new RouletteRules(variant, 10);
        var counts = variant == US ? Roulette.bet_mul_US : Roulette.bet_mul_EU;
        // Both sides are sorted by key, so the comparison covers the set of keys as well as how
        // many numbers each one has.
        Assert.Equal(counts.OrderBy(key => key.Key),
            RouletteNumbers.Of(variant).ToDictionary(key => key.Key, key => key.Value.Length).OrderBy(key => key.Key));
        // No two keys may cover the same numbers. Sorting them first makes the order in which they
        // are listed irrelevant.
        Assert.Distinct(RouletteNumbers.Of(variant).Values.Select(numbers => string.Join(' ', numbers.Order())));
        foreach (var key in counts.Keys.Concat((variant == US ? Roulette.series_US : Roulette.series_EU).Keys))
        {
            // A series needs several chips, so the smallest stake is 10 for each of them.
            var stake = 10m * rules.ChipsOf(key);
            var bets = new Dictionary<string, decimal> { [key] = stake };
            Assert.True(rules.Allows(bets), key);
            var returned = Enumerable.Range(0, rules.Pockets).Sum(number => rules.Pays(bets, number));
            // A bet on n numbers returns 36 / n stakes on each: one number 36 once, red twice its
            // stake on 18. For five numbers 36 does not divide evenly; 7 stakes on each make 35.
            Assert.Equal((key, variant == US && key == "z1_1" ? 35 : 36), (key, returned / stake));
        }
    }

    [Theory]
    [InlineData(EU, "z12_4", "17")]
    [InlineData(EU, "z24_1", "34 35 36")]
    [InlineData(EU, "z3_1", "1 2 3 4 5 6")]
    [InlineData(EU, "z19_3", "25 26 28 29")]
    [InlineData(EU, "O2to1_2", "2 5 8 11 14 17 20 23 26 29 32 35")]
    [InlineData(EU, "Ered", "1 3 5 7 9 12 14 16 18 19 21 23 25 27 30 32 34 36")]
    [InlineData(EU, "s0_spiel", "0 3 12 15 26 32 35")]
    [InlineData(EU, "sOrphelins", "1 6 9 14 17 20 31 34")]
    [InlineData(EU, "stier", "5 8 10 11 13 16 23 24 27 30 33 36")]
    [InlineData(US, "z1_4", "0 2 37")]
    [InlineData(US, "z1_9", "2 37")]
    [InlineData(US, "seria_3", "1 3 13 15 24 36")]
    public void A_key_wins_on_its_own_numbers(RouletteVariant variant, string key, string numbers)
    {
        var rules = new RouletteRules(variant, 10);
        var bets = new Dictionary<string, decimal> { [key] = 10 * rules.ChipsOf(key) };
        // The pockets are tried in rising order, so the expected numbers must be sorted too.
        Assert.Equal(numbers, string.Join(' ', Enumerable.Range(0, rules.Pockets).Where(number => rules.Pays(bets, number) > 0)));
    }

    /// <summary>
    /// With a smallest bet of 10, z2_2 may hold 100 and Ered 800, in steps of 10. An announced bet
    /// is split over its chips: sOrphelins=50 adds 10 to the 90 on z2_2 and just fits, while
    /// sOrphelins=100 adds 20 and makes 110.
    /// </summary>
    [Theory]
    [InlineData("z2_2=100 Ered=800", true)]
    [InlineData("z2_2=110", false)]
    [InlineData("Ered=810", false)]
    [InlineData("z2_2=15", false)]
    [InlineData("z2_2=90 sOrphelins=50", true)]
    [InlineData("z2_2=90 sOrphelins=100", false)]
    [InlineData("stier=50", false)]
    [InlineData("z0000=10", false)]
    [InlineData("seria_1=60", false)]
    public void Limits_count_the_shares_of_announced_bets(string bets, bool allowed) => Assert.Equal(allowed,
        new RouletteRules(EU, 10).Allows(bets.Split(' ').Select(bet => bet.Split('=')).ToDictionary(bet => bet[0], bet => decimal.Parse(bet[1]))));
}
