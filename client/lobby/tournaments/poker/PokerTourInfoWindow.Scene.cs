namespace client.lobby.tournaments.poker;

// Tabs and the registration above one plate, on which the five pages lie.
public sealed partial class PokerTourInfoWindow
{
    private const float LeftPart = 0.46f, FiguresHeight = 112, PoolSize = 34, FeeSize = 24, FigureGap = 12, CoinAndGap = 39;

    private Tab[] AllTabs = [], CompletedTabs = [], WaitingTabs = [], PlayingTabs = [];

    public TabSimple Tabs = null!;
    public Label TitleText = null!;
    public RegistrationButtons Registration = new();
    public Node TourInfoPanel = null!, PlayersPanel = null!, TablesPanel = null!, BetStructurePanel = null!, PrizeStructurePanel = null!;
    public TourBanner Banner = new();
    public Label InfoDescription = null!, InfoPlayersText = null!, InfoPrizePoolText = null!, InfoPrizePoolLabel = null!, InfoBuyInText = null!;
    public Node InfoBuyinCoins = null!, InfoBuyinXP = null!, InfoContainer = null!;
    public RecyclingList PlayerScroller = null!, TableScroller = null!;
    public Func<TourInfoPlayerListItem> PlayerListItem = static () => new();
    public Func<TourInfoTableListItem> TableListItem = static () => new();
    public Node PlayersHeaderPlaying = null!, PlayersHeaderWaiting = null!, NoPlayersText = null!;
    public Node BetStructureListContainer = null!, PrizeStructureListContainer = null!;

    [Given] public Button RegisterButton => Registration.RegisterButton;
    [Given] public Button UnregisterButton => Registration.UnregisterButton;
    [Given] public Label StateText => Registration.StatusText;

    protected override void Build()
    {
        ID = WindowID.PokerTourInfo;
        HeaderSettings = TourParts.Header();
        Tabs = TabSimple.Of("lobby", "TAB_INFO", "TAB_PLAYERS", "TAB_TABLES", "TAB_BLINDS", "TAB_PRIZES");
        Tabs.OnTabSelect.Add(OnTabChanged);
        var buttons = Tabs.Node.Children;
        var info = new Tab(buttons[0], ViewInfo);
        var players = new Tab(buttons[1], ViewPlayers);
        var tables = new Tab(buttons[2], ViewTables);
        var bets = new Tab(buttons[3], ViewBet);
        var prizes = new Tab(buttons[4], ViewPrize);
        AllTabs = [info, players, tables, bets, prizes];
        CompletedTabs = [info, players, bets];
        WaitingTabs = [info, players, bets, prizes];
        PlayingTabs = [info, players, tables, bets];
        var playerHandler = new PlayerListHandler(this);
        var tableHander = new TableListHander(this);
        var top = Row(20, Tabs, Box(TitleText = Kit.Title("", 27).Align(Edge.Left).Stretch()).Size(0, 52).Grow(), Registration.Built().Size(220, 52));
        top.Stretch(32, 0, 32, 0).Rect.SetInset(Edge.Top, 86, 52);
        TitleText.Wrap = true;
        TitleText.MostLines = 2;
        TitleText.LineSpacing = 0.85f;
        Compose(Box(top, TourParts.Page(
            TourInfoPanel = BuildInfo(),
            PlayersPanel = ListPage(
                PlayersHeaderPlaying = TourInfoPlayerListItem.Columns.Captions("", "", "COL_NAME", "COL_CHIPS", "COL_PRIZE"),
                PlayersHeaderWaiting = TourInfoPlayerListItem.Columns.Captions("", "", "COL_NAME"),
                PlayerScroller = TourParts.Rows(playerHandler),
                NoPlayersText = Kit.EmptyNote(Kit.Line("", 18).Key("lobby", "NO_PLAYERS"))),
            TablesPanel = ListPage(
                TourInfoTableListItem.Columns.Captions("COL_TABLE", "COL_LARGEST_STACK", "COL_SMALLEST_STACK"),
                TableScroller = TourParts.Rows(tableHander)),
            BetStructurePanel = ListPage(
                betColumns.Captions("COL_LEVEL", "COL_BLINDS", "COL_ANTE"),
                TourParts.Rows(BetStructureListContainer = Column(TourParts.RowGap))),
            PrizeStructurePanel = ListPage(
                prizeColumns.Captions("COL_RANK", "COL_PRIZE"),
                TourParts.Rows(PrizeStructureListContainer = Column(TourParts.RowGap))))));
        PlayerScroller.RowChanged.Add(PlayerListHandler.OnPlayerVisibilityChanged);
        ShowPanel(null);
    }

    private static Node ListPage(params ReadOnlySpan<Node> children) => Box(children).Stretch(36, 18, 16, 24);

    private static Node Figure(Label caption, Node value) => Column(4, caption, value).Align(Edge.Centre);

    // Large amounts have smaller digits, so that they keep apart.
    private void FitFigures()
    {
        InfoPrizePoolText.FitInto(InfoPrizePoolLabel.Node.Parent!.Rect.Width - FigureGap, PoolSize);
        InfoBuyInText.FitInto(InfoBuyInText.Node.Parent!.Parent!.Rect.Width - FigureGap - CoinAndGap, FeeSize);
    }

    private Node BuildInfo()
    {
        var figures = Kit.Well(
            Figure(Kit.Note().Key("lobby", "COL_PLAYERS"), InfoPlayersText = Kit.Amount("", 34).In(Look.Ivory)).Between(0, 0.26f),
            Figure(InfoPrizePoolLabel = Kit.Note().Key("lobby", "PRIZE_POOL"), InfoPrizePoolText = Kit.Amount("", PoolSize)).Between(0.26f, 0.58f),
            Figure(Kit.Note().Key("lobby", "COL_BUYIN"), Row(9,
                InfoBuyinCoins = Picture("chips/coin").Size(30, 30),
                InfoBuyinXP = Picture("icons/star").In(Look.Brass).Size(30, 30),
                InfoBuyInText = Kit.Amount("", FeeSize).In(Look.Ivory).Align(Edge.Centre)).Loose()).Between(0.58f, 1));
        figures.Stretch().Rect.SetInset(Edge.Bottom, 0, FiguresHeight);
        Banner.Built().Stretch().Rect.SetInset(Edge.Top, 0, TourBanner.Height);
        Banner.Emblem.Holding(Ace(0x2e, -32, 9), Ace(0x0e, 32, -7));
        InfoDescription = TourParts.Description();
        return Box(
            Box(Banner, TourParts.Rows(Column(0, InfoDescription), 0).Stretch(2, TourBanner.Height + 16, 0, FiguresHeight + 8), figures)
                .Between(0, LeftPart, 24, 24, 12, 26),
            TourParts.Rows(InfoContainer = Column(0), 0).Between(LeftPart, 1, 34, 22, 16, 26));
    }

    private static PlayingCard Ace(int card, float x, float lean)
    {
        var ace = Kit.Card(card, 96).At(Edge.Centre, x);
        ace.Node.Euler = new Vector3(0, 0, lean);
        return ace;
    }
}
