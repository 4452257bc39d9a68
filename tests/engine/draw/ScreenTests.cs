/*
 * Reads back the pixels of real windows and compares them with known colours, with a text drawn by
 * Skia alone, or with a second capture. Show serves the tests of a single graphic: it opens a
 * window, draws and returns the pixels. The others keep their own App, because they need several
 * pictures or captures of one window. All of it runs on the display thread.
 */
using SkiaSharp;

namespace tests.engine.draw;

/// <summary>Looks at what really appears in a window.</summary>
public sealed class ScreenTests
{
    [DisplayFact]
    public void A_flat_picture_falls_exactly_on_the_pixels()
    {
        var texture = new Texture(40, 30);
        // The fixed seed gives the same colours in each run.
        var random = new Random(1);
        texture.SetPixels(
            [.. Enumerable.Range(0, 1200).Select(_ => new Color(random.Next(256) / 255f, random.Next(256) / 255f, random.Next(256) / 255f))]);
        // Whole numbers for the place and the texture's own size, so each of its pixels should
        // fall on just one of the screen.
        var image = new RawImage { Texture = texture }.Size(40, 30).At(Edge.BottomLeft, 101, 57);

        var screen = Show(image);

        for (var y = 0; y < 30; y++)
            for (var x = 0; x < 40; x++)
                Assert.Equal(texture.GetPixels()[x + y * 40], screen[101 + x, 57 + y]);
    }

    [DisplayFact]
    public void A_card_is_seen_from_both_sides_and_vanishes_edge_on()
    {
        var card = new Image { Color = Color.White }.Size(100, 140).At(Edge.Centre);

        // Only the card is not black, so any red shows that it is seen. At 90 degrees it has no
        // width.
        foreach (var (turn, seen) in new[] { (0f, true), (90f, false), (180f, true) })
        {
            card.Node.Rotation = Pose.FromEuler(0, turn, 0);
            Assert.Equal(seen, Show(card).Colors.Any(color => color.R > 0));
        }
    }

    [DisplayFact]
    public void A_text_has_the_shapes_of_its_letters_at_every_size()
    {
        const string text = "1,234,567 ♠ Őrült";
        foreach (var scale in new[] { 1f, 1.375f, 2.5f })
        {
            var label = new Label(text) { Font = FontName.Amount, Size = 21, Align = Edge.TopLeft }.Size(300, 40).At(Edge.BottomLeft, 13.57f, 200);
            label.Node.Scale = new Vector3(scale, scale, 1);

            var screen = Show(label);

            var font = Font.Get(FontName.Amount);
            using var surface = SKSurface.Create(new SKImageInfo(screen.Width, screen.Height, SKColorType.Rgba8888, SKAlphaType.Premul));
            surface.Canvas.Clear(SKColors.Black);
            using var pen = new SKFont(font.Typeface, 21 * scale) { Subpixel = true, LinearMetrics = true, Hinting = SKFontHinting.None };
            using var white = new SKPaint { Color = SKColors.White, IsAntialias = true };
            // The line on which the letters stand, measured upwards: from the middle of the text
            // line down by half of the ascent less the descent, at size 21.
            var line = label.LineTop(0) - label.LineHeight / 2 - (font.Ascent - font.Descent) * 21 / 2;
            // Skia counts y from the top, so the height is turned round. The line is rounded to a
            // whole pixel, while the start at 13.57 keeps its fraction.
            using var letters = pen.GetTextPath(text, new SKPoint(13.57f, MathF.Round(screen.Height - (200 + line * scale))));
            surface.Canvas.DrawPath(letters, white);
            using var image = surface.Snapshot();
            using var file = image.Encode();
            var expected = Pixels.From(Texture.Read(file.AsSpan()));

            // White on black makes the red channel enough for a comparison.
            var worst = Enumerable.Range(0, screen.Colors.Length).Max(i => MathF.Abs(screen.Colors[i].R - expected.Colors[i].R));
            // Letters stand at quarters of a pixel.
            Assert.True(worst < 0.26f, $"At scale {scale} a pixel differs by {worst}.");
        }
    }

