namespace house.runtime;

/// <summary>
/// What the house will do, and when. Its time stands still while an action runs and then jumps to the next
/// one's moment, so a test can play a thousand hands in a blink, and a late wake-up changes no order.
/// </summary>
public sealed class Scheduler(DateTimeOffset start)
{
    private readonly PriorityQueue<Entry, (TimeSpan, long)> entries = new();
    private DateTimeOffset opened = start;
    private long count;

    /// <summary>The computer has another date than the house expected; what is still to come has moved with it.</summary>
    public event Action? DateSet;

    /// <summary>How long the house has been awake. Whatever waits counts by it, for somebody may set the date.</summary>
    public TimeSpan Uptime { get; private set; }

    /// <summary>The date, for what is shown and kept.</summary>
    public DateTimeOffset Now => DateAt(Uptime);

    /// <summary>When the next action is due; null when there is none.</summary>
    public TimeSpan? Next
    {
        get
        {
            while (entries.TryPeek(out var entry, out var due))
            {
                if (!entry.Cancelled) return due.Item1;
                entries.Dequeue();
            }
            return null;
        }
    }

    /// <summary>What the date is at a moment of the <see cref="Uptime"/>, as long as nobody sets it.</summary>
    public DateTimeOffset DateAt(TimeSpan uptime) => opened + uptime;

    public void SetDate(DateTimeOffset date, TimeSpan uptime)
    {
        opened = date - uptime;
        DateSet?.Invoke();
    }

    /// <summary>Does something after a while, unless it is disposed of first.</summary>
    public IDisposable After(double seconds, Action action)
    {
        var entry = new Entry(action);
        entries.Enqueue(entry, (Uptime + TimeSpan.FromSeconds(seconds), count++));
        return entry;
    }

    /// <summary>Does something again and again.</summary>
    public void Every(double seconds, Action action) => After(seconds, () =>
    {
        Every(seconds, action);
        action();
    });

    /// <summary>Does the next action if it is due by then; false when nothing is.</summary>
    public bool Step(TimeSpan until)
    {
        if (Next is { } due && due <= until)
        {
            if (due > Uptime) Uptime = due;
            entries.Dequeue().Action();
            return true;
        }
        if (until > Uptime) Uptime = until;
        return false;
    }

    private sealed class Entry(Action action) : IDisposable
    {
        public Action Action => action;

        public bool Cancelled { get; private set; }

        public void Dispose() => Cancelled = true;
    }
}
