/*
 * Finds the place under the pointer, turns its key into outlines and paints them over the table.
 * Move compares place, chip, camera and screen size with what was shown last; only a change
 * rebuilds fields, asks for a redraw and sets the price. Draw relies on fields alone, which
 * already hold canvas coordinates, so a moved camera means computing them again.
 */
using core.models.casino;

namespace client.games.casino.roulette.board;

/// <summary>
/// Lightens the numbers that a tap would bet on, since nothing is printed on the lines between them, and
/// tells what an announced bet costs. It lies over the picture of the table, which needn't be drawn anew for
/// it.
/// </summary>
public sealed class HoverLight(RouletteBet board, Camera camera) : Graphic, IMoves
{
    private const float AboveField = 26;

    private static readonly Color light = Look.BrassLight.WithAlpha(0.24f);

    private Vector2[][] fields = [];
    private Vector2 pointer;
    private (Node? Place, int Chip, Matrix4x4 Eye, Vector2 Screen) shown;

    public Image Price = null!;
    public MoneyLabel PriceAmount = null!;

    private RouletteVariant Variant =>
        board.wheelState == RouletteBet.WheelState.US ? RouletteVariant.US : RouletteVariant.EU;

    public override void Draw(Painter painter)
    {
        foreach (var outline in fields) painter.Polygon(outline, light);
    }

    // By now the camera has made this frame's move.
    void IMoves.Move()
    {
        // The last answer is kept while neither pointer nor camera has moved, which spares a
        // search through the places.
        var place = !board.IsAiming ? null
            : Pointer.Position == pointer && shown.Eye == camera.Node.World ? shown.Place
            : board.PlaceAt(Pointer.Position);
        pointer = board.IsAiming ? Pointer.Position : default;
        var now = (place, board.betValueIdx, camera.Node.World, Screen.Units);
        // Counts only if a place is lit now or was lit before. Leaving the last place thus clears
        // the light once, and a camera moving over an unlit table causes no redraw.
        var changed = now != shown && (place ?? shown.Place) != null;
        shown = now;
        if (!changed) return;
        var position = place == null ? "" : RouletteBet.PositionOf(place);
        fields = [.. FieldsOf(position).Select(outline => Array.ConvertAll(outline, OnCanvas))];
        Redraw();
        TellPrice(position);
    }

    protected override void Build() =>
        Compose(Price = Kit.Pill(PriceAmount = Kit.Money()).Size(0, 36).Named("Price").Show(false));

    private void TellPrice(string position)
    {
        // A key that stands for a single bet gets no price; only one that spreads over several
        // does.
        var price = RouletteNumbers.Spread(Variant, position).Count > 1 ? board.PriceOf(position) : 0;
        Price.Show(price > 0);
        if (price <= 0) return;
        PriceAmount.Value = price;
        // FieldsOf puts a key's own field after its numbers, so for an announced bet the last
        // outline is the field itself, and the price stands above it.
        var field = fields[^1];
        Price.At(Edge.Centre, field.Average(corner => corner.X), field.Max(corner => corner.Y) + AboveField);
    }

    /// <summary>
    /// Pixels become units counted from the middle of the screen: with 800 units across, 500
    /// becomes 100.
    /// </summary>
    private Vector2 OnCanvas(Vector2 point) => board.PixelOf(point) / Screen.PixelsPerUnit - Screen.Units / 2;

    private IEnumerable<Vector2[]> FieldsOf(string key)
    {
        // The light is translucent, so a number that two parts share would look brighter if it
        // were painted twice.
        var numbers = RouletteNumbers.Spread(Variant, key).SelectMany(part => RouletteNumbers.Of(Variant)[part.position]).Distinct();
        var own = ClothLayout.OutsideFields.Concat(ClothLayout.Series(Variant)).Where(spot => spot.Position == key);
        return
        [
            .. numbers.Select(number => ClothLayout.Outline(Variant, number)),
            .. own.Select(spot => ClothLayout.Corners(spot.From, spot.To)),
        ];
    }
}
