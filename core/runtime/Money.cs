namespace core.runtime;

/// <summary>Writes chip amounts: thousands in groups and, on request, large amounts shortened to "K" or "M".</summary>
public static class Money
{
    private static readonly (double From, double Divide, int Decimals, string Abbreviation)[] Scales =
    [
        (1e8, 1e6, 1, "M"),
        (1e7, 1e6, 2, "M"),
        (1e6, 1e6, 3, "M"),
        (1e5, 1e3, 1, "K"),
    ];

    public static string format(double f, bool reduce = false, bool fixed_decimals = false)
    {
        if (reduce)
            foreach (var scale in Scales)
                if (f >= scale.From) return commaFormat(Values.Text(f / scale.Divide), false, scale.Decimals) + scale.Abbreviation;
        return commaFormat(Values.Text(f), fixed_decimals);
    }

    /// <summary>Formats the number at the start of a text; a text without one gives "NaN".</summary>
    public static string formatStr(string? str, bool reduce = false, bool fixed_decimals = false) =>
        format(str is { Length: > 0 } && !char.IsWhiteSpace(str[0]) ? Values.Number(str) : double.NaN, reduce, fixed_decimals);

    /// <summary>
    /// Groups the digits of a plain decimal text. Its fraction is cut, never
    /// rounded: nobody is shown a chip they don't have.
    /// </summary>
    public static string commaFormat(string str, bool fixed_decimals = false, int decimals = 2)
    {
        var parts = str.Split('.');
        var whole = parts[0];
        var first = whole.StartsWith('-') ? 1 : 0;
        for (var at = whole.Length - 3; at > first; at -= 3) whole = whole.Insert(at, ",");
        if (parts.Length == 1) return fixed_decimals ? whole + "." + new string('0', decimals) : whole;
        var fraction = parts[1].Length > decimals ? parts[1][..decimals] : parts[1];
        return whole + "." + (fixed_decimals ? fraction.PadRight(decimals, '0') : fraction);
    }
}
