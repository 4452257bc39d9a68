using SkiaSharp;

namespace engine.text;

/// <summary>
/// The pictures of a font's letters at one size. Each is kept as seen from up to four places between two pixels,
/// which is just as finely as Skia itself places letters.
/// </summary>
internal sealed class GlyphSheet(SKFont font, int count)
{
    public const int Places = 4;

    /// <summary>Width of the empty box for a size of 1, with its room.</summary>
    public const float BoxWidth = 0.6f;

    private static readonly SKPaint white = new() { Color = SKColors.White, IsAntialias = true };
    private static readonly SKPaint line = new() { Color = SKColors.White, IsAntialias = true, Style = SKPaintStyle.Stroke };

    private readonly Glyph[] glyphs = new Glyph[count * Places];

    public int Generation { get; } = AtlasPages.Generation;

    public float Size => font.Size;

    public ref readonly Glyph Get(ushort glyph, int place)
    {
        ref var found = ref glyphs[glyph * Places + place];
        if (!found.Made) found = Make(glyph, place);
        return ref found;
    }

    private Glyph Make(ushort glyph, int place)
    {
        if (glyph == 0) return MakeBox();

        Span<float> width = [0];
        Span<SKRect> bounds = [default];
        font.GetGlyphWidths([glyph], width, bounds, null);
        if (bounds[0].IsEmpty) return new Glyph { Made = true };

        var shift = (float)place / Places;
        var left = (int)MathF.Floor(bounds[0].Left + shift) - 1;
        var top = (int)MathF.Floor(bounds[0].Top) - 1;
        var right = (int)MathF.Ceiling(bounds[0].Right + shift) + 1;
        var bottom = (int)MathF.Ceiling(bounds[0].Bottom) + 1;

        // Drawn as a text, light letters would come out fatter than they are.
        using var path = font.GetGlyphPath(glyph);
        path.Transform(SKMatrix.CreateTranslation(shift - left, -top));
        var patch = AtlasPages.Add(right - left, bottom - top, canvas => canvas.DrawPath(path, white));
        return new Glyph { Made = true, Patch = patch, Left = left, Top = top };
    }

    private Glyph MakeBox()
    {
        int width = (int)MathF.Ceiling(Size * BoxWidth), height = (int)MathF.Ceiling(Size * 0.72f);
        var thick = MathF.Max(1, MathF.Round(Size / 16));
        var edge = MathF.Round(Size * 0.08f) + thick / 2;
        var patch = AtlasPages.Add(width, height, canvas =>
        {
            line.StrokeWidth = thick;
            canvas.DrawRect(edge, thick / 2, width - 2 * edge, height - thick, line);
        });
        return new Glyph { Made = true, Patch = patch, Left = 0, Top = -height };
    }
}

/// <summary>A letter's picture and where its upper left corner lies, in pixels right of and below the pen.</summary>
internal struct Glyph
{
    public bool Made;
    public Patch Patch;
    public int Left, Top;

    public readonly bool Empty => Patch.Width == 0;
}
