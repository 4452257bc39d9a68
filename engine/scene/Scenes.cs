namespace engine.scene;

/// <summary>The scenes of the running app: defined once, loaded by name, never unloaded.</summary>
public static class Scenes
{
    private static SceneList List => App.Current.Scenes;

    /// <summary>The loaded scenes in the order of their loading.</summary>
    public static IReadOnlyList<Scene> Loaded => List.Loaded;

    /// <summary>Fires when a scene has come alive.</summary>
    public static Signal<Scene> SceneLoaded => List.SceneLoaded;

    /// <summary>Tells how to build a scene; each part returns one topmost object.</summary>
    public static void Define(string name, params Func<IHasNode>[] parts) => List.Defined[name] = parts;

    /// <summary>Adds a scene to the running one, over the next frames.</summary>
    public static SceneLoad Load(string name) => List.Load(name);

    /// <summary>An active object by name, or by its path from the root: "/Root/Child".</summary>
    public static Node? Find(string name) => List.Find(name);

    /// <summary>All active objects with a tag, in scene order.</summary>
    public static IReadOnlyList<Node> Tagged(string tag) => List.Tagged(tag);

    /// <summary>All active components of a kind, in scene order.</summary>
    public static IEnumerable<T> All<T>() where T : class => List.All<T>();

    /// <summary>Hangs an object made by code into the scene, as a topmost one.</summary>
    public static void Add(IHasNode root) => List.Current.Add(root);

    // Whoever keeps a list of objects looks at the version to know when to make it anew.
    internal static int Version { get; private set; }
    internal static void Changed() => Version++;
}
