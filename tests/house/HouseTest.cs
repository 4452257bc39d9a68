using core.state;
using house;
using tests.core;

namespace tests.house;

/// <summary>Opens a house for each test, on a clock that only the test moves.</summary>
public abstract class HouseTest : IDisposable
{
    private readonly StringWriter log = new();
    private readonly TextWriter pen;

    protected HouseTest()
    {
        pen = TextWriter.Synchronized(log);
        CoreState.Reset();
        CoreClock.Provider = Clock;
        CoreLog.Sink = (level, text, error) =>
        {
            if (level != LogLevel.Info) Complaints.Add($"{text} {error}");
        };
        House = House.Start(new HouseOptions { Seed = 7, TrialAccounts = true, Clock = Clock, Log = pen });
    }

    internal DrivenClock Clock { get; } = new();

    protected House House { get; }

    /// <summary>What the player's core could not read or do.</summary>
    protected List<string> Complaints { get; } = [];

    /// <summary>What the house has written.</summary>
    protected string Log
    {
        get { lock (pen) return log.ToString(); }
    }

    /// <summary>Moves the clock, and waits until the house has done what fell due.</summary>
    protected void Pass(double seconds)
    {
        for (var left = seconds; left > 0; left -= DrivenClock.Nap)
        {
            Clock.Advance(Math.Min(left, DrivenClock.Nap));
            House.Do("");
        }
    }

    public virtual void Dispose()
    {
        House.Dispose();
        CoreState.Reset();
        GC.SuppressFinalize(this);
    }
}
