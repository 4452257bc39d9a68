namespace core.state.catalogue;

/// <summary>
/// What the slot machines pay. The server doesn't tell it, so the practice server
/// and the pay pages share this table.
/// </summary>
public static class SlotPays
{
    /// <summary>The things from the best down, the four letters, and the wild.</summary>
    public const string Symbols = "abcdefghijkw";

    /// <summary>Stands for any other symbol.</summary>
    public const char Wild = 'w';

    /// <summary>How many alike pay, counted from the left.</summary>
    public const int Fewest = 3, Most = 5;

    // For three, four and five alike, in the order of the symbols.
    private static readonly int[][] Table =
    [
        [60, 250, 1000], [50, 150, 600], [40, 120, 400], [30, 80, 250], [25, 60, 200], [20, 50, 150], [15, 40, 120],
        [10, 25, 80], [10, 25, 80], [5, 15, 50], [5, 15, 50],
        [100, 500, 5000],
    ];

    /// <summary>How many times the bet on a line so many of a symbol pay.</summary>
    public static int Of(char symbol, int count) =>
        count < Fewest ? 0 : Table[Symbols.IndexOf(symbol)][count - Fewest];
}
