using core.state.shop;

namespace core.messages;

/// <summary>What prizes that are sent by post have in common, whether just won or listed later.</summary>
internal static class PrizeDelivery
{
    public static ContactForm Contact(Record? known, string? note) => new()
    {
        name = known?.Text("name") ?? "",
        country = known?.Text("country") ?? "",
        city = known?.Text("city") ?? "",
        zip = known?.Text("zip") ?? "",
        street = known?.Text("street") ?? "",
        email = known?.Text("email") ?? "",
        note = note ?? "",
    };

    public static LocaleReference? Names(object? value, string? subkey = null) =>
        value is Record names ? Localization.addLocaleObject(names, subkey) : null;
}
