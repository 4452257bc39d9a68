using System.Globalization;

namespace core.runtime.utils;

/// <summary>Dates as the server writes them.</summary>
public static class DateUtils
{
    /// <summary>
    /// The server's wall-clock text ("2016-05-01 12:00:00", the date alone or the time alone) as the device's
    /// wall-clock time. A server in UTC never changes its clocks. Any other is taken to do so with the device: both
    /// offsets are those of the login, so that a date in the other half of the year keeps its hour.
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
        var utc = DateTime.SpecifyKind(wall, DateTimeKind.Utc);
        if (Global.server_utc_diff_s != 0 || s.Length == 8)
            utc += TimeSpan.FromSeconds(Global.client_utc_diff_s - Global.server_utc_diff_s) - zone.GetUtcOffset(wall);
        return DateTime.SpecifyKind(utc + zone.GetUtcOffset(utc), DateTimeKind.Unspecified);
    }
}
