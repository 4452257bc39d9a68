using core.models.players;
using core.state;

namespace client.shop.vip;

/// <summary>Stands in the place of a window that is for VIPs, and leads on to that once the player is one.</summary>
public sealed class VIPRequestWindow : Window
{
    public Button VIPShopButton = null!, BonusShopButton = null!;

    /// <summary>The window that was refused.</summary>
    public static WindowID replaced { get; private set; }

    public static void Show(WindowID replacedWindow)
    {
        replaced = replacedWindow;
        WindowManager.Instance.ShowWindow(WindowID.VIPRequestWindow);
    }

    /// <summary>A shop has shown what was bought: whoever came from here for VIP days is taken on.</summary>
    public static void ReturnFromShop()
    {
        if (Player.self.subs_active
            && WindowManager.Instance.PreviousWindowName == nameof(WindowID.VIPRequestWindow))
            WindowManager.Instance.Back();
    }

    public override void OnActivated()
    {
        base.OnActivated();
        BonusShopButton.Show(Global.bonus_shop_enabled);
        if (!Player.self.subs_active || replaced == WindowID.None) return;
        var wanted = replaced;
        replaced = WindowID.None;
        WindowManager.Instance.CloseWindow(ID);
        WindowManager.Instance.ShowWindow(wanted);
    }

    protected override void Build()
    {
        ID = WindowID.VIPRequestWindow;
        HeaderSettings.Icon = "icons/key";
        Compose(Kit.Plate(
            Celebration.Glow().Size(320, 240).At(Edge.Top, 0, 14),
            Box(BrassKeys.Fan(1, 168)).Size(200, 200).At(Edge.Top, 0, 34),
            Column(14,
                Kit.Title("", 46).Key("payment", "VIP_GATE_TITLE"),
                Kit.Paragraph("", 440).Key("payment", "VIP_GATE_TEXT").Align(Edge.Centre)).Loose().At(Edge.Top, 0, 240),
            Column(10,
                VIPShopButton = Kit.MainButton("…").Opens(WindowID.BuyVIP).Key("payment", "BTN_VIP_SHOP"),
                BonusShopButton = Button("…").Icon("icons/bag").Opens(WindowID.BonusShop).Key("payment", "BTN_VIP_FOR_POINTS"),
                Kit.FlatButton("…", () => WindowManager.Instance.Back()).Key("generic", "BACK")).Fill().Size(400, 0).At(Edge.Bottom, 0, 28))
            .Size(720, 600).At(Edge.Centre, 0, -20));
    }
}
