/*
 * Sells chips, filling in the steps that the general package shop leaves to its kinds. Describe
 * turns the server's data into a package with its bonus, and AddPackage makes the card and records
 * both in packageObjects, which the ribbons, the reload and the scrolling read. Around a purchase
 * the old and the new balance are kept, and ShowSuccessPayment counts from one to the other.
 * OnFrame also watches the bonuses and loads the packages anew when one is about to run out.
 */
using client.shop.purchases;
using core.api;
using core.models.players;
using core.runtime.utils;
using core.state.shop;

namespace client.shop.chips;

/// <summary>The chip shop.</summary>
public sealed partial class BuyChipsWindow : PackageShopWindow
{
    /// <summary>
    /// The banner is 56 high and stands 22 above the bottom; 100 leaves the same 22 above it.
    /// </summary>
    private const float BannerHeight = 100, ReloadAfterBonus = 2.5f;

    /// <summary>Whose packages both shops show.</summary>
    public static string SelectedPaymentProvider = "inapp_google";

    public Node ExtraChipsMessage = null!, SuccessStackParent = null!;
    public Label SuccessBalanceText = null!;
    public string[] ChipTemplates = StackDisplay.ShopChips;
    public StackDisplay[] SuccessStacks = StackDisplay.Heap();

    // Cheapest first.
    private readonly List<(ChipsPackage Package, ChipsCard Card)> packageObjects = [];
    private double previousBalance, nextBalance;
    /// <summary>
    /// Counts as running through both waits of ReloadSoon, five seconds in all, during which
    /// OnFrame starts no second reload.
    /// </summary>
    private Routine? scheduledReload;

    protected override PaymentItemType Kind => PaymentItemType.CHIP;

    protected override string NoStoreKey => Player.self.refill_max > 0 ? "NO_STORE_CHIPS" : base.NoStoreKey;

    [Given]
    public static string FormatPrice(string currency, double amount) => currency switch
    {
        "HUF" => amount.MoneyFormat(false) + " Forint",
        "USD" => "$" + amount.MoneyFormat(false),
        _ => currency + " " + amount.MoneyFormat(false),
    };

    public override void OnActivated()
    {
        base.OnActivated();
        // Subscribed before the two requests go out, so that a change they bring is not missed.
        subscriptions.Add(PlayerCallbacks.SELF_DEPOSIT_BONUS_CHANGE, OnRefreshPackages);
        Requests.Send(MethodName.GetDepositBonus);
        Requests.Send(MethodName.ListPersonalDepositBonuses);
    }

    public override void OnOpened()
    {
        base.OnOpened();
        HideSuccessPayment();
    }

    /// <summary>
    /// The amount is taken from the player's model, not from the message, so the model must have
    /// the new balance by then.
    /// </summary>
    public void OnBalance(Message? message) => Celebrate(Player.self.balance);

    public override void ShowSuccessPayment()
    {
        Sound.PlayOnce("sounds/win1");
        SuccessPopup.Show();
        SuccessBalanceText.Run(Celebration.CountBalance(SuccessBalanceText, previousBalance, nextBalance, SuccessAnimDuration));
        foreach (var stack in SuccessStacks) stack.BuildAnimated(SuccessStackParent, this, SuccessAnimDuration, ChipTemplates, false);
    }

    public override void HideSuccessPayment()
    {
        base.HideSuccessPayment();
        // The dropped chips are removed, or the next celebration would pile its own on top of
        // them.
        SuccessStackParent.DestroyChildren();
    }

    public override ShopPackage RandomPackage()
    {
        // The upper limit is exclusive, so this gives 5000 to 95000 chips in steps of 5000; 50000
        // chips go with a figure of 1000.
        var chips = Chance.Source.Next(1, 20) * 5000;
        return MadeUp(new ChipsPackage { Data = new(), ChipsAmount = chips }, chips / 50.0);
    }

