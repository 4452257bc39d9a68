namespace engine.scene;

/// <summary>The scenes of one app, and the loads that wait for their turn.</summary>
internal sealed class SceneList
{
    private readonly Queue<SceneLoad> waiting = new();

    public Dictionary<string, Func<IHasNode>[]> Defined { get; } = [];
    public List<Scene> Loaded { get; } = [];
    public Signal<Scene> SceneLoaded { get; } = new();

    /// <summary>The scene that takes objects made by code.</summary>
    public Scene Current
    {
        get
        {
            if (Loaded.Count == 0) Loaded.Add(new Scene("") { Alive = true });
            return Loaded[^1];
        }
    }

    public SceneLoad Load(string name)
    {
        if (!Defined.TryGetValue(name, out var parts))
            throw new ArgumentException($"There is no scene '{name}'; there are: {string.Join(", ", Defined.Keys)}");
        var load = new SceneLoad(name, parts);
        waiting.Enqueue(load);
        return load;
    }

    /// <summary>Goes on with the loading, one scene at a time.</summary>
    public void Step()
    {
        // Before the first scene there is nothing that must keep moving.
        if (!waiting.TryPeek(out var load)
            || !load.Build(Loaded.Count == 0 ? TimeSpan.MaxValue : App.Current.BuildTime))
            return;
        waiting.Dequeue();
        Loaded.Add(load.Scene);
        load.Finish();
        SceneLoaded.Invoke(load.Scene);
    }

    public Node? Find(string name)
    {
        foreach (var scene in Loaded)
            foreach (var root in scene.Roots)
                if (name.StartsWith('/') ? ByPath(root, name[1..]) : ByName(root, name)) return found;
        return null;
    }

    private Node? found;

    private bool ByName(Node node, string name)
    {
        if (!node.ActiveInScene) return false;
        found = node;
        if (node.Name == name) return true;
        foreach (var child in node.Children)
            if (ByName(child, name)) return true;
        return false;
    }

    private bool ByPath(Node root, string path)
    {
        var cut = path.IndexOf('/');
        if (root.Name != (cut < 0 ? path : path[..cut])) return false;
        found = cut < 0 ? root : root.Find(path[(cut + 1)..]);
        return found is { ActiveInScene: true };
    }

    public IEnumerable<T> All<T>() where T : class
    {
        var all = new List<T>();
        foreach (var scene in Loaded)
            foreach (var root in scene.Roots)
                Collect(root, all);
        return all;
    }

    public List<Node> Tagged(string tag)
    {
        var all = new List<Node>();
        foreach (var scene in Loaded)
            foreach (var root in scene.Roots)
                Collect(root, tag, all);
        return all;
    }

    private static void Collect(Node node, string tag, List<Node> into)
    {
        if (!node.ActiveInScene) return;
        if (node.Tag == tag) into.Add(node);
        foreach (var child in node.ChildList) Collect(child, tag, into);
    }

    private static void Collect<T>(Node node, List<T> into) where T : class
    {
        if (!node.ActiveInScene) return;
        foreach (var component in node.ComponentList)
            if (component.IsLive && component is T it)
                into.Add(it);
        foreach (var child in node.ChildList) Collect(child, into);
    }
}
