/*
 * Builds the window's controls and places its three panels in one box, where ShowPanel lets one be
 * seen at a time. Build calls a builder for each panel; these fill the public fields that the
 * other methods write to, and tie the buttons to the steps of buying and of looking after gifts.
 * Nothing may touch those fields before Build has run.
 */
namespace client.shop.gifts;

// One sheet with three faces: the catalogue, the recipients, and the own gifts.
public sealed partial class SendGiftWindow
{
    /// <summary>
    /// Footer is what a shelf leaves free at the bottom: the rows there are 56 high, which keeps 16
    /// between them and the tiles.
    /// </summary>
    private const float SideWidth = 208, DetailWidth = 340, Footer = 72;

    public Label Title = null!, BalanceText = null!, GiftNote = null!, TotalCostText = null!, DetailText = null!;
    public TabSimple Tabs = null!;
    public Node BuyPanel = null!, MyGiftsPanel = null!, UserSelectPanel = null!, MyGiftsScroll = null!, NoGiftsText = null!;
    public Node CategoryListContent = null!, GiftStockContent = null!, GiftsContent = null!, PlayerListContent = null!;
    /// <summary>
    /// SendButton only leads on to the recipients; UserSendButton is the one that buys.
    /// </summary>
    public Button SendButton = null!, UserSendButton = null!, UserCancelButton = null!, SelectAllButton = null!;
    public Button ActivateButton = null!, RemoveButton = null!, HideButton = null!;
    public Toggle AutoShowGiftsToggle = null!;
    public Image ChosenGift = null!;

    /// <summary>
    /// The order must match BuyTab 0 and MyGiftsTab 1, as OnTabChanged uses the tab's number as an
    /// index. The recipients are a step of buying and have no tab, so ShowPanel adds their panel
    /// itself.
    /// </summary>
    private Node[] TabViews => [BuyPanel, MyGiftsPanel];

    protected override void Build()
    {
        ID = WindowID.SendGift;
        HeaderSettings.Icon = "icons/gift";
        Tabs = TabSimple.Of("gifts", "TAB_SEND", "TAB_MINE").At(Edge.TopRight, 48, 38);
        Tabs.OnTabSelect.Add(OnTabChanged);
        Compose(Kit.Sheet(Title = Kit.Title("", 46), Box(BuildCatalogue(), BuildRecipients(), BuildMyGifts()), 960).Holding(Tabs));
    }

    private static Node Tiles() => Grid(0, GiftTile.Width, GiftTile.Height, 8).Align(Edge.TopLeft);

    // The bar stands in the margin.
    private static Node Shelf(Node content, float left, float right)
    {
        // The shelf reaches 20 further right than asked and its viewport gives those 20 back. With
        // right at 384 the shelf ends 364 from the edge and the tiles at 384, leaving the strip
        // between to the bar.
        var shelf = Scroll(content).Stretch(left, 0, right - 20, Footer);
        shelf.Viewport!.Stretch(0, 0, 20, 0);
        return shelf;
    }

    /// <summary>
    /// The shelf and the note both start at 232, which is the 208 of the side column and a gap of
    /// 24; change them together.
    /// </summary>
    private Node BuildCatalogue() => BuyPanel = Box(
        CategoryListContent = Column(8).Fill().Size(SideWidth, 0).At(Edge.TopLeft),
        Shelf(GiftStockContent = Tiles(), SideWidth + 24, 0),
        Column(2, Kit.Note().Key("gifts", "BALANCE"), BalanceText = Kit.Amount()).Align(Edge.Left).Size(SideWidth, 56).At(Edge.BottomLeft),
        GiftNote = Kit.Note("", 16).Wrap(300).Align(Edge.Left).Size(300, 56).At(Edge.BottomLeft, SideWidth + 24),
        SendButton = Kit.MainButton("…", AskForRecipients).Key("gifts", "BTN_CHOOSE_PLAYERS").Size(312, 56).At(Edge.BottomRight));

    /// <summary>
    /// Going back passes through OnTabChanged, which leaves the purchase alone for the buying tab,
    /// so the chosen gift stays chosen. The ticks do not: AskForRecipients resets them.
    /// </summary>
    private Node BuildRecipients() => UserSelectPanel = Box(
        SelectAllButton = Button("…", SelectAll).Icon("icons/friends").At(Edge.TopRight, 0, -68),
        Tray.Beside(Tray.Of(ChosenGift = new Image { KeepShape = true }.Size(200, 200), TotalCostText = Kit.Title("", 34)), Box(
            Shelf(PlayerListContent = Grid(1, RecipientRow.Width, RecipientRow.Height, 8).Align(Edge.TopLeft), 0, 0))),
        Row(12,
            UserCancelButton = Button("…", () => OnTabChanged(BuyTab)).Key("generic", "BACK").Size(0, 56),
            UserSendButton = Kit.MainButton("…", Buy).Key("gifts", "BTN_SEND").Grow()).Size(Tray.RoomBeside, 56).At(Edge.BottomRight));

    private Node BuildMyGifts()
    {
        DetailText = Kit.Paragraph("", DetailWidth);
        // The buttons below give way only to the longest names.
        LayoutElement.Of(DetailText).MinHeight = 130;
        // The tiles end 384 from the right: 340 for the details and 44 between, of which the bar's
        // strip takes 20.
        return MyGiftsPanel = Box(
            MyGiftsScroll = Shelf(GiftsContent = Tiles(), 0, DetailWidth + 44),
            NoGiftsText = Kit.EmptyNote(Kit.Line("", 18).Wrap(520).Align(Edge.Centre).Key("gifts", "NO_GIFTS")).At(Edge.Centre, 0, 40),
            Column(10,
                DetailText,
                ActivateButton = Kit.BrassButton("…", ActivateGift).Key("gifts", "BTN_ACTIVATE"),
                HideButton = Button("…", HideGift).Key("gifts", "BTN_HIDE"),
                RemoveButton = Kit.WineButton("…", RemoveGift).Key("gifts", "BTN_REMOVE")).Fill().Size(DetailWidth, 0).At(Edge.TopRight),
            Row(14, AutoShowGiftsToggle = Toggle(false, Switch.AutoShowGifts.Turn),
                Kit.Line("", 17).Key("gifts", "AUTO_SHOW").Switching(AutoShowGiftsToggle)).Size(0, 56).At(Edge.BottomLeft));
    }
}
