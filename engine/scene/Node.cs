namespace engine.scene;

/// <summary>
/// An object of the scene: a place in the tree with a pose, and components that give it looks and behaviour.
/// </summary>
public sealed partial class Node : IHasNode
{
    private static readonly List<Node> none = [];

    private readonly List<Component> components = [];
    private List<Node>? children;
    private string? name;
    private bool active = true;
    private bool unbuilt;

    internal Scene? Scene;

    public Node() { }

    public Node(string name) => this.name = name;

    Node IHasNode.Node => this;

    /// <summary>Its own name, or else the name of its first component.</summary>
    public string Name
    {
        get => name ?? (components.Count > 0 ? components[0].GetType().Name : "Node");
        set => name = value;
    }

    public string? Tag { get; set; }

    internal bool Named => name != null;

    /// <summary>Its own switch; <see cref="ActiveInScene"/> tells whether it is really there.</summary>
    public bool Active
    {
        get => active;
        set
        {
            if (active == value) return;
            active = value;
            Lifecycle.Check(this);
            Parent?.Rearrange();
        }
    }

    /// <summary>In a loaded scene, and it and all its ancestors are switched on.</summary>
    public bool ActiveInScene { get; internal set; }

    public bool Destroyed { get; internal set; }

    public Node? Parent { get; private set; }

    public IReadOnlyList<Node> Children => ChildList;

    internal List<Component> ComponentList => components;

    internal List<Node> ChildList
    {
        get
        {
            if (unbuilt) BuildAll();
            return children ?? none;
        }
    }

    /// <summary>Its place among the children of its parent; set it to move it there.</summary>
    public int Index
    {
        get => Siblings?.IndexOf(this) ?? 0;
        set
        {
            if (Siblings is not { } list) return;
            list.Remove(this);
            list.Insert(Math.Clamp(value, 0, list.Count), this);
            Scenes.Changed();
            Parent?.Rearrange();
        }
    }

    private List<Node>? Siblings => Parent != null ? Parent.children : Scene?.RootList;

    /// <summary>Its path from the root of its scene, as <see cref="Scenes.Find"/> takes it.</summary>
    public string Path => (Parent?.Path ?? "") + "/" + Name;

    public override string ToString() => Path;

    /// <summary>Puts a component on this object.</summary>
    public T Add<T>(T component) where T : Component
    {
        if (Destroyed) throw new InvalidOperationException($"'{Path}' is destroyed and can't take a {component.GetType().Name}.");
        if (component.HasNode && !component.Node.GiveUp())
            throw new InvalidOperationException($"The {component.GetType().Name} of '{component.Node.Path}' can't be put on '{Path}', too.");
        Adopt(component);
        BuildAll();
        if (ActiveInScene) Lifecycle.Wake(this);
        Rearrange();
        return component;
    }

    // A component that was asked for its object before it was added made one, which nobody else knows.
    private bool GiveUp()
    {
        if (Parent != null || Scene != null || components.Count > 1 || children != null || name != null)
            return false;
        components.Clear();
        Destroyed = true;
        return true;
    }

    internal Node Adopt(Component component)
    {
        component.Attach(this);
        components.Add(component);
        unbuilt = true;
        Remember(component);
        if (component is Graphic) _ = Rect;
        Scenes.Changed();
        return this;
    }

    /// <summary>Lets each new component describe what it holds.</summary>
    internal void BuildAll()
    {
        unbuilt = false;
        for (var i = 0; i < components.Count; i++)
            if (!components[i].Built) Lifecycle.Build(components[i]);
    }

    /// <summary>Hangs the object below another one, as its last child. Its world pose or its own values stay.</summary>
    public void SetParent(Node? parent, bool keepWorld = false)
    {
        if (parent == Parent && (parent != null || Scene == null)) return;
        if (Destroyed) throw new InvalidOperationException($"'{Path}' is destroyed and can't be moved below '{parent?.Path ?? "nothing"}'.");
        if (parent is { Destroyed: true })
            throw new InvalidOperationException($"'{Path}' can't be moved below '{parent.Path}', which is destroyed.");
        for (var above = parent; above != null; above = above.Parent)
            if (above == this) throw new InvalidOperationException($"'{Path}' can't be moved below its own part '{parent!.Path}'.");

        var pose = keepWorld ? WorldPose.Of(this) : default;
        Detach();
        if (parent != null)
        {
            if (parent.unbuilt) parent.BuildAll();
            Parent = parent;
            (parent.children ??= []).Add(this);
            if (rect != null) parent.NeedRect();
            else if (parent.rect != null) NeedRects();
        }
        Moved();
        if (keepWorld) pose.PutOn(this);
        if (unbuilt) BuildAll();
        Scenes.Changed();
        Lifecycle.Check(this);
        parent?.Rearrange();
    }

    internal void Detach()
    {
        Siblings?.Remove(this);
        Parent?.Rearrange();
        Parent = null;
        Scene = null;
    }

    /// <summary>Takes the object out of the scene at once. Its last hooks run at the end of the frame.</summary>
    public void Destroy()
    {
        if (Destroyed) return;
        Scenes.Changed();
        Lifecycle.Destroy(this);
    }

    public void DestroyChildren()
    {
        while (Children.Count > 0) Children[^1].Destroy();
    }
}
