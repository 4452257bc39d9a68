using client.lobby.help;
using client.shop.purchases;
using client.shop.vip;
using core.api;
using core.models.players;
using core.state;

namespace client.shop.points;

/// <summary>Where bonus points buy chips, VIP days and prizes: tick what you like, and one press buys it all.</summary>
public sealed partial class BonusShopWindow : DataDisplayWindow
{
    private const float ANIM_DURATION = Celebration.Seconds;

    private readonly Subscriptions subscriptions = new();
    private readonly List<string> cart = [];
    private BonusShopStockObj[] stock = [];
    private int savedSubDays;

    // From the press until it is known what was bought, wherever the player is by then.
    private CartPurchase? purchase;

    /// <summary>The chips that the player had when the cart was bought.</summary>
    [Given] public double savedBalance { get; private set; }

    public static void ShowHelp() => HelpWindow.ShowCategory("LOBBY", "BONUS_POINTS");

    public override void OnActivated()
    {
        base.OnActivated();
        // The core has one cart for all, and other windows empty it.
        cart.RemoveAll(name => !Global.buy_xp_gift_cart.Contains(name));
        subscriptions.Add(PlayerCallbacks.SELF_UPDATE_XP, OnXpUpdate);
        subscriptions.Add(GlobalCallbacks.BONUS_SHOP_STOCK_LOADED, OnStockLoaded);
        OnXpUpdate(null);
        OnStockLoaded(null);
    }

    public override void OnOpened()
    {
        AnimationPanel.Show(false);
        EmptyCart();
        ShowTotal();
        foreach (var entry in ListParent.AllBelow<BonusShopListItem>()) entry.IsTicked = false;
    }

    public override void OnDeactivated()
    {
        base.OnDeactivated();
        subscriptions.Clear();
    }

    /// <summary>The next player hears nothing of what this one has bought.</summary>
    public override void OnPlayerGone() => purchase = null;

    public void OnListAvailableGiftsAck(Message message)
    {
        CreateButtons();
        var celebrates = AnimationPanel.Active;
        DataReady();
        AnimationPanel.Show(celebrates);
    }

    public void OnXpUpdate(Message? message)
    {
        XpPoints.Text = Points("BONUS_POINTS", Player.self.xp);
        foreach (var entry in ListParent.AllBelow<BonusShopListItem>()) entry.OfferTo(Player.self.xp);
        ShowTotal();
    }

    public void OnStockLoaded(Message? message)
    {
        stock = QuorraObj.GetArray<BonusShopStockObj>(Global.getBonusShopStockSorted());
        ShowTotal();
    }

    public void CreateButtons()
    {
        ListParent.DestroyChildren();
        foreach (var (i, item) in stock.Index())
        {
            var entry = new BonusShopListItem().Built().Named("Item" + i);
            ListParent.Holding(entry);
            entry.IsTicked = cart.Contains(item.name);
            entry.Setup(item, Player.self.xp);
            entry.BuyButton.Clicked.Add(() => ToggleCartItem(item.name, entry));
        }
        NoStock.Show(stock.Length == 0);
    }

    public void BuyCart()
    {
        if (!BuyButton.Interactable) return;
        savedBalance = Player.self.balance;
        savedSubDays = (int)VipTime.Whole(VipTime.DaysLeft);
        answer.Begin();
        purchase = new CartPurchase([.. Global.bonus_shop_stock.Where(item => cart.Contains(item.name))], OnPurchaseEnded);
        ShowTotal();
        purchase.Go();
    }

    /// <summary>Shows what was bought, or tells it to a player who has gone elsewhere.</summary>
    public void OnGiftsBought(GiftsBoughtObj gained)
    {
        if (gained is { chips: <= 0, subs: <= 0 }) return;
        if (!IsLive)
        {
            if (gained.chips > 0) StoreController.Announce(isChips: true, Player.self.balance);
            if (gained.subs > 0) StoreController.Announce(isChips: false, savedSubDays + gained.subs);
            return;
        }
        ChipsAnim.Show(false);
        VIPAnim.Show(false);
        AnimationPanel.Show();
        if (gained.chips > 0) Run(ShowChipAnim(Player.self.balance - gained.chips, Player.self.balance));
        if (gained.subs > 0) Run(ShowVIPAnim(savedSubDays, savedSubDays + (int)gained.subs));
    }

