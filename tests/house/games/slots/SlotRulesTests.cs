/*
 * Checks the slot machine's pay rules, first on single lines and then over its whole range.
 * SlotRules.Win reads one line, Grid turns five stops into visible rows, and Wins applies a number
 * of lines to such a grid. The share paid back and the rate of winning spins are computed from the
 * strips by going through the stops, without chance.
 */
using core.state.catalogue;
using house.games.slots;

namespace tests.house.games.slots;

public class SlotRulesTests
{
    /// <summary>
    /// A w stands in for other symbols, and the dearer reading counts: wwwaa pays 1000 as five a,
    /// but wwwkk pays 100 as three w. Reading stops at the first symbol that does not fit, so aabaa
    /// has two a and pays nothing.
    /// </summary>
    [Theory]
    [InlineData("aaabb", 'a', 3, 60)]
    [InlineData("kwkwj", 'k', 4, 15)]
    [InlineData("wwbwb", 'b', 5, 600)]
    [InlineData("wwwaa", 'a', 5, 1000)]
    [InlineData("wwwkk", 'w', 3, 100)]
    [InlineData("wwwwk", 'w', 4, 500)]
    [InlineData("wwwww", 'w', 5, 5000)]
    [InlineData("aabaa", 'a', 2, 0)]
    [InlineData("baaaa", 'b', 1, 0)]
    public void A_line_pays_its_best_reading_from_the_left(string line, char symbol, int count, int pays)
    {
        var win = SlotRules.Win(line);
        Assert.Equal((symbol, count, pays), (win.Symbol, win.Count, win.Pays));
        Assert.Equal(line == "wwwww", win.IsJackpot);
    }

    // Every stop is as likely as the others, so each line meets each symbol as often as the strip has it.
    [Fact]
    public void Over_all_stops_ninety_four_percent_come_back()
    {
        // One buffer for the whole recursion. Each level writes its own reel, and the deeper ones
        // have finished before it writes the next symbol.
        var line = new char[SlotRules.Reels];
        var counts = SlotRules.Strips.Select(strip => strip.CountBy(symbol => symbol).ToArray()).ToArray();
        // The number of stop combinations of all reels, counted as a long.
        var stops = SlotRules.Strips.Aggregate(1L, (product, strip) => product * strip.Length);

        Assert.InRange((double)Paid(0) / stops, 0.9403, 0.9404);
        // Each strip must carry every symbol at least once.
        Assert.All(SlotRules.Strips, strip => Assert.Equal(SlotPays.Symbols, string.Concat(strip.Distinct().Order())));

        // Sums the pays over all stops from this reel on, given the symbols already in the buffer.
        // With all reels set, it asks for the line itself.
        long Paid(int reel)
        {
            if (reel == line.Length) return SlotRules.Win(line).Pays;
            var sum = 0L;
            foreach (var (symbol, count) in counts[reel])
            {
                line[reel] = symbol;
                // A symbol that is on the strip three times stands for three stops, so its sum
                // counts three times. This goes through symbols instead of stops and gives the
                // same total.
                sum += count * Paid(reel + 1);
            }
            return sum;
        }
    }

    // Whether a spin wins at all is decided on the first three reels.
    [Fact]
    public void About_one_spin_in_three_wins_on_all_lines()
    {
        var spins = (
            from first in Stops(0)
            from second in Stops(1)
            from third in Stops(2)
            select SlotRules.Wins(SlotRules.Grid([first, second, third, 0, 0]), SlotRules.Lines.Count).Count > 0).ToList();

        Assert.InRange((double)spins.Count(won => won) / spins.Count, 0.32, 0.36);
        // Two equal lines would pay the same win twice, so all fifteen must differ.
        Assert.Equal(15, SlotRules.Lines.Select(rows => string.Concat(rows)).Distinct().Count());

        static IEnumerable<int> Stops(int reel) => Enumerable.Range(0, SlotRules.Strips[reel].Length);
    }

    [Fact]
    public void Only_the_lines_that_are_played_win()
    {
        string[] grid = ["aaahi", "bcdef", "kkkkj"];
        Assert.Empty(SlotRules.Wins(grid, 1));
        Assert.Equal([new LineWin(1, 'a', 3), new LineWin(2, 'k', 4)], SlotRules.Wins(grid, 3));
    }
}
