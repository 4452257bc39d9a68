/*
 * Manages table gifts: the catalogue on offer, the gifts the account owns, and the one shown at a
 * seat. The state lies in three places that must agree: GameManager.gifts, Player.self.gifts and
 * the gift of a Player at a table. Messages about a seat first go through seat, which finds table
 * and player by iname and chair; own gifts are matched by id. Interested views are told last,
 * after the state is changed.
 */
using core.models;
using core.models.players;
using core.state.alerts;
using core.state.catalogue;
using static core.net.DataFormats;

namespace core.messages.social;

/// <summary>The small presents that players give each other at a table.</summary>
public static class MsgGifts
{
    /// <summary>
    /// A purchase refusal passes the gift's name for the four listed reasons and null for the
    /// others. CA_MSG_LIST_MY_GIFTS_ACK replaces the owned gifts instead of adding to them. The two
    /// bare names at the end have no handler.
    /// </summary>
    private static readonly CommandTable Commands = new()
    {
        { "CA_MSG_LIST_AVAILABLE_GIFTS_ACK", JSON, catalogue },
        { "CA_MSG_LIST_MY_GIFTS_ACK", JSON, msg => Player.self.gifts = [.. msg.Json.Entries("my_gifts").Select(gift)] },
        { "CA_MSG_BUY_GIFT_ACK", JSON, bought },
        { "CA_MSG_SET_ACTIVE_GIFT_ACK", JSON, shown },
        { "CA_MSG_DELETE_GIFT_ACK", DELIMITED, deleted },
        { "CA_MSG_GIFT_AUTOSHOW_ENABLE_ACK", DELIMITED, autoShow },
        { "CA_MSG_BUY_GIFT_REJ", DELIMITED, msg => Alert.basicAlert(AlertID.GIFTS_BUY_GIFT_REJ, msg.Text(2) switch
        {
            "NOT_AVAILABLE" or "NOT_ENOUGH_BALANCE" or "NOT_ENOUGH_STOCK" or "SUBSCRIPTION_EXPIRED" =>
                msg.Reasons("giftname"),
            _ => null,
        }, AlertIconType.ERROR) },
        { "CA_MSG_SET_ACTIVE_GIFT_REJ", DELIMITED, msg => refused(AlertID.GIFTS_SET_ACTIVE_GIFT_REJ, msg) },
        { "CA_MSG_DELETE_GIFT_REJ", DELIMITED, msg => refused(AlertID.GIFTS_DELETE_GIFT_REJ, msg) },
        "CA_MSG_GET_ACTIVE_GIFT_ACK",
        "CA_MSG_LIST_AVAILABLE_GIFTS",
    };

    public static void process(API api, InboundMessage msg) => Commands.Run(api, msg);

    // Only gifts with a picture are offered; a category stays even when it has none.
    private static void catalogue(InboundMessage msg) => GameManager.gifts = msg.Json.Entries("gifts").Select(entry => new CatalogueGift
    {
        category = entry.Text("category", ""),
        name = entry.Text("name", ""),
        image = entry.Text("image"),
        price = entry.Number("price", 0),
        count = entry.Integer("count", 0),
        priority = entry.Integer("priority", 0),
        lifetime = entry.Integer("lifetime", 0),
        for_subscribers = entry.Flag("for_subscribers"),
        is_animated = entry.Flag("is_animated"),
        is_anim_looped = entry.Flag("is_anim_looped"),
    }).GroupBy(gift => gift.category)
        .ToDictionary(group => group.Key, group => group.Where(gift => Global.available_gifts.ContainsKey(gift.name)).ToList());

    private static void bought(InboundMessage msg)
    {
        // seat gives null when the table or the chair is not found. The pattern then fails and the
        // message is dropped without a change; otherwise it unpacks table and player.
        if (seat(msg, "to") is not var (game, player)) return;
        var present = gift(msg.Json.Object("my_gift"));
        present.from_chair = chair(msg.Json, "from");
        present.to_chair = chair(msg.Json, "to");
        player.gift = present;
        // A gift to oneself also joins the owned ones. If auto_show is the text "0", it is kept
        // there but taken off the seat again, and the table is not told. For another receiver
        // auto_show is not looked at, and the gift is shown.
        if (player == game.self)
        {
            Player.self.gifts.Add(present);
            if (msg.Json["auto_show"] is "0")
            {
                player.gift = null;
                return;
            }
        }
        game.onBuyGift(present);
    }