    public Steps ShowChipAnim(double start, double end)
    {
        ChipsAnim.Show();
        yield return Wait.Frame;
        if (ChipsAnim.IsLive) yield return ChipsAnim.Run(ChipsAnim.ShowAnimation(start, end, ANIM_DURATION));
    }

    public Steps ShowVIPAnim(int start, int end)
    {
        VIPAnim.Show();
        yield return Wait.Frame;
        if (VIPAnim.IsLive) yield return VIPAnim.Run(VIPAnim.ShowAnimation(start, end, ANIM_DURATION));
    }

    protected override void StartDataRequest() => Fetch(MethodName.ListAvailableXpGifts, ["*"], onAnswer: OnListAvailableGiftsAck);

    private static string Points(string key, double count) => Localized.Get("bonusshop", key, new LParams { ["count"] = count.MoneyFormat() });

    private void ToggleCartItem(string name, BonusShopListItem entry)
    {
        // The list that is shown may be the last one, while the next is on its way.
        if (purchase != null || Global.bonus_shop_stock.All(item => item.name != name)) return;
        if (cart.Remove(name)) Global.removeXpGiftFromCart(name);
        else if (Global.addXpGiftToCart(name)) cart.Add(name);
        else TellWhy(name);
        entry.IsTicked = cart.Contains(name);
        OnXpUpdate(null);
    }

    // What could be afforded when the list came may not be beside what has been chosen since.
    private void TellWhy(string name)
    {
        Sound.PlayOnce("sounds/refuse");
        var wish = Global.getXpGiftCartTotal() + (stock.FirstOrDefault(item => item.name == name)?.price ?? 0);
        WindowManager.Instance.MessageBox(Localized.Get("bonusshop", "CHOOSE_REJ",
            new LParams { ["count"] = ((double)wish).WholeChips(), ["points"] = ((double)Player.self.xp).WholeChips() }));
    }

    private void ShowTotal()
    {
        var total = Global.getXpGiftCartTotal();
        TotalSelectedPoints.Text = Points("TOTAL_COST", total);
        BuyButton.Interactable = purchase == null && total >= 1 && Player.self.xp >= total;
    }

    private void EmptyCart()
    {
        Global.clearXpGiftCart();
        cart.Clear();
    }

    private void OnPurchaseEnded(CartPurchase ended)
    {
        if (ended != purchase) return;
        purchase = null;
        answer.End();
        if (ended.IsCut) WindowManager.Instance.MessageBox(Localized.Get("bonusshop", "BUY_REJ"));
        EmptyCart();
        // What didn't get through stays chosen.
        cart.AddRange(ended.Left.Where(name => Global.bonus_shop_stock_name_h.ContainsKey(name) && Global.addXpGiftToCart(name)));
        Restock();
        if (ended.Bought.Exists(item => item is { chips: <= 0, subs_days: <= 0 })) ShowPrizes();
        OnGiftsBought(new GiftsBoughtObj { chips = ended.Bought.Sum(item => item.chips), subs = ended.Bought.Sum(item => item.subs_days) });
    }

    // Chips and days need no address: for those the player stays and sees them counted.
    private void ShowPrizes()
    {
        if (IsLive && ClientConfig.Current.PrizeDeliveryEnabled) WindowManager.Instance.ShowWindow(WindowID.DeliveryItems);
        else Global.fetchDeliveryList(Requests.Api);
    }

    // Points and stock have changed, and with them what can be afforded.
    private void Restock()
    {
        ShowTotal();
        CreateButtons();
        Fetch(MethodName.ListAvailableXpGifts, ["*"], onAnswer: OnRestocked);
    }

    // Answers are matched by their order, so this may be the one that a new showing waits for.
    private void OnRestocked(Message message)
    {
        CreateButtons();
        if (IsLive) DataReady();
    }

    private void CloseAnimation()
    {
        AnimationPanel.Show(false);
        VIPRequestWindow.ReturnFromShop();
    }
}
