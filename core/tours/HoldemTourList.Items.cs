using core.runtime.utils;

namespace core.tours;

// A tournament comes in pieces: what a message lacks is taken from the item stored before.
public static partial class HoldemTourList
{
    private sealed record Reading(Record Message, Record? Stored, Record? Prizes, Record? Satellites);

    private static readonly (string field, Func<Reading, string, object?> read)[] ItemFields =
    [
        ("bet_level", Integer),
        ("bet_level_end_secs", Integer),
        ("bet_level_time_secs", Integer),
        ("bet_levels", Rows("bet_level_struct", parseBetLevels)),
        ("current_prize_pool", Number),
        ("desc_img_url_str", PlainText("desc_img_url")),
        ("desc_banner_url_str", PlainText("desc_banner_url")),
        ("desc_banner_url_locale", Names("desc_banner_url")),
        ("desc_img_url_locale", Names("desc_img_url")),
        ("description", Names("description")),
        ("efficiency_limit", MinMax),
        ("end_date", Date),
        ("entry_fee", EntryFee),
        ("fallout_players_n", Integer),
        ("fallout_players", Fresh(Rows("fallout_players", parseFalloutPlayers))),
        ("for_fresh_depositors", Flag),
        ("for_subscribers", Flag),
        ("game", Text),
        ("guaranteed_prize_pool", Number),
        ("in_break", Flag),
        ("in_bubble", Flag),
        ("iname", Text),
        ("is_satellite", Flag),
        ("is_scheduled", Flag),
        ("is_special_prize", Flag),
        ("losers", Rows("losers", parseLosers)),
        ("max_fake_login_mins", Integer),
        ("max_players_n", Integer),
        ("min_players_n", Integer),
        ("min_reg_age_days", Integer),
        ("normal_time_secs", Integer),
        ("password_needed", Flag),
        ("payout_items", Member("payout_struct", (given, value) =>
            value is IReadOnlyList<object?> rows ? parsePayouts(rows, given.Prizes, given.Satellites) : null)),
        ("player_registered", Flag),
        ("pool_time_secs", Integer),
        ("priority", Integer),
        ("reg_date", Date),
        ("registered_players", Fresh(Rows("registered_players", parseRegPlayers))),
        ("registered_players_n", Integer),
        ("registration_forbidden", Flag),
        ("rounds_n_limit", MinMax),
        ("satellite_iname_map", Member("satellite_iname_info", (given, _) => given.Satellites)),
        ("seats_n", Integer),
        ("special_prizes", Member("special_prizes", (given, _) => given.Prizes)),
        ("start_chips", Number),
        ("start_date", Date),
        ("state", Member("state", (_, value) => value == null ? null : StateOf(Values.Text(value)))),
        ("tables", Fresh(Member("tables", (given, _) => Tables(given.Message)))),
        ("winners", Member("winners", (given, _) => Winners(given))),
    ];

    /// <summary>
    /// Makes a whole tournament item of a message and of what is stored under its
    /// name. Logs in the message are unpacked in place.
    /// </summary>
    public static Record parseListItem(bool is_completed, Record item) => Read(is_completed, item, Stored(item.Text("iname")));

    /// <summary>Unpacks a tournament log: Base64, four bytes of checksum, a zlib stream, JSON.</summary>
    public static Record getB64DecodedJson(string data) =>
        Record.Parse(StringUtils.zlibBase64DecodeStr(data, skip_checksum: true));

    public static TableSpeedType getSpeedType(Record item) =>
        (level: item.Integer("bet_level_time_secs", 0), thinking: item.Integer("normal_time_secs", 0)) switch
        {
            ( > 180 and <= 300, <= 8) => TableSpeedType.TURBO,
            ( <= 180, <= 8) => TableSpeedType.SUPER,
            _ => TableSpeedType.NORMAL,
        };

    private static Record Read(bool is_completed, Record item, Record? stored)
    {
        var shortLog = Unpack(item, "short_log", stored?["short_log_recvd"] is true);
        var longLog = Unpack(item, "long_log", stored?["long_log_recvd"] is true);
        var given = new Reading(item, stored,
            item["special_prizes"] is Record prizes ? parseSpecPrizes(prizes) : null,
            item["satellite_iname_info"] is IReadOnlyList<object?> names ? parseSatelliteInameMap(names) : null);

        var parsed = new Record();
        foreach (var (field, read) in ItemFields) parsed[field] = read(given, field);
        parsed["is_completed"] = is_completed;
        parsed["short_log_recvd"] = shortLog;
        parsed["long_log_recvd"] = longLog;
        parsed["tags"] = new List<object?>();
        parsed["speed_type"] = getSpeedType(parsed);
        return parsed;
    }

