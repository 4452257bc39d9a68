namespace engine.draw.pictures;

/// <summary>
/// A piece of a texture: its upper left and lower right corner as shares of the
/// texture, and its size in pixels.
/// </summary>
internal readonly struct Patch(Texture texture, int x, int y, int width, int height)
{
    public readonly Texture Texture = texture;
    public readonly Vector2 From = new((float)x / texture.Width, (float)y / texture.Height);
    public readonly Vector2 To = new((float)(x + width) / texture.Width, (float)(y + height) / texture.Height);
    public readonly int Width = width, Height = height;

    /// <summary>So much of its width and height, around its middle.</summary>
    public Patch Middle(Vector2 share)
    {
        int left = (int)(Width * (1 - share.X) / 2), top = (int)(Height * (1 - share.Y) / 2);
        var corner = From * new Vector2(Texture.Width, Texture.Height);
        return new Patch(Texture, (int)MathF.Round(corner.X) + left, (int)MathF.Round(corner.Y) + top, Width - 2 * left, Height - 2 * top);
    }
}
