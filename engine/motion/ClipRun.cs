namespace engine.motion;

/// <summary>A clip on its way over one object.</summary>
internal sealed class ClipRun
{
    private readonly Clip clip;
    private readonly Node root;
    private readonly object?[] targets;
    private double last = Clock.Now;
    private float time;
    private int nextEvent;
    private bool stopped;

    /// <summary>Looks up all that moves, and takes the clip's first pose at once.</summary>
    public ClipRun(Clip clip, Node root)
    {
        (this.clip, this.root) = (clip, root);
        targets = new object?[clip.Tracks.Count];
        for (var i = 0; i < targets.Length; i++)
            try
            {
                targets[i] = clip.Tracks[i].Find(root);
            }
            catch (Exception error)
            {
                Log.Exception(error, $"in the clip {clip.Name} of {root.Path}");
            }
        Pose(0);
    }

    public bool HasEnded { get; private set; }

    /// <summary>Nothing more of it happens, also when it is in the middle of its events.</summary>
    public void Stop() => stopped = HasEnded = true;

    /// <summary>Time that passes until now doesn't count.</summary>
    public void Rest() => last = Clock.Now;

    public void Advance()
    {
        if (HasEnded)
            return;
        time += (float)(Clock.Now - last);
        last = Clock.Now;
        var loops = clip.Loops && clip.Length > 0;
        Pose(loops ? time % clip.Length : Math.Min(time, clip.Length));
        while (loops && time >= clip.Length && !stopped)
        {
            RaiseEvents();
            time -= clip.Length;
            nextEvent = 0;
        }
        RaiseEvents();
        HasEnded |= !loops && time >= clip.Length;
    }

    private void Pose(float at)
    {
        for (var i = 0; i < targets.Length; i++)
            if (targets[i] is { } target)
                clip.Tracks[i].Apply(target, at);
    }

    private void RaiseEvents()
    {
        while (!stopped && nextEvent < clip.Events.Count && clip.Events[nextEvent].Time <= time)
            clip.Events[nextEvent++].Act(root);
    }
}
