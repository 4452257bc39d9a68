using System.Globalization;
using System.Text;

namespace core.runtime;

/// <summary>
/// Writes a number of seconds as days, hours, minutes and seconds, and measures the
/// seconds between two dates.
/// </summary>
public static class TimeFormatter
{
    public const int PAD_SECONDS = 1, PAD_MINUTES = 2, PAD_HOURS = 4, PAD_DAYS = 8, PAD_ALL = 15;
    public const int INCL_SECONDS = 1, INCL_MINUTES = 2, INCL_HOURS = 4, INCL_DAYS = 8, INCL_ALL = 15;

    // The last unit is marked by a length of 0: it is written even when it is zero
    // and has no separator behind it.
    private static readonly (int Seconds, string Separator, int Flag)[] Units =
        [(86400, "d ", PAD_DAYS), (3600, ":", PAD_HOURS), (60, ":", PAD_MINUTES), (0, "", PAD_SECONDS)];

    /// <summary>
    /// The duration as text; a unit without a count is written only when included,
    /// and in two digits when padded.
    /// </summary>
    public static string formatSecs(int seconds, int pad_flags = PAD_ALL, int include_flags = INCL_ALL)
    {
        var text = new StringBuilder();
        var rest = seconds;
        foreach (var unit in Units)
        {
            var count = 0;
            if (rest >= unit.Seconds)
            {
                count = rest / Math.Max(unit.Seconds, 1);
                rest -= count * unit.Seconds;
            }
            else if ((include_flags & unit.Flag) == 0) continue;
            if (count <= 9 && (pad_flags & unit.Flag) != 0) text.Append('0');
            text.Append(CultureInfo.InvariantCulture, $"{count}{unit.Separator}");
        }
        return text.ToString();
    }

    /// <summary>Whole seconds from one local date to another.</summary>
    [Given]
    public static int dateDiffSecs(DateTime start, DateTime end) =>
        (int)((CoreClock.Ms(end) - CoreClock.Ms(start)) / 1000);
}
