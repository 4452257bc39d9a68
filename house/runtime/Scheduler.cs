namespace house.runtime;

/// <summary>
/// What the house will do, and when. Its time stands still while an action runs and then jumps to the next
/// one's moment, so a test can play a thousand hands in a blink, and a late wake-up changes no order.
/// </summary>
public sealed class Scheduler(DateTimeOffset start)
{
    private readonly PriorityQueue<Entry, (DateTimeOffset, long)> entries = new();
    private long count;

    public DateTimeOffset Now { get; private set; } = start;

    /// <summary>When the next action is due; null when there is none.</summary>
    public DateTimeOffset? Next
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

    /// <summary>Does something after a while, unless it is disposed of first.</summary>
    public IDisposable After(double seconds, Action action)
    {
        var entry = new Entry(action);
        entries.Enqueue(entry, (Now.AddSeconds(seconds), count++));
        return entry;
    }

    /// <summary>Does something again and again.</summary>
    public void Every(double seconds, Action action) => After(seconds, () =>
    {
        Every(seconds, action);
        action();
    });

    /// <summary>Does the next action if it is due by then; false when nothing is.</summary>
    public bool Step(DateTimeOffset until)
    {
        if (Next is { } due && due <= until)
        {
            if (due > Now) Now = due;
            entries.Dequeue().Action();
            return true;
        }
        if (until > Now) Now = until;
        return false;
    }

    private sealed class Entry(Action action) : IDisposable
    {
        public Action Action => action;

        public bool Cancelled { get; private set; }

        public void Dispose() => Cancelled = true;
    }
}
