namespace client.lobby.tournaments.casino;

// Two tabs and the registration above one plate.
public sealed partial class CasinoTourInfoWindow
{
    private const float LeftPart = 0.46f;

    public TabSimple Tabs = null!;
    public Button RegisterButton = null!;
    public Label RegisteredPlayersText = null!, InfoText = null!;
    public Node InfoScrollView = null!, RankingsPanel = null!, HeaderRankings = null!, NoPlayersText = null!;
    public TourBanner Banner = new();
    public Image Emblem = null!;
    public InfoRow FeeObject = new(), PrizeObject = new(), ChipsObject = new(), EndDateObject = new();
    public RecyclingList Scroller = null!;
    public Func<CasinoTourUserItem> RankedUserItem = static () => new();

    protected override void Build()
    {
        ID = WindowID.CasinoTourInfo;
        HeaderSettings = TourParts.Header();
        Banner.Built().Stretch().Rect.SetInset(Edge.Top, 0, TourBanner.Height);
        Banner.Emblem.Holding(Emblem = Picture("").Size(152, 241));
        Compose(Box(
            Tabs = TabSimple.Of("lobby", "TAB_INFO", "TAB_RANKINGS").At(Edge.TopLeft, 32, 86),
            Row(20,
                RegisteredPlayersText = Kit.Line("", 18),
                RegisterButton = Kit.BrassButton("", Register).Icon("icons/edit").Key("lobby", "BTN_REGISTER").Size(220, 52))
                .Size(0, 52).At(Edge.TopRight, 32, 86),
            TourParts.Page(
                InfoScrollView = Box(
                    Box(Banner, InfoText = TourParts.Description().Stretch(2, TourBanner.Height + 16, 0, 0)).Between(0, LeftPart, 24, 24, 12, 26),
                    TourParts.Rows(Column(0, FeeObject, PrizeObject, ChipsObject, EndDateObject), 0).Between(LeftPart, 1, 34, 22, 16, 26)),
                RankingsPanel = Box(
                    HeaderRankings = CasinoTourUserItem.Columns.Captions("", "", "COL_NAME", "COL_POINTS", "COL_PRIZE"),
                    Scroller = TourParts.Rows(this),
                    NoPlayersText = Kit.EmptyNote(Kit.Line("", 18).Key("lobby", "NO_PLAYERS"))).Stretch(36, 18, 16, 24))));
        Tabs.OnTabSelect.Add(ChangeState);
        Scroller.RowChanged.Add(OnCellViewChanged);
    }
}
