namespace client.ui.kit;

/// <summary>The room behind a window: the brand's wall over the whole screen.</summary>
public sealed class Wall : Component
{
    private const float LampSide = 660, LampFromCentre = 486, LampTop = -100;

    /// <summary>The wall's picture.</summary>
    public string Room = "room";

    public Image Ground = null!;

    /// <summary>The two lamps, for the screens before the lobby.</summary>
    public static Node Lights() => Box(Lamp(-LampFromCentre), Lamp(LampFromCentre)).Named("Lamps");

    protected override void Build() => Compose(Ground = Picture(Room).At(Edge.Top));

    protected override void OnEnabled() => Cover();

    protected override void OnResized() => Cover();

    // Wider screens than the picture get it larger.
    private void Cover()
    {
        if (Ground.Sprite is not { } sprite || Rect.Width <= 0) return;
        var scale = MathF.Max(Rect.Height / sprite.Size.Y, Rect.Width / sprite.Size.X);
        Ground.Size(sprite.Size.X * scale, sprite.Size.Y * scale).At(Edge.Top);
    }

    private static Image Lamp(float x)
    {
        var lamp = Picture("lamp").Named("Lamp").Size(LampSide, LampSide).At(Edge.Top, x, LampTop);
        lamp.TakesClicks = false;
        return lamp;
    }
}
