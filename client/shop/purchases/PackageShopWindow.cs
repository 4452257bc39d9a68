using client.shop.chips;
using core.state;
using core.state.shop;
using static client.platform.store.PurchaseFailureReason;

namespace client.shop.purchases;

/// <summary>What the chip shop and the VIP shop share: a row of packages, cheapest first, of which one is bought at a time.</summary>
public abstract partial class PackageShopWindow : DataDisplayWindow
{
    protected const string Country = "HU";
    protected const float SlideSeconds = 0.7f;

    public float SuccessAnimDuration = Celebration.Seconds;
    public ScrollView MainScrollView = null!;
    public Node ListParent = null!, SuccessPopup = null!, NoPackages = null!;
    public Label WhyEmpty = null!;
    public AudioSource Sound = new();

    protected readonly Subscriptions subscriptions = new();

    private Routine? anim;

    // The name of the package that is being bought; until that has ended no other can be.
    private string? buying;

    protected int packageCount { get; private set; } = 3;

    /// <summary>Both shops hear of every list of packages; this is the kind that is theirs.</summary>
    protected abstract PaymentItemType Kind { get; }

    /// <summary>The text that tells why nothing is for sale where there is no store.</summary>
    protected virtual string NoStoreKey => "NO_STORE";

    protected bool IsShown => WindowManager.Instance.CurrentWindow == this;

    protected static string Provider => BuyChipsWindow.SelectedPaymentProvider.ToLowerInvariant();

    public override void OnActivated()
    {
        if (!tabsReady) SetupProviderTabs();
        base.OnActivated();
        subscriptions.Add(GlobalCallbacks.PAYMENT_PACKAGES, OnPackageData);
        subscriptions.Add(GlobalCallbacks.PAYMENT_START, OnPaymentStart);
        subscriptions.Add(GlobalCallbacks.OTP_COMPLETE, OnOtpComplete);
    }

    public override void OnOpened() => Sound.PlayOnce("sounds/open");

    public override void OnDeactivated()
    {
        base.OnDeactivated();
        subscriptions.Clear();
    }

    public override void OnPlayerGone()
    {
        buying = null;
        SuccessPopup.Show(false);
    }

    /// <summary>Asks for everything anew; a hidden shop does that when it is shown.</summary>
    public void ReloadWindow()
    {
        if (!IsShown) return;
        OnDeactivated();
        OnActivated();
    }

    public void OnRefreshPackages(Message? message) => StartDataRequest();

    public void OnPackageData(Message message)
    {
        var list = QuorraObj.From<PaymentPackageDataObj>(message.data);
        if (list.type != Kind) return;
        var (wasShown, place) = (IsContentShown, MainScrollView.Offset);
        DataReady();
        UpdateProviderTab();
        Put([.. (list.packages ?? []).Select(Priced)]);
        // Only what has just come into sight slides in.
        if (wasShown) MainScrollView.Offset = place;
        else Animate();
    }

    public void SetPackages(IReadOnlyList<ShopPackage> list)
    {
        Put(list);
        Animate();
    }

    public void Animate()
    {
        Stop(anim);
        anim = Run(StartupAnimation());
    }

    /// <summary>Fills the list with made-up packages, for trying the layout.</summary>
    [Given] public void Test(int count) => SetPackages([.. Enumerable.Range(0, count).Select(_ => RandomPackage())]);

    public abstract ShopPackage RandomPackage();

    public abstract void ShowSuccessPayment();

    public virtual void HideSuccessPayment() => SuccessPopup.Show(false);

    public void OnPurchaseSuccess(double balance)
    {
        EndPurchase();
        Celebrate(balance);
    }

    public void OnPurchaseError(string error, string? errorDetail)
    {
        EndPurchase();
        if (error == StoreController.PurchaseClosed || errorDetail is nameof(ExistingPurchasePending) or nameof(UserCancelled)) return;
        var reason = errorDetail == null ? null : Localized.GetIfExists("payment", "REASON_" + errorDetail.ToUpperInvariant(), errorDetail);
        WindowManager.Instance.MessageBox(Localized.Get("payment", error, new LParams { ["reason"] = reason }));
    }

