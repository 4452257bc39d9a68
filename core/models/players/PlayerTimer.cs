namespace core.models.players;

/// <summary>
/// Measures how much of an allowance of time is used. It ends nothing by itself: it answers how much has
/// passed and how much is left, read from the clock when asked.
/// </summary>
public sealed class PlayerTimer(Action cb_start, Action cb_stop) : CoreObject
{
    private int allowance;
    private double used;

    // Not a date, for somebody may set that.
    private long since;

    /// <summary>When the running stretch began, or the last stop.</summary>
    public DateTime? start_date;
    public Action cb_start = cb_start;
    public Action cb_stop = cb_stop;

    public bool running { get; private set; }

    /// <summary>The allowance in seconds; writing it stops the timer.</summary>
    public int total
    {
        get => allowance;
        set
        {
            allowance = value;
            stop();
        }
    }

    /// <summary>
    /// The seconds used, the running stretch included; writing sets what was used before that stretch.
    /// </summary>
    public double elapsed
    {
        get => running ? used + CoreClock.Provider.GetElapsedTime(since).TotalSeconds : used;
        set => used = value;
    }

    public double left => Math.Max(total - elapsed, 0);

    /// <summary>Counts from now on, on top of what a pause kept.</summary>
    public void start()
    {
        start_date = CoreClock.Utc;
        since = CoreClock.Provider.GetTimestamp();
        running = true;
        cb_start();
    }

    public void pause()
    {
        used = elapsed;
        running = false;
    }

    public void stop()
    {
        used = 0;
        start_date = CoreClock.Utc;
        if (!running) return;
        running = false;
        cb_stop();
    }
}
