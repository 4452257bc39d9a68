using System.Runtime.CompilerServices;

namespace engine.draw;

/// <summary>Takes the pieces that a graphic is drawn from. Points are seen from the pivot of its rectangle.</summary>
public sealed class Painter
{
    private const int MostCutCorners = 8;

    private readonly Vertex[] cutFrom = new Vertex[MostCutCorners], cutTo = new Vertex[MostCutCorners];
    private Matrix4x4 world = Matrix4x4.Identity;
    private Vector3 eye;
    private float screenScale = 1;
    private Cut cut;
    private bool isCut;
    private int firstRun;

    /// <summary>Common opacity of the groups around it.</summary>
    public float Alpha { get; private set; } = 1;

    /// <summary>
    /// The object stands upright in the plane of the screen, so its pieces can fall exactly on the pixels.
    /// </summary>
    public bool IsFlat { get; private set; }

    /// <summary>Pixels of the screen for each unit of the object.</summary>
    public float PixelsPerUnit { get; private set; }

    internal Pieces Pieces { get; private set; } = new();

    /// <summary>
    /// Set by a graphic that has been drawn roughly because it moves: it is drawn again in the next frame.
    /// </summary>
    internal bool Unsettled
    {
        get;
        set
        {
            field = value;
            LeftUnsettled |= value;
        }
    }

    /// <summary>What is drawn depends on where on the screen the object stands: it can't just be moved on.</summary>
    internal bool IsBound { get; private set; }

    /// <summary>Whether any graphic of this picture has to be drawn again.</summary>
    internal bool LeftUnsettled { get; private set; }

    /// <summary>Begins a new picture.</summary>
    internal void Begin(Pieces pieces)
    {
        LeftUnsettled = false;
        Pieces = pieces;
        pieces.Clear();
        (eye, screenScale) = (Screen.Eye, Screen.PixelsPerUnit);
    }

    /// <summary>Begins another graphic.</summary>
    internal void Begin(in Matrix4x4 world, float alpha, Mask? mask)
    {
        this.world = world;
        isCut = IsBound = mask != null;
        if (isCut) cut = mask!.Seen;
        Alpha = alpha;
        Unsettled = false;
        firstRun = Pieces.RunCount;
        IsFlat = world is { M12: 0, M21: 0, M13: 0, M23: 0, M43: 0, M11: > 0, M22: > 0 };
        PixelsPerUnit = screenScale * (IsFlat ? world.M22 : LargestScale(world));
    }

    /// <summary>A rectangle of one colour.</summary>
    public void Fill(Vector2 min, Vector2 max, Color color) =>
        Quad(null, min, max, AtlasPages.White, AtlasPages.White, color.Packed(Alpha));

    /// <summary>Four corners in a row around a piece. Without a texture it is plain colour.</summary>
    public void Quad(Texture? texture, in Corner a, in Corner b, in Corner c, in Corner d)
    {
        Span<Vertex> piece = stackalloc Vertex[4];
        Set(ref piece[0], texture, a);
        Set(ref piece[1], texture, b);
        Set(ref piece[2], texture, c);
        Set(ref piece[3], texture, d);
        Add(texture, piece);
    }

    public void Triangle(Texture? texture, in Corner a, in Corner b, in Corner c) =>
        Quad(texture, a, b, c, c);

    /// <summary>A shape without dents, its corners in a row around it; the edges are smooth.</summary>
    public void Polygon(ReadOnlySpan<Vector2> outline, Color color)
    {
        var middle = Vector2.Zero;
        foreach (var point in outline) middle += point / outline.Length;
        var soft = 0.5f / PixelsPerUnit;
        var clear = color.WithAlpha(0);
        for (var i = 0; i < outline.Length; i++)
        {
            Vector2 here = outline[i], next = outline[(i + 1) % outline.Length];
            Vector2 outHere = Vector2.Normalize(here - middle) * soft, outNext = Vector2.Normalize(next - middle) * soft;
            Triangle(null, new(middle, color), new(here - outHere, color), new(next - outNext, color));
            Quad(null, new(here - outHere, color), new(here + outHere, clear), new(next + outNext, clear), new(next - outNext, color));
        }
    }

    /// <summary>The whole of a patch over a rectangle.</summary>
    internal void Patch(in Patch patch, Vector2 min, Vector2 max, uint color) =>
        Quad(patch.Texture, min, max, patch.From, patch.To, color);

    /// <summary>Flat, and grown alike to both sides.</summary>
    internal bool IsUpright => IsFlat && MathF.Abs(world.M11 - world.M22) < 0.0001f * world.M22;

