using System.Globalization;

namespace core.runtime.utils;

/// <summary>Dates as the server writes them.</summary>
public static class DateUtils
{
    /// <summary>
    /// The server's wall-clock text ("2016-05-01 12:00:00", the date alone or the time alone) as the device's
    /// wall-clock time. Both offsets are those of today, so that a date in the other half of the year keeps
    /// its hour when both sides change their clocks.
    /// </summary>
    public static DateTime fromStringLocal(string s)
    {
        var format = s.Length switch
        {
            19 => "yyyy-MM-dd HH:mm:ss",
            10 => "yyyy-MM-dd",
            8 => "HH:mm:ss",
            _ => throw new FormatException("Not a date: " + s),
        };
        var wall = DateTime.ParseExact(s, format, CultureInfo.InvariantCulture, DateTimeStyles.NoCurrentDateDefault);
        if (s.Length == 8) wall = DateTime.UnixEpoch + wall.TimeOfDay;
        wall = DateTime.SpecifyKind(wall, DateTimeKind.Unspecified);

        // A time inside the hour that spring leaves out has an offset too; a conversion would refuse it.
        var zone = CoreClock.Provider.LocalTimeZone;
        // A server that counts in UTC never changes its clocks.
        if (Global.server_utc_diff_s == 0) return DateTime.SpecifyKind(wall + zone.GetUtcOffset(DateTime.SpecifyKind(wall, DateTimeKind.Utc)), DateTimeKind.Unspecified);
        var utc = DateTime.SpecifyKind(wall - zone.GetUtcOffset(wall), DateTimeKind.Utc)
            .AddSeconds(Global.client_utc_diff_s - Global.server_utc_diff_s);
        return DateTime.SpecifyKind(utc + zone.GetUtcOffset(utc), DateTimeKind.Unspecified);
    }
}
