using System.Collections;
using System.Globalization;
using System.Text;

namespace core.runtime;

/// <summary>
/// The one lenient reading of values whose kind the server decides: texts, numbers, flags, or nothing.
/// A number is written with a point and read with a point, whatever the device's language.
/// </summary>
public static class Values
{
    /// <summary>The text form of any value; null stays null.</summary>
    public static string? Text(object? value) => value switch
    {
        null => null,
        string text => text,
        bool flag => flag ? "true" : "false",
        double number => Text(number),
        float number => Text((double)number),
        IEnumerable list and not CoreObject => ListText(list),
        IFormattable other => other.ToString(null, CultureInfo.InvariantCulture),
        _ => value.ToString(),
    };

    /// <summary>A number in plain digits, at most 15 significant ones, never with an exponent.</summary>
    public static string Text(double number)
    {
        var text = number.ToString("G15", CultureInfo.InvariantCulture);
        return text.Contains('E') && double.IsFinite(number)
            ? double.Parse(text, CultureInfo.InvariantCulture).ToString("0.###############", CultureInfo.InvariantCulture)
            : text;
    }

    /// <summary>
    /// The integer at the start of a text: a sign, then decimal digits, or hexadecimal ones after "0x"; null
    /// without one. Numbers lose their fraction.
    /// </summary>
    public static int? Integer(object? value) => value switch
    {
        null => null,
        int number => number,
        uint number => unchecked((int)number),
        long number => unchecked((int)number),
        double number => double.IsNaN(number) ? null : double.IsInfinity(number) ? 0 : unchecked((int)(long)number),
        bool flag => flag ? 1 : 0,
        string text => Integer(text.AsSpan()),
        _ => Integer(Text(value).AsSpan()),
    };

    private static int? Integer(ReadOnlySpan<char> text)
    {
        text = text.TrimStart();
        var negative = text.StartsWith("-");
        if (negative || text.StartsWith("+")) text = text[1..];
        var radix = 10;
        if (text.StartsWith("0x", StringComparison.OrdinalIgnoreCase))
        {
            radix = 16;
            text = text[2..];
        }
        long sum = 0;
        var digits = 0;
        foreach (var c in text)
        {
            var digit = char.IsAsciiDigit(c) ? c - '0'
                : char.IsAsciiHexDigit(c) ? char.ToLowerInvariant(c) - 'a' + 10 : radix;
            if (digit >= radix) break;
            sum = unchecked(sum * radix + digit);
            digits++;
        }
        return digits == 0 ? null : unchecked((int)(negative ? -sum : sum));
    }

    /// <summary>The decimal number at the start of a text; not a number without one.</summary>
    public static double Number(object? value) => value switch
    {
        double number => number,
        int number => number,
        long number => number,
        uint number => number,
        float number => number,
        string text => Number(text.AsSpan()),
        _ => double.NaN,
    };

    private static double Number(ReadOnlySpan<char> text)
    {
        text = text.TrimStart();
        var end = 0;
        if (end < text.Length && text[end] is '-' or '+') end++;
        var digits = 0;
        while (end < text.Length && char.IsAsciiDigit(text[end])) { end++; digits++; }
        if (end < text.Length && text[end] == '.')
        {
            end++;
            while (end < text.Length && char.IsAsciiDigit(text[end])) { end++; digits++; }
        }
        if (digits == 0) return double.NaN;
        if (end < text.Length && text[end] is 'e' or 'E')
        {
            var exponent = end + 1;
            if (exponent < text.Length && text[exponent] is '-' or '+') exponent++;
            var first = exponent;
            while (exponent < text.Length && char.IsAsciiDigit(text[exponent])) exponent++;
            if (exponent > first) end = exponent;
        }
        return double.Parse(text[..end], NumberStyles.Float, CultureInfo.InvariantCulture);
    }

    /// <summary>Whether a server's flag is set: only the text "1" says yes, neither a number nor a JSON true.</summary>
    public static bool Flag(object? value) => value is "1";

    /// <summary>
    /// What a server's list holds of the expected kind. Anything else is dropped, and that is logged once.
    /// </summary>
    public static IEnumerable<T> Only<T>(IEnumerable<object?> list, string name) where T : class
    {
        foreach (var item in list)
        {
            if (item is T fitting) yield return fitting;
            else CoreLog.WarningOnce($"Dropped from \"{name}\" what doesn't belong there");
        }
    }

    private static string ListText(IEnumerable list)
    {
        var text = new StringBuilder("[");
        foreach (var item in list) text.Append(text.Length > 1 ? "," : "").Append(Text(item) ?? "null");
        return text.Append(']').ToString();
    }
}