    /// <summary>Makes what a card shows from the server's record; price and click are added.</summary>
    protected abstract ShopPackage Describe(PaymentPackageObj data);

    protected abstract void AddPackage(ShopPackage package, int index);

    protected abstract Steps StartupAnimation();

    /// <summary>Notes where the count will start.</summary>
    protected abstract void BeforePurchase();

    /// <summary>Notes where the count will end.</summary>
    protected abstract void AfterPurchase(double value);

    protected virtual void Initialize(int count)
    {
        packageCount = count;
        ListParent.DestroyChildren();
    }

    protected void Celebrate(double value)
    {
        AfterPurchase(value);
        if (!IsShown)
        {
            StoreController.Announce(Kind == PaymentItemType.CHIP, value);
            return;
        }
        // What is shown may stay: a new list that doesn't come must not close the shop over the good news.
        StartDataRequest();
        ShowSuccessPayment();
    }

    protected static T MadeUp<T>(T package, double price) where T : ShopPackage
    {
        package.Data.price = price;
        package.Price = "HUF" + price.ToDisplayString("0.00");
        package.ExtraString = Chance.Source.Next(10) > 5 ? "50% OFF!" : "";
        return package;
    }

    /// <summary>Lays the window out: the row of cards, the heading, whatever else the shop has, and the popup over all.</summary>
    /// <param name="elsewhere">Leads on from an empty shop.</param>
    protected void Lay(string titleKey, string icon, Node extra, Node success, Node? elsewhere = null)
    {
        HeaderSettings.Icon = icon;
        HeaderSettings.IsMenuButtonVisible = true;
        Node.Add(Sound);
        ListParent = Row(0).Fill();
        MainScrollView = Scroll(ListParent, horizontal: true);
        MainScrollView.Thumb!.Parent!.Stretch(32, 0, 32, 0).Rect.SetInset(Edge.Bottom, 10, 8);
        Compose(
            Box(
                MainScrollView,
                Kit.Title("", 46).Key("payment", titleKey).At(Edge.TopLeft, 32, 87),
                ProviderTabs = new TabSimple().Built().Loose().At(Edge.Top, 0, 120),
                extra,
                NoPackages = Kit.EmptyPlate(WhyEmpty = Kit.Line("", 18).Wrap(460).Align(Edge.Centre), elsewhere).Show(false)).Named("Content"),
            SuccessPopup = success);
    }

    private void Put(IReadOnlyList<ShopPackage> list)
    {
        // Prices on dead buttons would only be in the way.
        var isClosed = StoreController.Instance.IsMissing;
        if (isClosed) list = [];
        Initialize(list.Count);
        foreach (var (index, package) in list.OrderBy(package => package.Data.price).Index()) AddPackage(package, index);
        NoPackages.Show(list.Count == 0);
        WhyEmpty.Key("payment", isClosed ? NoStoreKey : "EMPTY");
        ShowPurchase();
    }

    private void ShowPurchase()
    {
        foreach (var card in ListParent.AllBelow<PackageCard>()) card.ShowPurchase(buying);
    }

    private void EndPurchase()
    {
        // What has ended may be an earlier one, whose answer was late.
        if (buying != null && StoreController.Instance.IsBuying(buying)) return;
        buying = null;
        ShowPurchase();
    }

    private ShopPackage Priced(PaymentPackageObj data)
    {
        var package = Describe(data);
        package.Price = StoreController.Instance.GetProductPrice(data.name);
        package.OnClick = () => BuyPackage(data);
        return package;
    }

    private void BuyPackage(PaymentPackageObj data)
    {
        if (buying != null) return;
        buying = data.name;
        ShowPurchase();
        BeforePurchase();
        StoreController.Instance.BuyProductID(data.name, OnPurchaseSuccess, OnPurchaseError, ReloadWindow);
    }
}
