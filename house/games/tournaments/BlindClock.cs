namespace house.games.tournaments;

/// <summary>Counts a tournament's levels. It stands still until it is told to run; the last level never ends.</summary>
/// <param name="levelOver">Told which level has just ended.</param>
public sealed class BlindClock(Scheduler scheduler, IReadOnlyList<BlindLevel> levels, int levelSeconds,
    Action<BlindLevel> levelOver)
{
    private IDisposable? alarm;
    private TimeSpan started;
    private double used;

    /// <summary>Counted from 0.</summary>
    public int Index { get; private set; }

    public BlindLevel Level => levels[Index];

    public BlindLevel Next => levels[Math.Min(Index + 1, levels.Count - 1)];

    public int SecondsLeft => (int)Math.Ceiling(levelSeconds - Used);

    private double Used => used + (alarm == null ? 0 : (scheduler.Uptime - started).TotalSeconds);

    public void Run()
    {
        started = scheduler.Uptime;
        alarm = scheduler.After(levelSeconds - used, Rise);
    }

    public void Stop()
    {
        used = Used;
        alarm?.Dispose();
        alarm = null;
    }

    private void Rise()
    {
        var over = Level;
        Index = Math.Min(Index + 1, levels.Count - 1);
        used = 0;
        Run();
        levelOver(over);
    }
}
