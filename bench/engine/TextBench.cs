using Raylib_cs;

namespace bench.engine;

/// <summary>Many texts that all change in every frame, as on the developer's test screen.</summary>
internal static class TextBench
{
    private const int Count = 100, Size = 20;

    public static IEnumerable<Row> Run()
    {
        var canvas = new Canvas();
        var labels = new Label[Count];
        for (var i = 0; i < Count; i++)
        {
            labels[i] = new Label { Size = Size }.Size(240, 26).At(Edge.BottomLeft, Place(i).X, Place(i).Y);
            labels[i].Node.SetParent(canvas);
        }
        Scenes.Add(canvas);

        var font = LoadFont();
        int ours = 0, theirs = 0;
        yield return Row.Ratio("100 texts changed each frame, CPU", PairedTiming.Run(200, Ours, Theirs), 1);
        Raylib.UnloadFont(font);
        canvas.Node.Destroy();

        double Ours() => CpuClock.Time(() =>
        {
            ours++;
            for (var i = 0; i < Count; i++)
                labels[i].Text = Text(ours, i);
        }) + EngineBench.Frame();

        double Theirs() => EngineBench.Straight(() =>
        {
            theirs++;
            for (var i = 0; i < Count; i++)
                Raylib.DrawTextEx(font, Text(theirs, i), Place(i), Size, 0, Raylib_cs.Color.White);
        });
    }

    // The library makes the texture of a font only for a window that it has opened itself.
    private static unsafe Raylib_cs.Font LoadFont()
    {
        var font = Raylib.LoadFontEx(Assets.File("fonts/Lato-Regular.ttf")!, Size, null, 0);
        var letters = Raylib.GenImageColor(256, 256, Raylib_cs.Color.Blank);
        for (var i = 0; i < font.GlyphCount; i++)
        {
            var letter = font.Glyphs[i].Image;
            Raylib.ImageDraw(ref letters, letter, new Rectangle(0, 0, letter.Width, letter.Height), font.Recs[i], Raylib_cs.Color.White);
        }
        font.Texture = Raylib.LoadTextureFromImage(letters);
        Raylib.UnloadImage(letters);
        return font;
    }

    private static string Text(int frame, int i) => $"Player {i} won {frame * 7 + i:N0} chips";

    private static Vector2 Place(int i) => new(i % 5 * 260, i / 5 * 30);
}
