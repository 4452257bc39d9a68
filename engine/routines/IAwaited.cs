namespace engine.routines;

/// <summary>Something that a routine can wait for.</summary>
public interface IAwaited
{
    bool IsDone { get; }

    /// <summary>The routine that waited was ended before.</summary>
    void Abandon();
}
