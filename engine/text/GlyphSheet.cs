using System.Runtime.InteropServices;
using SkiaSharp;

namespace engine.text;

/// <summary>
/// The pictures of a font's letters at one size. Each is kept as seen from up to four places between two
/// pixels, which is just as finely as Skia itself places letters.
/// </summary>
internal sealed class GlyphSheet(SKFont font, int count)
{
    public const int Places = 4;

    /// <summary>Width of the empty box for a size of 1, with its room.</summary>
    public const float BoxWidth = 0.6f;

    private const int Block = 32;

    private static readonly SKPaint white = new() { Color = SKColors.White, IsAntialias = true };
    private static readonly SKPaint line = new() { Color = SKColors.White, IsAntialias = true, Style = SKPaintStyle.Stroke };

    // In blocks that are made when needed: a font may have fifty thousand letters. They hold where in the
    // list a letter is, counted from 1: of most blocks only a few letters are ever shown.
    private readonly int[]?[] blocks = new int[count / Block + 1][];
    private readonly List<Glyph> made = [];

    public float Size => font.Size;

    public ref readonly Glyph Get(ushort glyph, int place)
    {
        var block = blocks[glyph / Block] ??= new int[Block * Places];
        ref var number = ref block[glyph % Block * Places + place];
        if (number == 0)
        {
            made.Add(Make(glyph, place));
            number = made.Count;
        }
        return ref CollectionsMarshal.AsSpan(made)[number - 1];
    }

    private Glyph Make(ushort glyph, int place)
    {
        if (glyph == 0) return MakeBox();

        Span<float> width = [0];
        Span<SKRect> bounds = [default];
        font.GetGlyphWidths([glyph], width, bounds, null);
        if (bounds[0].IsEmpty) return default;

        var shift = (float)place / Places;
        var left = (int)MathF.Floor(bounds[0].Left + shift) - 1;
        var top = (int)MathF.Floor(bounds[0].Top) - 1;
        var right = (int)MathF.Ceiling(bounds[0].Right + shift) + 1;
        var bottom = (int)MathF.Ceiling(bounds[0].Bottom) + 1;

        // Drawn as a text, light letters would come out fatter than they are.
        using var path = font.GetGlyphPath(glyph);
        if (path is not { IsEmpty: false }) return MakeColoured(glyph, left, top, right - left, bottom - top);
        path.Transform(SKMatrix.CreateTranslation(shift - left, -top));
        var patch = AtlasPages.Add(right - left, bottom - top, canvas => canvas.DrawPath(path, white));
        return new Glyph { Patch = patch, Left = left, Top = top };
    }

    /// <summary>An emoji has no outline: it is a picture of its own.</summary>
    private Glyph MakeColoured(ushort glyph, int left, int top, int width, int height)
    {
        using var builder = new SKTextBlobBuilder();
        builder.AddRun([glyph], font);
        using var text = builder.Build();
        var patch = AtlasPages.Add(width, height, canvas => canvas.DrawText(text, -left, -top, white));
        return new Glyph { IsColoured = true, Patch = patch, Left = left, Top = top };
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
        return new Glyph { Patch = patch, Left = 0, Top = -height };
    }
}

/// <summary>A letter's picture and where its upper left corner lies, in pixels right of and below the pen.</summary>
internal struct Glyph
{
    public bool IsColoured;
    public Patch Patch;
    public int Left, Top;

    public readonly bool Empty => Patch.Width == 0;
}
