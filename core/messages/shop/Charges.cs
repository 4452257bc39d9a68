/*
 * Routes the answers to a charge request. An accepted bank or PayPal charge becomes a record for
 * Global.onChargeStart, and a refusal becomes an alert naming the provider and the item. The
 * command table is put together once by build, partly by hand and partly from the channel names.
 */
using core.state.alerts;
using core.state.shop;
using static core.net.DataFormats;

namespace core.messages.shop;

/// <summary>
/// Payments outside the platform's store: an accepted one goes on at the bank or
/// payment service, a refused one is told to the player.
/// </summary>
internal static class Charges
{
    /// <summary>
    /// Has to stay above Commands: static fields are set in the order they are written, and build
    /// would otherwise find null here.
    /// </summary>
    private static readonly string[] Channels = ["paypal", "facebook", "zong", "hipay", "mobilpay_sms", "mobilpay_cc"];

    public static readonly CommandTable Commands = build();

    private static CommandTable build()
    {
        var commands = new CommandTable
        {
            { "CA_MSG_OTP_CHARGE_CHIP_ACK", JSON, bank },
            { "CA_MSG_OTP_CHARGE_SUBS_ACK", JSON, bank },
            { "CA_MSG_PAYPAL_CHARGE_CHIP_ACK", JSON, paypal },
            "CA_MSG_PAYPAL_CHARGE_SUBS_ACK",
            { "CA_MSG_NWS_CHARGE_SUBS_REJ", null, _ => refused("nws", "subscription") },
            "CA_MSG_NWS_CHARGE_SUBS_ACK",
        };
        foreach (var channel in Channels)
        {
            // For mobilpay_sms this gives CA_MSG_MOBILPAY_SMS_CHARGE_, to which the kind of item
            // and the answer are added.
            var command = $"CA_MSG_{channel.ToUpperInvariant()}_CHARGE_";
            commands.Add(command + "CHIP_REJ", null, _ => refused(channel, "chip"));
            commands.Add(command + "SUBS_REJ", null, _ => refused(channel, "subscription"));
            // PayPal's accepted charges are already in the list above, one of them with a handler,
            // so they must not be added again.
            if (channel == "paypal") continue;
            commands.Add(command + "CHIP_ACK");
            commands.Add(command + "SUBS_ACK");
        }
        return commands;
    }

    private static void bank(InboundMessage msg) => Global.onChargeStart(new Record
    {
        ["url"] = msg.Json["url"],
        ["provider"] = PaymentProvider.OTP.getTag(),
        ["trid"] = msg.Json["trid"],
    });

    /// <summary>
    /// Gathers the fields of PayPal's payment form. Seller, price and transaction come from the
    /// nested result, but the package's id from the message itself.
    /// </summary>
    private static void paypal(InboundMessage msg)
    {
        var result = msg.Json.Object("result");
        var form = new Record
        {
            ["cmd"] = "_xclick",
            ["landing_page"] = "Billing",
            ["solutiontype"] = "Sole",
            ["business"] = result["SELLER"],
            ["item_number"] = msg.Json["package_id"],
            ["item_name"] = result["NAME"],
            ["amount"] = result["AMOUNT"],
            ["currency_code"] = result["CURRENCY"],
            ["custom"] = result["TRID"],
            ["notify_url"] = result["NOTIFY_URL"],
            ["quantity"] = "1",
            ["no_note"] = "1",
            ["no_shipping"] = "1",
            ["cancel_return"] = Global.paypal_cancel_url,
            ["return"] = Global.paypal_return_url,
        };
        // The form travels as JSON text beside the address it is meant for, whereas a bank charge
        // carries a finished url.
        Global.onChargeStart(new Record
        {
            ["endpoint_url"] = result["ENDPOINT_URL"],
            ["provider"] = PaymentProvider.PAYPAL.getTag(),
            ["json"] = form.ToJson(),
        });
    }

    private static void refused(string provider, string item) =>
        Alert.basicAlert(AlertID.CASHIER_CHARGE_REJ, new Record { ["provider"] = provider, ["item"] = item }, AlertIconType.ERROR);
}
