using core.models.casino;

namespace client.games.casino.roulette.board;

/// <summary>
/// Lightens the numbers that a tap would bet on, since nothing is printed on the lines between them. It lies over the picture
/// of the table, which needn't be drawn anew for it.
/// </summary>
public sealed class HoverLight(RouletteBet board, Camera camera) : Graphic, IMoves
{
    private static readonly Color light = Look.BrassLight.WithAlpha(0.24f);

    private Vector2[][] fields = [];
    private Vector2 pointer;
    private (Node? Place, Matrix4x4 Eye, Vector2 Screen) shown;

    public override void Draw(Painter painter)
    {
        foreach (var outline in fields) painter.Polygon(outline, light);
    }

    // By now the camera has made this frame's move.
    void IMoves.Move()
    {
        var place = !board.IsAiming ? null
            : Pointer.Position == pointer && shown.Eye == camera.Node.World ? shown.Place
            : board.PlaceAt(Pointer.Position);
        pointer = board.IsAiming ? Pointer.Position : default;
        var now = (place, camera.Node.World, Screen.Units);
        var changed = now != shown && (place ?? shown.Place) != null;
        shown = now;
        if (!changed) return;
        fields = place == null ? [] : [.. FieldsOf(RouletteBet.PositionOf(place)).Select(outline => Array.ConvertAll(outline, OnCanvas))];
        Redraw();
    }

    private Vector2 OnCanvas(Vector2 point) => board.PixelOf(point) / Screen.PixelsPerUnit - Screen.Units / 2;

    private IEnumerable<Vector2[]> FieldsOf(string key)
    {
        var variant = board.wheelState == RouletteBet.WheelState.US ? RouletteVariant.US : RouletteVariant.EU;
        var numbers = RouletteNumbers.Spread(variant, key).SelectMany(part => RouletteNumbers.Of(variant)[part.position]).Distinct();
        var own = ClothLayout.OutsideFields.Concat(ClothLayout.Series(variant)).Where(spot => spot.Position == key);
        return [.. numbers.Select(number => ClothLayout.Outline(variant, number)), .. own.Select(spot => ClothLayout.Corners(spot.From, spot.To))];
    }
}
