namespace client.shop.purchases;

/// <summary>What the card of a package shows and does, in either shop.</summary>
public abstract class ShopPackage
{
    public required PaymentPackageObj Data;

    /// <summary>As the store words it; empty when the store doesn't sell it.</summary>
    public string Price = "";

    public string ExtraString = "";
    public Action? OnClick;
}
