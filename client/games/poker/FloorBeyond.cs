namespace client.games.poker;

/// <summary>In a window that is higher than the picture of the table, the floor goes on above and below it.</summary>
public sealed class FloorBeyond : Graphic
{
    // Over so many units the picture fades into the plain floor, whatever its own colours are.
    private const float LongestFade = 130;

    public FloorBeyond() => Color = Look.Night900;

    public override void Draw(Painter painter)
    {
        var spare = (Rect.Height - Screen.UnitsHigh) / 2;
        if (spare <= 0) return;
        var fade = MathF.Min(spare, LongestFade);
        foreach (var side in (ReadOnlySpan<float>)[1, -1])
        {
            var edge = side * Screen.UnitsHigh / 2;
            Band(painter, edge + side * spare, edge, Color);
            Band(painter, edge, edge - side * fade, Color.WithAlpha(0));
        }
    }

    private void Band(Painter painter, float outer, float inner, Color inside) => painter.Quad(null,
        new(new Vector2(Rect.Min.X, outer), Color), new(new Vector2(Rect.Max.X, outer), Color),
        new(new Vector2(Rect.Max.X, inner), inside), new(new Vector2(Rect.Min.X, inner), inside));
}
