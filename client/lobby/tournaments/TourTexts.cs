using System.Globalization;

namespace client.lobby.tournaments;

/// <summary>Dates, fees and prizes in the words that all tournament windows use.</summary>
public static class TourTexts
{
    /// <summary>A text of the lobby's section.</summary>
    public static string Of(string key) => Localized.Get("lobby", key);

    public static string Counted(string key, object count) =>
        Localized.Get("lobby", key, new LParams { ["count"] = count });

    public static string Number(int number) => number.ToString(CultureInfo.InvariantCulture);

    public static string Rank(int place) => Number(place) + ".";

    /// <summary>Day and time; the year goes without saying.</summary>
    public static string Date(DateTime? date) => date is { } start ? Localized.Date(start, "lobby", "TOUR_DATE") : "";

    /// <summary>The part for the prizes above the part for the house.</summary>
    public static string Fee(EntryFeeDataObj? fee) => fee switch
    {
        null or { prize_pool: 0, house_fee: 0 } => Of("BUYIN_FREE"),
        { prize_pool: > 0, house_fee: > 0 } =>
            fee.prize_pool.MoneyFormat(false) + " + " + fee.house_fee.MoneyFormat(false),
        { prize_pool: > 0 } => fee.prize_pool.MoneyFormat(false),
        _ => fee.house_fee.MoneyFormat(false),
    };

    public static string Chips(double chips) =>
        Localized.Get("lobby", "PRIZE_CHIPS", new LParams { ["money"] = chips.WholeChips() });

    /// <summary>The special prize and the chips, as far as there are any.</summary>
    public static string Prize(PayoutItemObj? payout)
    {
        if (payout == null) return "";
        var special = payout.spec_prize?.description?.Text("short") ?? "";
        if (payout.chips <= 0) return special;
        return special == "" ? Chips(payout.chips) : special + " + " + Chips(payout.chips);
    }
}
