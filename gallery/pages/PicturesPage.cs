/*
 * Shows samples of what an image can do in three columns: scaling, tiling, partial fill, round
 * corners, blur, masking, fading and tinting. Build calls the small static helpers while it
 * composes the tree, and most return a finished node for their section. Rosette differs: it
 * registers a drawing under a name and returns that name for Picture to look up. The page keeps no
 * fields and handles no events, so a sample can be changed without touching its neighbours.
 */
using static gallery.Parts;

namespace gallery.pages;

/// <summary>All ways to show a picture.</summary>
public sealed class PicturesPage : Component
{
    protected override void Build() => Compose(Sheet(32,
        Column(18,
            Section("One drawing, any size", Row(12, Icon(16), Icon(24), Icon(38), Icon(64), Icon(96)).Loosely()),
            Section("Frames keep their corners", Row(14,
                Picture("button-brass-rest").Size(60, 48), Picture("button-brass-rest").Size(160, 48),
                Picture("button-brass-rest").Size(50, 90)).Loosely()),
            Section("Plate with its shadow", Picture("plate").Size(280, 130)),
            Section("Tiled", new Image("icons/blossom") { Tiled = true, Color = Second }.Size(288, 48)))
            .Align(Edge.TopLeft).Size(300, 0),
        Column(18,
            Section("Shown in part", Row(12, Part(FillFrom.Left), Part(FillFrom.Bottom), Part(FillFrom.Round)).Loosely(),
                new Image { Color = Brass, Corners = 6, Fill = 0.62f }.Size(288, 12)),
            Section("Round corners", Row(12, Face("01", 0), Face("02", 12), Face("04", 24), Face("05", 100)).Loosely()),
            Section("Blurred", Row(12, Blurred(0), Blurred(1), Blurred(2), Blurred(3)).Loosely()),
            Section("A part of a texture", Row(12, Raw(Vector2.Zero, Vector2.One), Raw(new Vector2(0.25f), new Vector2(0.5f))).Loosely()))
            .Align(Edge.TopLeft).Size(300, 0),
        Column(18,
            Section("Cut by a mask", Masked()),
            Section("Faded together", Row(14, Faded(1), Faded(0.5f), Faded(0.2f)).Loosely()),
            Section("Drawn by code", Row(14, Picture(Rosette(6)).Size(72, 72), Picture(Rosette(11)).Size(72, 72)).Loosely()),
            Section("Tinted", Row(10, [.. new[] { "6F929B", "A12B38", "2A6FA3", "2F7F5B", "C0702F" }.Select(Chip)]).Loosely()))
            .Align(Edge.TopLeft).Size(280, 0)));

    private static Node Icon(float size) => new Image("icons/trophy") { Color = Ivory }.Size(size, size);

    private static Node Part(FillFrom from) =>
        new Image("chips/top-500") { Fill = 0.7f, FillFrom = from }.Size(84, 84);

    private static Node Face(string name, float corners) =>
        new Image("faces/" + name) { Corners = corners }.Size(62, 62);

    private static Node Blurred(float blur) => new Image("slots/night-garden/d") { Blur = blur }.Size(62, 62);

    private static Node Raw(Vector2 from, Vector2 size)
    {
        var pixels = new Pixels(64, 64);
        // The pixels lie row by row, 64 to a row, so i / 8 changes parity every 8 columns and i /
        // 512 every 8 rows: together they make a checkerboard of 8 by 8 squares. Pixel 8 gives 1 +
        // 0, odd, a blend; pixel 520 gives 65 + 1, even, brass.
        for (var i = 0; i < pixels.Colors.Length; i++)
            pixels.Colors[i] = (i / 8 + i / 512) % 2 == 0 ? Brass : new Color(i % 64 / 64f, 0.3f, i / 4096f);
        // Position and size are fractions of the texture: 0.25 with 0.5 takes the middle 32 of 64
        // pixels each way.
        return new RawImage { Texture = pixels.ToTexture(), UvPosition = from, UvSize = size }.Size(84, 84);
    }

    private static Node Masked()
    {
        // Cards 70 wide stand 62 apart, so neighbours overlap by 8. The first starts at -20 and
        // the last ends at 228 + 70 = 298, past the frame's 270, which gives the mask something to
        // cut at both ends.
        var frame = Picture("tabs-well", [.. Enumerable.Range(0, 5).Select(i =>
            (Node)new Image("cards/two-colour/" + $"{i % 4}{"a3dce"[i]}").Size(70, 98).At(Edge.Left, i * 62 - 20, i % 2 * 30 - 15))]).Size(270, 110);
        frame.Node.Add(new Mask());
        return frame;
    }

    private static Node Faded(float alpha)
    {
        var box = Picture("button-slate-rest", Picture("icons/star").Size(24, 24)).Size(72, 48);
        // The group sits on the box's own node, so one alpha covers the button and the star inside
        // it as a whole.
        box.Node.Add(new Group { Alpha = alpha });
        return box;
    }

    private static Node Chip(string color) =>
        new Image { Color = Color.Hex(color), Corners = 100 }.Size(40, 40);

    private static string Rosette(int petals)
    {
        var name = $"rosette-{petals}";
        // The petal count is part of the name, which keeps the drawings for 6 and 11 petals apart.
        Assets.Draw(name, 100, 100, canvas =>
        {
            using var paint = new SkiaSharp.SKPaint
            {
                Color = new SkiaSharp.SKColor(0xFFD9B160),
                Style = SkiaSharp.SKPaintStyle.Stroke,
                StrokeWidth = 3,
                IsAntialias = true
            };
            canvas.Translate(50, 50);
            for (var i = 0; i < petals; i++)
            {
                // Rotations add up on the canvas, so each petal is drawn by the same call: 6
                // petals turn it by 60 degrees each time. The origin must already be in the
                // middle, or the petals would circle the corner. An oval reaches 24 + 22 = 46 from
                // there, within the 50 available.
                canvas.RotateDegrees(360f / petals);
                canvas.DrawOval(0, -24, 12, 22, paint);
            }
        });
        return name;
    }
}
