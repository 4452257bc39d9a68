using core.models.players;
using core.state;
using core.state.shop;

namespace tests.core.state;

public class ShopTests
{
    private readonly Connected server = new();
    private readonly Events events = new(typeof(Global));

    [Fact]
    public void Only_permitted_store_products_are_sold()
    {
        Global.ParseRestrictPackages(PaymentProvider.INAPP_GOOGLE, "a,b", true);
        Global.ParseRestrictPackages(PaymentProvider.INAPP_GOOGLE, "vip", false);
        Global.ParseRestrictPackages(PaymentProvider.INAPP_GOOGLE, "null", false);
        List("inapp_google", PaymentItemType.CHIP, ["a", "100"], ["c", "900"]);
        Assert.Equal(["a"], Global.getPaymentPackageNames("CHIP"));
        Assert.Equal(100, Global.max_chip_amount);
        List("otp", PaymentItemType.CHIP, ["a", "50"], ["c", "x"], ["d"]);
        Assert.Equal(["a", "c", "d"], Global.getPaymentPackageNames("CHIP"));

        Assert.Equal(100, Global.max_chip_amount);
        Assert.Equal(["vip"], Global.getRestrictedPaymentPackageNames(PaymentProvider.INAPP_GOOGLE, false));
        Assert.Same(Global.payment_packages[PaymentItemType.CHIP], events[^1].data);
        Assert.Throws<KeyNotFoundException>(() => Global.getPaymentPackageNames("SUBSCRIPTION"));
    }

    [Theory]
    [InlineData("InApp_Google", PaymentProvider.INAPP_GOOGLE)]
    [InlineData("__ALL__", PaymentProvider.ALL)]
    [InlineData("__all__", null)]
    [InlineData("10", null)]
    [InlineData(null, null)]
    public void Providers_are_known_however_they_are_spelt(string? text, PaymentProvider? provider) =>
        Assert.Equal(provider, Global.StringToPaymentProvider(text));

    [Fact]
    public void The_cart_never_costs_more_than_the_points_and_reports_once()
    {
        Player.self.xp = 1000;
        foreach (var (name, price) in (ReadOnlySpan<(string, int)>)[("a", 600), ("b", 399), ("c", 1), ("d", 1)])
            Global.addBonusShopStockItem(new StockItem { name = name, price = price });
        Assert.Equal([true, false, true, true, false], ((string[])["a", "a", "b", "c", "d"]).Select(Global.addXpGiftToCart));
        Assert.Throws<KeyNotFoundException>(() => Global.addXpGiftToCart("z"));

        // What the shop no longer has is neither asked for nor waited for.
        Global.bonus_shop_stock_name_h.Remove("b");
        Assert.Equal(601, Global.getXpGiftCartTotal());
        Global.buyXpGiftCart(server.Api);
        Assert.Equal(["@xp_gifts|BUY_XP_GIFT|a", "@xp_gifts|BUY_XP_GIFT|c"], server.Sent);
        Global.buy_xp_gift_acks++;
        Global.bought_xp_gift_chips += 5000;
        Global.checkXpGiftStatus();
        Assert.Empty(events);
        Global.buy_xp_gift_rejs++;
        Global.checkXpGiftStatus();

        Assert.Equal(["DELIVERY_GIFTS_BOUGHT"], events.Names);
        Assert.Equal((5000d, 0), (events.Data!["chips"], events.Data["subs"]));
        Assert.Equal((0, 0, 0d), (Global.getXpGiftCartCount(), Global.buy_xp_gift_acks, Global.bought_xp_gift_chips));
    }

    [Fact]
    public void The_stock_is_shown_by_price_name_and_age()
    {
        var day = new DateTime(2026, 5, 1);
        foreach (var (name, price, age) in (ReadOnlySpan<(string, int, int)>)[("b", 100, 2), ("a", 100, 3), ("a", 100, 1), ("z", 50, 0)])
            Global.addBonusShopStockItem(new StockItem { name = name, price = price, date = day.AddDays(-age) });
        Assert.Equal(["z0", "a1", "a3", "b2"], Global.getBonusShopStockSorted().Select(item => item.name + (day - item.date).Days));
    }

    private static void List(string provider, PaymentItemType type, params string[][] rows) =>
        Global.onPaymentPackages(provider, ["name", "amount"], [.. rows.Select(row => (object?)row.Cast<object?>().ToList())], type, "HU");
}
