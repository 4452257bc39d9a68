/*
 * Fills the bonus shop and counts the answers to purchases made with points. The stock answer
 * replaces the whole offer and the points balance together. Purchase answers are added up in
 * Global's counters, and both outcomes end in Global.checkXpGiftStatus, so the counters must be
 * updated before that call.
 */
using core.models.players;
using core.state.shop;
using static core.net.DataFormats;

namespace core.messages.shop;

/// <summary>The shop where experience points buy chips, VIP days and prizes.</summary>
public static class MsgXpGifts
{
    private static readonly CommandTable Commands = new()
    {
        { "CA_MSG_LIST_AVAILABLE_XP_GIFTS_ACK", JSON, stock },
        { "CA_MSG_BUY_XP_GIFT_ACK", JSON, bought },
        { "CA_MSG_BUY_XP_GIFT_REJ", null, refused },
        { "CA_MSG_LIST_MY_XP_GIFTS_ACK", JSON, msg =>
            Prizes.add(msg.Json, entry => new DeliveryItem { price = entry.Integer("price", 0), img_url_str = entry.Text("image") }) },
    };

    public static void process(API api, InboundMessage msg) => Commands.Run(api, msg);

    private static void stock(InboundMessage msg)
    {
        // ToList reads the entries at once. If one of them throws, the old stock is still there,
        // because clearing comes later.
        var items = msg.Json.Entries("gifts").Select(item).ToList();
        // The cast keeps the bits and does not throw: 250 stays 250, while -1 would become
        // 4294967295.
        Player.self.xp = unchecked((uint)msg.Json.Integer("xp", 0));
        Global.clearBonusShopStock();
        items.ForEach(Global.addBonusShopStockItem);
        Global.onBonusShopStockLoaded();
        Player.onSelfUpdateXp();
    }

    private static StockItem item(Record entry) => new()
    {
        name = entry.Text("name", ""),
        price = entry.Integer("price", 0),
        count = entry.Integer("count", 0),
        priority = entry.Integer("priority", 0),
        chips = entry.Number("chips", 0),
        subs_days = entry.Integer("subscription_days", 0),
        date = entry.Date("date_added"),
        img_url = entry.Text("image"),
        click_url = entry.Text("click_url"),
        tags = [.. entry.List("tags").Select(tag => Values.Text(tag) ?? "")],
        description = PrizeDelivery.Names(entry["desc"]),
    };

    private static void bought(InboundMessage msg)
    {
        // Totals grow with the answers instead of being replaced: two purchases of 7 and 3 days
        // leave 2 acks and 3 + 7 = 10 days. A missing field adds 0.
        Global.buy_xp_gift_acks++;
        Global.bought_xp_gift_subs += msg.Json.Integer("subscription_days", 0);
        Global.bought_xp_gift_chips += msg.Json.Number("chips", 0);
        Global.onDeliveryItemAdded();
        Global.checkXpGiftStatus();
    }

    private static void refused(InboundMessage msg)
    {
        // A refusal is counted apart from the acks, yet it triggers the same check, so a series of
        // purchases that ends in a refusal is still looked at.
        Global.buy_xp_gift_rejs++;
        Global.checkXpGiftStatus();
    }
}
