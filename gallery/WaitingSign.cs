namespace gallery;

/// <summary>Five petals that light up in turn: a graphic of its own.</summary>
public sealed class WaitingSign : Graphic
{
    private const int Petals = 5, Steps = 16;
    private const float PetalTime = 0.12f;

    private int lit;

    public override void Draw(Painter painter)
    {
        var size = MathF.Min(Rect.Width, Rect.Height) / 2;
        var middle = (Rect.Min + Rect.Max) / 2;
        Span<Vector2> outline = stackalloc Vector2[Steps];
        for (var petal = 0; petal < Petals; petal++)
        {
            var turn = Matrix3x2.CreateRotation(-petal * MathF.Tau / Petals, middle);
            for (var i = 0; i < Steps; i++)
            {
                // An egg with its narrow end in the middle.
                var (sine, cosine) = MathF.SinCos(i * MathF.Tau / Steps);
                outline[i] = Vector2.Transform(middle + size * new Vector2(sine * (0.3f + 0.1f * cosine), 0.56f + 0.44f * cosine), turn);
            }
            var age = (lit - petal + Petals) % Petals;
            painter.Polygon(outline, Parts.Brass.WithAlpha(1 - age * 0.18f));
        }
    }

    protected override void OnFrame()
    {
        var now = (int)(Clock.Now / PetalTime) % Petals;
        if (now == lit) return;
        lit = now;
        Redraw();
    }
}
