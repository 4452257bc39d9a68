using SkiaSharp;

namespace engine.draw;

/// <summary>
/// A picture with a size in units. It is drawn anew for each size in pixels it is shown with, so it is always sharp.
/// A frame around a stretchable middle is told by <see cref="Cut"/>, what lies outside of it by <see cref="Shadow"/>.
/// </summary>
public sealed class Sprite
{
    private const int MostSizes = 6;

    private readonly Action<SKCanvas, Vector2> draw;
    private readonly List<Shown> sizes = [];
    private readonly Texture? texture;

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

    internal Vector2 Whole { get; }

    /// <summary>Rises when its look changed.</summary>
    internal int Version => texture?.Version ?? 0;

    /// <summary>
    /// Its picture at a size in pixels, drawn when it is needed first. While that size still changes, a picture of about
    /// the same size does.
    /// </summary>
    internal Patch Patch(Vector2 pixels, bool exact)
    {
        var width = Math.Clamp((int)MathF.Ceiling(pixels.X - 0.01f), 1, 4096);
        var height = Math.Clamp((int)MathF.Ceiling(pixels.Y - 0.01f), 1, 4096);
        return Find(width, height, exact) ?? Add(width, height);
    }

    private Patch Add(int width, int height)
    {
        var patch = AtlasPages.Add(width, height, canvas => draw(canvas, new Vector2(width, height)));
        if (sizes.Count == MostSizes) sizes.RemoveAt(0);
        sizes.Add(new Shown(patch, patch.Texture.IsPage ? AtlasPages.Generation : -1, Version));
        return patch;
    }

    private Patch? Find(int width, int height, bool exact)
    {
        Patch? best = null;
        var nearest = 0.6f;
        for (var i = sizes.Count - 1; i >= 0; i--)
        {
            var (patch, generation, version) = sizes[i];
            if (version != Version || (generation >= 0 && generation != AtlasPages.Generation))
            {
                sizes.RemoveAt(i);
                continue;
            }
            if (patch.Width == width && patch.Height == height) return patch;
            var far = MathF.Abs(MathF.Log2((float)patch.Width / width)) + MathF.Abs(MathF.Log2((float)patch.Height / height));
            if (exact || far >= nearest) continue;
            (best, nearest) = (patch, far);
        }
        return best;
    }

    private readonly record struct Shown(Patch Patch, int Generation, int Version);
}
