namespace core.tours;

public static partial class CasinoTourList
{
    /// <summary>Reads one entry of a list.</summary>
    public static Record parseListItem(Record item) => new()
    {
        ["templ_name"] = item.Text("templ_name"),
        ["is_closed"] = item["is_closed"] is "1",
        ["is_registered"] = item["is_registered"] is "1",
        ["fee"] = item.Number("fee", 0),
        ["fee_is_xp"] = item["fee_is_xp"] is "1",
        ["start_date"] = Math.Truncate(item.Number("start_unx", 0)),
        ["end_date"] = Math.Truncate(item.Number("end_unx", 0)),
        ["games_n"] = item.Integer("games_n"),
        ["prizes_n"] = item.Integer("prizes_n"),
        ["registered_players_n"] = item.Integer("registered_players_n"),
        ["img_url_str"] = PlainText(item["image_url"]),
        ["img_url_locale"] = LocaleOf(item["image_url"]),
        ["banner_url_str"] = PlainText(item["banner_url"]),
        ["banner_url_locale"] = LocaleOf(item["banner_url"]),
    };

    /// <summary>
    /// Reads the details of a run: all that a list entry has, and its games, prizes
    /// and ranking where they are known.
    /// </summary>
    public static Record parseInfoItem(Record item)
    {
        var info = parseListItem(item);
        if (item.Has("games")) info["games"] = item.List("games").ToList();
        if (item.Has("prizes")) info["prizes"] = item.Records("prizes").Select(Prize).ToList();
        if (item.Has("chip_prizes"))
            info["chip_prizes"] = item.List("chip_prizes").Select(chips => (object?)Values.Number(chips)).ToList();
        if (item.Has("ranked_players"))
            info["ranked_players"] = item.Records("ranked_players").Select((player, place) => RankedPlayer(player, place, info)).ToList();
        return info;
    }

    private static Record Prize(Record prize) => new()
    {
        ["name"] = prize.Text("name"),
        ["place"] = prize.Integer("place"),
        ["desc"] = LocaleOf(prize["desc"]),
        ["image_url"] = prize.Text("image_url"),
    };

    private static Record RankedPlayer(Record player, int place, Record info) => new()
    {
        ["id"] = player.Text("hashed_id"),
        ["name"] = player.Text("display_name"),
        ["avatar_url"] = player.Text("avatar_url"),
        ["points"] = player.Number("points", 0),
        ["prize"] = Localization.getLocaleObjectValue(info.Records("prizes").ElementAtOrDefault(place)?["desc"] as LocaleReference, null),
        ["prize_chips"] = Values.Number(info.List("chip_prizes").ElementAtOrDefault(place) ?? 0.0),
    };

    // A picture's address is one text for everybody, or a text for each language.
    private static string? PlainText(object? value) =>
        value is Record ? null : Values.Text(value) is { Length: > 0 } text ? text : null;

    private static LocaleReference? LocaleOf(object? value) =>
        value is Record { Count: > 0 } names ? Localization.addLocaleObject(names, null) : null;
}
