using core.runtime.utils;
using core.state.alerts;
using static core.net.DataFormats;

namespace core.messages.account;

/// <summary>The player's past: logins, the games of a login, the rounds of a game, and one round in full.</summary>
public static class MsgHistory
{
    private static readonly CommandTable Commands = new()
    {
        { "CA_MSG_LIST_LOGIN_SESSIONS_ACK", JSON, Logins },
        { "CA_MSG_LIST_LOGIN_SESSIONS_REJ", DELIMITED, _ => Alert.basicAlert(AlertID.HISTORY_LIST_LOGIN_SESSIONS_REJ, null, AlertIconType.ERROR) },
        { "CA_MSG_LIST_GAME_SESSIONS_ACK", JSON, Games },
        { "CA_MSG_LIST_GAME_ROUNDS_ACK", JSON, Rounds },
        { "CA_MSG_GET_GAME_ROUND_ACK", DELIMITED, msg => Global.onGetGameRound(msg.Text(2), StringUtils.zlibBase64DecodeStr(msg.Text(3), true)) },
    };

    public static void process(API api, InboundMessage msg) => Commands.Run(api, msg);

    private static void Logins(InboundMessage msg)
    {
        Global.login_sessions = [.. msg.Json.Entries("login_sessions").Select(login => new Record
        {
            ["id"] = login.Text("id"),
            ["start_date"] = login.Date("start_date"),
            ["end_date"] = End(login),
            ["start_balance"] = login.Number("start_main_balance", 0),
            ["end_balance"] = login.Number("end_main_balance", 0),
            ["platform"] = login.Text("platform"),
            ["ip"] = login.Text("ip_address"),
        })];
        Global.onGetLoginSessions();
    }

    private static void Games(InboundMessage msg)
    {
        var login = msg.Json.Text("login_session_id", "");
        Global.game_sessions[login] = [.. msg.Json.Entries("game_sessions").Select(game => new Record
        {
            ["id"] = game.Text("id"),
            ["start_date"] = game.Date("start_date"),
            ["end_date"] = End(game),
            ["ename"] = game.Text("ename"),
            ["manager_iname"] = game.Text("gname"),
            ["privacy_level"] = game.Text("privacy_level"),
            ["seats_n"] = game.Integer("seats_n"),
        })];
        Global.onGetGameSessions(login);
    }

    private static void Rounds(InboundMessage msg)
    {
        var game = msg.Json.Text("game_session_id", "");
        Global.game_rounds[game] = [.. msg.Json.Entries("game_rounds").Select(round => new Record
        {
            ["id"] = round.Text("id"),
            ["round_id"] = round.Text("round_id"),
            ["start_date"] = round.Date("start_date"),
            ["end_date"] = End(round),
            ["start_chips"] = round.Number("start_chips", 0),
            ["bet"] = round.Number("bet", 0),
            ["won"] = round.Number("won", 0),
        })];
        Global.onGetGameRounds(game);
    }

    // What still goes on has none.
    private static DateTime? End(Record entry) =>
        string.IsNullOrEmpty(entry.Text("end_date")) ? null : entry.Date("end_date");
}
