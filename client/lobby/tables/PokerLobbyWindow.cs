using core.api;
using core.models.lobby;
using core.models.poker;
using core.state;

namespace client.lobby.tables;

/// <summary>The cash tables of one kind of poker. The list follows the server while it is shown.</summary>
public sealed partial class PokerLobbyWindow : DataDisplayWindow, IListSource
{
    private const float RowHeight = 74, RowGap = 6;

    /// <summary>Whose tables are listed; set it before the window is shown.</summary>
    public static string manager = GameManager.HOLDEM + "_" + GameManager.LIMIT_TYPE_NOLIMITJACKPOT;

    private static PokerLobbyWindow? instance;

    private readonly Subscriptions subscriptions = new();
    private readonly List<GameListItemHoldem> games = [];

    // Where each kind's list stood when it was left.
    private readonly Dictionary<string, float> places = [];

    public static PokerLobbyWindow Instance => instance!;

    /// <summary>The rows that are shown, in their order.</summary>
    public IReadOnlyList<GameListItemHoldem> Games => games;

    public void CreateTable()
    {
        PokerCreateTableWindow.manager = manager;
        WindowManager.Instance.ShowWindow(WindowID.PokerCreateTable);
    }

    /// <summary>The server chooses a table and the chips; the table opens when it has.</summary>
    public void ChooseRandom() => Requests.Ask(MethodName.ChooseGameRandomBuyIn, [], manager, by: ChooseRandomButton, onAnswer: _ => TellChips());

    public override void OnActivated()
    {
        base.OnActivated();
        if (!IsContentShown) games.Clear();
        subscriptions.Add(TexasHoldem.list, GameListCallbacks.ADD, OnAddItem);
        subscriptions.Add(TexasHoldem.list, GameListCallbacks.UPDATE, OnUpdateItem);
        subscriptions.Add(TexasHoldem.list, GameListCallbacks.DELETE, OnDeleteItem);
        subscriptions.Add(TexasHoldem.list, GameListCallbacks.CLEAR, OnClearList);
        subscriptions.Add(typeof(GameManager), GameManagerCallbacks.LIST_SUBSCRIBED, OnRefreshList);
        subscriptions.Add(typeof(GameManager), GameManagerCallbacks.DELETE_GAME, OnLeftGame);
        subscriptions.Add(typeof(GameManager), GameManagerCallbacks.DETACH_GAME, OnLeftGame);
        Title.Key("lobby", manager.StartsWith(GameManager.OMAHA, StringComparison.Ordinal) ? "TITLE_OMAHA" : "TITLE_HOLDEM");
        NoItems.Show(false);
    }

    public override void OnOpened() => Scroller.ScrollPosition = places.GetValueOrDefault(manager);

    public override void OnPlayerGone()
    {
        Scroller.Reload();
        places.Clear();
        ForgetFilters();
    }

    public override void OnDeactivated()
    {
        base.OnDeactivated();
        // A covered window is closed again later, when the list belongs to another one.
        if (!subscriptions.Clear()) return;
        Requests.Api.unsubscribeList();
        if (games.Count > 0) places[manager] = Scroller.ScrollPosition;
    }

    /// <summary>Takes the rows from the model, filtered and sorted. The answer to the subscription ends the wait for data.</summary>
    public void OnRefreshList(Message? message)
    {
        // The window before may have asked for another list, whose answer is late.
        if (message != null && Payload(message).Text("manager") != manager) return;
        ApplyFilters();
        games.Clear();
        games.AddRange(TexasHoldem.list.getItems());
        ShowRows();
        if (message != null) DataReady();
    }

    /// <summary>A new table stands at the end until the next change puts all in order.</summary>
    public void OnAddItem(Message message)
    {
        if (Payload(message)["item"] is GameListItemHoldem row) games.Add(row);
        ApplyFilters();
        ShowRows();
    }

    public void OnUpdateItem(Message message) => OnRefreshList(null);

    public void OnDeleteItem(Message message)
    {
        var iname = Payload(message).Text("iname");
        games.RemoveAll(row => row.iname == iname);
        ShowRows();
    }

    /// <summary>A row tells whether the player sits there.</summary>
    public void OnLeftGame(Message message) => ShowRows();

    public void OnClearList(Message message)
    {
        games.Clear();
        ShowRows();
    }

    int IListSource.GetNumberOfCells(RecyclingList list) => games.Count;

    float IListSource.GetCellViewSize(RecyclingList list, int row) => RowHeight;

    IHasNode IListSource.GetCellView(RecyclingList list, int row)
    {
        var view = list.Take(ListItem);
        view.Setup(games[row]);
        return view;
    }

    protected override void StartDataRequest() => Requests.Api.subscribeList(manager);

    protected override void OnCreated()
    {
        base.OnCreated();
        instance ??= this;
    }

    protected override void OnDestroyed()
    {
        if (instance == this) instance = null;
    }

    // Nobody has asked the player how many it shall be.
    private static void TellChips()
    {
        if (GameManager.open_games.FindLast(game => game.manager == manager) is not { } table) return;
        WindowManager.Instance.WaitFor(() => table.self_chips > 0 || !GameManager.open_games.Contains(table), () =>
        {
            if (table.self_chips == 0) return;
            BuyIns.Follow(table);
            Screens.Toast(Localized.Get("notifications", "CHIPS_BROUGHT", new LParams { ["money"] = table.self_chips.WholeChips() }));
        });
    }

    private void ShowRows()
    {
        NoItems.Show(games.Count == 0);
        // Rows that only change stay where they are, also under a pressed button.
        if (Scroller.RowCount == games.Count) Scroller.Refresh();
        else Scroller.Reload(true);
        var hidden = TexasHoldem.list.items.Count - games.Count;
        FiltersButton.Text!.Text = Localized.Get("lobby", hidden > 0 ? "BTN_FILTERS_HIDING" : "BTN_FILTERS", new LParams { ["count"] = hidden });
        FiltersButton.Image!.Color = hidden > 0 ? Look.Brass : Look.Ivory;
    }

    private static Record Payload(Message message) => (Record)message.data!;
}
