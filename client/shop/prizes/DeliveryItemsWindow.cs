using core.models.players;
using core.state;
using core.state.shop;

namespace client.shop.prizes;

/// <summary>The prizes that are sent to the player. It also keeps the menu's number of those that wait for an address.</summary>
public sealed class DeliveryItemsWindow : DataDisplayWindow, IListSource
{
    private const float RowHeight = 100, RowGap = 6, PatienceSeconds = 3;

    public Func<DeliveryListItem> DeliveryItem = static () => new();
    public Button DispatchAllButton = null!, ToShop = null!;
    public RecyclingList Scroller = null!;
    public Node ItemsSate = null!, EmptyState = null!;

    private readonly Subscriptions subscriptions = new(), always = new();

    /// <summary>The last whole list: the core empties its own for each fetch.</summary>
    public static IReadOnlyList<DeliveryItem> Prizes { get; private set; } = [];

    public static IEnumerable<DeliveryItem> Unaddressed => Prizes.Where(static prize => !prize.is_filled);

    public static string? GetTextureByType(DeliveryItemType type) => type switch
    {
        DeliveryItemType.RANDOM => "icons/gift",
        DeliveryItemType.BONUS => "icons/bag",
        DeliveryItemType.TOUR => "icons/trophy",
        _ => null,
    };

    public static string? PictureOf(DeliveryItem prize) =>
        string.IsNullOrEmpty(prize.img_url_str) ? Localization.getLocaleObjectValue(prize.img_url_locale) : prize.img_url_str;

    public static void DispatchAll()
    {
        WindowManager.Instance.ShowWindow(WindowID.DeliveryForm);
        (WindowManager.Instance.CurrentWindow as DeliveryFormWindow)?.SetStateAll();
    }

    public override void OnActivated()
    {
        subscriptions.Add(GlobalCallbacks.DELIVERY_ITEMS_LOADED, OnContentRefresh);
        subscriptions.Add(GlobalCallbacks.DELIVERY_ITEMS_LOADED, onDeliveryOpenBonusFetched);
        base.OnActivated();
    }

    public override void OnDeactivated()
    {
        base.OnDeactivated();
        subscriptions.Clear();
    }

    public override void OnPlayerGone()
    {
        Prizes = [];
        Scroller.Reload();
    }

    public void onDeliveryOpenBonusFetched(Message message)
    {
        DataReady();
        CheckFilledItems();
    }

    public void OnContentRefresh(Message? message)
    {
        Prizes = [.. Global.delivery_list];
        Scroller.Reload(keepPlace: true);
    }

    public void OnUpdateNotifications(Message? message) =>
        NotificationManager.instance?.SetNotificationBadge(Global.delivery_unfilled_count, WindowManager.MenuItems.Deliveries);

    /// <summary>The core asks for the prizes itself only after the first login.</summary>
    public void OnLogin(Message message)
    {
        if (!Player.self.delivery_fetch_in_progress) Global.fetchDeliveryList(Requests.Api);
        EndSoon();
    }

    public void CheckFilledItems()
    {
        DispatchAllButton.Show(Unaddressed.Any());
        ItemsSate.Show(Prizes.Count > 0);
        EmptyState.Show(Prizes.Count == 0);
        ToShop.Show(Global.bonus_shop_enabled);
    }

    public int GetNumberOfCells(RecyclingList list) => Prizes.Count;

    public float GetCellViewSize(RecyclingList list, int row) => RowHeight - RowGap;

    public IHasNode GetCellView(RecyclingList list, int row)
    {
        var view = list.Take(DeliveryItem).Named("Item" + row);
        var prize = Prizes[row];
        view.Title.Text = Localization.getLocaleObjectValue(prize.description);
        view.Title.FitInto(Screen.Units.X - 540, 20);
        view.Image.Load(PictureOf(prize));
        view.TypeImage.SpriteName = GetTextureByType(prize.type);
        view.TypeImage.Show(view.TypeImage.SpriteName != null);
        view.StateText.Show(prize.is_filled).Text = Localized.Get("shipping", prize.is_pending ? "IS_FILLED_YES" : "DISPATCHED");
        view.Button.Show(!prize.is_filled).Clicked.RemoveAll();
        view.Button.Clicked.Add(() => DeliveryFormWindow.Show(prize));
        return view;
    }

    protected override void StartDataRequest()
    {
        Global.fetchDeliveryList(Requests.Api);
        EndSoon();
    }

    protected override void Build()
    {
        ID = WindowID.DeliveryItems;
        HeaderSettings.Icon = "icons/parcel";
        HeaderSettings.IsMenuButtonVisible = true;
        Scroller = List(this, RowGap).Stretch(32, 156, 12, 56);
        Scroller.Viewport!.Stretch(0, 0, 20, 0);
        ToShop = Button("…").Icon("icons/bag").Opens(WindowID.BonusShop).Key("gamechooser", "BTN_BONUS_SHOP");
        Compose(
            Box(
                Kit.Title("", 46).Key("shipping", "TITLE").At(Edge.TopLeft, 32, 87),
                DispatchAllButton = Button("…", DispatchAll).Icon("icons/parcel").Key("shipping", "BTN_FILL_IN_ALL").At(Edge.TopRight, 32, 86),
                ItemsSate = Box(Scroller, Parcel.SmallPrint(16).At(Edge.Bottom, 0, 20)),
                EmptyState = Kit.EmptyPlate(Kit.Line("", 18).Wrap(520).Align(Edge.Centre).Key("shipping", "EMPTY"), ToShop)).Named("Content"));
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        always.Add(GlobalCallbacks.DELIVERY_ITEM_ADDED, OnUpdateNotifications);
        always.Add(GlobalCallbacks.DELIVERY_ITEMS_LOADED, OnUpdateNotifications);
        always.Add(PlayerCallbacks.SELF_LOGGED_IN, OnLogin);
        OnUpdateNotifications(null);
    }

    protected override void OnDestroyed()
    {
        always.Clear();
        Prizes = [];
    }

    // Some of those who give prizes may never answer. Where nobody does, the connection is away.
    private static void EndSoon() => WindowManager.Instance.After(PatienceSeconds, static () =>
    {
        if (Player.self.delivery_fetch_in_progress && Global.delivery_lists_awaited < 4) Global.onDeliveryItemsLoaded();
    });
}
