using System.Globalization;

namespace bench;

/// <summary>One line of the table: a figure that may not pass its limit.</summary>
public sealed record Row(string Case, string Measured, string Against, double Result, double Limit)
{
    public bool Missed => Result > Limit;

    /// <summary>A ratio of two times in seconds.</summary>
    public static Row Ratio(string name, (double Ours, double Theirs) times, double limit) =>
        new(name, Milliseconds(times.Ours), Milliseconds(times.Theirs), times.Ours / times.Theirs, limit);

    public static Row Count(string name, double count, double limit) => new(name, "", "", count, limit);

    public override string ToString() => string.Create(CultureInfo.InvariantCulture,
        $"{Case,-46} {Measured,10} {Against,10} {Result,9:0.##} {Limit,9:0.##}{(Missed ? "  MISSED" : "")}");

    private static string Milliseconds(double seconds) =>
        (seconds * 1000).ToString("0.000 ms", CultureInfo.InvariantCulture);
}
