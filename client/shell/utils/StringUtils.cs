using System.Globalization;
using System.Text;

namespace client.shell.utils;

/// <summary>Times left and durations in the player's language, and a few text helpers.</summary>
public static class StringUtils
{
    /// <summary>A name from outside as one line of at most so many letters, for the middle of a longer text.</summary>
    public static string Shorten(string? name, int most = 40)
    {
        var line = new StringInfo(name?.ReplaceLineEndings(" ") ?? "");
        return line.LengthInTextElements <= most
            ? line.String
            : line.SubstringByTextElements(0, most - 1) + "…";
    }

    /// <summary>What is left of a time in milliseconds, in its largest unit: "3 days left".</summary>
    public static string GetTimeLeft(double amount)
    {
        var left = TimeSpan.FromMilliseconds(amount);
        if (left.TotalDays > 365)
        {
            var years = Math.Floor(left.TotalDays / 365);
            return Text(years >= 2 ? "YEARS_LEFT" : "YEAR_LEFT", years);
        }
        if (left.TotalHours > 24) return Counted("DAY{0}_LEFT", left.TotalDays);
        if (left.TotalMinutes > 60) return Counted("HOUR{0}_LEFT", left.TotalHours);
        return left.TotalSeconds > 60
            ? Counted("MINUTE{0}_LEFT", left.TotalMinutes)
            : Counted("SECOND{0}_LEFT", left.TotalSeconds);
    }

    /// <summary>A duration in seconds: "for 3 days".</summary>
    public static string GetTimeLeftFor(double secs, bool useWeeks = false)
    {
        var span = TimeSpan.FromSeconds(secs);
        if (useWeeks && span.TotalDays > 7) return Text("FOR_WEEKS", Math.Round(span.TotalDays / 7));
        if (useWeeks && span.TotalDays == 7) return Text("FOR_WEEK", 1);
        if (span.TotalHours > 24) return Counted("FOR_DAY{0}", span.TotalDays);
        return span.TotalMinutes > 60
            ? Counted("FOR_HOUR{0}", span.TotalHours)
            : Counted("FOR_MINUTE{0}", span.TotalMinutes);
    }

    /// <summary>A number of days in years, months, weeks and days.</summary>
    public static string GetExactTimeLeft(double amount_days)
    {
        var parts = new List<string>();
        foreach (var (days, unit) in new[] { (365, "YEAR"), (30, "MONTH"), (7, "WEEK") })
        {
            if (amount_days < days) continue;
            var n = Math.Floor(amount_days / days);
            parts.Add(Text($"INTERVAL_{unit}{(n > 1 ? "S" : "")}", n));
            amount_days -= n * days;
        }
        if (amount_days > 0) parts.Add(Text(amount_days > 1 ? "INTERVAL_DAYS" : "INTERVAL_DAY", amount_days));
        return string.Join(", ", parts);
    }

    /// <summary>Escapes a text for an address; a blank becomes "%20", as mail programs want it.</summary>
    public static string EscapeURL(string url) => System.Net.WebUtility.UrlEncode(url).Replace("+", "%20");

    /// <summary>At most so many characters, and never the half of a sign that takes two, such as an emoji.</summary>
    public static string Start(string text, int most) =>
        text.Length <= most ? text : text[..(char.IsHighSurrogate(text[most - 1]) ? most - 1 : most)];

    [Given]
    public static string FormatMoney(double amount) =>
        amount < 1000 ? amount.ToString("0", CultureInfo.InvariantCulture)
        : amount < 1_000_000 ? (amount / 1000).ToString("0.#K", CultureInfo.InvariantCulture)
        : (amount / 1_000_000).ToString("0.#M", CultureInfo.InvariantCulture);

    /// <summary>Puts each value in the place of "%(key)".</summary>
    public static string ReplaceKeys(string message, IEnumerable<KeyValuePair<string, object?>> keyValuePairs)
    {
        var text = new StringBuilder(message);
        foreach (var (key, value) in keyValuePairs) text.Replace("%(" + key + ")", Values.Text(value) ?? "null");
        return text.ToString();
    }

    /// <inheritdoc cref="ReplaceKeys(string, IEnumerable{KeyValuePair{string, object?}})"/>
    public static string ReplaceKeys(string message, IReadOnlyList<string> keys,
        IReadOnlyList<object?> values) =>
        ReplaceKeys(message, keys.Zip(values, KeyValuePair.Create));

    /// <summary>Puts the values in the places of "{0}", "{1}" and so on.</summary>
    public static string ReplaceElements(string message, IReadOnlyList<object?> values)
    {
        for (var i = 0; i < values.Count; i++)
            message = message.Replace("{" + Values.Text(i) + "}", Values.Text(values[i]) ?? "null");
        return message;
    }

    [Given]
    public static string Join(IEnumerable<object?> items, string separator) =>
        string.Join(separator, items.Select(Values.Text));

    /// <summary>For a developer: logs an example of each way to fill a text.</summary>
    [Given]
    public static void Test()
    {
        Log.Plain(ReplaceKeys("%(name) wins %(chips)", new LParams { ["name"] = "Wren", ["chips"] = 250 }));
        Log.Plain(ReplaceKeys("%(name) wins %(chips)", ["name", "chips"], ["Wren", null]));
        Log.Plain(ReplaceElements("{0} wins {1}", ["Wren", 250]));
    }

    // Ties go to the even number: 2.5 days are 2.
    private static string Counted(string key, double amount)
    {
        var count = Math.Round(amount);
        return Text(key.Replace("{0}", count > 1 ? "S" : ""), count);
    }

    private static string Text(string key, double count) =>
        Localized.Get("generic", key, new LParams { ["count"] = count });
}
