using core.state;
using core.tours;

namespace client.lobby.tournaments.poker;

/// <summary>The scheduled poker tournaments, or the sit-and-gos. The list follows the server while it is shown.</summary>
public sealed partial class PokerTourLobbyWindow : DataDisplayWindow, IListSource
{
    private const float RowHeight = 100;

    public static readonly string manager = GameManager.TOURNAMENT;

    /// <summary>Which of the two kinds is listed; set it before the window is shown.</summary>
    public static bool is_scheduled;

    private static string selectedItemIname = "";

    private readonly Subscriptions subscriptions = new();
    private SortSettings sortSitngo = new(0, true), sortSched = new(1, true);
    private List<TourListItemObj> tours = [];

    /// <summary>The rows that are shown, in their order.</summary>
    public IReadOnlyList<TourListItemObj> Tours => tours;

    private SortSettings Order => is_scheduled ? sortSched : sortSitngo;

    public static bool IsSelected(string iname) => iname == selectedItemIname;

    public void Select(string iname)
    {
        selectedItemIname = iname;
        foreach (var row in Scroller.Visible) row.Get<PokerTourListItem>()!.RefreshCellView();
        UpdateRegisterLabel();
    }

    public void ChangeSortOrder(int idx, bool up)
    {
        var isNew = (Order.sortIndex, Order.sortUp) != (idx, up);
        (Order.sortIndex, Order.sortUp) = (idx, up);
        Sort(isNew);
    }

    public void Sort(bool jumpToTop)
    {
        // Equal rows keep their places, or they would jump at each update.
        if (TourOrder.Of(is_scheduled, Order.sortIndex) is { } compare)
            tours = [.. tours.Order(Comparer<TourListItemObj>.Create((a, b) => Order.sortUp ? compare(a, b) : compare(b, a)))];
        if (jumpToTop) Scroller.Reload();
        else RefreshScroller();
    }

    public void RefreshScroller() => Scroller.Follow(tours.Count);

    public TourListItemObj? GetByIname(string? iname) => tours.Find(tour => tour.iname == iname);

    public void UpdateRegisterLabel()
    {
        var listed = HoldemTourList.getItemIdxByIname(selectedItemIname, is_scheduled) >= 0;
        DetailsButton.Show(listed);
        Hint.Show(!listed);
        Registration.Put(listed ? HoldemTournamentHelper.Read(selectedItemIname) : null);
    }

    public override void OnActivated()
    {
        base.OnActivated();
        Title.Key("lobby", is_scheduled ? "TITLE_TOURNAMENTS" : "TITLE_SITNGO");
        ShowHeader();
        UpdateRegisterLabel();
        HoldemTourList.state = is_scheduled ? HoldemTourViewState.SCHEDULED : HoldemTourViewState.SITNGO;
        subscriptions.Add(typeof(GameManager), GameManagerCallbacks.LIST_SUBSCRIBED, OnSubscribed);
        subscriptions.Add(typeof(HoldemTourList), HoldemTourListCallbacks.ADD, OnAddItem);
        subscriptions.Add(typeof(HoldemTourList), HoldemTourListCallbacks.UPDATE, OnUpdateItem);
        subscriptions.Add(typeof(HoldemTourList), HoldemTourListCallbacks.DELETE, OnDeleteItem);
        subscriptions.Add(typeof(HoldemTourList), HoldemTourListCallbacks.CLEAR, OnClearList);
    }

    public override void OnOpened()
    {
        EmptyState.Show(false);
        FullState.Show(false);
        selectedItemIname = "";
        tours.Clear();
        Scroller.Reload();
        UpdateRegisterLabel();
    }

    public override void OnPlayerGone() => (sortSitngo, sortSched) = (new(0, true), new(1, true));

    public override void OnDeactivated()
    {
        base.OnDeactivated();
        // A covered window is closed again later, when the list belongs to another one.
        if (subscriptions.Clear()) Requests.Api.unsubscribeList();
    }

    /// <summary>The window before may have asked for another list, whose answer is late.</summary>
    public void OnSubscribed(Message message)
    {
        if (((Record)message.data!).Text("manager") == manager) OnRefreshList(message);
    }

    /// <summary>Takes all rows from the model. A finished tournament stays listed for a day.</summary>
    public void OnRefreshList(Message message)
    {
        var items = QuorraObj.GetArray<TourListItemObj>(HoldemTourList.getListItems(is_scheduled));
        DataReady();
        ShowState(items.Length);
        tours = [.. items.Where(tour => tour.state != HoldemTourState.COMPLETED || tour.end_date?.AddDays(1) > CoreClock.Local)];
        UpdateRegisterLabel();
        ShowHeader().SelectTabAndOrder(Order.sortIndex, Order.sortUp);
    }

    public void OnAddItem(Message message)
    {
        var tour = HoldemTournamentHelper.Read(NameIn(message));
        if (tour.is_scheduled != is_scheduled) return;
        tours.Add(tour);
        ShowState(tours.Count);
        Sort(false);
    }

    public void OnUpdateItem(Message message)
    {
        if (((Record)message.data!)["complete"] is true)
        {
            OnRefreshList(message);
            return;
        }
        GetByIname(NameIn(message))?.Initialize(HoldemTourList.getDetailByIname(NameIn(message)));
        Sort(false);
        UpdateRegisterLabel();
    }

    public void OnDeleteItem(Message message)
    {
        tours.RemoveAll(tour => tour.iname == NameIn(message));
        Sort(false);
        UpdateRegisterLabel();
    }

    public void OnClearList(Message message)
    {
        tours.Clear();
        Sort(false);
    }

    int IListSource.GetNumberOfCells(RecyclingList list) => tours.Count;

    float IListSource.GetCellViewSize(RecyclingList list, int row) => RowHeight - TourParts.RowGap;

    IHasNode IListSource.GetCellView(RecyclingList list, int row)
    {
        var view = list.Take(tours[row].is_scheduled ? ListItemScheduled : ListItemSitngo);
        view.Setup(tours[row]);
        view.Button.Clicked.RemoveAll();
        view.Button.Clicked.Add(() => Select(view.INAME));
        view.DoubleClick.doubleClickAction = () => PokerTourInfoWindow.Show(view.INAME);
        return view;
    }

    protected override void StartDataRequest() => Requests.Api.subscribeList(manager);

    private static string NameIn(Message message) => ((Record)message.data!).Text("iname", "");

    private void ShowState(int items)
    {
        EmptyState.Show(items == 0);
        FullState.Show(items > 0);
    }

    private SortedHeader ShowHeader()
    {
        HeaderSitngo.Show(!is_scheduled);
        HeaderScheduled.Show(is_scheduled);
        return is_scheduled ? HeaderScheduled : HeaderSitngo;
    }

    private sealed class SortSettings(int idx, bool up)
    {
        public int sortIndex = idx;
        public bool sortUp = up;
    }
}
