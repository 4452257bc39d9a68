using client.lobby.help;
using client.shell.utils;
using client.shop.purchases;
using core.api;
using core.models.players;
using core.state;
using core.state.shop;

namespace client.shop.vip;

/// <summary>The shop for VIP days.</summary>
public sealed class BuyVIPWindow : PackageShopWindow
{
    private const int SlidingCards = 3;

    public Label DaysLeft = null!, SuccessDaysText = null!;
    public Button BonusShopButton = null!;
    public Node[] Crowns = [];

    // Room before the first cards, which shrinks: so they slide in one after the other.
    private readonly List<Node> animSpaces = [];
    private double previousDays, nextDays;
    private long secondsShown = -1;

    protected override PaymentItemType Kind => PaymentItemType.SUBSCRIPTION;

    protected override string NoStoreKey => Global.bonus_shop_enabled ? "NO_STORE_VIP" : base.NoStoreKey;

    public static void ShowHelp() => HelpWindow.ShowCategory("LOBBY", "VIP");

    public override void OnActivated()
    {
        BonusShopButton.Show(Global.bonus_shop_enabled);
        base.OnActivated();
    }

    public void OnSubscriptionStatus(Message? message) => Celebrate(VipTime.DaysLeft);

    public override void ShowSuccessPayment()
    {
        Sound.PlayOnce("sounds/harp1");
        StopAll();
        SuccessPopup.Show();
        Run(MoneyIterator.IterMoney(SuccessAnimDuration, previousDays, nextDays, SuccessDaysText));
        foreach (var crown in Crowns) Run(BrassKeys.SuccessAnim(crown, SuccessAnimDuration));
    }

    public override void HideSuccessPayment()
    {
        base.HideSuccessPayment();
        VIPRequestWindow.ReturnFromShop();
    }

    public override ShopPackage RandomPackage()
    {
        var days = Chance.Source.Next(1, 99);
        var package = MadeUp(new VIPPackage { Data = new(), Days = days }, days * 100);
        package.OnClick = () => WindowManager.Instance.MessageBox($"{days} VIP days for {package.Price}");
        return package;
    }

    protected override void Build()
    {
        ID = WindowID.BuyVIP;
        Crowns = BrassKeys.Fan(3, 190);
        var extra = Box(
            Row(16,
                DaysLeft = Kit.Amount(),
                Button("…", ShowHelp).Icon("icons/help").Key("payment", "BTN_VIP_HELP")).Size(0, 48).At(Edge.TopRight, 32, 86),
            Kit.Note("", 16).Key("payment", "VIP_TEXT").Wrap(940).Align(Edge.Centre).At(Edge.Bottom, 0, 26));
        var success = Celebration.Showpiece(Box(Crowns), Kit.Line("", 18).Key("payment", "SUCCESS_VIP"), SuccessDaysText = Celebration.Number());
        BonusShopButton = Button("…").Icon("icons/bag").Opens(WindowID.BonusShop).Key("payment", "BTN_VIP_FOR_POINTS");
        Lay("TITLE_VIP", "icons/key", extra, Celebration.Panel(HideSuccessPayment, success), BonusShopButton);
    }

    protected override void OnFrame()
    {
        var left = Player.self.subs_left;
        var seconds = (long)Math.Ceiling(left / 1000);
        if (seconds == secondsShown) return;
        secondsShown = seconds;
        DaysLeft.Show(left > 0).Text = StringUtils.GetTimeLeft(left);
    }

    // The popup stays for the next visit; its count doesn't go on, so it stands at its end.
    protected override void OnDisabled()
    {
        SuccessDaysText.Text = nextDays.WholeChips();
        foreach (var crown in Crowns) crown.Scale = Vector3.One;
    }

    protected override void StartDataRequest() =>
        Fetch(MethodName.ListSubscriptionPackages, [Provider, Country]);

    protected override ShopPackage Describe(PaymentPackageObj data) =>
        new VIPPackage { Data = data, Days = (int)data.amount };

    protected override void Initialize(int count)
    {
        animSpaces.Clear();
        base.Initialize(count);
    }

    protected override void AddPackage(ShopPackage package, int index)
    {
        if (index < SlidingCards)
        {
            animSpaces.Add(Box().Named("Space"));
            ListParent.Holding(animSpaces[index]);
        }
        var card = new VIPCard().Built().Named(package.Data.name);
        ListParent.Holding(card);
        card.Setup((VIPPackage)package, index);
    }

    protected override Steps StartupAnimation()
    {
        MainScrollView.Offset = default;
        for (var start = Clock.Now; Clock.Now - start < SlideSeconds;)
        {
            SetSpaces(MathF.Pow(1 - (float)(Clock.Now - start) / SlideSeconds, 2) * Screen.Units.X);
            yield return Wait.Frame;
        }
        SetSpaces(0);
    }

    protected override void BeforePurchase() => previousDays = VipTime.Whole(VipTime.DaysLeft);

    protected override void AfterPurchase(double value) => nextDays = VipTime.Whole(value);

    protected override void AskWhatWasCredited() =>
        Requests.Ask(MethodName.GetSubscriptionStatus, onAnswer: OnSubscriptionStatus);

    private void SetSpaces(float width)
    {
        foreach (var space in animSpaces) LayoutElement.Of(space).MinWidth = width;
    }
}
