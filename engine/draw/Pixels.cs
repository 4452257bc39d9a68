namespace engine.draw;

/// <summary>A picture as plain colours, row by row, the bottom row first.</summary>
public sealed class Pixels
{
    public Pixels(int width, int height) : this(width, height, new Color[checked(width * height)]) { }

    public Pixels(int width, int height, Color[] colors)
    {
        if (width < 1 || height < 1 || colors.Length != width * height)
            throw new ArgumentException($"{colors.Length} colours don't make a picture of {width} x {height}.");
        (Width, Height, Colors) = (width, height, colors);
    }

    public int Width { get; }
    public int Height { get; }

    /// <summary>The colour at x, y has the index x + y * Width.</summary>
    public Color[] Colors { get; }

    public Color this[int x, int y]
    {
        get => Colors[x + y * Width];
        set => Colors[x + y * Width] = value;
    }

    public static Pixels From(Texture texture)
    {
        var pixels = new Pixels(texture.Width, texture.Height);
        for (var y = 0; y < texture.Height; y++)
            for (var x = 0; x < texture.Width; x++)
                pixels[x, y] = Straight(texture.Data.AsSpan(((texture.Height - 1 - y) * texture.Width + x) * 4, 4));
        return pixels;
    }

    public Texture ToTexture()
    {
        var texture = new Texture(Width, Height);
        CopyTo(texture);
        return texture;
    }

    /// <summary>Writes them into a texture, which takes their size.</summary>
    public void CopyTo(Texture texture)
    {
        if (texture.Width != Width || texture.Height != Height) texture.Resize(Width, Height);
        for (var y = 0; y < Height; y++)
            for (var x = 0; x < Width; x++)
                BitConverter.TryWriteBytes(texture.Data.AsSpan(((Height - 1 - y) * Width + x) * 4, 4), this[x, y].Packed(1));
        texture.Changed();
    }

    private static Color Straight(ReadOnlySpan<byte> premultiplied)
    {
        if (premultiplied[3] == 0) return Color.Clear;
        float alpha = premultiplied[3];
        return new Color(premultiplied[0] / alpha, premultiplied[1] / alpha, premultiplied[2] / alpha, alpha / 255);
    }
}
