using client.shop.ads;
using client.shop.chips;
using client.shop.gifts;
using client.shop.points;
using client.shop.prizes;
using client.shop.sharing;
using client.shop.vip;

namespace client.shop;

/// <summary>The windows of the shops, of gifts and prizes, of promotions and of sharing.</summary>
public static class ShopScene
{
    public static readonly Func<IHasNode>[] Parts =
    [
        () => new BuyChipsWindow(),
        () => new BuyVIPWindow(),
        () => new VIPRequestWindow(),
        () => new SendChipsWindow(),
        () => new SendGiftWindow(),
        () => new BonusShopWindow(),
        () => new DeliveryItemsWindow(),
        () => new DeliveryFormWindow(),
        () => new AdWindow(),
        () => new ShareScreenshotWindow(),
    ];
}
