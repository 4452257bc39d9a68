namespace engine.routines;

/// <summary>What a routine waits for before its next step.</summary>
public readonly struct Wait
{
    internal enum Kind : byte { Frame, EndOfFrame, Seconds, Moment, Until, Inner, Awaited }

    internal readonly Kind What;
    internal readonly double Time;
    internal readonly object? Thing;

    private Wait(Kind what, double time = 0, object? thing = null) =>
        (What, Time, Thing) = (what, time, thing);

    /// <summary>The next frame.</summary>
    public static Wait Frame => default;

    /// <summary>The end of this frame, when it has been drawn; where its picture is left out, that of the next with one.</summary>
    public static Wait EndOfFrame => new(Kind.EndOfFrame);

    /// <summary>Seconds of <see cref="Clock.Now"/>, at least one frame.</summary>
    public static Wait Seconds(float seconds) => new(Kind.Seconds, seconds);

    /// <summary>A moment of <see cref="Clock.Now"/>, at least one frame.</summary>
    public static Wait Moment(double now) => new(Kind.Moment, now);

    public static Wait Until(Func<bool> ready) => new(Kind.Until, 0, ready);

    /// <summary>Runs other steps as part of this routine.</summary>
    public static Wait For(Steps inner) => new(Kind.Inner, 0, inner);

    /// <summary>Waits for something that is done on its own.</summary>
    public static Wait On(IAwaited thing) => new(Kind.Awaited, 0, thing);

    public static implicit operator Wait(Routine routine) => On(routine);
}
