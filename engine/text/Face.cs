using SkiaSharp;

namespace engine.text;

/// <summary>One font file: its letters' numbers, widths and pictures.</summary>
internal sealed class Face
{
    private readonly SKTypeface typeface;
    private readonly float skew;
    private readonly Dictionary<int, GlyphSheet> sheets = [];
    private readonly Dictionary<int, float> kerning = [];
    private readonly SKFont grid;
    private int generation;

    public Face(SKTypeface typeface, bool slant)
    {
        this.typeface = typeface;
        skew = slant ? -0.2f : 0;

        // Widths are kept for a size of 1; at the font's own grid they are exact.
        grid = At(typeface.UnitsPerEm > 0 ? typeface.UnitsPerEm : 1000);
        var metrics = grid.Metrics;
        Ascent = -metrics.Ascent / grid.Size;
        Descent = metrics.Descent / grid.Size;
        Leading = metrics.Leading / grid.Size;
    }

    public SKTypeface Typeface => typeface;
    public float Ascent { get; }
    public float Descent { get; }
    public float Leading { get; }

    public ushort Glyph(int letter) => grid.GetGlyph(letter);

    public float Width(ushort glyph) => grid.MeasureText([glyph]) / grid.Size;

    /// <summary>How much nearer, or farther, the second of two letters stands, for a size of 1.</summary>
    public float Kerning(ushort first, ushort second)
    {
        var pair = first << 16 | second;
        if (kerning.TryGetValue(pair, out var value)) return value;
        var found = typeface.GetKerningPairAdjustments([first, second]);
        value = found is [var units, ..] ? (float)units / grid.Size : 0;
        kerning[pair] = value;
        return value;
    }

    /// <summary>The pictures of its letters at a size in pixels.</summary>
    public GlyphSheet Sheet(float pixels)
    {
        if (generation != AtlasPages.Generation) sheets.Clear();
        generation = AtlasPages.Generation;

        // Letters are drawn in sizes of whole 64ths.
        var key = (int)MathF.Round(pixels * 64);
        if (!sheets.TryGetValue(key, out var sheet))
            sheets[key] = sheet = new GlyphSheet(At(key / 64f), typeface.GlyphCount);
        return sheet;
    }

    /// <summary>Unhinted and placed between pixels, so a text has the same shape at every size.</summary>
    private SKFont At(float size) => new(typeface, size, 1, skew)
    {
        Subpixel = true,
        LinearMetrics = true,
        Hinting = SKFontHinting.None,
        Edging = SKFontEdging.Antialias,
    };
}
