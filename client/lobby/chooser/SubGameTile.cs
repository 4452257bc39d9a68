namespace client.lobby.chooser;

/// <summary>A game's tile beside its category. It makes room for itself, rises and fades in.</summary>
public sealed class SubGameTile : Tile, IMeaning
{
    public const string Opening = "subgame_open", Closing = "subgame_close";
    private const float Width = 160, Height = 360, Rise = 24, TitleSize = 27;

    private static readonly Clip opening = new Clip(Opening)
        .Set<SubGameTile>("", Curve.Smooth((0, 0), (0.28f, 1)), (tile, open) => tile.Openness = open);
    private static readonly Clip closing = new Clip(Closing)
        .Set<SubGameTile>("", Curve.Smooth((0, 1), (0.16f, 0)), (tile, open) => tile.Openness = open);

    private float openness;

    /// <summary>Room to its left.</summary>
    public float Gap = 12;

    public Image Body = null!;
    public Group Fade = new();
    public LevelBadge Lock = new(), Lock2 = new();
    public Label NewText = null!;
    public ClipPlayer Clips = new(opening, closing);

    /// <summary>What it takes of the row when it stands there in full.</summary>
    public float FullWidth => Width + Gap;

    /// <summary>It stands in full where it will stay. Until then it takes no press: it may be the neighbour of the one that was seen there.</summary>
    public bool IsInPlace { get; set; } = true;

    double IMeaning.Since => IsInPlace ? double.NegativeInfinity : double.PositiveInfinity;

    /// <summary>0 takes no room and can't be seen, 1 stands there in full.</summary>
    public float Openness
    {
        get => openness;
        set
        {
            openness = value;
            var element = LayoutElement.Of(Node);
            element.Width = element.MinWidth = FullWidth * value;
            Body.Rect.AnchoredPosition = new Vector2(Gap, Rise * (value - 1));
            Fade.Alpha = value;
        }
    }

    object? IMeaning.MeaningAt(Vector2 pixel) => null;

    public void Name(string title)
    {
        Title.Text = title;
        Title.FitWords(Width - 28, TitleSize);
    }

    protected override void Build()
    {
        Node.Add(Clips);
        LayoutElement.Of(Node).Height = LayoutElement.Of(Node).MinHeight = Height;
        Compose(Body = Kit.Plate(
            Light = new Image { Color = Color.Clear, Corners = 14, TakesClicks = false }.Stretch(),
            Icon = Picture("").Named("Icon").Size(Width, 200).At(Edge.Top),
            Title = Kit.Title("", TitleSize).Wrap(Width - 28).Align(Edge.Centre).Named("Text"),
            Lock.Named("Lock").At(Edge.Bottom, 0, 18),
            Lock2.Named("Lock2").At(Edge.Bottom, 0, 18),
            Button = Cover("Cover")).Size(Width, Height).At(Edge.BottomLeft));
        Icon.Compose(NewText = Kit.Strong("", 15).In(Look.BrassLight).At(Edge.TopRight, 16, 14).Named("NewText").Show(false));
        Title.Size(Width - 28, 84).At(Edge.Top, 0, 196);
        Body.Node.Add(Fade);
        Lock2.Built().Ground.SpriteName = "tiles/level-star";
        Icon.TakesClicks = false;
        Openness = 0;
    }

    protected override void ShowTitle(bool dead) => Title.Color = dead ? Look.Haze : Look.Ivory;
}