    [DisplayFact]
    public void A_screen_that_is_mended_in_parts_equals_one_drawn_whole() => DisplayThread.Run(() =>
    {
        var display = new DisplaySdl("test", 1101, 801);
        using var app = new App(display);
        var texture = new Texture(20, 20);
        var label = new Label("one").Size(300, 40).At(Edge.BottomLeft, 13.57f, 200);
        var story = new Label(string.Join(" ", Enumerable.Repeat("long", 40))) { Wrap = true }.Size(500, 300).At(Edge.TopLeft);
        var card = new Image { Color = Color.White.WithAlpha(0.5f), Corners = 8 }.Size(100, 140).At(Edge.Centre);
        var canvas = new Canvas();
        // Story, label and card lie in this order, and the card is half clear, so what is mended
        // beneath it shows through.
        foreach (var part in new Graphic[] { story, label, card, new RawImage { Texture = texture }.Size(20, 20).At(Edge.TopRight) })
            part.Node.SetParent(canvas);
        Scenes.Add(canvas);
        Action[] changes =
        [
            () => label.Text = "a longer one", () => label.Text = "a", () => card.At(Edge.Centre, 33.3f, -70.7f),
            () => (label.Text, card.Color) = ("far apart", Color.Red), () => story.Color = Color.Red, () => story.Text += " and longer",
            () => texture.Paint(surface => surface.Clear(SKColors.Red)), () => card.Node.Euler = new Vector3(0, 50, 20), () => card.Show(false),
        ];
        // The changes add up: each starts from what the earlier ones left. Their order therefore
        // matters, and the message names the one that failed.
        foreach (var change in changes)
        {
            // Brings the picture up to date first, so that the next look has only this one change
            // to mend.
            Look();
            change();
            var mended = Look();
            // Has the same scene drawn again for comparison, this time not just where it changed.
            display.Uncover();
            Assert.True(mended.SequenceEqual(Look()), $"After change {Array.IndexOf(changes, change)} they differ.");
        }
        return true;

        byte[] Look()
        {
            app.Step(1);
            return Screen.Capture().Data;
        }
    });

    [DisplayFact]
    public void A_halved_picture_of_the_screen_has_the_mean_of_each_four_pixels() => DisplayThread.Run(() =>
    {
        using var app = new App(new DisplaySdl("test", 1101, 801));
        var canvas = new Canvas();
        new Label("A slanted text").Size(600, 80).At(Edge.BottomLeft, 40, 100).Node.SetParent(canvas);
        new Image { Color = Color.Red.WithAlpha(0.5f) }.Size(333, 77).At(Edge.TopRight).Node.SetParent(canvas);
        Scenes.Add(canvas);
        app.Step(1);
        Pixels whole = Pixels.From(Screen.Capture()), half = Pixels.From(Screen.Capture(halved: true));
        // The odd sizes 1101 and 801 lose their last column and row when halved.
        Assert.Equal((550, 400), (half.Width, half.Height));
        for (var y = 0; y < half.Height; y++)
            for (var x = 0; x < half.Width; x++)
            {
                Color[] four = [whole[2 * x, 2 * y], whole[2 * x + 1, 2 * y], whole[2 * x, 2 * y + 1], whole[2 * x + 1, 2 * y + 1]];
                // The tolerance leaves room for rounding to whole steps of colour.
                Assert.Equal(four.Average(color => color.R), half[x, y].R, 0.01f);
                Assert.Equal(four.Average(color => color.G), half[x, y].G, 0.01f);
                Assert.Equal(1, half[x, y].A);
            }
        return true;
    });

    private static Pixels Show(Graphic graphic) => DisplayThread.Run(() =>
    {
        using var app = new App(new DisplaySdl("test", 1024, 768));
        var canvas = new Canvas();
        graphic.Node.SetParent(canvas);
        Scenes.Add(canvas);
        app.Step(0.1f);
        app.Step(0.1f);
        var screen = Pixels.From(Screen.Capture());
        // Taken off the canvas before the App is disposed, because callers show the same graphic
        // again in a new window, as the card is for each turn.
        graphic.Node.SetParent(null);
        return screen;
    });
}
