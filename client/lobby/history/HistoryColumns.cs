using System.Globalization;

namespace client.lobby.history;

/// <summary>
/// What the three lists of the play history show: their captions, which entries, and the cells of each.
/// </summary>
public static class HistoryColumns
{
    public static readonly string[] Visits = ["COL_START", "COL_END", "COL_START_BALANCE", "COL_END_BALANCE", "COL_PLATFORM", "COL_IP"];
    public static readonly string[] Games = ["COL_START", "COL_END", "COL_GAME", "COL_TABLE", "COL_SEATS", "COL_ACCESS"];
    public static readonly string[] Rounds = ["COL_ROUND", "COL_START", "COL_END", "COL_CHIPS", "COL_BET", "COL_WON"];

    public static bool IsListed(LoginSession visit) =>
        visit.end_date != null && visit.platform != "fake_login";

    /// <summary>Tables are listed, machines are not.</summary>
    public static bool IsListed(GameSession game) =>
        !game.manager_iname.StartsWith("vpoker_", StringComparison.Ordinal)
        && !game.manager_iname.StartsWith("slot_", StringComparison.Ordinal);

    public static object[] Of(LoginSession visit) =>
        [FormatDate(visit.start_date), FormatDate(visit.end_date), visit.start_balance, visit.end_balance, Platform(visit.platform), visit.ip];

    public static object[] Of(GameSession game) =>
    [
        FormatDate(game.start_date), FormatDate(game.end_date), Localized.Get("gamemanagers", game.manager_iname.ToUpperInvariant()),
        game.ename.ToUpperInvariant(), Values.Text(game.seats_n)!, Localized.Get("history", game.privacy_level.ToUpperInvariant()),
    ];

    public static object[] Of(GameRound round) =>
        [round.round_id, FormatDate(round.start_date), FormatDate(round.end_date), round.start_chips, round.bet, round.won];

    private static string FormatDate(DateTime? date) =>
        date is { } day ? Localized.Date(day) + day.ToString("\nHH:mm:ss", CultureInfo.InvariantCulture) : "-";

    private static string Platform(string name) => name switch
    {
        "android" => "Android",
        "iphone" => "iOS",
        "flash" or "webgl" => "Web",
        "desktop" => Localized.Get("history", "DESKTOP"),
        _ => "N/A",
    };
}
