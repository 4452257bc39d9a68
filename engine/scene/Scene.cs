namespace engine.scene;

/// <summary>A loaded scene with its topmost objects.</summary>
public sealed class Scene(string name)
{
    internal readonly List<Node> RootList = [];

    public string Name => name;
    public IReadOnlyList<Node> Roots => RootList;
    internal bool Alive { get; set; }

    /// <summary>Hangs an object into the scene as its last root.</summary>
    public void Add(IHasNode root)
    {
        var node = root.Node;
        node.BuildAll();
        node.Detach();
        node.Scene = this;
        RootList.Add(node);
        node.Moved();
        Scenes.Changed();
        Lifecycle.Check(node);
    }
}
