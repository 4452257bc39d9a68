using core.runtime;
using core.state;
using house;
using tests.core;

namespace tests.house;

/// <summary>Opens a house for each test, on a clock that only the test moves.</summary>
public abstract class HouseTest : IDisposable
{
    protected HouseTest()
    {
        CoreState.Reset();
        CoreClock.Provider = Clock;
        CoreLog.Sink = (level, text, error) =>
        {
            if (level != LogLevel.Info) Complaints.Add($"{text} {error}");
        };
        House = House.Start(new HouseOptions { Seed = 7, Clock = Clock, Log = Log });
    }

    internal DrivenClock Clock { get; } = new();

    protected House House { get; }

    /// <summary>What the player's core could not read or do.</summary>
    protected List<string> Complaints { get; } = [];

    /// <summary>What the house has written.</summary>
    protected StringWriter Log { get; } = new();

    public virtual void Dispose()
    {
        House.Dispose();
        CoreState.Reset();
        GC.SuppressFinalize(this);
    }
}
