using core.models.casino;

namespace client.games.casino.roulette.board;

/// <summary>
/// Lightens the numbers that a tap would bet on, since a line shows no more of itself than any other. It lies over the picture
/// of the table, which needn't be drawn anew for it.
/// </summary>
public sealed class HoverLight(RouletteBet board, Camera camera) : Graphic
{
    private static readonly Color light = Look.BrassLight.WithAlpha(0.24f);

    private Vector2[][] fields = [];
    private Node? place;
    private (Vector2 Pointer, Matrix4x4 Eye, bool On) seen;

    /// <summary>Called in each frame.</summary>
    public void Follow(bool on)
    {
        var now = on ? (Pointer.Position, camera.Node.World, true) : default;
        if (now == seen) return;
        var eyeMoved = now.Item2 != seen.Eye;
        seen = now;
        var under = on ? board.PlaceAt(Pointer.Position) : null;
        if (under == place && !(eyeMoved && under != null)) return;
        place = under;
        fields = under == null ? [] : FieldsOf(RouletteBet.PositionOf(under));
        Redraw();
    }

    public override void Draw(Painter painter)
    {
        Span<Vector2> corners = stackalloc Vector2[8];
        foreach (var outline in fields)
        {
            for (var i = 0; i < outline.Length; i++)
            {
                var pixel = camera.ToScreen(Vector3.Transform(new Vector3(outline[i].X, 0, outline[i].Y), board.Places.World));
                corners[i] = new Vector2(pixel.X, pixel.Y) / Screen.PixelsPerUnit - Screen.Units / 2;
            }
            painter.Polygon(corners[..outline.Length], light);
        }
    }

    private Vector2[][] FieldsOf(string key)
    {
        var variant = board.wheelState == RouletteBet.WheelState.US ? RouletteVariant.US : RouletteVariant.EU;
        var numbers = RouletteNumbers.Spread(variant, key).SelectMany(part => RouletteNumbers.Of(variant)[part.position]).Distinct();
        var own = ClothLayout.OutsideFields.Concat(ClothLayout.Series(variant)).Where(spot => spot.Position == key);
        return [.. numbers.Select(number => ClothLayout.Outline(variant, number)), .. own.Select(spot => ClothLayout.Corners(spot.From, spot.To))];
    }
}
