using client.games.casino.roulette.board;
using client.games.casino.roulette.table;
using client.games.casino.roulette.wheel;
using core.models.casino;

namespace client.games.casino.roulette.overlay;

/// <summary>
/// The table's own paint as flat pictures, for where there is no room for the table itself.
/// </summary>
internal static class FlatPictures
{
    private const float TileWidth = 900, TileHeight = 322, Slant = 0.8f;

    public static Sprite Wheel(WheelKind kind) => new("roulette wheel", 400, 400, canvas =>
    {
        var pen = new Pen(canvas);
        using var placed = pen.At(200, 200, 0, 200 / 1.16f);
        WheelPaint.Whole(pen, kind, 24);
    });

    public static Sprite SpinTile(RouletteVariant variant) => Tile("roulette spin tile", pen =>
    {
        pen.Canvas.Scale(1, Slant);
        using var placed = pen.At(0, 70, 0, 250);
        WheelPaint.Whole(pen, WheelKind.Of(variant), 24);
    });

    // The numbers stay in sight in the narrowest tile; a wider one shows the wheel beside them.
    public static Sprite BetTile(RouletteVariant variant) => Tile("roulette bet tile", pen =>
    {
        const float scale = 150;
        using var table = pen.At(-2.27f * scale, -2.56f * scale, 0, scale);
        ClothPrint.Paint(pen, variant, words: false);
        using var wheel = pen.At(WheelShape.Centre.X - 0.1f, -WheelShape.Centre.Z, 0, WheelShape.Radius);
        WheelPaint.Whole(pen, WheelKind.Of(variant), 70);
    });

    private static Sprite Tile(string name, Action<Pen> paint) => new(name, TileWidth, TileHeight, canvas =>
    {
        var pen = new Pen(canvas);
        Assets.Picture("tiles/felt")?.DrawOn(canvas, new Vector2(TileWidth, TileHeight));
        using (pen.At(TileWidth / 2, TileHeight / 2)) paint(pen);

        // The title stands in a shade of its own.
        for (var y = 0; y < 80; y += 4)
            pen.Line(new(0, y / 2f), new(TileWidth, y / 2f), Look.Night950.WithAlpha(0.05f), y + 1);
    });
}
