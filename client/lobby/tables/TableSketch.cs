namespace client.lobby.tables;

/// <summary>A table as it will be, seen from above: its chairs, and its blinds on the felt.</summary>
public sealed class TableSketch : Component
{
    private const float Width = 220, Height = 132, Rim = 11, Chair = 38;

    public Node Chairs = null!;
    public Label Blinds = null!;

    public void Put(int seats, string blinds)
    {
        Blinds.Text = blinds;
        Blinds.FitInto(Width - 70, 46);
        Chairs.DestroyChildren();
        for (var i = 0; i < seats; i++)
        {
            // The own chair is at the bottom.
            var (across, down) = MathF.SinCos(MathF.Tau * i / seats);
            var chair = Round(Chair, Chair, i == 0 ? Look.Brass : Look.Night600);
            chair.Compose(Picture("icons/user").In(i == 0 ? Look.OnBrass : Look.Mist).Size(22, 22));
            Chairs.Holding(chair.At(Edge.Centre, across * (Width / 2 + 16), -down * (Height / 2 + 28)));
        }
    }

    protected override void Build() => Compose(
        Round(Width, Height, Look.Wine),
        Round(Width - 2 * Rim + 3, Height - 2 * Rim + 3, Look.BrassLine),
        Round(Width - 2 * Rim, Height - 2 * Rim, Look.Felt),
        Blinds = Kit.Amount("", 46).At(Edge.Centre, 0, -3),
        Chairs = Box());

    private static Image Round(float width, float height, Color color) =>
        new Image { Corners = height / 2 }.In(color).Size(width, height);
}
