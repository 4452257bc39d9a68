/*
 * Brings balance, subscription and bonus offers into line after a payment. The handlers are small
 * steps that the table combines according to what was bought and through which shop. Where
 * DepositBonuses.ask is called, it comes last, after the new balance or subscription has been
 * stored. Two of the other payment methods report completion through a Global callback instead.
 */
using core.models.players;
using static core.net.DataFormats;

namespace core.messages.shop;

/// <summary>Purchases that are paid: the server has checked the receipt and credited what was bought.</summary>
internal static class Receipts
{
    public static readonly CommandTable Commands = new()
    {
        { "CA_MSG_GOOGLE_IAP_RECEIPT_CHIP_ACK", null, chips },
        { "CA_MSG_APPLE_IAP_RECEIPT_CHIP_ACK", null, chips },
        { "CA_MSG_GOOGLE_IAP_RECEIPT_SUBS_ACK", JSON, subscription },
        { "CA_MSG_APPLE_IAP_RECEIPT_SUBS_ACK", JSON, chipsAndSubscription },
        { "CA_MSG_DIMOCO_COMPLETE_TXN_ACK", JSON, msg =>
            Global.onDimocoComplete(new Record { ["reg_code"] = msg.Json["code"], ["package_id"] = msg.Json["package"] }) },
        { "CA_MSG_GET_OTP_TXN_STATE_ACK", JSON, msg => { if (msg.Json.Flag("completed")) Global.onOTPComplete(msg.Json.Flag("success")); } },
        { "CA_MSG_OTP_TXN_COMPLETED_ACK", DELIMITED, (api, msg) => { if (msg.Text(3) == "COMPLETED") DepositBonuses.ask(api); } },
    };

    private static void chips(API api, InboundMessage msg)
    {
        // The table names no format for these answers, so the message's own format is tested.
        // Balance is read from JSON alone, but the bonuses are asked for either way.
        if (msg.format == JSON) balance(msg.Json);
        DepositBonuses.ask(api);
    }

    private static void chipsAndSubscription(API api, InboundMessage msg)
    {
        balance(msg.Json);
        subscription(msg);
        DepositBonuses.ask(api);
    }

    private static void balance(Record json)
    {
        Player.self.balance = json.Amount("main_balance");
        Player.onSelfUpdateBalance();
    }

    private static void subscription(InboundMessage msg)
    {
        // Without a subscription the end is set equal to now, which hands updateSubscriptionExpiry
        // a span of zero and leaves subscription_end unread.
        var subscribed = msg.Json.Flag("subscribed");
        var now = msg.Json.Date("now");
        var end = subscribed ? msg.Json.Date("subscription_end") : now;
        // The end is kept only for a running subscription.
        Player.self.subs_active = subscribed;
        Global.updateSubscriptionExpiry(now, end);
    }
}
