namespace engine.scene;

/// <summary>What an object of the scene can do: its hooks are called in the order of its life.</summary>
public abstract class Component : IHasNode
{
    private Node? node;
    private bool enabled = true;

    // The marks of its life so far, kept by Lifecycle.
    internal bool Built, Created, On, Started, Listed, Newcomer;
    internal bool FrameFails, MoveFails;
    internal long Since;
    internal Vector2 SeenSize = new(float.NaN);
    internal List<Routine>? Routines;

    /// <summary>The object it sits on; one of its own is made when it was added to none.</summary>
    public Node Node => node ?? new Node().Adopt(this);

    public Rect Rect => Node.Rect;

    /// <summary>Its own switch. It works only while its object is active in the scene, too.</summary>
    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value) return;
            enabled = value;
            if (node is not { ActiveInScene: true }) return;
            Scenes.Changed();
            if (this is LayoutGroup or LayoutElement or FitAspect or Graphic)
            {
                node.Rearrange();
                node.Parent?.Rearrange();
            }
            Lifecycle.Switch(this);
        }
    }

    /// <summary>Enabled, on an object that is active in the scene.</summary>
    public bool IsLive => enabled && node is { ActiveInScene: true };

    internal bool HasNode => node != null;

    public static implicit operator Node(Component component) => component?.Node!;

    /// <summary>Hangs the children below this object, in their order.</summary>
    public void Compose(params ReadOnlySpan<Node> children)
    {
        foreach (var child in children) child?.SetParent(Node, false);
    }

    public Routine Run(Steps steps) => App.Current.Routines.Start(this, steps);

    /// <summary>Ends a routine; harmless for none or a finished one.</summary>
    public void Stop(Routine? routine) => routine?.Stop();

    public void StopAll()
    {
        if (Routines == null) return;
        for (var i = Routines.Count - 1; i >= 0; i--)
            if (i < Routines.Count) Routines[i].Stop();
    }

    /// <summary>Calls once after some seconds, unless the component is switched off before.</summary>
    public Routine After(float seconds, Action act) => Run(RoutineList.After(seconds, act));

    /// <summary>Calls again and again, the first time after <paramref name="first"/> seconds.</summary>
    public Routine Every(float first, float then, Action act) =>
        Run(RoutineList.Every(this, first, then, act));

    /// <summary>Describes what the object holds: called once, before everything else.</summary>
    protected virtual void Build() { }

    /// <summary>Called once, when the object is active in the scene for the first time.</summary>
    protected virtual void OnCreated() { }
    protected virtual void OnEnabled() { }

    /// <summary>Called once, before the first <see cref="OnFrame"/>.</summary>
    protected virtual void OnStarted() { }
    protected virtual void OnFrame() { }
    protected virtual void OnDisabled() { }
    protected virtual void OnDestroyed() { }
    protected virtual void OnResized() { }
    protected virtual void OnFocus(bool gained) { }
    protected virtual void OnPause(bool paused) { }
    protected virtual void OnQuit() { }

    internal void Attach(Node to) => node = to;
    internal void CallBuild() => Build();
    internal void CallCreated() => OnCreated();
    internal void CallEnabled() => OnEnabled();
    internal void CallStarted() => OnStarted();
    internal void CallFrame() => OnFrame();
    internal void CallDisabled() => OnDisabled();
    internal void CallDestroyed() => OnDestroyed();
    internal void CallResized() => OnResized();
    internal void CallFocus(bool gained) => OnFocus(gained);
    internal void CallPause(bool paused) => OnPause(paused);
    internal void CallQuit() => OnQuit();
}
