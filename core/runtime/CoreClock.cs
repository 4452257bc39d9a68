namespace core.runtime;

/// <summary>
/// The core's only source of time: dates, timers and time zone. Tests put a clock of their own in its place.
/// </summary>
public static class CoreClock
{
    public static TimeProvider Provider { get; set; } = TimeProvider.System;

    /// <summary>Milliseconds since 1970-01-01 UTC.</summary>
    public static double NowMs => (Provider.GetUtcNow() - DateTimeOffset.UnixEpoch).TotalMilliseconds;

    public static DateTime Utc => Provider.GetUtcNow().UtcDateTime;

    public static DateTime Local => Provider.GetLocalNow().DateTime;

    /// <summary>Milliseconds since 1970-01-01 UTC of a date: a local one unless it says that it is universal.</summary>
    public static double Ms(DateTime date)
    {
        // Asking the zone for its offset never fails, not even for an hour that summer time skips.
        var offset = date.Kind == DateTimeKind.Utc
            ? TimeSpan.Zero
            : Provider.LocalTimeZone.GetUtcOffset(DateTime.SpecifyKind(date, DateTimeKind.Unspecified));
        return (date - DateTime.UnixEpoch - offset).TotalMilliseconds;
    }
}
