namespace core.runtime;

/// <summary>The core's only source of time: dates, timers and time zone. Tests put a clock of their own in its place.</summary>
public static class CoreClock
{
    public static TimeProvider Provider { get; set; } = TimeProvider.System;

    /// <summary>Milliseconds since 1970-01-01 UTC.</summary>
    public static double NowMs => (Provider.GetUtcNow() - DateTimeOffset.UnixEpoch).TotalMilliseconds;

    public static DateTime Utc => Provider.GetUtcNow().UtcDateTime;

    public static DateTime Local => Provider.GetLocalNow().DateTime;
}
