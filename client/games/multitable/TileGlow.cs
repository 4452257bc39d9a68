namespace client.games.multitable;

/// <summary>
/// The brass light around a tile whose game waits for the player. It belongs behind all else on the tile.
/// </summary>
public sealed class TileGlow : Component
{
    private const float Edge = 4, BreathTime = 1.6f, Dimmest = 0.7f;

    public Image Halo = null!;

    protected override void Build()
    {
        this.Stretch(-Edge, -Edge, -Edge, -Edge);
        Compose(
            Halo = new Image("seat-glow") { TakesClicks = false }.Stretch(3, 3, 3, 3),
            new Image { Color = Look.Brass, Corners = 14 + Edge, TakesClicks = false }.Stretch());
    }

    protected override void OnFrame()
    {
        var breath = 0.5f + 0.5f * MathF.Cos((float)(Clock.Now % BreathTime) / BreathTime * MathF.Tau);
        Halo.Color = Color.White.WithAlpha(float.Lerp(Dimmest, 1, breath));
    }
}
