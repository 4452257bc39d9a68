namespace client.shop.purchases;

/// <summary>
/// The tall plate of a package, with its price on a button at the foot. Each shop puts its goods above that.
/// </summary>
public abstract class PackageCard : Component
{
    /// <summary>With the gap to the next one.</summary>
    public const float Width = 248;

    public Button BuyButton = null!;

    private ShopPackage offered = null!;

    /// <summary>While a package is bought its card says so, and no other can be.</summary>
    public void ShowPurchase(string? buying)
    {
        BuyButton.Interactable = buying == null;
        BuyButton.Text!.Text = buying == offered.Data.name ? Localized.Get("generic", "LOAD_WAIT") : offered.Price;
    }

    protected void Offer(ShopPackage package)
    {
        offered = package;
        BuyButton.Text!.Show(package.Price != "").Text = package.Price;
        if (package.Price == "") BuyButton.Icon("icons/lock");
        if (package.OnClick != null) BuyButton.Clicked.Add(package.OnClick);
    }

    protected void Lay(params ReadOnlySpan<Node> goods)
    {
        LayoutElement.Of(Node).Width = LayoutElement.Of(Node).MinWidth = Width;
        BuyButton = Kit.BrassButton("…").Pad(8, 0, 8, 0).Size(184, 60).At(Edge.Bottom, 0, 26);
        BuyButton.Text!.Size = 20;
        Compose(Kit.Plate(Celebration.Glow().Size(228, 340).At(Edge.Bottom, 0, 156)).Holding(goods).Holding(BuyButton).Stretch(8, 0, 8, 0));
    }
}
