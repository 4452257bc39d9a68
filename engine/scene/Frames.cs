namespace engine.scene;

/// <summary>The components that are called in every frame, and the destroyed objects that wait for its end.</summary>
internal sealed class Frames
{
    private readonly List<Component> fresh = [], frames = [], resizes = [], moves = [];
    private List<Component> newcomers = [], welcomed = [];
    private readonly List<List<Node>> buried = [];
    private bool started;
    private long frame;

    /// <summary>Something was switched on that hasn't had its first frame yet.</summary>
    public bool HasNewcomers => newcomers.Count > 0;

    /// <summary>A component was switched on.</summary>
    public void Add(Component component)
    {
        var hooks = HookSet.Of(component);
        // What is switched on while the others have their turn comes after them.
        component.Since = started ? frame + 1 : frame;
        if (!component.Newcomer && (hooks.Starts || hooks.Frames))
        {
            component.Newcomer = true;
            newcomers.Add(component);
        }
        if (component.Listed) return;
        component.Listed = true;
        if (hooks.Starts && !component.Started) fresh.Add(component);
        if (hooks.Frames) frames.Add(component);
        if (hooks.Resizes) resizes.Add(component);
        if (component is IMoves) moves.Add(component);
    }

    public void Run(long number)
    {
        frame = number;
        started = true;
        TakeNewcomers().Clear();
        Run(fresh, frames, frame);
        fresh.RemoveAll(static c => c.Started || c.Node.Destroyed);
        Trim(frames);
    }

    /// <summary>What has been switched on since then has its first frame, too, before it is drawn.</summary>
    public void RunNewcomers()
    {
        var group = TakeNewcomers();
        Run(group, group, frame + 1);
        group.Clear();
    }

    /// <summary>Animators, clips and fades.</summary>
    public void Move()
    {
        var count = moves.Count;
        for (var i = 0; i < count; i++)
            if (moves[i].IsLive && moves[i].On)
                Tick(moves[i], ref moves[i].MoveFails, "Move", static c => ((IMoves)c).Move());
        Trim(moves);
    }

    public bool TellSizes()
    {
        var told = false;
        var count = resizes.Count;
        for (var i = 0; i < count; i++)
        {
            var component = resizes[i];
            if (!component.IsLive || component.Rect.Size == component.SeenSize) continue;
            component.SeenSize = component.Rect.Size;
            told = true;
            Lifecycle.Call(component, "OnResized", static c => c.CallResized());
        }
        Trim(resizes);
        return told;
    }

    public void Bury(List<Node> nodes) => buried.Add(nodes);

    public void End()
    {
        for (var i = 0; i < buried.Count; i++) Lifecycle.Finish(buried[i]);
        buried.Clear();
        started = false;
        frame++;
    }

    // Those that come meanwhile gather in the other list.
    private List<Component> TakeNewcomers()
    {
        (newcomers, welcomed) = (welcomed, newcomers);
        foreach (var component in welcomed) component.Newcomer = false;
        return welcomed;
    }

    private static void Run(List<Component> starting, List<Component> running, long since)
    {
        var count = starting.Count;
        for (var i = 0; i < count; i++)
        {
            var component = starting[i];
            if (!component.IsLive || component.Since > since || component.Started) continue;
            component.Started = true;
            Lifecycle.Call(component, "OnStarted", static c => c.CallStarted());
        }

        count = running.Count;
        for (var i = 0; i < count; i++)
        {
            var component = running[i];
            if (component.IsLive && component.On && component.Since <= since)
                Tick(component, ref component.FrameFails, "OnFrame", static c => c.CallFrame());
        }
    }

    // A hook that fails frame after frame is logged once, until it succeeds again.
    private static void Tick(Component component, ref bool failing, string hook, Action<Component> call)
    {
        try
        {
            call(component);
            failing = false;
        }
        catch (Exception error)
        {
            if (!failing) Log.Exception(error, $"in {component.GetType().Name}.{hook} of {component.Node.Path}");
            failing = true;
        }
    }

    private static void Trim(List<Component> list) => list.RemoveAll(static c => c.Node.Destroyed);
}
