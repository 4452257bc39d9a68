using core.state.shop;

namespace core.messages.shop;

/// <summary>Reads the account's lists of prizes that are sent by post or e-mail.</summary>
internal static class Prizes
{
    /// <summary>Adds the entries of a list; the address is one for all of them.</summary>
    public static void add(Record json, Func<Record, DeliveryItem> about, string list = "my_gifts",
        DeliveryItemType type = DeliveryItemType.BONUS)
    {
        foreach (var item in json.Entries(list).Select(entry => read(entry, about(entry), type, json.Nested("address"))).ToList())
            Global.addDeliveryItem(item);
    }

    private static DeliveryItem read(Record entry, DeliveryItem item, DeliveryItemType type, Record? address)
    {
        item.type = type;
        item.id = entry.Integer("contact_id", 0);
        item.name = entry.Text("name", "");
        item.description = PrizeDelivery.Names(entry["desc"]);
        item.is_pending = entry.Flag("is_pending");
        item.is_filled = entry.Flag("is_filled");
        item.is_email_only = entry.Flag("contact_email_only");
        item.date = entry.Date("ts");
        item.form_data = PrizeDelivery.Contact(address, entry.Text("note"));
        return item;
    }
}
