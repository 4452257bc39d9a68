using client.shell.behaviours;
using core.tours;

namespace client.lobby.tournaments.poker;

/// <summary>A poker tournament in its lobby's list. A click selects it, a second one opens its details.</summary>
public sealed class PokerTourListItem : ListRow
{
    private const string SpriteRegistered = "icons/check", SpritePassword = "icons/lock";
    private const float FeeSize = 23, MarkAndGap = 28;

    // Mark, name, start (for scheduled ones only), buy-in, players, speed, state.
    private static readonly Columns scheduled = new(0, 0.046f, 0.34f, 0.49f, 0.65f, 0.76f, 0.86f);
    private static readonly Columns sitngo = new(0, 0.046f, 0.49f, 0.65f, 0.76f, 0.86f);

    /// <summary>It has a column for the start; set it before the row is built.</summary>
    public bool Scheduled;

    public Image Registered = null!, PointsMark = null!;
    public Label NameText = null!, BuyinText = null!, PlayersText = null!, SpeedText = null!, StateText = null!;
    public Label? StartText;
    public Button Button = null!;
    public DoubleClickHandler DoubleClick = null!;

    public string INAME { get; private set; } = "";

    /// <summary>The captions that sort the list, in line with the rows.</summary>
    public static SortedHeader Header(bool isScheduled)
    {
        string[] keys = isScheduled
            ? ["COL_NAME", "COL_START", "COL_BUYIN", "COL_PLAYERS", "COL_SPEED", "COL_STATE"]
            : ["COL_NAME", "COL_BUYIN", "COL_PLAYERS", "COL_SPEED", "COL_STATE"];
        var header = new SortedHeader().Built();
        foreach (var (index, key) in keys.Index())
            header.Compose(ColumnsOf(isScheduled).Put(index + 1, SortCaption.Of("lobby", key), key == "COL_BUYIN" ? Edge.Centre : Edge.Left));
        return TourParts.Above(header);
    }

    public void Setup(TourListItemObj tour)
    {
        INAME = tour.iname;
        Registered.Show(tour.player_registered || tour.password_needed).SpriteName = tour.player_registered
            ? SpriteRegistered
            : SpritePassword;
        NameText.Text = tour.LocalizedName;
        NameText.Color = Look.Legible(HoldemTourList.getTourColor((Record)tour.quorraThis!).ToPlinthColor());
        if (StartText != null) StartText.Text = TourTexts.Date(tour.start_date);
        BuyinText.Text = TourTexts.Fee(tour.entry_fee);
        PointsMark.Show(tour.entry_fee is { is_xp: true });
        PlayersText.Text = Players(tour);
        SpeedText.Text = TourTexts.Of(tour.speed_type.getTag());
        StateText.Text = TourTexts.Of(tour.state.getTag());
        FitFee();
        RefreshCellView();
    }

    public void RefreshCellView() => Chosen = PokerTourLobbyWindow.IsSelected(INAME);

    protected override void Build()
    {
        base.Build();
        var columns = ColumnsOf(Scheduled);
        var next = 0;
        Compose(
            columns.Put(next++, Box(Registered = Picture(SpriteRegistered).In(Look.Brass).Size(26, 26).At(Edge.Centre, 5))),
            NameText = columns.Put(next++, Kit.Strong("", 20)));
        if (Scheduled) Compose(StartText = columns.Put(next++, Kit.Line("", 17)));
        Compose(
            columns.Put(next++, Row(6,
                PointsMark = Picture("icons/star").In(Look.Brass).Size(22, 22),
                BuyinText = Kit.Amount("", FeeSize).In(Look.Ivory).Align(Edge.Centre)), Edge.Centre),
            PlayersText = columns.Put(next++, Kit.Amount().In(Look.Ivory)),
            SpeedText = columns.Put(next++, Kit.Line("", 17)),
            StateText = columns.Put(next, Kit.Line("", 17)));
        Button = Node.Add(new Button());
        DoubleClick = Node.Add(new DoubleClickHandler());
    }

    protected override void OnResized() => FitFee();

    private void FitFee() =>
        BuyinText.FitInto(BuyinText.Node.Parent!.Rect.Width - (PointsMark.Node.Active ? MarkAndGap : 0), FeeSize);

    private static Columns ColumnsOf(bool isScheduled) => isScheduled ? scheduled : sitngo;

    // Until it can start, with the number that it waits for.
    private static string Players(TourListItemObj tour)
    {
        var players = TourTexts.Number(tour.TotalPlayers());
        if (tour.state == HoldemTourState.PLAYING) return players;
        if (!tour.is_scheduled && tour.min_players_n == 0)
            return players + "/" + TourTexts.Number(tour.seats_n);
        return tour.registered_players_n < tour.min_players_n
            ? players + "/" + TourTexts.Number(tour.min_players_n)
            : players;
    }
}
