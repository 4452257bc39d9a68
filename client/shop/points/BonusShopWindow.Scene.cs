/*
 * Lays out the bonus shop: title and points on top, a scrolling grid of articles, a footer with
 * the sum and the buy button, and a panel for celebrations. Build fills the public fields, and the
 * window's other methods then write to them: CreateButtons puts a BonusShopListItem into
 * ListParent for each article, and ShowTotal sets the footer.
 */
using client.shop.chips;
using client.shop.vip;

namespace client.shop.points;

// The shelves, with the player's points above and the sum below.
public sealed partial class BonusShopWindow
{
    /// <summary>
    /// Used both as the footer's height and as the room left below the shelves, so that the last
    /// row isn't covered.
    /// </summary>
    private const float FooterHeight = 88;

    public Label XpPoints = null!, TotalSelectedPoints = null!;
    /// <summary>
    /// NoStock stays hidden until CreateButtons finds the stock empty. Whether AnimationPanel is
    /// active also tells OnListAvailableGiftsAck to keep a running celebration.
    /// </summary>
    public Node ListParent = null!, NoStock = null!, AnimationPanel = null!;
    public Button BuyButton = null!;
    public BuyChipsAnimation ChipsAnim = new();
    public VIPDaysAnimation VIPAnim = new();
    public AudioSource Sound = new();

    protected override void Build()
    {
        ID = WindowID.BonusShop;
        HeaderSettings.Icon = "icons/bag";
        HeaderSettings.IsMenuButtonVisible = true;
        Node.Add(Sound);
        ListParent = Grid(0, BonusShopListItem.Width, BonusShopListItem.Height, 12).Align(Edge.TopLeft).Pad(0, 0, 0, 12);
        var shelves = Scroll(ListParent).Stretch(32, 156, 12, FooterHeight);
        shelves.Viewport!.Stretch(0, 0, 20, 0);
        var footer = Picture("",
            TotalSelectedPoints = Kit.Title("", 27).At(Edge.Left, 32),
            BuyButton = Kit.MainButton("…", BuyCart).Key("bonusshop", "BTN_BUY_CART").Size(340, 56).At(Edge.Right, 32)).In(Look.Night950);
        footer.Stretch().Rect.SetInset(Edge.Bottom, 0, FooterHeight);
        Compose(
            Box(
                Kit.Title("", 46).Key("bonusshop", "TITLE").At(Edge.TopLeft, 32, 87),
                Row(12,
                    Picture("icons/star").In(Look.Brass).Size(26, 26),
                    XpPoints = Kit.Amount().Lowered(),
                    IconButton("icons/help", ShowHelp).Named("HelpButton")).Size(0, 48).At(Edge.TopRight, 32, 86),
                shelves,
                NoStock = Kit.EmptyPlate(Kit.Line("", 18).Key("bonusshop", "EMPTY")).Show(false),
                footer).Named("Content"),
            AnimationPanel = Celebration.Panel(CloseAnimation, ChipsAnim, VIPAnim));
    }
}
