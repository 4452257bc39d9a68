namespace engine.app;

/// <summary>
/// The window's picture area. Everything on it is measured in units: it is 768 of them high, and as many wide
/// as its shape gives. It is never narrower than 1024, though: a window narrower than 4:3 gets more units of
/// height.
/// </summary>
public static class Screen
{
    public const float UnitsHigh = 768, LeastUnitsWide = 1024;

    /// <summary>How far the eye stands before the middle of the screen.</summary>
    internal const float EyeDistance = 920;

    // For so many seconds a new size must stay before the pictures are drawn for it.
    private const double RestingTime = 0.25;

    /// <summary>In pixels.</summary>
    public static int Width { get; private set; } = 1366;

    /// <summary>In pixels.</summary>
    public static int Height { get; private set; } = 768;

    public static Vector2 Units => IsNarrow
        ? new(LeastUnitsWide, Height * LeastUnitsWide / Width)
        : new(Width * UnitsHigh / Height, UnitsHigh);

    public static float PixelsPerUnit => IsNarrow ? Width / LeastUnitsWide : Height / UnitsHigh;

    /// <summary>Whether the game covers the whole desktop, without a frame.</summary>
    public static bool IsFull
    {
        get => App.Current.Display.IsFull;
        set => App.Current.Display.IsFull = value;
    }

    /// <inheritdoc cref="IDisplay.IsAway"/>
    public static bool IsAway => App.Current.Display.IsAway;

    /// <summary>Whether it is kept from going dark and from locking while the game can be seen.</summary>
    public static bool StaysOn
    {
        get => App.Current.Display.StaysOn;
        set => App.Current.Display.StaysOn = value;
    }

    /// <summary>
    /// The picture of this frame, whole or at half its size. Wait for the end of the frame first, when all of it is drawn.
    /// </summary>
    public static Texture Capture(bool halved = false) => App.Current.Display.Capture(halved);

    /// <summary>The point from which all canvases are seen; the plane z = 0 falls exactly on the pixels.</summary>
    public static Vector3 Eye => new(Units / 2, -EyeDistance);

    /// <summary>
    /// The window's edge is being dragged: pictures and letters that were drawn for
    /// another size are stretched.
    /// </summary>
    internal static bool IsResizing => Clock.RealNow < App.Current.ResizedAt + RestingTime;

    private static bool IsNarrow => Width * UnitsHigh < Height * LeastUnitsWide;

    /// <summary>Takes over the window's size; true when it is another one.</summary>
    internal static bool Follow(int width, int height)
    {
        // A minimised window has no size: everything stays as it was.
        if (width < 1 || height < 1 || (width == Width && height == Height)) return false;
        (Width, Height) = (width, height);
        return true;
    }
}
