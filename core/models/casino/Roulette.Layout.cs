namespace core.models.casino;

// The keys of the betting layout, a vocabulary shared with the server: how many numbers a position covers,
// how far a bet on it may go, and which positions an announced bet lays chips on.
public sealed partial class Roulette
{
    private static readonly string[] EvenMoney = ["E1to18", "Eeven", "Ered", "Eblack", "Eodd", "E19to36"];
    private static readonly string[] DozensAndColumns = ["E1st12", "E2nd12", "E3rd12", "O2to1_1", "O2to1_2", "O2to1_3"];

    /// <summary>
    /// By how many numbers a position covers: the smallest and the largest multiple of the minimum bet.
    /// </summary>
    public static readonly IReadOnlyDictionary<int, int[]> minmax_mul = new Dictionary<int, int[]>
    {
        [1] = [1, 10],
        [2] = [1, 20],
        [3] = [1, 30],
        [4] = [1, 40],
        [5] = [1, 50],
        [6] = [1, 60],
        [12] = [1, 70],
        [18] = [1, 80],
    };

    /// <summary>How many numbers each position of the single-zero layout covers.</summary>
    public static readonly IReadOnlyDictionary<string, int> bet_mul_EU = Layout(["z000"], [4, 2, 3, 2, 3, 2]);

    /// <summary>How many numbers each position of the double-zero layout covers.</summary>
    public static readonly IReadOnlyDictionary<string, int> bet_mul_US = Layout(["z000", "z0000"], [5, 2, 3, 3, 3, 2, 2, 2, 2]);

    /// <summary>The announced bets of the single-zero layout: each position with its chips.</summary>
    public static readonly IReadOnlyDictionary<string, IReadOnlyList<(string position, int chips)>> series_EU =
        new Dictionary<string, IReadOnlyList<(string position, int chips)>>
        {
            ["s0_2_3"] = [("z1_5", 2), ("z5_2", 1), ("z9_6", 1), ("z13_6", 1), ("z15_2", 1), ("z19_3", 2), ("z23_4", 1)],
            ["s0_spiel"] = [("z1_6", 1), ("z9_6", 1), ("z18_4", 1), ("z23_4", 1)],
            ["sOrphelins"] = [("z2_2", 1), ("z5_6", 1), ("z11_4", 1), ("z13_4", 1), ("z23_2", 1)],
            ["stier"] = [("z5_4", 1), ("z8_3", 1), ("z11_2", 1), ("z16_5", 1), ("z19_6", 1), ("z23_6", 1)],
        };

    /// <summary>The announced bets of the double-zero layout: six neighbouring pockets of the wheel each.</summary>
    public static readonly IReadOnlyDictionary<string, IReadOnlyList<(string position, int chips)>> series_US =
        new Dictionary<string, IReadOnlyList<(string position, int chips)>>
        {
            ["seria_1"] = Straight(28, 9, 26, 30, 11, 7),
            ["seria_2"] = Straight(20, 32, 17, 5, 22, 34),
            ["seria_3"] = Straight(15, 3, 24, 36, 13, 1),
            ["seria_4"] = Straight(27, 10, 25, 29, 12, 8),
            ["seria_5"] = Straight(19, 31, 18, 6, 21, 33),
            ["seria_6"] = Straight(16, 4, 23, 35, 14, 2),
        };

    private IReadOnlyDictionary<string, int> Positions =>
        variant == RouletteVariant.US ? bet_mul_US : bet_mul_EU;

    private IReadOnlyDictionary<string, IReadOnlyList<(string position, int chips)>> Series =>
        variant == RouletteVariant.US ? series_US : series_EU;

    /// <summary>The position in a part of an announced bet, {position: chips}; none in an empty one.</summary>
    [Given] public string? firstMapKey(Record m) => m.Keys.FirstOrDefault();

    /// <summary>How many chips an announced bet lays in all; 0 when the layout has no such bet.</summary>
    public int seriesCount(string serie) =>
        Series.TryGetValue(serie, out var parts) ? parts.Sum(part => part.chips) : 0;

    /// <summary>How many chips all announced bets of the layout together lay on a position.</summary>
    [Given] public int seriesPosCount(string position) => Series.Values.Sum(parts => ChipsOn(parts, position));

    private static int ChipsOn(IReadOnlyList<(string position, int chips)> parts, string position) =>
        parts.Sum(part => part.position == position ? part.chips : 0);

    // A number's own place: twelve rows of three, with lines between them that have
    // rows and columns of their own.
    private static (string position, int chips)[] Straight(params int[] numbers) =>
        Array.ConvertAll(numbers, number => ($"z{2 * ((number + 2) / 3)}_{2 * ((number - 1) % 3 + 1)}", 1));

    private static Dictionary<string, int> Layout(string[] zeros, int[] zeroLine)
    {
        int[] numbers = [3, 1, 2, 1, 2, 1];
        int[] lines = [6, 2, 4, 2, 4, 2];
        var covered = new Dictionary<string, int>();
        foreach (var zero in zeros) covered[zero] = 1;
        for (var row = 1; row <= 24; row++)
        {
            var columns = row == 1 ? zeroLine : row % 2 == 0 ? numbers : lines;
            for (var column = 0; column < columns.Length; column++)
                covered[$"z{row}_{column + 1}"] = columns[column];
        }
        foreach (var bet in EvenMoney) covered[bet] = 18;
        foreach (var bet in DozensAndColumns) covered[bet] = 12;
        return covered;
    }
}
