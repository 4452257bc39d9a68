using SkiaSharp;

namespace engine.text;

/// <summary>One font file: its letters' numbers, widths and pictures.</summary>
internal sealed class Face
{
    private readonly SKTypeface typeface;
    private readonly float skew;
    private readonly Dictionary<int, GlyphSheet> sheets = [];
    private readonly Dictionary<int, float> kerning = [];
    private readonly float[] widths;
    private readonly SKFont grid;

    public Face(SKTypeface typeface, bool slant)
    {
        this.typeface = typeface;
        skew = slant ? -0.2f : 0;

        // Widths are kept for a size of 1; at the font's own grid they are exact.
        grid = At(typeface.UnitsPerEm);
        var all = new ushort[typeface.GlyphCount];
        for (var i = 0; i < all.Length; i++) all[i] = (ushort)i;
        widths = new float[all.Length];
        grid.GetGlyphWidths(all, widths, new SKRect[all.Length], null);
        for (var i = 0; i < widths.Length; i++) widths[i] /= typeface.UnitsPerEm;

        var metrics = grid.Metrics;
        Ascent = -metrics.Ascent / typeface.UnitsPerEm;
        Descent = metrics.Descent / typeface.UnitsPerEm;
        Leading = metrics.Leading / typeface.UnitsPerEm;
    }

    public SKTypeface Typeface => typeface;
    public float Ascent { get; }
    public float Descent { get; }
    public float Leading { get; }

    public ushort Glyph(int letter) => grid.GetGlyph(letter);

    public float Width(ushort glyph) => widths[glyph];

    /// <summary>How much nearer, or farther, the second of two letters stands, for a size of 1.</summary>
    public float Kerning(ushort first, ushort second)
    {
        var pair = first << 16 | second;
        if (kerning.TryGetValue(pair, out var value)) return value;
        var found = typeface.GetKerningPairAdjustments([first, second]);
        value = found is [var units, ..] ? (float)units / typeface.UnitsPerEm : 0;
        kerning[pair] = value;
        return value;
    }

    /// <summary>The pictures of its letters at a size in pixels.</summary>
    public GlyphSheet Sheet(float pixels)
    {
        // Letters are drawn in sizes of whole 64ths.
        var key = (int)MathF.Round(pixels * 64);
        if (!sheets.TryGetValue(key, out var sheet) || sheet.Generation != AtlasPages.Generation)
            sheets[key] = sheet = new GlyphSheet(At(key / 64f), widths.Length);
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
