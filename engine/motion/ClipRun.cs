namespace engine.motion;

/// <summary>A clip on its way over one object. It can begin again and again.</summary>
internal sealed class ClipRun(Clip clip, Node root)
{
    private readonly object?[] targets = new object?[clip.Tracks.Count];
    private double last;
    private float time;
    private int nextEvent;

    // Rises at each beginning and stop, so that a round knows when it is over, also
    // in the middle of its events.
    private int round;

    public bool HasEnded { get; private set; }

    /// <summary>Takes the clip's first pose at once.</summary>
    public void Begin()
    {
        round++;
        (HasEnded, time, nextEvent, last) = (false, 0, 0, Clock.Now);
        Find();
        Pose(0);
    }

    public void Stop()
    {
        round++;
        HasEnded = true;
    }

    /// <summary>Time that passed until now doesn't count.</summary>
    public void Rest() => last = Clock.Now;

    public void Advance()
    {
        if (HasEnded)
            return;
        time += (float)(Clock.Now - last);
        last = Clock.Now;
        var loops = clip.Loops && clip.Length > 0;
        Pose(loops ? time % clip.Length : Math.Min(time, clip.Length));

        var mine = round;
        while (loops && time >= clip.Length && RaiseEvents(mine))
        {
            time -= clip.Length;
            nextEvent = 0;
        }
        if (RaiseEvents(mine))
            HasEnded = !loops && time >= clip.Length;
    }

    /// <summary>Looks up what moves, unless it is known and still there.</summary>
    private void Find()
    {
        for (var i = 0; i < targets.Length; i++)
            try
            {
                if (!(targets[i] as IHasNode).Exists())
                    targets[i] = clip.Tracks[i].Find(root);
            }
            catch (Exception error)
            {
                targets[i] = null;
                Log.Exception(error, $"in the clip {clip.Name} of {root.Path}");
            }
    }

    private void Pose(float at)
    {
        for (var i = 0; i < targets.Length; i++)
            if (targets[i] is { } target)
                clip.Tracks[i].Apply(target, at);
    }

    /// <summary>False when one of them ended this round.</summary>
    private bool RaiseEvents(int mine)
    {
        while (round == mine && nextEvent < clip.Events.Count && clip.Events[nextEvent].Time <= time)
            clip.Events[nextEvent++].Act(root);
        return round == mine;
    }
}