    // Each log is unpacked once in a tournament's life. Tells whether it has been.
    private static bool Unpack(Record message, string log, bool received)
    {
        if (received || !message.Has(log)) return received;
        foreach (var (name, value) in getB64DecodedJson(message.Text(log) ?? throw new FormatException($"The tournament's {log} is empty")))
            message[name] = value;
        message.Remove(log);
        return true;
    }

    private static Func<Reading, string, object?> Member(string member,
        Func<Reading, object?, object?> read) =>
        (given, field) => given.Message.Has(member) ? read(given, given.Message[member]) : given.Stored?[field];

    // Lists that only the message itself can bring: an old one would show players who have left.
    private static Func<Reading, string, object?> Fresh(Func<Reading, string, object?> read) =>
        (given, field) => read(given with { Stored = null }, field);

    private static Func<Reading, string, object?> Rows(string member,
        Func<IReadOnlyList<object?>, IReadOnlyList<object?>, object> parse) =>
        Member(member, (given, value) =>
            value is IReadOnlyList<object?> rows && given.Message[member + "_header"] is IReadOnlyList<object?> header ? parse(header, rows) : null);

    // An address is one text for everybody, or a text for each language.
    private static Func<Reading, string, object?> PlainText(string member) =>
        Member(member, (_, value) => value is Record ? null : Values.Text(value));

    private static Func<Reading, string, object?> Names(string member) =>
        Member(member, (_, value) => LocaleOf(value));

    private static object? Integer(Reading given, string field) =>
        (given.Message.Has(field) ? given.Message.Integer(field) : given.Stored?.Integer(field)) ?? 0;

    private static object? Number(Reading given, string field) =>
        given.Message.Has(field) ? given.Message.Number(field) : given.Stored?[field] ?? 0.0;

    private static object? Flag(Reading given, string field) =>
        given.Message.Has(field) ? given.Message[field] is "1" : given.Stored?[field] is true;

    private static object? Text(Reading given, string field) =>
        given.Message.Has(field) ? given.Message.Text(field) : given.Stored?[field];

    private static object? Date(Reading given, string field) =>
        given.Message.Has(field) ? DateOf(given.Message[field]) : given.Stored?[field];

    private static object? MinMax(Reading given, string field) => given.Message.Has(field) || given.Stored == null
        ? new Record { ["min"] = NumberIn(given, field, "min"), ["max"] = NumberIn(given, field, "max") }
        : given.Stored.Nested(field)?.Copy();

    private static object? EntryFee(Reading given, string field) => given.Message.Has(field) || given.Stored == null
        ? new Record
        {
            ["is_xp"] = given.Message.Nested(field)?["is_xp"] is "1",
            ["prize_pool"] = NumberIn(given, field, "prize_pool"),
            ["house_fee"] = NumberIn(given, field, "house_fee"),
        }
        : given.Stored.Nested(field)?.Copy();

    private static double NumberIn(Reading given, string field, string member) =>
        given.Message.Has(field) ? given.Message.Nested(field)?.Number(member) ?? double.NaN : 0;

    private static object? Tables(Record message) =>
        message["tables"] is IReadOnlyList<object?> tables && message["tables_header"] is IReadOnlyList<object?> header
            ? parseTables(header, tables, message.List("ingame_players_header"), message.List("ingame_players"))
            : null;

    private static object? Winners(Reading given) =>
        given.Message["winners"] is IReadOnlyList<object?> rows && given.Message["winners_header"] is IReadOnlyList<object?> header
            ? parseWinners(header, rows, given.Prizes, given.Satellites)
            : null;

    private static HoldemTourState StateOf(string? name) =>
        Enums.FromTag<HoldemTourState>(name) ?? throw new FormatException("No such tournament state: " + name);

    private static DateTime? DateOf(object? value) =>
        Values.Text(value) is { } text ? DateUtils.fromStringLocal(text) : null;

    private static LocaleReference? LocaleOf(object? value) =>
        value is Record names ? Localization.addLocaleObject(names, null) : null;
}
