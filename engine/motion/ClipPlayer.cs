namespace engine.motion;

/// <summary>Plays one of its clips at a time on its object. While that is hidden the clip waits.</summary>
public sealed class ClipPlayer : Component, IMoves
{
    private readonly List<Clip> clips = [];
    private readonly Dictionary<string, ClipRun> runs = [];
    private ClipRun? run;

    public ClipPlayer() { }

    public ClipPlayer(params ReadOnlySpan<Clip> clips) => this.clips.AddRange(clips);

    public bool IsPlaying => run is { HasEnded: false };

    /// <summary>The clip that was played last, or none.</summary>
    public string? Current { get; private set; }

    /// <summary>Plays a clip from its start and stops any other one.</summary>
    public void Play(string name)
    {
        if (!runs.TryGetValue(name, out var next))
            runs[name] = next = new ClipRun(Find(name), Node);
        run?.Stop();
        (run, Current) = (next, name);
        run.Begin();
    }

    /// <summary>Stops where it is.</summary>
    public void Stop()
    {
        run?.Stop();
        run = null;
    }

    protected override void OnEnabled() => run?.Rest();

    void IMoves.Move() => run?.Advance();

    private Clip Find(string name) => clips.FindLast(clip => clip.Name == name)
        ?? throw new ArgumentException(
            $"'{Node.Name}' has no clip '{name}'; it has: {string.Join(", ", clips.Select(clip => clip.Name))}", nameof(name));
}
