namespace engine.layout;

/// <summary>A sheet that holds graphics. All share one world, 768 units high, with its origin at the lower left of the screen.</summary>
public sealed class Canvas : Component
{
    private static readonly List<Canvas> all = [];
    private static int version = -1;

    public CanvasMode Mode { get; set; }

    /// <summary>Higher ones are drawn over lower ones of the same mode.</summary>
    public int Order { get; set; }

    /// <summary>In mode Camera: the canvas is there only while this object is.</summary>
    public Node? Camera { get; set; }

    /// <summary>Pixels for each unit; 0 follows the height of the window, so that 768 units fill it.</summary>
    public float PixelScale { get; set; }

    /// <summary>The point from which all canvases are seen, also <see cref="Screen.Eye"/>.</summary>
    public static Vector3 Eye => Screen.Eye;

    /// <summary>All that can be seen, in drawing order.</summary>
    public static IReadOnlyList<Canvas> All
    {
        get
        {
            if (version == Scenes.Version) return all;
            version = Scenes.Version;
            all.Clear();
            all.AddRange(Scenes.All<Canvas>().Where(canvas => canvas.Mode == CanvasMode.Overlay || canvas.Camera is { ActiveInScene: true })
                .OrderBy(canvas => canvas.Mode == CanvasMode.Overlay).ThenBy(canvas => canvas.Order));
            return all;
        }
    }
}