    protected override void Build()
    {
        ID = WindowID.BuyChips;
        ExtraChipsMessage = Kit.Well(Kit.Strong().In(Look.Brass).Key("payment", "EXTRA_CHIPS")).Size(720, 56).At(Edge.Bottom, 0, 22).Show(false);
        var thanks = Kit.Line("", 18).Key("payment", "SUCCESS_CHIPS");
        var success = Celebration.Showpiece(SuccessStackParent = Box(), thanks, SuccessBalanceText = Celebration.Number());
        Lay("TITLE_CHIPS", "icons/chips", ExtraChipsMessage, Celebration.Panel(HideSuccessPayment, success));
    }

    protected override void OnFrame()
    {
        // A ribbon stays on until its card is a full width past the left edge. With cards 200 wide
        // and an offset of 500, card 1 ends at 400 and still counts, as 600 > 500, while card 0
        // does not.
        var left = MainScrollView.Offset.X;
        for (var i = 0; i < packageObjects.Count; i++)
            packageObjects[i].Card.ShowRibbon((i + 2) * PackageCard.Width > left && i * PackageCard.Width < left + Screen.Units.X);
        // When a bonus ends, the packages shrink.
        if (scheduledReload is not { IsRunning: true } && IsShown
            && (GetBestBonusSecsLeft is 1 or 2 || packageObjects.Exists(entry => entry.Card.BonusSecondsLeft is 1 or 2)))
            scheduledReload = Run(ReloadSoon());
    }

    protected override void StartDataRequest()
    {
        // The last purchase decides where the row scrolls to; as long as none is known,
        // GetScrollPosition settles for the middle.
        Requests.Send(MethodName.ListLastTransactions);
        Fetch(MethodName.ListChipPackages, [Provider, Country]);
    }

    protected override ShopPackage Describe(PaymentPackageObj data)
    {
        // The player's own best bonus for this amount replaces the one that came with the package;
        // if there is none, the package keeps what it had.
        if (Player.self.getBestAvailableOrTokenBonusByChipValue(SelectedPaymentProvider, data.amount) is { } best)
        {
            data.best_bonus = new BestBonusObj();
            data.best_bonus.Initialize(best);
        }
        // Worked out anew at each call: 3600 seconds that came 10 seconds ago give 3590, and
        // without a time of creation they stay 3600.
        if (data.best_bonus is { } bonus) bonus.getLeftSecs = () => BonusCache.SecsLeft(bonus.secs_left, bonus.created);
        // Compared to four places, so that tiny differences in the fractions do not count as a
        // bonus. With 5000 raised to 6000 the old amount is shown too; with equal amounts it stays
        // empty.
        var raised = FloatUtils.toFixed(data.amount, 4) != FloatUtils.toFixed(data.amount_bonus, 4);
        var before = raised ? data.amount.WholeChips() : "";
        return new ChipsPackage { Data = data, ChipsAmount = data.amount_bonus, OldAmountString = before };
    }

    protected override void Initialize(int count)
    {
        // AddPackage only appends, so cards of an earlier load would stay in the list and shift
        // the places that scrolling and ribbons count by.
        packageObjects.Clear();
        base.Initialize(count);
    }

    protected override void AddPackage(ShopPackage package, int index)
    {
        // Built at once, because the stacks need the card's image node before Setup fills in the
        // rest.
        var card = new ChipsCard().Built().Named(package.Data.name);
        ListParent.Holding(card);
        CreateStackImage(card.Image, index);
        card.Setup((ChipsPackage)package);
        packageObjects.Add(((ChipsPackage)package, card));
    }

    protected override float ShowFooter() => ExtraChipsMessage.Show(ClientConfig.Current.ExtraChipsBannerEnabled).Active ? BannerHeight : 0;

    /// <summary>
    /// Has to be taken before the chips are credited, or the celebration would have nothing to
    /// count up.
    /// </summary>
    protected override void BeforePurchase() => previousBalance = Player.self.balance;

    protected override void AfterPurchase(double value) => nextBalance = value;

    protected override void AskWhatWasCredited() => Requests.Ask(MethodName.GetBalance, onAnswer: OnBalance);

    private Steps ReloadSoon()
    {
        yield return Wait.Seconds(ReloadAfterBonus);
        ReloadWindow();
        // The cache may show the old bonus's last second a while longer.
        yield return Wait.Seconds(ReloadAfterBonus);
    }
}
