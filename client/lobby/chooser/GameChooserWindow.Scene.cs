/*
 * Builds the lobby's node tree: the strip of news, the carousel of categories and the desk with
 * three shop buttons, over a parallax background if the client's configuration asks for one. Build
 * leaves labels and buttons in fields that are null before it runs; the window's handlers and the
 * sliding video button write to them later. PlaceBonus works after that, once a frame, moving the
 * bonus badge to where it fits.
 */
using client.lobby.ambience;

namespace client.lobby.chooser;

// How the lobby looks, from the top down.
public sealed partial class GameChooserWindow
{
    /// <summary>
    /// The news end at 84 + 52 = 136 and the tiles begin at 140; the desk reaches 20 + 68 = 88 from
    /// the bottom and the tiles stop at 92. Change one and its neighbour must follow.
    /// </summary>
    private const float Side = 16, NewsTop = 84, NewsHeight = 52, TilesTop = 140, TilesBottom = 92, DeskHeight = 68, DeskBottom = 20, DeskGap = 12, BadgeMargin = 10;

    public GameChooserComponent GameChooserComp = new();
    public Label XpPoints = null!, DaysLeft = null!, BuyChipsBonus = null!;
    public CountedLine MarqueeText = new();
    public Node Marquee = null!, AdShowerButton = null!;
    /// <summary>
    /// The left edge of TopButton2 sets where the news begin and how wide the video button is while
    /// that one is out.
    /// </summary>
    public Button MarqueeButton = null!, TopButton2 = null!, BonusShopButton = null!;

    // The name of the chip shop, and the line that it begins.
    private Node chipShopName = null!, chipShopLine = null!;

    protected override void Build()
    {
        ID = WindowID.GameChooser;
        (HeaderSettings.IsMenuButtonVisible, HeaderSettings.HideBackButton) = (true, true);
        if (ClientConfig.clientData is { UseParallaxBackground: true } brand)
            Compose(new BackgroundParallax(brand));
        Compose(BuildNews(), Box(GameChooserComp.Stretch(0, TilesTop, 0, TilesBottom)).OnStage(), BuildDesk());
        // Needs the "Offer" label, so BuildNews must have run.
        var videos = Node.Add(new shop.ads.AdShower { AnimationTarget = this, Text = AdShowerButton.Child<Label>("Offer") });
        AdShowerButton.Get<Button>()!.Clicked.Add(videos.Show);
        // Fills DaysLeft, which BuildDesk has just made; the handler ignores its message, so null
        // will do.
        OnSubscriptionUpdate(null);
        ShowBrandAd();
    }

    private Node BuildNews()
    {
        var strip = new Image("tiles/news") { Corners = 8, TakesClicks = false };
        var news = Box(
            strip.Stretch(),
            Picture("icons/star").In(Look.Brass).Size(24, 24).At(Edge.Left, 18),
            Marquee = Row(0, MarqueeText).Align(Edge.Left),
            BuildAdButton());
        Marquee.Add(new Image { Color = Color.Clear });
        MarqueeButton = Marquee.Add(new Button());
        MarqueeButton.Clicked.Add(OnMarqueeClick);
        // Measured from the middle, as the button that makes room for itself is.
        (Marquee.Rect.AnchorMin, Marquee.Rect.AnchorMax) = (new Vector2(0.5f, 0), Vector2.One);
        (Marquee.Rect.OffsetMin, Marquee.Rect.OffsetMax) = (Vector2.Zero, Vector2.Zero);
        news.Stretch(Side, 0, Side, 0).Rect.SetInset(Edge.Top, NewsTop, NewsHeight);
        return news.Named("News");
    }

