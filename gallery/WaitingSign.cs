namespace gallery;

/// <summary>Five petals that light up in turn: a graphic of its own, written in triangles.</summary>
public sealed class WaitingSign : Graphic
{
    private const int Petals = 5, Steps = 12;
    private const float PetalTime = 0.12f;

    private int lit;

    public override void Draw(Painter painter)
    {
        var size = MathF.Min(Rect.Width, Rect.Height) / 2;
        var middle = (Rect.Min + Rect.Max) / 2;
        for (var petal = 0; petal < Petals; petal++)
        {
            var age = (lit - petal + Petals) % Petals;
            var color = Parts.Brass.WithAlpha(1 - age * 0.18f);
            var turn = Matrix3x2.CreateRotation(-petal * MathF.Tau / Petals, middle);
            for (var i = 0; i < Steps; i++)
                painter.Triangle(null, Point(i), Point(i + 1), new Corner(Vector2.Transform(middle + new Vector2(0, size * 0.2f), turn), color));

            Corner Point(int step)
            {
                var (sine, cosine) = MathF.SinCos(step * MathF.Tau / Steps);
                return new Corner(Vector2.Transform(middle + new Vector2(sine * size * 0.3f, size * (0.6f + cosine * 0.4f)), turn), color);
            }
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
