namespace engine.app;

/// <summary>The time of the running app, constant within a frame.</summary>
public static class Clock
{
    private static ClockState State => App.Current.Clock;

    /// <summary>Seconds since the start, scaled.</summary>
    public static double Now => State.Now;

    /// <summary>Length of this frame in seconds, scaled. Never capped.</summary>
    public static float Delta => State.Delta;

    /// <summary>Seconds since the start, whatever the scale.</summary>
    public static double RealNow => State.RealNow;

    public static float RealDelta => State.RealDelta;

    /// <summary>Number of this frame.</summary>
    public static long Frame => State.Frame;

    /// <summary>How fast scaled time runs; 0 stands still.</summary>
    public static float Scale
    {
        get => State.Scale;
        set => State.Scale = value;
    }
}