    /// <summary>Where a point of the object lies on the screen, in pixels from the lower left.</summary>
    internal (float X, float Y) ToPixels(float x, float y)
    {
        IsBound = true;
        return ((x * world.M11 + world.M41) * screenScale, (y * world.M22 + world.M42) * screenScale);
    }

    /// <summary>A patch pixel by pixel; left and top are counted from the lower left of the screen.</summary>
    internal void Pixels(in Patch patch, float left, float top, uint color)
    {
        var scale = 1 / screenScale;
        float x = left * scale, y = top * scale, right = (left + patch.Width) * scale, bottom = (top - patch.Height) * scale;
        Span<Vertex> piece = isCut ? stackalloc Vertex[4] : Pieces.Add(patch.Texture, firstRun);
        piece[0] = new Vertex { At = new Vector3(x, y, 0), Uv = patch.From, Color = color };
        piece[1] = new Vertex { At = new Vector3(right, y, 0), Uv = new Vector2(patch.To.X, patch.From.Y), Color = color };
        piece[2] = new Vertex { At = new Vector3(right, bottom, 0), Uv = patch.To, Color = color };
        piece[3] = new Vertex { At = new Vector3(x, bottom, 0), Uv = new Vector2(patch.From.X, patch.To.Y), Color = color };
        if (isCut) AddCut(patch.Texture, piece);
    }

    /// <summary>An upright rectangle; <paramref name="from"/> is the upper left corner in the texture.</summary>
    internal void Quad(Texture? texture, Vector2 min, Vector2 max, Vector2 from, Vector2 to, uint color)
    {
        if (min.X >= max.X || min.Y >= max.Y) return;
        Span<Vertex> piece = isCut ? stackalloc Vertex[4] : Pieces.Add(texture, firstRun);
        Set(ref piece[0], new Vector2(min.X, max.Y), from, color);
        Set(ref piece[1], max, new Vector2(to.X, from.Y), color);
        Set(ref piece[2], new Vector2(max.X, min.Y), to, color);
        Set(ref piece[3], min, new Vector2(from.X, to.Y), color);
        if (isCut) AddCut(texture, piece);
    }

    /// <summary>A piece whose corners are in the world already.</summary>
    internal void Add(Texture? texture, ReadOnlySpan<Vertex> piece)
    {
        if (isCut) AddCut(texture, piece);
        else piece.CopyTo(Pieces.Add(texture, firstRun));
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal void Set(ref Vertex vertex, Vector2 at, Vector2 uv, uint color)
    {
        vertex.At = IsFlat
            ? new Vector3(at.X * world.M11 + world.M41, at.Y * world.M22 + world.M42, 0)
            : Vector3.Transform(new Vector3(at, 0), world);
        vertex.Uv = uv;
        vertex.Color = color;
    }

    private void Set(ref Vertex vertex, Texture? texture, in Corner corner) =>
        Set(ref vertex, corner.At, texture == null ? AtlasPages.White : corner.Uv, corner.Color.Packed(Alpha));

    /// <summary>Cuts the piece at each edge in turn; what is left has up to eight corners.</summary>
    private void AddCut(Texture? texture, ReadOnlySpan<Vertex> piece)
    {
        Span<Vertex> from = cutFrom, to = cutTo;
        piece.CopyTo(from);
        var count = piece.Length;
        for (var edge = 0; edge < 4 && count > 0; edge++)
        {
            var kept = 0;
            var crossed = false;
            for (var i = 0; i < count; i++)
            {
                ref var here = ref from[i];
                ref var next = ref from[i + 1 == count ? 0 : i + 1];
                float a = cut.Inside(edge, here.At, eye), b = cut.Inside(edge, next.At, eye);
                if (a >= 0) to[kept++] = here;
                if (a >= 0 == b >= 0) continue;
                to[kept++] = Vertex.Lerp(here, next, a / (a - b));
                crossed = true;
            }
            if (!crossed && kept == count) continue;
            count = kept;
            var other = from;
            from = to;
            to = other;
        }
        for (var i = 1; i + 1 < count; i += 2)
        {
            var out4 = Pieces.Add(texture, firstRun);
            out4[0] = from[0];
            out4[1] = from[i];
            out4[2] = from[i + 1];
            out4[3] = from[Math.Min(i + 2, count - 1)];
        }
    }

    private static float LargestScale(in Matrix4x4 m) => MathF.Sqrt(MathF.Max(
        m.M11 * m.M11 + m.M12 * m.M12 + m.M13 * m.M13,
        m.M21 * m.M21 + m.M22 * m.M22 + m.M23 * m.M23));
}