    private static void shown(InboundMessage msg)
    {
        if (seat(msg, "chair") is not var (game, player)) return;
        var present = gift(msg.Json.Nested("my_gift") ?? []);
        var own = Player.self.gifts;
        // A gift without a number means that none is shown any more.
        if (present.id == 0 && msg.Json.Has("my_gift")) present = null;
        else
        {
            // The chair comes from the seated player, since gift leaves both chairs unset.
            present.to_chair = (uint)player.chair;
            // The owned gift is replaced by the new object, so the list and the seat share one.
            // With owned ids 4 and 9 and id 9 arriving, entry 1 is replaced; an id that is not
            // owned leaves the list alone.
            if (player == game.self && own.FindIndex(gift => gift.id == present.id) is >= 0 and var at)
                own[at] = present;
        }
        player.gift = present;
        // The own seat has listeners on Player besides those of the table. The gift they receive
        // is null when it was taken off, so they must allow for that.
        if (player == game.self)
            Callback.dispatch(typeof(Player), PlayerCallbacks.SELF_SET_GIFT, new Record { ["gift"] = present });
        game.onSetGift(player.chair);
    }

    /// <summary>One of the own gifts is gone. The answer may come from the table where it was thrown away.</summary>
    internal static void deleted(InboundMessage msg)
    {
        // Field 3 must be a number and belong to an owned gift. An answer that comes a second time
        // for the same gift therefore stops here, and listeners hear of the deletion once.
        if (Values.Integer(msg.Field(3)) is not { } id
            || Player.self.gifts.Find(gift => gift.id == id) is not { } deleted)
            return;
        // GameManager is told first, then the owned list shrinks, and the callback comes last,
        // when the gift is gone from the list.
        GameManager.deleteGift((uint)id);
        Player.self.gifts.Remove(deleted);
        Callback.dispatch(typeof(Player), PlayerCallbacks.SELF_DELETE_GIFT, new Record { ["id"] = id });
    }

    private static void autoShow(InboundMessage msg)
    {
        Player.self.gift_auto_show = msg.Flag(2);
        Player.onSelfGiftAutoShow();
    }

    /// <summary>
    /// Both refusals that use this have the table in field 2 and the gift's id in field 3.
    /// </summary>
    private static void refused(AlertID alert, InboundMessage msg) =>
        Alert.basicAlert(alert, new Record { ["iname"] = msg.Text(2), ["id"] = msg.Text(3) }, AlertIconType.ERROR);

    // The table may have been closed, or the seat left, while the message was on its way.
    private static (GameCore game, Player player)? seat(InboundMessage msg, string chair) =>
        GameManager.getGameCoreByIname(msg.Json.Text("iname")) is { } game
        && game.players_chair_h.TryGetValue(msg.Json.Integer(chair, -1), out var player) ? (game, player) : null;

    /// <summary>
    /// The chairs are left out because they are not part of the gift's entry: bought sets both and
    /// shown sets to_chair, while the list of owned gifts sets neither.
    /// </summary>
    private static Gift gift(Record entry) => new()
    {
        id = entry.Integer("id", 0),
        name = entry.Text("name"),
        from = entry.Text("sender"),
        when = entry.Text("when"),
        lifetime_total = entry.Integer("lifetime_orig", 0),
        lifetime_left = entry.Integer("lifetime_left", 0),
    };

    /// <summary>
    /// A missing chair becomes Gift.NoChair instead of 0, so it is not taken for the chair with
    /// that number.
    /// </summary>
    private static uint chair(Record json, string name) =>
        json.Integer(name) is { } chair ? unchecked((uint)chair) : Gift.NoChair;
}
