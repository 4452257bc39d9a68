namespace engine.draw.rendering;

/// <summary>A rectangle of whole pixels, counted from the lower left.</summary>
internal readonly record struct PixelArea(int Left, int Bottom, int Width, int Height)
{
    public static PixelArea WholeScreen => new(0, 0, Screen.Width, Screen.Height);

    public int Right => Left + Width;
    public int Top => Bottom + Height;
    public int Pixels => Width * Height;
    public bool IsEmpty => Width <= 0 || Height <= 0;

    /// <summary>All pixels that something within these units can touch.</summary>
    public static PixelArea Around(Cut units)
    {
        var low = Vector2.Truncate(units.Min * Screen.PixelsPerUnit) - Vector2.One;
        var extent = units.Max * Screen.PixelsPerUnit + new Vector2(2) - low;
        return new PixelArea((int)low.X, (int)low.Y, (int)extent.X, (int)extent.Y);
    }

    /// <summary>What lies in both.</summary>
    public PixelArea And(PixelArea other)
    {
        var (left, bottom) = (Math.Max(Left, other.Left), Math.Max(Bottom, other.Bottom));
        return new PixelArea(left, bottom, Math.Min(Right, other.Right) - left, Math.Min(Top, other.Top) - bottom);
    }

    /// <summary>The smallest that covers both.</summary>
    public PixelArea With(PixelArea other)
    {
        if (IsEmpty) return other;
        if (other.IsEmpty) return this;
        var (left, bottom) = (Math.Min(Left, other.Left), Math.Min(Bottom, other.Bottom));
        return new PixelArea(left, bottom, Math.Max(Right, other.Right) - left, Math.Max(Top, other.Top) - bottom);
    }
}
