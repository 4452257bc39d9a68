/*
 * Shows how labels treat fonts, sizes, colours, wrapping, alignment and transforms, in three
 * columns. Build does all the work by calling static helpers that each return a ready label or
 * node. Nothing is stored and nothing changes afterwards.
 */
using static gallery.Parts;

namespace gallery.pages;

/// <summary>Fonts, sizes, colours, lines and alignment of texts.</summary>
public sealed class TextPage : Component
{
    private const string Verse = "Árvíztűrő tükörfúrógép: the quick brown fox jumps over the lazy dog, and 1,234,567 chips ride on it.";

    protected override void Build() => Compose(Sheet(30,
        Column(22,
            Section("Titles", [.. new[] { 46f, 34, 27, 22 }.Select(size => (Node)Styled($"Kerti éjszaka {size}", FontName.Title, size, Ivory))]),
            Section("Amounts", [.. new[] { 46f, 34, 26, 21 }.Select(size => (Node)Styled("12,345,678 ♠♥♦♣", FontName.Amount, size, Brass))]),
            Section("A letter in no font", Line("Before 中 after", 18)))
            .Align(Edge.TopLeft).Size(300, 0),
        Column(22,
            Section("Text",
                Line("Bold 18: Főnyeremény", 18, true), Line("Plain 16: Asztalhoz ülök"),
                new Label("Italic 16: csak nézelődöm") { Italic = true, Size = 16, Color = Second }.Loosely(),
                Caption("Plain 14: a caption, ő ű Ő Ű")),
            Section("Coloured parts", Marked(300)),
            Section("Lines", Paragraph(1), Paragraph(1.4f)))
            .Align(Edge.TopLeft).Size(300, 0),
        Column(22,
            Section("Alignment", Grid(3, 92, 64, 8, [.. Enum.GetValues<Edge>().Select(Aligned)]).Size(292, 208)),
            Section("Turned and grown", Box(Turned()).Size(292, 150)))
            .Align(Edge.TopLeft).Size(292, 0)));

    /// <summary>
    /// Only small titles are bold: of the four title sizes, just 22 is below 24.
    /// </summary>
    private static Label Styled(string text, FontName font, float size, Color color) =>
        new Label(text) { Font = font, Size = size, Color = color, Bold = font == FontName.Title && size < 24 }.Loosely();

    /// <summary>
    /// Colours nest: after each red suit the text returns to the white around it, not to the
    /// label's own colour. Markup is on for the whole label, so text from a player has to go
    /// through Markup.Plain, or its tags would be obeyed instead of shown.
    /// </summary>
    private static Label Marked(float width) => new Label($"""
        <color=#8FD0A4>Wren</color> wins <color=#EBCB85>1,250</color> with <color=white>A<color=#FF9C8C>♥</color> K<color=#FF9C8C>♦</color></color>.
        {Markup.Plain("<color=red>A player's own text stays as typed.</color>")}
        """)
    { Markup = true, Wrap = true, Size = 16, Color = Second }.Size(width, 0);

    private static Label Paragraph(float spacing) =>
        new Label(Verse) { Wrap = true, Size = 16, LineSpacing = spacing, Color = Second }.Size(300, 0);

    /// <summary>
    /// Two lines of unequal length make the alignment visible inside the block as well as within
    /// the field.
    /// </summary>
    private static Node Aligned(Edge edge) =>
        Picture("field-rest", new Label("Két\nsor") { Size = 14, Align = edge, Color = Ivory }.Stretch(8, 4, 8, 4)).Size(92, 64);

    private static Node Turned()
    {
        var text = new Label("Lapjárás") { Font = FontName.Title, Size = 30, Color = Brass, Align = Edge.Centre }.Size(140, 40).At(Edge.Left, 10);
        text.Node.Rotation = Pose.FromEuler(0, 0, 12);
        var grown = new Label("Lapjárás") { Font = FontName.Title, Size = 20, Color = Brass, Align = Edge.Centre }.Size(70, 30).At(Edge.Right, 40);
        // Scale enlarges what is drawn, not the size given for layout: 70 by 30 appears as 140 by
        // 60, and the letters of size 20 look like 40.
        grown.Node.Scale = new Vector3(2, 2, 1);
        return Box(text, grown).Stretch();
    }
}