    // Its parts: the brand's own picture, or a film, what it brings, a chip and an arrow.
    private Node BuildAdButton() => AdShowerButton = Kit.BrassButton().Pad(12, 0, 12, 0).Holding(
        Picture("").Named("Picture").Stretch().Apart().Show(false),
        Picture("icons/video").In(Look.OnMainButton).Size(26, 26),
        Kit.Strong("", 16).In(Look.OnMainButton).Named("Offer"),
        Picture("chips/coin").Size(20, 20),
        Picture("icons/fwd").In(Look.OnMainButton).Size(16, 16)).Size(300, NewsHeight - 4).At(Edge.Left).Show(false);

    private Node BuildDesk()
    {
        var badge = new Image { Corners = 6, TakesClicks = false };
        badge.Node.Add(new RowColumn { Padding = new Padding(BadgeMargin, 0, BadgeMargin, 0) });
        badge.Compose(BuyChipsBonus = Kit.Strong("", 15));
        var desk = Row(DeskGap,
            Desk(WindowID.BuyChips, "icons/chips", "BTN_CHIP_SHOP", null, badge.Size(0, 31).Show(false)),
            TopButton2 = Desk(WindowID.BuyVIP, "icons/key", "BTN_VIP", DaysLeft = Kit.Note()),
            BonusShopButton = Desk(WindowID.BonusShop, "icons/bag", "BTN_BONUS_SHOP", XpPoints = Kit.Note()));
        desk.Stretch(Side, 0, Side, 0).Rect.SetInset(Edge.Bottom, DeskBottom, DeskHeight);
        // Read while the badge is still in the line where Desk put it, since PlaceBonus may move
        // it later. Child 1 is the column with the name, after the icon; a new child before it
        // would break this.
        chipShopLine = badge.Node.Parent!;
        chipShopName = chipShopLine.Children[1];
        return desk.Named("Desk");
    }

    // The bonus stands at the end of the line, or below the name where there is no room for both.
    private void PlaceBonus()
    {
        // Icon, column, space and badge make three gaps of 14. With 30 for the icon and 20 for the
        // margins that is 92, so a name of 120 and a bonus of 60 stand side by side from a width
        // of 272.
        const float Gaps = 3 * 14, Icon = 30, High = 31, Low = 24;
        var badge = BuyChipsBonus.Node.Parent!;
        if (!badge.Active) return;
        var name = chipShopName.Children[0].Get<Label>()!;
        var isBeside = name.Wish.X + BuyChipsBonus.Wish.X + 2 * BadgeMargin + Gaps + Icon <= chipShopLine.Rect.Width;
        var place = isBeside ? chipShopLine : chipShopName;
        // Runs each frame, so the badge is moved only when its place changes.
        if (badge.Parent == place) return;
        badge.SetParent(place);
        badge.Size(0, isBeside ? High : Low);
    }

    /// <summary>
    /// A missing note or badge goes into the column or row as null.
    /// </summary>
    private static Button Desk(WindowID shop, string icon, string key, Label? note, Node? badge = null)
    {
        var content = Row(14,
            Picture(icon).In(Look.Brass).Size(30, 30),
            Column(3, Kit.Strong().Key("gamechooser", key), note!).Align(Edge.Left).Loose(),
            Ui.Space(), badge!);
        content.Add(new ButtonContent());
        var button = Button("").Opens(shop).Size(0, DeskHeight).Grow();
        button.Compose(content.Stretch(18, 0, 18, 0).Apart());
        // The three share the width, whatever stands on them.
        LayoutElement.Of(button).Width = LayoutElement.Of(button).MinWidth = 0;
        return button;
    }

    private void ShowBrandAd()
    {
        if (ClientConfig.clientData is not { HasAdButtonOverride: true } brand) return;
        // Leaves only the child that BuildAdButton named "Picture"; whether the button itself is
        // seen stays with Put.
        for (var i = 0; i < AdShowerButton.Children.Count; i++)
            AdShowerButton.Children[i].Show(AdShowerButton.Children[i].Name == "Picture");
        AdShowerButton.Child<Image>("Picture").SpriteName = brand.AdButtonOverrideSprite;
    }
}
