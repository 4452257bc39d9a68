namespace engine.draw;

/// <summary>
/// A picture over the whole rectangle. One with a frame is stretched in its middle
/// only. Without a picture it is plain colour.
/// </summary>
public class Image : Graphic
{
    private Sprite? sprite;
    private string? name;
    private bool missing, tiled, keepShape, covers;
    private float fill = 1, corners, blur;
    private FillFrom fillFrom;
    private bool created;

    // What it was drawn from last.
    private Vector2 lastPixels;
    private Sprite? lastShown;
    private Sprite.Drawing last;
    private bool settled;

    public Image() => TakesClicks = true;

    public Image(string name) : this() => SpriteName = name;

    public Image(Sprite? sprite) : this() => Sprite = sprite;

    public Sprite? Sprite
    {
        get => sprite;
        set
        {
            (name, missing) = (null, false);
            Change(ref sprite, value, true);
        }
    }

    /// <summary>The picture by the name of its file. A missing one shows as a pink frame.</summary>
    public string? SpriteName
    {
        get => name ?? sprite?.Name;
        set
        {
            var found = string.IsNullOrEmpty(value) ? null : Assets.Find(value);
            Sprite = found;
            name = value;
            missing = found == null && !string.IsNullOrEmpty(value);
            if (missing && created) Report();
            if (missing) Redraw();
        }
    }

    /// <summary>Repeats the picture at its own size instead of stretching it.</summary>
    public bool Tiled
    {
        get => tiled;
        set => Change(ref tiled, value);
    }

    /// <summary>Keeps the picture's proportions: it is as large as the rectangle allows, in its middle.</summary>
    public bool KeepShape
    {
        get => keepShape;
        set => Change(ref keepShape, value);
    }

    /// <summary>
    /// Keeps the picture's proportions and fills the rectangle: what is too much is cut off on both sides.
    /// </summary>
    public bool Covers
    {
        get => covers;
        set => Change(ref covers, value);
    }

    /// <summary>The part that is shown, 0 to 1.</summary>
    public float Fill
    {
        get => fill;
        set => Change(ref fill, Math.Clamp(value, 0, 1));
    }

    public FillFrom FillFrom
    {
        get => fillFrom;
        set => Change(ref fillFrom, value);
    }

    /// <summary>Radius of its round corners; half the height or more makes a pill or a disc.</summary>
    public float Corners
    {
        get => corners;
        set => Change(ref corners, value);
    }

    /// <summary>How far it is blurred: with each 1 the picture has half as many pixels.</summary>
    public float Blur
    {
        get => blur;
        set => Change(ref blur, Math.Clamp(MathF.Round(value * 4) / 4, 0, 8));
    }

    public override Vector2 Wish => sprite?.Size ?? default;

    internal override int LooksVersion => sprite?.Version ?? 0;

    public override void Draw(Painter painter)
    {
        if (Color.A <= 0 || fill <= 0) return;
        var rect = Rect;
        Vector2 min = rect.Min, max = min + rect.Size;
        if (max.X <= min.X || max.Y <= min.Y) return;
        var shown = missing ? Assets.Missing : sprite;
        if (keepShape && shown != null) Shrink(shown.Size, ref min, ref max);

        var shape = new ImageShape(painter, Color.Packed(painter.Alpha), min, max);
        shape.Show(fill, fillFrom);
        if (shown == null) shape.Plain(corners);
        else if (tiled) shape.Tiles(shown, blur);
        else if (corners > 0) shape.Round(Pick(painter, shown, max - min), corners);
        else if (shown.HasFrame) shape.Frame(shown, Pick(painter, shown, shown.Size));
        else shape.Whole(shown, Pick(painter, shown, max - min));
    }

    protected override void OnCreated()
    {
        created = true;
        if (missing) Report();
    }

    /// <summary>
    /// The picture at the size the piece has; while that changes from frame to frame, at about that size.
    /// </summary>
    private Patch Pick(Painter painter, Sprite shown, Vector2 size)
    {
        if (!covers) return PickWhole(painter, shown, size);
        var whole = shown.Size * MathF.Max(size.X / shown.Size.X, size.Y / shown.Size.Y);
        return PickWhole(painter, shown, whole).Middle(size / whole);
    }

    private Patch PickWhole(Painter painter, Sprite shown, Vector2 size)
    {
        var pixels = size * painter.PixelsPerUnit;
        if (shown.HasShadow) pixels *= shown.Whole / shown.Size;
        if (blur > 0) pixels *= MathF.Pow(2, -blur);
        if (settled && pixels == lastPixels && shown == lastShown && shown.Holds(last)) return last.Patch;

        settled = lastPixels == default || Vector2.DistanceSquared(pixels, lastPixels) < 0.01f;
        painter.Unsettled |= !settled;
        (lastPixels, lastShown, last) = (pixels, shown, shown.Find(pixels, settled));
        return last.Patch;
    }

    private void Report() => Assets.TellMissing(name!, " for " + Node.Path);

    private static void Shrink(Vector2 size, ref Vector2 min, ref Vector2 max)
    {
        var room = max - min;
        var spare = (room - size * MathF.Min(room.X / size.X, room.Y / size.Y)) / 2;
        min += spare;
        max -= spare;
    }
}
