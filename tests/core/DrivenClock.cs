namespace tests.core;

/// <summary>A clock that stands still until a test moves it; timers go off on the way.</summary>
public sealed class DrivenClock : TimeProvider
{
    /// <summary>The most seconds at once that a house takes for time that passes; after more, it has been asleep.</summary>
    public const double Nap = 15;

    private readonly List<DrivenTimer> timers = [];
    private TimeSpan ahead;
    private DateTimeOffset now = new(2026, 3, 1, 12, 0, 0, TimeSpan.Zero);

    /// <summary>The device's time zone.</summary>
    public TimeZoneInfo Zone { get; set; } = TimeZoneInfo.Utc;

    public override TimeZoneInfo LocalTimeZone => Zone;

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override DateTimeOffset GetUtcNow() => now + ahead;

    public override long GetTimestamp() => now.UtcTicks;

    /// <summary>Sets the date, which no timer notices.</summary>
    public void SetDate(TimeSpan ahead) => this.ahead += ahead;

    public void Advance(double seconds)
    {
        var end = now + TimeSpan.FromSeconds(seconds);
        while (NextUntil(end) is { } next)
        {
            now = next.Due!.Value;
            next.Fire();
        }
        now = end;
    }

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime,
        TimeSpan period)
    {
        var timer = new DrivenTimer(this, () => callback(state));
        lock (timers) timers.Add(timer);
        timer.Change(dueTime, period);
        return timer;
    }

    // Timers come and go on the house's threads, too.
    private DrivenTimer? NextUntil(DateTimeOffset end)
    {
        lock (timers) return timers.Where(timer => timer.Due <= end).MinBy(timer => timer.Due);
    }

    private sealed class DrivenTimer(DrivenClock clock, Action callback) : ITimer
    {
        private TimeSpan period;

        public DateTimeOffset? Due { get; private set; }

        public void Fire()
        {
            Due = period > TimeSpan.Zero ? Due + period : null;
            callback();
        }

        public bool Change(TimeSpan dueTime, TimeSpan every)
        {
            Due = dueTime < TimeSpan.Zero ? null : clock.now + dueTime;
            period = every;
            return true;
        }

        public void Dispose()
        {
            lock (clock.timers) clock.timers.Remove(this);
        }

        public ValueTask DisposeAsync()
        {
            Dispose();
            return ValueTask.CompletedTask;
        }
    }
}
