namespace client.ui.kit;

/// <summary>
/// The two lamps on the wall, for the screens before the lobby. On a narrow screen
/// they hang nearer to the middle.
/// </summary>
public sealed class WallLamps : Component
{
    private const float Side = 660, FromCentre = 486, Above = 100, FromEdge = 96;

    public Image LeftLamp = null!, RightLamp = null!;

    protected override void Build()
    {
        this.OnStage();
        Compose(LeftLamp = Picture("lamp").Size(Side, Side), RightLamp = Picture("lamp").Size(Side, Side));
        LeftLamp.TakesClicks = RightLamp.TakesClicks = false;
    }

    protected override void OnEnabled() => Hang();

    protected override void OnResized() => Hang();

    private void Hang()
    {
        var x = MathF.Min(FromCentre, Screen.Units.X / 2 - FromEdge);
        LeftLamp.At(Edge.Top, -x, -Above);
        RightLamp.At(Edge.Top, x, -Above);
    }
}
