namespace core.runtime;

/// <summary>
/// For dates that hold something back for a while. Whoever has set the clock back since must not wait for the day that it once showed,
/// so a date that lies ahead is taken for now.
/// </summary>
public static class RememberedDates
{
    public static DateTimeOffset NotAfter(this DateTimeOffset date, DateTimeOffset now) => date < now ? date : now;

    /// <summary>Forgets what is older than so many hours, and counts the rest.</summary>
    public static int CountLatest(this List<DateTimeOffset> dates, int hours, DateTimeOffset now)
    {
        dates.RemoveAll(date => date <= now.AddHours(-hours));
        for (var i = 0; i < dates.Count; i++) dates[i] = dates[i].NotAfter(now);
        return dates.Count;
    }
}
