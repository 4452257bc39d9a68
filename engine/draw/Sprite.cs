using SkiaSharp;

namespace engine.draw;

/// <summary>
/// A picture with a size in units. It is drawn anew for each size in pixels it is shown with, so it is always
/// sharp. A frame around a stretchable middle is told by <see cref="Cut"/>, what lies outside of it by
/// <see cref="Shadow"/>.
/// </summary>
public sealed class Sprite
{
    private const int MostSizes = 6, LargestSide = 4096;

    // Half as large or twice as large is too rough, even on the move.
    private const float MostDifference = 0.6f;

    private readonly Action<SKCanvas, Vector2> draw;
    private readonly List<Drawing> drawings = [];
    private readonly Texture? texture;
    private int timesFreed;

    // Its drawer needs nothing that the main thread may change.
    private bool drawsAnywhere;

    /// <summary>A picture drawn by code: the canvas is as large as told, in units, whatever the pixels.</summary>
    public Sprite(string name, float width, float height, Action<SKCanvas> draw)
        : this(name, new Vector2(width, height), default, default, (canvas, pixels) =>
        {
            canvas.Scale(pixels.X / width, pixels.Y / height);
            draw(canvas);
        })
    { }

    /// <summary>A picture of a whole texture; later changes of the texture are shown, too.</summary>
    public Sprite(Texture texture)
        : this("texture", new Vector2(texture.Width, texture.Height), default, default, (canvas, pixels) => Raster.Draw(canvas, texture, pixels)) =>
        this.texture = texture;

    /// <summary>The drawer gets the size in pixels it has to fill, with the shadow around the piece.</summary>
    internal Sprite(string name, Vector2 whole, Insets shadow, Insets cut, Action<SKCanvas, Vector2> draw)
    {
        (Name, Whole, Shadow, Cut, this.draw) = (name, whole, shadow, cut, draw);
        Size = whole - shadow.Sum;
        (HasShadow, HasFrame) = (shadow != default, cut != default);
    }

    public string Name { get; }

    /// <summary>Its own size in units, without the shadow.</summary>
    public Vector2 Size { get; }

    /// <summary>How far its shadow or glow reaches beyond the rectangle it is shown in.</summary>
    public Insets Shadow { get; }

    /// <summary>The frame that keeps its size while the middle is stretched.</summary>
    public Insets Cut { get; }

    /// <summary>The texture it was made from, if any.</summary>
    public Texture? Texture => texture;

    /// <summary>The PNG or JPEG it was made from by <see cref="Packed"/>, if any.</summary>
    public byte[]? File { get; private init; }

    /// <summary>Its size with the shadow.</summary>
    internal Vector2 Whole { get; }

    internal bool HasShadow { get; }

    /// <summary>Only its middle is stretched.</summary>
    internal bool HasFrame { get; }

    /// <summary>Rises when its look changed.</summary>
    internal int Version => (texture?.Version ?? 0) + timesFreed;

    /// <summary>
    /// A PNG or JPEG that stays as it is, a tenth of its pixels in size, and is unpacked only to be drawn at
    /// a new size. Null when the file is no picture, or one too large for any memory.
    /// </summary>
    public static Sprite? Packed(byte[] file)
    {
        using var image = file.Length == 0 ? null : SKImage.FromEncodedData(file);
        if (image is not { Width: var width, Height: var height }) return null;
        if (Math.Max(width, height) > Texture.LargestSide) return null;
        return new Sprite("packed", new Vector2(width, height), default, default, (canvas, pixels) => Raster.Draw(canvas, file, pixels))
        {
            File = file,
            drawsAnywhere = true,
        };
    }

    /// <summary>Draws it as a part of another picture, from the canvas's origin.</summary>
    public void DrawOn(SKCanvas canvas, Vector2 size)
    {
        var before = canvas.Save();
        draw(canvas, size);
        canvas.RestoreToCount(before);
    }

    /// <summary>Whether a drawing still shows what the sprite looks like.</summary>
    internal bool Holds(in Drawing drawing) =>
        drawing.Version == Version && drawing.Generation == AtlasPages.Generation;

    /// <summary>
    /// Its picture at a size in pixels, drawn when it is needed first. While that size still changes, a
    /// picture of about the same size does, and while the window's does, any.
    /// </summary>
    internal Drawing Find(Vector2 pixels, bool exact)
    {
        var width = Math.Clamp((int)MathF.Ceiling(pixels.X - 0.01f), 1, LargestSide);
        var height = Math.Clamp((int)MathF.Ceiling(pixels.Y - 0.01f), 1, LargestSide);
        Drawing? best = null;
        var stretch = drawings.Count > 0 && Screen.IsResizing;
        var nearest = stretch ? float.PositiveInfinity : MostDifference;
        for (var i = drawings.Count - 1; i >= 0; i--)
        {
            var drawing = drawings[i];
            if (!Holds(drawing))
            {
                drawings.RemoveAt(i);
                continue;
            }
            if (drawing.Patch.Width == width && drawing.Patch.Height == height) return drawing;
            var far = MathF.Abs(MathF.Log2((float)drawing.Patch.Width / width)) + MathF.Abs(MathF.Log2((float)drawing.Patch.Height / height));
            if ((exact && !stretch) || far >= nearest) continue;
            (best, nearest) = (drawing, far);
        }
        return best ?? Draw(width, height);
    }

    /// <summary>Draws it at a size in pixels, without keeping the picture.</summary>
    internal void Paint(SKCanvas canvas, Vector2 pixels) => draw(canvas, pixels);

    /// <summary>Gives back the pixels of all its sizes. Whoever still shows it has it drawn anew.</summary>
    internal void Free()
    {
        foreach (var drawing in drawings)
            if (drawing.Generation == AtlasPages.Generation || !drawing.Patch.Texture.IsPage)
                AtlasPages.GiveBack(drawing.Patch);
        drawings.Clear();
        timesFreed++;
        Renderer.Looks++;
    }

    private Drawing Draw(int width, int height)
    {
        var patch = AtlasPages.Add(width, height, canvas => draw(canvas, new Vector2(width, height)), drawsAnywhere);
        if (drawings.Count == MostSizes && !AtlasPages.AreBlank) drawings.RemoveAt(0);
        var drawing = new Drawing(patch, AtlasPages.Generation, Version);
        drawings.Add(drawing);
        return drawing;
    }

    /// <summary>Its picture at one size, and what it was like then.</summary>
    internal readonly record struct Drawing(Patch Patch, int Generation, int Version);
}
