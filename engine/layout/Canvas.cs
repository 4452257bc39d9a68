namespace engine.layout;

/// <summary>
/// A sheet that holds graphics. All share one world, measured as the
/// <see cref="Screen"/> is, with its origin at the lower left.
/// </summary>
public sealed class Canvas : Component
{
    private int order;
    private float pixelScale;

    /// <summary>Higher ones are drawn over lower ones.</summary>
    public int Order { get => order; set => Set(ref order, value); }

    /// <summary>Pixels for each unit, whatever the window's height; 0 fills that height with 768 units.</summary>
    public float PixelScale
    {
        get => pixelScale;
        set
        {
            Set(ref pixelScale, value);
            Follow();
        }
    }

    /// <summary>The point from which all canvases are seen, also <see cref="Screen.Eye"/>.</summary>
    public static Vector3 Eye => Screen.Eye;

    /// <summary>All that can be seen, in drawing order.</summary>
    public static IReadOnlyList<Canvas> All => App.Current.Part<CanvasList>().All;

    /// <summary>Takes over the size of the screen, where it is measured in pixels.</summary>
    internal void Follow()
    {
        var size = pixelScale > 0 ? pixelScale / Screen.PixelsPerUnit : 1;
        Node.Scale = new Vector3(size, size, 1);
        Rect.Place(Vector2.Zero, Vector2.One, new Vector2(0.5f), Vector2.Zero, Screen.Units / size - Screen.Units);
    }

    protected override void OnCreated()
    {
        if (pixelScale > 0) Follow();
    }

    private static void Set<T>(ref T field, T value)
    {
        field = value;
        Scenes.Changed();
    }
}
