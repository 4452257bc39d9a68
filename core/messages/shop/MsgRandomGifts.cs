/*
 * Handles gifts the server hands out unasked and the list of those already received. A new gift
 * runs through received, which does the extra work its type needs and then announces it through
 * Global.onQueensGift. Prizes that must be delivered become DeliveryItems, built by prize for a
 * new gift and by Prizes.add for the list.
 */
using core.state.shop;
using static core.net.DataFormats;

namespace core.messages.shop;

/// <summary>Gifts from the house: chips, points, VIP days, a bonus for the next purchase, or a prize to send.</summary>
public static class MsgRandomGifts
{
    private static readonly CommandTable Commands = new()
    {
        { "CA_MSG_RANDOM_GIFT", JSON, received },
        { "CA_MSG_LIST_MY_RANDOM_SPEC_GIFTS_ACK", JSON, msg =>
            Prizes.add(msg.Json, entry => new DeliveryItem { img_url_str = entry.Text("image_url") }) },
    };

    public static void process(API api, InboundMessage msg) => Commands.Run(api, msg);

    private static void received(API api, InboundMessage msg)
    {
        var (gift, player) = (msg.Json.Object("gift"), msg.Json.Object("player"));
        // The tag is upper-cased first, so "spec" finds SPEC. A type that matches nothing throws
        // here, before any state has changed.
        var type = Enums.FromTag<QueensGiftType>(gift.Text("type", "").ToUpperInvariant()) ?? throw new FormatException("Unknown type of gift");
        if (type == QueensGiftType.SPEC)
        {
            Global.addDeliveryItem(prize(msg.Json, gift));
            Global.onDeliveryItemAdded();
        }
        // One available provider is enough. An empty provider list drops the gift as well, since
        // Any is false on nothing, and the return also skips the announcement below.
        if (type == QueensGiftType.BONUS_TOKEN)
        {
            // A bonus for a way to pay that isn't offered here is no gift.
            if (!gift.Array("deposit_providers").Any(provider => DepositBonuses.available(Values.Text(provider)) != null)) return;
            // Both locks are set before the bonuses are asked for, so they are in place when the
            // answer is handled. Nothing in this class releases them.
            Global.bonus_req_lock = Global.bonus_token_req_lock = true;
            DepositBonuses.ask(api);
        }
        Global.onQueensGift(new QueensGift
        {
            id = player.Text("hashed_id"),
            name = player.Text("display_name"),
            avatar_url = player.Text("avatar_url"),
            type = type,
            amount = gift.Number("amount", 0),
            description = PrizeDelivery.Names(gift["desc"]),
            image_url = gift.Text("image_url"),
            click_url = gift.Text("click_url"),
        });
    }

    private static DeliveryItem prize(Record json, Record gift) => new()
    {
        type = DeliveryItemType.RANDOM,
        id = gift.Integer("contact_id", 0),
        description = PrizeDelivery.Names(json["desc"]),
        is_pending = true,
        img_url_str = gift["image_url"] as string,
        click_url = gift["click_url"] as string,
        date = CoreClock.Local,
    };
}
