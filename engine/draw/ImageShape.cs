namespace engine.draw;

/// <summary>
/// The pieces that a picture is made of: whole, framed, tiled, with round corners, and all that only in part.
/// </summary>
internal ref struct ImageShape(Painter painter, uint color, Vector2 min, Vector2 max)
{
    private float fill = 1;
    private FillFrom from;

    public void Show(float part, FillFrom side) => (fill, from) = (part, side);

    /// <summary>One colour, with or without round corners.</summary>
    public readonly void Plain(float radius)
    {
        if (radius > 0) Round(null, AtlasPages.White, AtlasPages.White, radius);
        else Piece(null, min, max, AtlasPages.White, AtlasPages.White);
    }

    /// <summary>The picture over the rectangle; its shadow grows with it.</summary>
    public readonly void Whole(Sprite sprite, in Patch patch)
    {
        Vector2 low = min, high = max, a = patch.From, b = patch.To;
        if (sprite.HasShadow)
        {
            var grown = (max - min) / sprite.Size;
            low -= sprite.Shadow.LowerLeft * grown;
            high += sprite.Shadow.UpperRight * grown;
        }
        if (patch.Texture.IsPage)
        {
            // With the clear pixel around it, its edges are smooth also where it is
            // turned or between two pixels.
            var pixel = (high - low) / new Vector2(patch.Width, patch.Height);
            var texel = new Vector2(1f / AtlasPages.Width, 1f / AtlasPages.Height);
            (low, high, a, b) = (low - pixel, high + pixel, a - texel, b + texel);
        }
        Piece(patch.Texture, low, high, a, b);
    }

    /// <summary>Nine parts: the corners keep their size, the edges are stretched along, the middle both ways.</summary>
    public readonly void Frame(Sprite sprite, in Patch patch)
    {
        // Too small for both corners: they share the room.
        var size = max - min;
        var fit = Vector2.Min(Vector2.One, size / Vector2.Max(sprite.Cut.Sum, new Vector2(0.001f)));
        Vector2 low = min + sprite.Cut.LowerLeft * fit, high = max - sprite.Cut.UpperRight * fit;
        Vector2 outerLow = min - sprite.Shadow.LowerLeft, outerHigh = max + sprite.Shadow.UpperRight;
        ReadOnlySpan<float> xs = [outerLow.X, low.X, high.X, outerHigh.X], ys = [outerHigh.Y, high.Y, low.Y, outerLow.Y];

        Vector2 a = patch.From, b = patch.To;
        Vector2 unit = (b - a) / sprite.Whole;
        Insets shadow = sprite.Shadow, cut = sprite.Cut;
        ReadOnlySpan<float> us = [a.X, a.X + (shadow.Left + cut.Left) * unit.X, b.X - (shadow.Right + cut.Right) * unit.X, b.X];
        ReadOnlySpan<float> vs = [a.Y, a.Y + (shadow.Top + cut.Top) * unit.Y, b.Y - (shadow.Bottom + cut.Bottom) * unit.Y, b.Y];
        for (var row = 0; row < 3; row++)
            for (var column = 0; column < 3; column++)
                Piece(patch.Texture, new Vector2(xs[column], ys[row + 1]), new Vector2(xs[column + 1], ys[row]),
                    new Vector2(us[column], vs[row]), new Vector2(us[column + 1], vs[row + 1]));
    }

    /// <summary>The picture again and again, from the upper left corner.</summary>
    public readonly void Tiles(Sprite sprite, float blur)
    {
        var patch = sprite.Find(sprite.Whole * painter.PixelsPerUnit * MathF.Pow(2, -blur), false).Patch;
        Vector2 a = patch.From, b = patch.To;
        var size = sprite.Size;
        for (var top = max.Y; top > min.Y; top -= size.Y)
            for (var left = min.X; left < max.X; left += size.X)
            {
                var part = Vector2.Min(size, new Vector2(max.X - left, top - min.Y));
                Piece(patch.Texture, new Vector2(left, top - part.Y), new Vector2(left + part.X, top), a, a + (b - a) * part / size);
            }
    }

    public readonly void Round(in Patch patch, float radius) =>
        Round(patch.Texture, patch.From, patch.To, radius);

    /// <summary>A fan around the middle, and a rim one pixel wide that fades out.</summary>
    private readonly void Round(Texture? texture, Vector2 a, Vector2 b, float radius)
    {
        var size = max - min;
        radius = MathF.Min(radius, MathF.Min(size.X, size.Y) / 2);
        var soft = 0.5f / painter.PixelsPerUnit;
        var steps = Math.Clamp((int)MathF.Sqrt(radius * painter.PixelsPerUnit * 3), 2, 24);
        var middle = (min + max) / 2;
        Vector2 inner = default, outer = default;
        for (var i = 0; i <= 4 * (steps + 1); i++)
        {
            // Clockwise from the top: each corner takes a quarter of the turn.
            var corner = i / (steps + 1) % 4;
            var (sine, cosine) = MathF.SinCos(MathF.PI / 2 * (corner + (float)(i % (steps + 1)) / steps));
            var direction = new Vector2(sine, cosine);
            var centre = new Vector2(corner is 0 or 1 ? max.X - radius : min.X + radius, corner is 0 or 3 ? max.Y - radius : min.Y + radius);
            Vector2 nextInner = centre + direction * (radius - soft), nextOuter = centre + direction * (radius + soft);
            if (i > 0)
            {
                Piece(texture, a, b, middle, inner, nextInner, nextInner, color, color);
                Piece(texture, a, b, inner, outer, nextOuter, nextInner, color, 0);
            }
            (inner, outer) = (nextInner, nextOuter);
        }
    }

    private readonly void Piece(Texture? texture, Vector2 low, Vector2 high, Vector2 a, Vector2 b)
    {
        if (fill >= 1) painter.Quad(texture, low, high, a, b, color);
        else
        {
            Span<Vertex> piece =
            [
                Local(new Vector2(low.X, high.Y), a, color), Local(high, new Vector2(b.X, a.Y), color),
                Local(new Vector2(high.X, low.Y), b, color), Local(low, new Vector2(a.X, b.Y), color),
            ];
            if (high.X > low.X && high.Y > low.Y) FillCut.Add(painter, texture, piece, min, max, fill, from);
        }
    }

    /// <summary>Four corners of the rectangle's picture; the second and third may have another colour.</summary>
    private readonly void Piece(Texture? texture, Vector2 a, Vector2 b, Vector2 p, Vector2 q, Vector2 r,
        Vector2 s, uint color, uint outside)
    {
        Span<Vertex> piece = [Local(p, At(p, a, b), color), Local(q, At(q, a, b), outside), Local(r, At(r, a, b), outside),
            Local(s, At(s, a, b), color)];
        FillCut.Add(painter, texture, piece, min, max, fill, from);
    }

    private readonly Vector2 At(Vector2 point, Vector2 a, Vector2 b)
    {
        var part = Vector2.Clamp((point - min) / (max - min), Vector2.Zero, Vector2.One);
        return a + (b - a) * part with { Y = 1 - part.Y };
    }

    private static Vertex Local(Vector2 at, Vector2 uv, uint color) =>
        new() { At = new Vector3(at, 0), Uv = uv, Color = color };
}
