using core.runtime;
using core.state;

namespace tests.core;

/// <summary>Starts every test as if the process had just begun, with a clock of its own.</summary>
public abstract class CoreTest : IDisposable
{
    protected CoreTest()
    {
        CoreState.Reset();
        CoreClock.Provider = Clock;
    }

    protected DrivenClock Clock { get; } = new();

    public void Dispose()
    {
        CoreState.Reset();
        CoreClock.Provider = TimeProvider.System;
        GC.SuppressFinalize(this);
    }
}
