using System.Globalization;
using System.Text;

namespace client.shell;

// Amounts, times and numbers as the player reads them.
public static partial class ExtensionMethods
{
    private static readonly UTF8Encoding StrictUtf8 = new(false, throwOnInvalidBytes: true);

    /// <summary>
    /// A chip amount. Large ones are shortened to "K" and "M" unless <paramref name="reduce"/> is off.
    /// </summary>
    /// <param name="whole_numbers">Rounds first, halves to the even neighbour.</param>
    public static string MoneyFormat(this double amount, bool reduce = true, bool fixed_decimals = false,
        bool whole_numbers = false) =>
        Money.format(whole_numbers ? Math.Round(amount) : amount, reduce, fixed_decimals);

    /// <summary>An amount in full and without its fraction, as chips are counted nearly everywhere.</summary>
    public static string WholeChips(this double amount) =>
        amount.MoneyFormat(reduce: false, whole_numbers: true);

    /// <summary>Fills "{0}" and its like. A text with stray braces stays as it was written.</summary>
    public static string Composed(this string pattern, params object?[] values)
    {
        try
        {
            return string.Format(CultureInfo.InvariantCulture, pattern, values);
        }
        catch (FormatException)
        {
            return pattern;
        }
    }

    /// <summary>A duration in its largest whole unit: "2 weeks".</summary>
    public static string DurationText(this TimeSpan timeSpan)
    {
        var (key, count) = timeSpan switch
        {
            { TotalDays: >= 14 } => ("WEEKS", timeSpan.TotalDays / 7),
            { TotalDays: >= 7 } => ("WEEK", timeSpan.TotalDays / 7),
            { TotalDays: >= 2 } => ("DAYS", timeSpan.TotalDays),
            { TotalDays: >= 1 } => ("DAY", timeSpan.TotalDays),
            { TotalHours: >= 2 } => ("HOURS", timeSpan.TotalHours),
            { TotalHours: >= 1 } => ("HOUR", timeSpan.TotalHours),
            { TotalMinutes: >= 2 } => ("MINUTES", timeSpan.TotalMinutes),
            { TotalMinutes: >= 1 } => ("MINUTE", timeSpan.TotalMinutes),
            _ => ("MOMENT", 0),
        };
        return Localized.Get("generic", "INTERVAL_" + key, new LParams { ["count"] = Math.Floor((float)count) });
    }

    /// <summary>Seconds since 1970 in UTC, as this machine's local time.</summary>
    public static DateTime ToDateTime(this double unixTimeStamp) =>
        TimeZoneInfo.ConvertTimeFromUtc(DateTime.UnixEpoch.AddSeconds(unixTimeStamp), CoreClock.Provider.LocalTimeZone);

    /// <summary>The number, or "-" where there is none.</summary>
    public static string ToDisplayString(this double d, string? format = null) =>
        double.IsNaN(d) ? "-" : format == null ? Values.Text(d) : d.ToString(format, CultureInfo.InvariantCulture);

    /// <summary>The same text; one that UTF-8 can't hold raises an <see cref="EncoderFallbackException"/>.</summary>
    public static string ToUTF8(this string str) => StrictUtf8.GetString(StrictUtf8.GetBytes(str));

    /// <summary>A dictionary for a log.</summary>
    [Given]
    public static string ToPrintable<TKey, TValue>(this IReadOnlyDictionary<TKey, TValue>? dict) =>
        dict == null ? "NULL" : "{ " + string.Concat(dict.Select(entry => $"{Values.Text(entry.Key)}:{Values.Text(entry.Value)},")) + " }";

    /// <summary>One of the items, each as likely as the others.</summary>
    public static T RandomItem<T>(this IReadOnlyList<T> arr) =>
        arr.Count > 0 ? arr[Chance.Source.Next(arr.Count)] : throw new InvalidOperationException("Trying to access random item from empty array!");
}
