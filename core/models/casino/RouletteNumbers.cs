namespace core.models.casino;

/// <summary>
/// Which numbers each position of the two layouts covers. The cloth that is drawn
/// and a server that pays must agree on it.
/// </summary>
public static class RouletteNumbers
{
    /// <summary>How "00" travels.</summary>
    public const int DoubleZero = 37;

    private static readonly Dictionary<string, int[]> european = Layout([0], [[0, 1, 2, 3], [0, 1], [0, 1, 2], [0, 2], [0, 2, 3], [0, 3]]);

    private static readonly Dictionary<string, int[]> american = Layout([0, DoubleZero],
    [
        [0, DoubleZero, 1, 2, 3], [0, 1], [0, 1, 2], [0, DoubleZero, 2], [DoubleZero, 2, 3], [DoubleZero, 3],
        [0, DoubleZero], [0, 2], [DoubleZero, 2],
    ]);

    /// <summary>Every position of a layout with its numbers.</summary>
    public static IReadOnlyDictionary<string, int[]> Of(RouletteVariant variant) =>
        variant == RouletteVariant.US ? american : european;

    /// <summary>
    /// The positions that a key lays chips on: itself, or those of an announced bet.
    /// None for a key that the layout lacks.
    /// </summary>
    public static IReadOnlyList<(string position, int chips)> Spread(RouletteVariant variant, string key) =>
        Of(variant).ContainsKey(key) ? [(key, 1)]
        : (variant == RouletteVariant.US ? Roulette.series_US : Roulette.series_EU).GetValueOrDefault(key) ?? [];

    public static bool IsRed(int number) =>
        number is >= 1 and <= 36 && number % 2 == (number is <= 10 or (>= 19 and <= 28) ? 1 : 0);

    /// <summary>A number as it is printed.</summary>
    public static string Text(int number) =>
        number == DoubleZero ? "00" : number.ToString(System.Globalization.CultureInfo.InvariantCulture);

    private static Dictionary<string, int[]> Layout(int[] zeros, int[][] zeroLine)
    {
        var covered = new Dictionary<string, int[]>
        {
            ["E1to18"] = Where(number => number <= 18),
            ["E19to36"] = Where(number => number > 18),
            ["Eeven"] = Where(number => number % 2 == 0),
            ["Eodd"] = Where(number => number % 2 == 1),
            ["Ered"] = Where(IsRed),
            ["Eblack"] = Where(number => !IsRed(number)),
            ["E1st12"] = Where(number => number <= 12),
            ["E2nd12"] = Where(number => number is > 12 and <= 24),
            ["E3rd12"] = Where(number => number > 24),
        };
        for (var column = 1; column <= 3; column++)
            covered[$"O2to1_{column}"] = Where(number => (number - 1) % 3 + 1 == column);
        foreach (var zero in zeros) covered[zero == 0 ? "z000" : "z0000"] = [zero];
        for (var column = 1; column <= zeroLine.Length; column++)
            covered[$"z1_{column}"] = zeroLine[column - 1];

        // Numbers lie on even rows and columns. A line takes those on both its sides,
        // and the outer one takes whole rows.
        for (var row = 2; row <= 24; row++)
            for (var column = 1; column <= 6; column++)
                covered[$"z{row}_{column}"] = Where(number =>
                    Math.Abs(2 * ((number + 2) / 3) - row) <= 1 && (column == 1 || Math.Abs(2 * ((number - 1) % 3 + 1) - column) <= 1));
        return covered;
    }

    private static int[] Where(Func<int, bool> holds) => [.. Enumerable.Range(1, 36).Where(holds)];
}
