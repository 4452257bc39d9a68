using client.lobby.help;
using client.shop.vip;
using core.api;
using core.models.players;
using core.state;

namespace client.shop.points;

/// <summary>Where bonus points buy chips, VIP days and prizes: tick what you like, and one press buys it all.</summary>
public sealed partial class BonusShopWindow : DataDisplayWindow
{
    private const float ANIM_DURATION = Celebration.Seconds;

    private readonly Subscriptions subscriptions = new(), always = new();
    private readonly List<string> cart = [];
    private BonusShopStockObj[] stock = [];
    private double savedBalance;
    private int savedSubDays;

    // From the press until the last answer: the core counts the answers against its cart, which must stay as it is.
    private readonly AnswerWait buying = new();

    public static void ShowHelp() => HelpWindow.ShowCategory("LOBBY", "BONUS_POINTS");

    public override void OnActivated()
    {
        base.OnActivated();
        // The core has one cart for all, and other windows empty it.
        cart.RemoveAll(name => !Global.buy_xp_gift_cart.Contains(name));
        subscriptions.Add(PlayerCallbacks.SELF_UPDATE_XP, OnXpUpdate);
        subscriptions.Add(GlobalCallbacks.BONUS_SHOP_STOCK_LOADED, OnStockLoaded);
        subscriptions.Add(GlobalCallbacks.DELIVERY_GIFTS_BOUGHT, OnGiftsBought);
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
        buying.End();
    }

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
            entry.Setup(item, Player.self.xp >= item.price);
            entry.IsTicked = cart.Contains(item.name);
            entry.BuyButton.Clicked.Add(() => ToggleCartItem(item.name, entry));
        }
        NoStock.Show(stock.Length == 0);
    }

    public void BuyCart()
    {
        if (!BuyButton.Interactable) return;
        savedBalance = Player.self.balance;
        savedSubDays = (int)VipTime.Whole(VipTime.DaysLeft);
        var hasPrize = Global.bonus_shop_stock.Any(item => cart.Contains(item.name) && item is { chips: <= 0, subs_days: <= 0 });
        Global.buyXpGiftCart(Requests.Api);
        cart.Clear();
        buying.Begin(this, OnUnanswered);
        ShowTotal();
        // Chips and days need no address: for those the player stays and sees them counted.
        if (hasPrize && ClientConfig.Current.PrizeDeliveryEnabled) WindowManager.Instance.ShowWindow(WindowID.DeliveryItems);
    }

    /// <summary>A refusal is told wherever the player is by then: after a prize that is the list of prizes.</summary>
    public void OnCartAnswered(Message message)
    {
        if (Global.buy_xp_gift_rejs > 0) WindowManager.Instance.MessageBox(Localized.Get("bonusshop", "BUY_REJ"));
    }

    public void OnGiftsBought(Message message)
    {
        Restock();
        var gained = QuorraObj.From<GiftsBoughtObj>(message.data);
        if (gained is { chips: <= 0, subs: <= 0 }) return;
        ChipsAnim.Show(false);
        VIPAnim.Show(false);
        AnimationPanel.Show();
        if (gained.chips > 0) Run(ShowChipAnim(savedBalance, savedBalance + gained.chips));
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

    protected override void OnCreated()
    {
        base.OnCreated();
        always.Add(GlobalCallbacks.DELIVERY_GIFTS_BOUGHT, OnCartAnswered);
    }

    protected override void OnDestroyed() => always.Clear();

    protected override void StartDataRequest() => Fetch(MethodName.ListAvailableXpGifts, ["*"], onAnswer: OnListAvailableGiftsAck);

    private static string Points(string key, double count) => Localized.Get("bonusshop", key, new LParams { ["count"] = count.MoneyFormat() });

    private void ToggleCartItem(string name, BonusShopListItem entry)
    {
        // The list that is shown may be the last one, while the next is on its way.
        if (buying.IsWaiting || Global.bonus_shop_stock.All(item => item.name != name)) return;
        if (cart.Remove(name)) Global.removeXpGiftFromCart(name);
        else if (Global.addXpGiftToCart(name)) cart.Add(name);
        else TellWhy(name);
        entry.IsTicked = cart.Contains(name);
        ShowTotal();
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
        BuyButton.Interactable = !buying.IsWaiting && total >= 1 && Player.self.xp >= total;
    }

    private void EmptyCart()
    {
        buying.End();
        Global.clearXpGiftCart();
        cart.Clear();
    }

    private void OnUnanswered()
    {
        WindowManager.Instance.MessageBox(Localized.Get("errors", "REQUEST_PROCESS_ERROR"));
        Restock();
    }

    // Points and stock have changed, and with them what can be afforded.
    private void Restock()
    {
        EmptyCart();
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
