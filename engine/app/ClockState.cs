/*
 * Keeps scaled and real time side by side; both move only when Advance is given a frame's length.
 */
namespace engine.app;

/// <summary>The time of one app.</summary>
internal sealed class ClockState
{
    public double Now { get; private set; }
    public double RealNow { get; private set; }
    public float Delta { get; private set; }
    public float RealDelta { get; private set; }
    public float Scale { get; set; } = 1;
    public long Frame { get; private set; }

    public void Advance(float seconds)
    {
        Frame++;
        RealDelta = seconds;
        // At Scale 0.5 a frame of 0.02 s adds 0.01 to Now, but 0.02 to RealNow.
        Delta = seconds * Scale;
        RealNow += seconds;
        Now += Delta;
    }
}
