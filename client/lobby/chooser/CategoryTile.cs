namespace client.lobby.chooser;

/// <summary>The arched door of a category. Its games stand beside it once it is open.</summary>
public sealed class CategoryTile : Tile
{
    public const float Width = 208, Height = 456;
    private const float TitleSize = 34;

    private static readonly Clip arrowOpen = new Clip("subgame_arrow_open")
        .MoveX("", Curve.Smooth((0, -4), (0.28f, 13)))
        .Set<Image>("", Curve.Straight((0, 0), (0.12f, 1)), (arrow, alpha) => arrow.Color = Color.White.WithAlpha(alpha));

    private static readonly Clip arrowClose = new Clip("subgame_arrow_close")
        .MoveX("", Curve.Smooth((0, 13), (0.16f, -4)))
        .Set<Image>("", Curve.Straight((0, 1), (0.16f, 0)), (arrow, alpha) => arrow.Color = Color.White.WithAlpha(alpha));

    private bool open;

    public Node Game = null!;
    public Image Shadow = null!, Ground = null!, Arrow = null!;
    public Throbber Throbber = new();

    public ClipPlayer ArrowClips => Arrow.Node.Get<ClipPlayer>()!;

    /// <summary>It glows while its games are shown.</summary>
    public bool IsOpen
    {
        get => open;
        set
        {
            open = value;
            Ground.SpriteName = open ? "tiles/arch-open" : "tiles/arch";
            // The pointer's light would be fog over that.
            Light.Show(!open);
            Refresh();
        }
    }

    public void Name(string title)
    {
        Title.Text = title;
        Title.FitInto(Width - 24, TitleSize);
    }

    protected override void Build()
    {
        Node.Add(new RowColumn { Align = Edge.BottomLeft });
        Compose(Game = Box(
            Shadow = Picture("tiles/arch-shadow").Stretch(-40, -24, -40, -56),
            Ground = Picture("tiles/arch").Stretch(0, 0, 0, -2),
            Light = Picture("tiles/arch-light").In(Color.Clear).Stretch(),
            Icon = Picture("").Named("Icon").Size(Width, 330).At(Edge.Top),
            Title = Kit.Title("", TitleSize).At(Edge.Bottom, 0, 24),
            Button = Cover("Cover"),
            Arrow = Picture("tiles/arrow").Named("Arrow").Size(22, 40).At(Edge.Right, -13, 0).Show(false)).Named("Game").Size(Width, Height));
        Icon.Compose(Throbber.Named("Throbber").Size(72, 72).At(Edge.Centre, 0, 0));
        Arrow.Rect.AnchoredPosition = new Vector2(13, -54);
        Arrow.Node.Add(new ClipPlayer(arrowOpen, arrowClose));
        Shadow.TakesClicks = Ground.TakesClicks = Icon.TakesClicks = Light.TakesClicks = Arrow.TakesClicks = false;
    }

    protected override void ShowTitle(bool dead) =>
        Title.Color = open ? Look.OnBrass : dead ? Look.Haze : Look.Ivory;
}
