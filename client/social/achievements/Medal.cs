namespace client.social.achievements;

/// <summary>
/// A rosette around an achievement's emblem: brass when it is earned, night while
/// it is not, with a dot for each level.
/// </summary>
public sealed class Medal : Component
{
    private const int MostDots = 5;

    public Image Rosette = null!, Image = null!, Lock = null!;
    public Image[] Dots = [];

    /// <summary>One so many units wide.</summary>
    public static Medal Of(float size)
    {
        var medal = new Medal().Built().Size(size, size);
        medal.Image.Size(size * 0.44f, size * 0.44f);
        medal.Dots[0].Node.Parent!.Size(0, 6).At(Edge.Bottom, 0, size * 0.21f);
        return medal;
    }

    public void ShowLevels(int reached, int levels)
    {
        Rosette.SpriteName = reached > 0 ? "medals/rosette" : "medals/rosette-night";
        Image.Color = Color.White.WithAlpha(reached > 0 ? 1 : 0.5f);
        Image.At(Edge.Centre, 0, levels > 1 ? 4 : 0);
        Lock.Show(reached == 0);
        for (var i = 0; i < MostDots; i++)
            Dots[i].Show(levels > 1 && i < levels).Color = i < reached ? Look.Brass : Look.Night500;
    }

    protected override void Build()
    {
        Dots = [.. Enumerable.Range(0, MostDots).Select(_ => new Image { Corners = 3 }.Size(6, 6).Show(false))];
        Compose(
            Rosette = Picture("").Stretch(),
            Image = Picture("").Show(false),
            Row(4, [.. Dots]),
            Lock = new Image { Corners = 13 }.In(Look.Night900).Size(26, 26).At(Edge.BottomRight, 2, 2)
                .Holding(Picture("icons/lock").In(Look.Haze).Size(16, 16)));
    }
}
