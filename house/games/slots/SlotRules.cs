using core.state.catalogue;

namespace house.games.slots;

/// <summary>
/// The reels and lines of every slot machine, and what a grid wins. Over all stops
/// 94 % of the bets come back.
/// </summary>
public static class SlotRules
{
    public const int Reels = 5, Rows = 3;

    /// <summary>The symbols on each reel, in the order in which they stand below each other.</summary>
    public static readonly IReadOnlyList<string> Strips =
    [
        "khjigfejaidbgcjkihjwkfewjckhbfaghekdi",
        "ckhbjeikghkjwiegjfajgeihakhbcdfwjidkwf",
        "eiwjfikjdbikedwhgjhcbfkhagkjeihagfkwcj",
        "akhjigdbikcakhdfhjcewfkweigbjgfijehkj",
        "idgcjkgjbkgfediajihbkhekhajhfcjkiwfew",
    ];

    /// <summary>The row that each line takes on each reel, 0 being the top.</summary>
    public static readonly IReadOnlyList<int[]> Lines =
    [
        [1, 1, 1, 1, 1], [0, 0, 0, 0, 0], [2, 2, 2, 2, 2], [0, 1, 2, 1, 0], [2, 1, 0, 1, 2],
        [0, 0, 0, 1, 2], [2, 2, 2, 1, 0], [0, 0, 1, 2, 2], [2, 2, 1, 0, 0], [1, 0, 0, 0, 1],
        [1, 2, 2, 2, 1], [0, 1, 1, 1, 0], [2, 1, 1, 1, 2], [1, 0, 1, 2, 1], [1, 2, 1, 0, 1],
    ];

    /// <summary>What can be bet on one line.</summary>
    public static readonly IReadOnlyList<int> LineBets = [1, 2, 5, 10, 20, 50, 100];

    /// <summary>The three rows that are seen when each reel has this place of its strip in the middle.</summary>
    public static string[] Grid(IReadOnlyList<int> stops) => [.. Enumerable.Range(-1, Rows).Select(row =>
        string.Concat(Strips.Select((strip, reel) => strip[(stops[reel] + row + strip.Length) % strip.Length])))];

    /// <summary>Where the reels must stop to show five symbols in the middle row.</summary>
    public static int[] StopsFor(string middleRow) => middleRow.Length == Reels && middleRow.All(SlotPays.Symbols.Contains)
        ? [.. Strips.Select((strip, reel) => strip.IndexOf(middleRow[reel]))]
        : throw new FormatException($"\"{middleRow}\" are not five of the symbols {SlotPays.Symbols}");

    /// <summary>The wins on the first so many lines.</summary>
    public static List<LineWin> Wins(IReadOnlyList<string> grid, int lines)
    {
        var wins = new List<LineWin>();
        Span<char> symbols = stackalloc char[Reels];
        for (var line = 0; line < lines; line++)
        {
            for (var reel = 0; reel < Reels; reel++) symbols[reel] = grid[Lines[line][reel]][reel];
            if (Win(symbols, line) is { Pays: > 0 } win) wins.Add(win);
        }
        return wins;
    }

    /// <summary>
    /// The best reading of one line: wilds at its beginning count as themselves or
    /// as what follows, whichever pays more.
    /// </summary>
    public static LineWin Win(ReadOnlySpan<char> symbols, int line = 0)
    {
        var wilds = symbols.Length - symbols.TrimStart(SlotPays.Wild).Length;
        var asWilds = new LineWin(line, SlotPays.Wild, wilds);
        if (wilds == symbols.Length) return asWilds;
        var other = symbols.IndexOfAnyExcept(symbols[wilds], SlotPays.Wild);
        var asSymbol = new LineWin(line, symbols[wilds], other < 0 ? symbols.Length : other);
        return asWilds.Pays > asSymbol.Pays ? asWilds : asSymbol;
    }
}
