using client.shop.purchases;

namespace client.shop.vip;

/// <summary>A package of VIP days.</summary>
public sealed class VIPPackage : ShopPackage
{
    public int Days;
}
