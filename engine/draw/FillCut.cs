/*
 * Cuts a convex piece along straight lines and hands what remains to the painter as quads. A
 * straight fill takes one cut; a round one first splits the piece at its middle, then cuts one of
 * the halves again at the turning edge. The cuts work on the piece's own coordinates, and only the
 * last step passes the corners through the painter.
 */
namespace engine.draw;

/// <summary>Leaves of a piece only the part that a fill amount shows.</summary>
internal static class FillCut
{
    public static void Add(Painter painter, Texture? texture, ReadOnlySpan<Vertex> piece, Vector2 min,
        Vector2 max, float fill, FillFrom from)
    {
        if (fill >= 1)
        {
            Add(painter, texture, piece);
            return;
        }
        // From 0 to 100 at a fill of 0.25, Left keeps x up to 25 and Right keeps x from 75. Only
        // the axis that the direction below names counts.
        var edge = min + (max - min) * (from is FillFrom.Left or FillFrom.Bottom ? fill : 1 - fill);
        switch (from)
        {
            case FillFrom.Left: Half(painter, texture, piece, edge, new Vector2(-1, 0)); break;
            case FillFrom.Right: Half(painter, texture, piece, edge, new Vector2(1, 0)); break;
            case FillFrom.Bottom: Half(painter, texture, piece, edge, new Vector2(0, -1)); break;
            case FillFrom.Top: Half(painter, texture, piece, edge, new Vector2(0, 1)); break;
            case FillFrom.Round: Sector(painter, texture, piece, (min + max) / 2, fill); break;
        }
    }

    /// <summary>
    /// The right half is filled first, then the left one; in each a line through the middle is the edge.
    /// </summary>
    private static void Sector(Painter painter, Texture? texture, ReadOnlySpan<Vertex> piece,
        Vector2 middle, float fill)
    {
        var (sine, cosine) = MathF.SinCos(fill * MathF.Tau);
        // Points to the side that is kept. At 0.25 it is (0, 1), which leaves the upper right
        // quarter: the fill runs clockwise from the top.
        var edge = new Vector2(-cosine, sine);
        Span<Vertex> half = stackalloc Vertex[6];
        var right = half[..Cut(piece, half, middle, new Vector2(1, 0))];
        if (fill >= 0.5f) Add(painter, texture, right);
        else Half(painter, texture, right, middle, edge);
        if (fill <= 0.5f) return;
        // The buffer can be used again because the right half has already gone to the painter.
        Half(painter, texture, half[..Cut(piece, half, middle, new Vector2(-1, 0))], middle, edge);
    }

    private static void Half(Painter painter, Texture? texture, ReadOnlySpan<Vertex> piece, Vector2 point,
        Vector2 inwards)
    {
        Span<Vertex> left = stackalloc Vertex[8];
        Add(painter, texture, left[..Cut(piece, left, point, inwards)]);
    }

    /// <summary>What lies on one side of a line; a piece gets at most one corner more.</summary>
    private static int Cut(ReadOnlySpan<Vertex> piece, Span<Vertex> left, Vector2 point, Vector2 inwards)
    {
        var kept = 0;
        for (var i = 0; i < piece.Length; i++)
        {
            ref readonly var here = ref piece[i];
            ref readonly var next = ref piece[i + 1 == piece.Length ? 0 : i + 1];
            float a = Side(here), b = Side(next);
            // A corner exactly on the line is kept.
            if (a >= 0) left[kept++] = here;
            // The edge crosses the line here; distances 3 and -1 put the new corner at 3 / 4 of
            // the way. Differing signs keep the divisor from being zero.
            if (a >= 0 != b >= 0) left[kept++] = Vertex.Lerp(here, next, a / (a - b));
        }
        return kept;

        float Side(in Vertex corner) => Vector2.Dot(new Vector2(corner.At.X, corner.At.Y) - point, inwards);
    }

    private static void Add(Painter painter, Texture? texture, ReadOnlySpan<Vertex> corners)
    {
        Span<Vertex> piece = stackalloc Vertex[4];
        // A fan around the first corner, two triangles to a quad. Five corners give 0 1 2 3 and 0
        // 3 4 4, the repeated one making a triangle; fewer than three give nothing.
        for (var i = 1; i + 1 < corners.Length; i += 2)
        {
            Set(ref piece[0], corners[0]);
            Set(ref piece[1], corners[i]);
            Set(ref piece[2], corners[i + 1]);
            Set(ref piece[3], corners[Math.Min(i + 2, corners.Length - 1)]);
            painter.Add(texture, piece);
        }

        void Set(ref Vertex into, in Vertex local) =>
            painter.Set(ref into, new Vector2(local.At.X, local.At.Y), local.Uv, local.Color);
    }
}
