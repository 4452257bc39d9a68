using System.Runtime.CompilerServices;

namespace engine.space;

/// <summary>What stands in space at the moment, looked up only when the scene has changed.</summary>
internal sealed class SpaceScene
{
    private readonly List<Camera> cameras = [];
    private int version = -1;

    public static SpaceScene Now
    {
        get
        {
            var scene = App.Current.Part<SpaceScene>();
            scene.Refresh();
            return scene;
        }
    }

    public List<MeshRenderer> Meshes { get; } = [];
    public List<BoxCollider> Boxes { get; } = [];

    /// <inheritdoc cref="Camera.IsAwaited"/>
    public bool IsAwaited { get; set; }

    public Camera? Camera => cameras.Find(static camera => camera.IsLive);

    /// <summary>A number that is another one as soon as the picture from this camera is another one.</summary>
    public int Looks(Camera camera)
    {
        var all = new HashCode();
        all.Add(LooksFrom(camera));
        foreach (var renderer in Meshes) all.Add(LooksOf(renderer));
        return all.ToHashCode();
    }

    /// <summary>The same for where it is seen from.</summary>
    public static int LooksFrom(Camera camera)
    {
        var all = new HashCode();
        all.Add(Screen.Width);
        all.Add(Screen.Height);
        all.Add(Screen.IsResizing);
        all.Add(camera.View);
        all.Add(camera.Projection);
        all.Add(camera.Light);
        return all.ToHashCode();
    }

    /// <summary>The same for one thing that stands there.</summary>
    public static int LooksOf(MeshRenderer renderer)
    {
        var all = new HashCode();
        var material = renderer.Material;
        all.Add(renderer.IsLive);
        all.Add(RuntimeHelpers.GetHashCode(renderer.Mesh));
        all.Add(renderer.Node.World);
        all.Add(material.Color);
        all.Add(material.Shine);
        all.Add(material.Lit);
        all.Add(RuntimeHelpers.GetHashCode(material.Texture));
        all.Add(material.Texture?.Version ?? 0);
        return all.ToHashCode();
    }

    private void Refresh()
    {
        if (version == Scenes.Version)
            return;
        version = Scenes.Version;
        Fill(cameras);
        Fill(Meshes);
        Fill(Boxes);
    }

    private static void Fill<T>(List<T> list) where T : class
    {
        list.Clear();
        list.AddRange(Scenes.All<T>());
    }
}
