using Raylib_cs;
using Image = engine.draw.Image;

namespace bench.engine;

/// <summary>Thousands of small pictures, at rest and on the move.</summary>
internal static class PictureBench
{
    private const int Count = 5000, Side = 24;

    public static IEnumerable<Row> Run()
    {
        var canvas = new Canvas();
        var pictures = new Node[Count];
        for (var i = 0; i < Count; i++)
        {
            pictures[i] = new Image("icons/" + Names[i % Names.Length]).Size(Side, Side).At(Edge.BottomLeft, Place(i).X, Place(i).Y);
            pictures[i].SetParent(canvas);
        }
        Scenes.Add(canvas);

        var frame = 0;
        var step = Vector2.Zero;
        var texture = Raylib.LoadTextureFromImage(Raylib.GenImageColor(256, 256, Raylib_cs.Color.White));
        yield return Row.Ratio("5,000 still pictures, CPU", PairedTiming.Run(200, () => EngineBench.Frame(), Theirs), 0.5);

        yield return Row.Ratio("5,000 moving pictures, CPU", PairedTiming.Run(200, Move, Theirs), 1);
        Raylib.UnloadTexture(texture);
        canvas.Node.Destroy();

        double Move() => EngineBench.Frame(() =>
        {
            frame++;
            step = new Vector2(frame % 20, frame % 13);
            for (var i = 0; i < Count; i++) pictures[i].Rect.AnchoredPosition = Place(i) + step;
        });

        double Theirs() => EngineBench.Straight(() =>
        {
            for (var i = 0; i < Count; i++)
                Raylib.DrawTexturePro(texture, new Rectangle(i % 8 * 32, 0, 32, 32), new Rectangle(Place(i) + step, Side, Side), Vector2.Zero, 0,
                    Raylib_cs.Color.White);
        });
    }

    private static readonly string[] Names = ["bag", "bell", "camera", "chat", "chips", "clock", "dice", "gift"];

    private static Vector2 Place(int i) => new(i % 100 * 13, i / 100 * 14);
}
