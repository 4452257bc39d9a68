namespace engine.text;

/// <summary>A letter in the file that has it; its width is for a size of 1. Without a file it is not seen.</summary>
internal readonly struct Letter(Face? face, ushort glyph, float width)
{
    public readonly bool Known = true;
    public readonly Face? Face = face;
    public readonly ushort Glyph = glyph;
    public readonly float Width = width;

    /// <summary>What its distance from the letter before differs from that one's width.</summary>
    public float After(Letter before) =>
        Face != null && before.Face == Face ? Face.Kerning(before.Glyph, Glyph) : 0;
}
