using core.models.players;
using core.state.shop;

namespace core.state;

/// <summary>The shop where experience points buy chips, VIP days and prizes, and the cart of one purchase.</summary>
public static partial class Global
{
    /// <summary>In the server's order.</summary>
    public static List<StockItem> bonus_shop_stock = [];
    public static Dictionary<string, StockItem> bonus_shop_stock_name_h = [];

    /// <summary>Names of the chosen articles.</summary>
    public static HashSet<string> buy_xp_gift_cart = [];

    // What the purchases of the present cart have come to so far; their replies count here.
    public static int buy_xp_gift_acks;
    public static int buy_xp_gift_rejs;
    public static double bought_xp_gift_chips;
    public static int bought_xp_gift_subs;

    /// <summary>What a VIP day costs.</summary>
    public static uint xp_for_vip_day;

    public static void clearBonusShopStock()
    {
        bonus_shop_stock = [];
        bonus_shop_stock_name_h = [];
    }

    public static void addBonusShopStockItem(StockItem b)
    {
        bonus_shop_stock.Add(b);
        bonus_shop_stock_name_h[b.name] = b;
    }

    [Given]
    public static StockItem getBonusShopStockItemByName(string name) =>
        bonus_shop_stock_name_h.GetValueOrDefault(name) ?? throw new KeyNotFoundException("No bonus shop stock item exists by the name: " + name);

    /// <summary>Cheapest first, then by name, then the newest first.</summary>
    public static List<StockItem> getBonusShopStockSorted() =>
        [.. bonus_shop_stock.OrderBy(item => item.price).ThenBy(item => item.name, StringComparer.Ordinal).ThenByDescending(item => item.date)];

    public static void onBonusShopStockLoaded() =>
        Callback.dispatch(typeof(Global), GlobalCallbacks.BONUS_SHOP_STOCK_LOADED, null);

    public static void clearXpGiftCart() => buy_xp_gift_cart = [];

    /// <summary>
    /// Puts an article into the cart, unless it is there already or the points don't stretch that far.
    /// </summary>
    public static bool addXpGiftToCart(string name)
    {
        if (!bonus_shop_stock_name_h.TryGetValue(name, out var item))
            throw new KeyNotFoundException("No such item in stock: " + name);
        return !buy_xp_gift_cart.Contains(name)
            && getXpGiftCartTotal() + item.price <= Player.self.xp
            && buy_xp_gift_cart.Add(name);
    }

    public static void removeXpGiftFromCart(string name) => buy_xp_gift_cart.Remove(name);

    /// <summary>In experience points; an article that has left the stock costs nothing.</summary>
    public static long getXpGiftCartTotal() =>
        buy_xp_gift_cart.Sum(name => (long)(bonus_shop_stock_name_h.GetValueOrDefault(name)?.price ?? 0));

    public static int getXpGiftCartCount() => buy_xp_gift_cart.Count;

    /// <summary>Buys everything in the cart that is still in stock; DELIVERY_GIFTS_BOUGHT tells the outcome.</summary>
    [Given]
    public static void buyXpGiftCart(API api)
    {
        // What can't be bought gets no answer, so it must not be counted among the purchases.
        buy_xp_gift_cart.RemoveWhere(name => !bonus_shop_stock_name_h.ContainsKey(name));
        clearPurchases();
        api.callMBatch([.. buy_xp_gift_cart.Select(name => new List<object?> { MethodName.BuyXpGift, new List<object?> { name } })]);
    }

    /// <summary>Sums up a purchase when its last article has been answered.</summary>
    public static void checkXpGiftStatus()
    {
        if (buy_xp_gift_rejs + buy_xp_gift_acks != getXpGiftCartCount()) return;
        Callback.dispatch(typeof(Global), GlobalCallbacks.DELIVERY_GIFTS_BOUGHT,
            new Record { ["chips"] = bought_xp_gift_chips, ["subs"] = bought_xp_gift_subs });
        clearPurchases();
        clearXpGiftCart();
    }

    private static void clearPurchases()
    {
        buy_xp_gift_rejs = buy_xp_gift_acks = bought_xp_gift_subs = 0;
        bought_xp_gift_chips = 0;
    }
}
