namespace engine.app;

/// <summary>
/// Tells when the game is idle. Then fewer frames will do, until something does: that frame comes at once.
/// </summary>
internal sealed class Idle
{
    // Shorter pauses lie in the middle of something.
    private const double Pause = 0.1, LongestFrame = 0.1;

    private volatile bool disturbed = true, waiting;
    private double since;

    /// <summary>Nothing happens just now.</summary>
    public bool IsOn => waiting;

    /// <summary>What changes in this frame says itself when it goes on: its picture needs no others soon.</summary>
    public bool IsPlanned { get; set; }

    /// <summary>Something has happened. Any thread may call it.</summary>
    public void End(IDisplay display)
    {
        disturbed = true;
        if (!waiting) return;
        waiting = false;
        display.Wake();
    }

    /// <summary>A frame begins.</summary>
    public void BeginFrame(bool hasInput)
    {
        waiting = IsPlanned = false;
        if (disturbed || hasInput) since = Clock.RealNow;
        disturbed = false;
    }

    /// <summary>How long the present frame lasts: no longer than until the next routine has waited enough.</summary>
    public TimeSpan FrameLength(App app, TimeSpan usual)
    {
        waiting = app.Input.Count == 0 && !app.IsPictureKept && Clock.RealNow - since > Pause;
        // Asked last, for another thread may disturb it just here.
        if (disturbed) waiting = false;
        if (!waiting) return usual;
        var due = app.Routines.NextMoment - Clock.Now;
        return TimeSpan.FromSeconds(Math.Max(usual.TotalSeconds, Math.Min(due, LongestFrame)));
    }
}
