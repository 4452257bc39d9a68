namespace engine.text;

/// <summary>
/// Puts a line's letters on the screen: on whole pixels vertically, and on quarters of them along the line.
/// </summary>
internal ref struct GlyphPen(Painter painter, float pixels, float unitsPerPixel, bool exact)
{
    private readonly bool snap = exact && painter.IsUpright;
    private Face? face;
    private GlyphSheet? sheet;
    private float x, y, perUnit;

    /// <summary>The begin of a base line, seen from the pivot.</summary>
    public void Start(float left, float baseLine)
    {
        (x, y) = (left, baseLine);
        if (!snap) return;
        (x, y) = painter.ToPixels(left, baseLine);
        y = MathF.Ceiling(y - 0.5f);
        perUnit = painter.PixelsPerUnit;
    }

    public void Write(in Letter letter, float at, uint color)
    {
        if (letter.Face != face)
        {
            face = letter.Face;
            sheet = face!.Sheet(pixels);
        }
        if (snap)
        {
            var place = (int)MathF.Floor((x + at * perUnit) * GlyphSheet.Places + 0.5f);
            ref readonly var glyph = ref sheet!.Get(letter.Glyph, place & GlyphSheet.Places - 1);
            if (glyph.Empty) return;
            painter.Pixels(glyph.Patch, (place >> 2) + glyph.Left, y - glyph.Top, Ink(glyph, color));
        }
        else
        {
            ref readonly var glyph = ref sheet!.Get(letter.Glyph, 0);
            if (glyph.Empty) return;
            var corner = new Vector2(x + at + glyph.Left * unitsPerPixel, y - glyph.Top * unitsPerPixel);
            var reach = new Vector2(glyph.Patch.Width, glyph.Patch.Height) * unitsPerPixel;
            painter.Patch(glyph.Patch, corner with { Y = corner.Y - reach.Y }, corner with { X = corner.X + reach.X }, Ink(glyph, color));
        }
    }

    // A letter with colours of its own takes only the opacity of the text.
    private static uint Ink(in Glyph glyph, uint color) =>
        glyph.IsColoured ? (color >> 24) * 0x01010101 : color;
}
