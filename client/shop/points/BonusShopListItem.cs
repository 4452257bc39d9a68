/*
 * Shows one bonus shop article and offers either its buy button or a note on why it can't be had.
 * Build makes the labels and buttons, Setup fills them from a stock object, and OfferTo weighs the
 * player's points against price and stock. Setup ends with OfferTo, and the window calls OfferTo
 * again when points or ticks change. OfferTo reads the inherited Chosen, so IsTicked has to be set
 * before it runs.
 */
namespace client.shop.points;

/// <summary>One article of the bonus shop, with the button that ticks it.</summary>
public sealed class BonusShopListItem : ListRow
{
    public const float Width = 308, Height = 204;
    private const float TextLeft = 140, TextWidth = 156;

    private BonusShopStockObj item = new();

    public WebPicture ItemImage = new();
    public Label NameText = null!, PriceText = null!, StockText = null!, CantBuyText = null!;
    public Button BuyButton = null!;
    public Image BuyCheckbox = null!;

    [Given] public Label ToggleText => BuyButton.Text!;

    public bool IsTicked
    {
        get => Chosen;
        set
        {
            // Stores the state and shows the tick in one step. The offer isn't weighed again here;
            // that takes a call to OfferTo.
            BuyCheckbox.Show(Chosen = value);
            BuyButton.Key("bonusshop", value ? "BTN_PUT_BACK" : "BUY");
        }
    }

    public void Setup(BonusShopStockObj article, double points)
    {
        item = article;
        ItemImage.Built().Load(item.img_url);
        NameText.Text = item.description?.Text() ?? item.name;
        NameText.FitWords(TextWidth, 18);
        PriceText.Text = Counted("BONUS_POINT_PRICE", ((double)item.price).WholeChips());
        PriceText.FitInto(TextWidth, 21);
        // A count of -1 reads ITEM_IN_STOCK, 3 reads ITEMS_IN_STOCK and 0 reads ITEM_OUT_OF_STOCK.
        // OfferTo bars only 0, so a negative count can be bought.
        StockText.Text = Counted(item.count < 0 ? "ITEM_IN_STOCK" : item.count > 0 ? "ITEMS_IN_STOCK" : "ITEM_OUT_OF_STOCK", item.count);
        OfferTo(points);
    }

    /// <summary>Whoever has so many points can buy it, or not. What has been ticked can always be put back.</summary>
    public void OfferTo(double points)
    {
        // Exactly enough will do: 500 points buy a price of 500. A ticked article skips both
        // tests.
        BuyButton.Show(Chosen || item.count != 0 && points >= item.price);
        CantBuyText.Show(!BuyButton.Node.Active).Text = Localized.Get("bonusshop", item.count == 0 ? "ITEM_OUT_OF_STOCK" : "ITEM_TOO_EXPENSIVE");
    }

    protected override void Build()
    {
        base.Build();
        Compose(
            Celebration.Glow().Size(136, 136).At(Edge.TopLeft, 2, 6),
            ItemImage.Size(112, 112).At(Edge.TopLeft, 14, 18),
            Column(5, NameText = Kit.Strong().Wrap(TextWidth), PriceText = Kit.Amount("", 21), StockText = Kit.Note())
                .Align(Edge.Left).Size(TextWidth, 132).At(Edge.TopLeft, TextLeft, 8),
            BuyButton = Button("…").Key("bonusshop", "BUY").Size(Width - 28, 44).At(Edge.Bottom, 0, 14),
            CantBuyText = Kit.Note().In(Look.Haze).At(Edge.Bottom, 0, 28),
            BuyCheckbox = Picture("shop/tick").Size(30, 30).At(Edge.TopLeft, 8, 8).Show(false));
    }

    private static string Counted(string key, object count) =>
        Localized.Get("bonusshop", key, new LParams { ["count"] = count });
}
