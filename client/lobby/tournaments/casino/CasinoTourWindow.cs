using core.api;
using core.tours;

namespace client.lobby.tournaments.casino;

/// <summary>The tournaments over one kind of casino game, the open ones first.</summary>
public sealed class CasinoTourWindow : DataDisplayWindow, IListSource
{
    private const float RowHeight = 80;

    /// <summary>Whose tournaments are listed; set it before the window is shown.</summary>
    public static CasinoTourState State;

    private static readonly CasinoTourListCallbacks[] changes =
        [CasinoTourListCallbacks.ADD_MUL, CasinoTourListCallbacks.UPDATE, CasinoTourListCallbacks.CLEAR];

    private readonly Subscriptions subscriptions = new();
    private CasinoTourListData[] tourList = [];

    public Label Title = null!, Description = null!;
    public Image Emblem = null!;
    public Node EmptyState = null!, FullState = null!;
    public RecyclingList Scroller = null!;
    public Func<CasinoTourListItem> ListItem = static () => new();

    public static string GetTemplateNameByState(CasinoTourState state) => state switch
    {
        CasinoTourState.Slot => "slot*",
        CasinoTourState.VideoPoker => "vpoker*",
        CasinoTourState.Roulette => "roulette*",
        _ => "",
    };

    public override void OnActivated()
    {
        base.OnActivated();
        var texts = "CASINO_TOUR_" + State.ToString().ToUpperInvariant();
        Title.Key("lobby", texts + "_TITLE");
        Description.Key("lobby", texts + "_DESCR");
        Emblem.SpriteName = "tiles/" + GetTemplateNameByState(State).Replace('*', '+');
        foreach (var change in changes) subscriptions.Add(typeof(CasinoTourList), change, OnRefreshList);
    }

    public override void OnOpened()
    {
        EmptyState.Show(false);
        FullState.Show(false);
    }

    public override void OnDeactivated()
    {
        base.OnDeactivated();
        subscriptions.Clear();
    }

    public void OnRefreshList(Message message)
    {
        var template = GetTemplateNameByState(State);
        // This may be the late answer about another game; the own one is still to come then.
        if (!CasinoTourList.list_h.ContainsKey(template)) return;
        tourList = QuorraObj.GetArray<CasinoTourListData>(CasinoTourList.getListByGameName(template));
        DataReady();
        FullState.Show(tourList.Length > 0);
        EmptyState.Show(tourList.Length == 0);
        Scroller.Follow(tourList.Length);
    }

    int IListSource.GetNumberOfCells(RecyclingList list) => tourList.Length;

    float IListSource.GetCellViewSize(RecyclingList list, int row) => RowHeight - TourParts.RowGap;

    IHasNode IListSource.GetCellView(RecyclingList list, int row)
    {
        var view = list.Take(ListItem);
        view.Setup(tourList[row]);
        return view;
    }

    protected override void OnEnabled() => CasinoTourRegistration.Follow(this, StartDataRequest);

    protected override void StartDataRequest() =>
        Fetch(MethodName.ListTournaments, [GetTemplateNameByState(State)]);

    protected override void Build()
    {
        ID = WindowID.CasinoTour;
        HeaderSettings = TourParts.Header();
        var head = Kit.Plate(
            Emblem = Picture("").Size(160, 200).At(Edge.Left, 36),
            Column(12, Title = Kit.Title("", 46), Description = Kit.Paragraph().In(Look.Mist)).Align(Edge.Left).Stretch(228, 0, 32, 0));
        head.Stretch(32, 0, 52, 0).Rect.SetInset(Edge.Top, 88, 210);
        Compose(Box(
            head,
            EmptyState = Box(TourParts.NoTournaments()).Stretch(0, 298),
            FullState = Box(
                CasinoTourListItem.Columns.Captions("COL_START", "COL_END", "COL_PLAYERS", "FEE"),
                Scroller = TourParts.Rows(this)).Stretch(32, 314, 32, 8),
            new EndFade(Scroller)));
    }
}
