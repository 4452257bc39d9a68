/*
 * Keeps HoldemTourList, the API's scbd_info and the delivery items in step with the server's
 * tournament messages. A message enters through process, and the command table picks its handler
 * by name. A subscription replaces the whole list, and later messages change single entries, with
 * Update as the common path for new details. Prizes are turned into delivery items on a path of
 * their own.
 */
using core.runtime.utils;
using core.state.alerts;
using core.state.shop;
using core.tours;
using static core.net.DataFormats;

namespace core.messages.poker.tournaments;

/// <summary>Follows what the server says about the list of poker tournaments.</summary>
public static class MsgTexasHoldemTour
{
    /// <summary>
    /// Handlers may take the API before the message. Details and CompletedDetails do, because
    /// scbd_info is kept there.
    /// </summary>
    private static readonly CommandTable Commands = new()
    {
        { "CA_MSG_SUBSCRIBE_TOURNAMENT_LIST_ACK", JSON, Subscribed },
        { "CA_MSG_UPDATE_TOURNAMENT_LIST_ITEM", JSON, Change },
        { "CA_MSG_NEW_COMPLETED_TOURNAMENT_LIST_ITEM", JSON, message => HoldemTourList.onUpdateCompleted(message.Json) },
        { "CA_MSG_SUBSCRIBE_TOURNAMENT_INFO_ACK", JSON, Details },
        { "CA_MSG_UPDATE_TOURNAMENT_INFO", JSON, message => Update(message.Json) },
        { "CA_MSG_GET_COMPLETED_TOURNAMENT_INFO_ACK", JSON, CompletedDetails },
        { "CA_MSG_GET_TOURNAMENT_INFO_REJ" },
        { "CA_MSG_REGISTER_ACK", DELIMITED, message => HoldemTourList.onRegistered(message.Sender()) },
        { "CA_MSG_LIST_MY_SPEC_PRIZES_ACK", JSON, Prizes },
        { "CA_MSG_ENTRY_FEE_BACK", DELIMITED, message => Global.onNotification(
            NotificationType.ENTRY_FEE_BACK, new Record { ["chips"] = message.Amount(2), ["points"] = message.Amount(3) }) },
    };

    public static void process(API api, InboundMessage msg) => Commands.Run(api, msg);

    private static void Subscribed(InboundMessage message)
    {
        // Only the text "1" counts as subscribed, so a missing field means no, and the list then
        // stays as it was.
        HoldemTourList.is_subscribed = message.Json["subscribed"] is "1";
        if (!HoldemTourList.is_subscribed) return;
        // Must come before the two fills, or entries from an earlier subscription would be mixed
        // with the new ones. The flag tells completed tournaments (true) from the others (false).
        HoldemTourList.clear();
        HoldemTourList.setListData(true, message.Json.List("completed_tournament_list"));
        HoldemTourList.setListData(false, message.Json.List("tournament_list"));
        HoldemTourList.onAddMul();
        GameManager.onListSubscribed(message.Sender());
    }

    private static void Change(InboundMessage message)
    {
        switch (message.Json.Text("action"))
        {
            case "DELETE": HoldemTourList.onDelete(message.Json.Text("iname", "")); break;
            // A new entry without its info matches no case and is passed over, as is an unknown
            // action.
            case "NEW" when message.Json.Nested("info") is { } info: HoldemTourList.onAdd(info); break;
            case "UPDATE": Update(message.Json); break;
        }
    }

    private static void Details(API api, InboundMessage message)
    {
        // Only an explicit "0" ends the subscription here. An answer without the field is taken as
        // details to show, unlike in Subscribed.
        if (message.Json["subscribed"] is "0")
        {
            api.scbd_info = "";
            return;
        }
        api.scbd_info = message.Json.Text("iname", "");
        Update(message.Json);
    }

    private static void CompletedDetails(API api, InboundMessage message)
    {
        api.scbd_info = message.Json.Text("iname", "");
        HoldemTourList.onCompletedDetails(message.Json);
    }

    private static void Update(Record data)
    {
        // Data without an info record changes nothing, so callers needn't check for it first.
        if (data.Nested("info") is { } info) HoldemTourList.onUpdate(info);
    }

    private static void Prizes(InboundMessage message)
    {
        // One address comes for the whole list and goes into the form of each prize. It may be
        // missing, and Prize accepts null.
        var address = message.Json.Nested("address");
        foreach (var item in message.Json.Records("my_spec_prizes"))
            Global.addDeliveryItem(Prize(item, address));
    }

    private static DeliveryItem Prize(Record item, Record? address)
    {
        // Older prizes are nothing but a description.
        var prize = item.Text("format") == "new" ? item.Nested("prize") : null;
        // With format "new" and a nested prize, the names, picture and link come from that record.
        // In any other case, even "new" without the record, the description is read from the
        // item's own prize field, and picture and link stay null.
        return new()
        {
            id = item.Integer("contact_id", 0),
            type = DeliveryItemType.TOUR,
            description = prize == null ? PrizeDelivery.Names(item["prize"]) : PrizeDelivery.Names(prize["description"], "short"),
            img_url_str = prize?.Text("image_url"),
            click_url = prize?.Text("click_url"),
            date = DateUtils.fromStringLocal(item.Text("ts", "")),
            is_pending = item["is_pending"] is "1",
            is_filled = item["is_filled"] is "1",
            is_email_only = item["contact_email_only"] is "1",
            form_data = PrizeDelivery.Contact(address, item.Text("note")),
        };
    }
}
