/*
 * Stores the shop's lists as they arrive. Packages are passed on through Global.onPaymentPackages,
 * countries replace Global.countries, and past purchases replace the player's last_transactions.
 * The handlers share no state and need no order among themselves.
 */
using core.models.account;
using core.models.players;
using core.state.shop;
using static core.net.DataFormats;

namespace core.messages.shop;

/// <summary>What is on sale, where it can be sent, and what the account has bought before.</summary>
internal static class Catalogue
{
    public static readonly CommandTable Commands = new()
    {
        { "CA_MSG_LIST_CHIP_PACKAGES_ACK", JSON, msg => packages(msg.Json, PaymentItemType.CHIP) },
        { "CA_MSG_LIST_SUBS_PACKAGES_ACK", JSON, msg => packages(msg.Json, PaymentItemType.SUBSCRIPTION) },
        { "CA_MSG_LIST_COUNTRIES_ACK", JSON, countries },
        { "CA_MSG_LIST_LAST_TXNS_ACK", JSON, transactions },
        "CA_MSG_LIST_COUNTRIES_ZONG_ACK",
    };

    /// <summary>
    /// The kind of package comes from the command's name, not from the message, so both commands
    /// can share this method.
    /// </summary>
    private static void packages(Record json, PaymentItemType type) =>
        Global.onPaymentPackages(json.Text("provider"), json.Array("packages_header"), json.Array("packages"), type, json.Text("country"));

    /// <summary>
    /// In each row, cell 1 is the country's name and cell 2 its code.
    /// </summary>
    private static void countries(InboundMessage msg) =>
        Global.countries = [.. msg.Json.Rows("countries").Select(row => new Record { ["iso"] = row.Cell(2), ["name"] = row.Cell(1) })];

    /// <summary>
    /// Entries with an unknown provider are dropped before grouping, which is what makes the value
    /// access below hold. Two PayPal entries around an unknown one give a single key with two
    /// transactions, in the order sent. A provider without entries has no key.
    /// </summary>
    private static void transactions(InboundMessage msg) =>
        Player.self.last_transactions = msg.Json.Entries("txns")
            .Select(entry => (provider: Global.StringToPaymentProvider(entry.Text("provider")), entry))
            .Where(item => item.provider != null)
            .GroupBy(item => item.provider!.Value, item => transaction(item.entry))
            .ToDictionary(group => group.Key, group => group.ToList());

    private static Transaction transaction(Record entry) => new()
    {
        ts = entry.Date("ts"),
        currency = entry.Text("currency", ""),
        item = entry.Text("item", ""),
        gr_amount = entry.Number("gr_amount", 0),
        bonus = entry.Number("bonus", 0),
        chips = entry.Number("chips", 0),
    };
}
