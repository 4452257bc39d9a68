using SkiaSharp;

namespace engine.draw;

/// <summary>
/// A picture in memory that the graphics card gets when it is first drawn, and again after each change.
/// </summary>
public sealed class Texture
{
    internal const int LargestSide = 8192;

    private long pressure;

    // A picture that is still to be drawn, beside the frames.
    private Lazy<Delivery>? coming;

    public Texture(int width, int height)
    {
        Data = [];
        Resize(width, height);
    }

    private Texture(int width, int height, bool isPage)
    {
        (Width, Height, IsPage, Data) = (width, height, isPage, []);
        // The collector can't see the card's memory, and would be in no hurry to give it back.
        GC.AddMemoryPressure(pressure = 4L * width * height);
    }

    public int Width { get; private set; }
    public int Height { get; private set; }

    /// <summary>Beyond its edges it begins again; else its last pixels go on.</summary>
    public bool Repeats { get; init; }

    /// <summary>
    /// With one, it is drawn from smaller copies of itself where it is shown small:
    /// above 0 softer, below 0 sharper.
    /// </summary>
    public float? MipMapBias
    {
        get;
        set
        {
            field = value;
            Changed();
        }
    }

    public bool Freed { get; private set; }

    /// <summary>Rises with each change.</summary>
    internal int Version { get; private set; }

    /// <summary>One of the shared pages, which also hold a plain white spot.</summary>
    internal bool IsPage { get; }

    /// <summary>Premultiplied RGBA, the top row first. Empty where only the card has them.</summary>
    internal byte[] Data { get; private set; }

    /// <summary>What the graphics card has yet to get of a texture without <see cref="Data"/>.</summary>
    internal Queue<Delivery> Deliveries { get; } = [];

    // What the graphics card knows of it; kept by the batch that uploaded it.
    internal ITextureStore? Store;
    internal uint Handle;
    internal bool IsDirty;

    /// <summary>Reads a PNG or JPEG. Anything else throws an <see cref="InvalidDataException"/>.</summary>
    public static Texture Read(ReadOnlySpan<byte> file)
    {
        using var image = SKImage.FromEncodedData(file) ?? throw new InvalidDataException("This is no PNG or JPEG picture.");
        // A small file can unpack to more than any memory holds.
        if (Math.Max(image.Width, image.Height) > LargestSide)
            throw new InvalidDataException($"A picture of {image.Width} x {image.Height} pixels is too large.");
        var texture = new Texture(image.Width, image.Height);
        using var surface = AtlasPages.Open(texture);
        Raster.Draw(surface.Canvas, image, new Vector2(image.Width, image.Height));
        return texture;
    }

    /// <summary>
    /// A large picture for a mesh, which holds no frame up: what the drawer asks for is noted at once, and
    /// drawn by other threads when it is first to be shown. Its pixels can't be read or changed.
    /// </summary>
    public static Texture PaintLater(int width, int height, Action<SKCanvas> draw)
    {
        var picture = Delivery.Record(width, height, draw);
        var texture = OnCardOnly(width, height);
        texture.coming = new(() =>
        {
            using (picture) return new Delivery(0, 0, width, height).Draw(canvas => canvas.DrawPicture(picture));
        });
        return texture;
    }

    /// <summary>A copy of as much of an area as lies on it, in pixels from the lower left.</summary>
    public Texture Part((int X, int Y, int Width, int Height) area)
    {
        int left = Math.Clamp(area.X, 0, Width - 1), top = Math.Clamp(Height - area.Y - area.Height, 0, Height - 1);
        var part = new Texture(Math.Clamp(area.Width, 1, Width - left), Math.Clamp(area.Height, 1, Height - top));
        var row = 4 * part.Width;
        for (var y = 0; y < part.Height; y++)
            Data.AsSpan(4 * ((top + y) * Width + left), row).CopyTo(part.Data.AsSpan(y * row));
        return part;
    }

    /// <summary>Wipes it and draws on it, in pixels from the upper left.</summary>
    public Texture Paint(Action<SKCanvas> draw)
    {
        using var surface = AtlasPages.Open(this);
        surface.Canvas.Clear();
        draw(surface.Canvas);
        Changed();
        return this;
    }

    /// <summary>All its colours, the bottom row first.</summary>
    public Color[] GetPixels() => Pixels.From(this).Colors;

    /// <summary>Writes all its colours, the bottom row first.</summary>
    public void SetPixels(Color[] colors) => new Pixels(Width, Height, colors).CopyTo(this);

    public byte[] ToPng() => Encode(SKEncodedImageFormat.Png, 100);

    /// <summary>Quality from 0 to 100.</summary>
    public byte[] ToJpeg(int quality) => Encode(SKEncodedImageFormat.Jpeg, quality);

    /// <summary>Gives it another size; it is transparent afterwards.</summary>
    public void Resize(int width, int height)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(width, 1);
        ArgumentOutOfRangeException.ThrowIfLessThan(height, 1);
        Forget();
        (Width, Height) = (width, height);
        Data = new byte[checked(width * height * 4)];
        Changed();
    }

    /// <summary>Gives its memory back at once, here and on the graphics card.</summary>
    public void Free()
    {
        Forget();
        Freed = true;
        Data = [];
        while (Deliveries.TryDequeue(out var delivery)) delivery.Dispose();
        EndPressure();
    }

    /// <summary>
    /// One that keeps no pixels of its own, but is sent them piece by piece. It lasts as long as the window.
    /// </summary>
    internal static Texture OnCardOnly(int width, int height, bool isPage = false) =>
        new(width, height, isPage);

    internal void Send(Delivery delivery)
    {
        Deliveries.Enqueue(delivery);
        Version++;
        Renderer.Looks++;
    }

    /// <summary>Has a picture of <see cref="PaintLater"/> drawn; false until that is done.</summary>
    internal bool Finish()
    {
        if (coming == null) return true;
        if (!coming.Value.Drawing.IsCompleted) return false;
        Send(coming.Value);
        coming = null;
        return true;
    }

    internal unsafe byte[] Encode(SKEncodedImageFormat format, int quality)
    {
        var info = new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        fixed (byte* data = Data)
        {
            using var image = SKImage.FromPixels(info, (nint)data, Width * 4);
            using var file = image.Encode(format, quality);
            return file.ToArray();
        }
    }

    /// <summary>The graphics card must get all of it anew.</summary>
    internal void Changed()
    {
        Version++;
        Renderer.Looks++;
        IsDirty = true;
    }

    private void Forget()
    {
        Store?.Release(Handle);
        Store = null;
        Handle = 0;
    }

    private void EndPressure()
    {
        if (pressure > 0) GC.RemoveMemoryPressure(pressure);
        pressure = 0;
    }

    ~Texture()
    {
        Store?.ReleaseLater(Handle);
        EndPressure();
    }
}
