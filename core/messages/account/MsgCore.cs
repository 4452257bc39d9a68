using core.models.players;
using core.runtime.utils;
using core.state.alerts;
using static core.net.DataFormats;

namespace core.messages.account;

/// <summary>What the server says about itself: its clock, its games, the client's settings, and its leaving.</summary>
public static class MsgCore
{
    private static readonly CommandTable Commands = new()
    {
        { "CA_MSG_LIST_ACTIVE_GAMES_ACK", JSON, ActiveGames.restore },
        { "CA_MSG_GET_CLIENT_CONFIG_ACK", DELIMITED, settings },
        { "CA_MSG_GET_SERVER_TIME_ACK", JSON, msg => Global.server_utc_diff_s = msg.Json.Integer("utc_to_local_offset_secs", 0) },
        { "CA_MSG_SET_PREFERRED_REPLY_FORMAT_ACK", DELIMITED, format },
        { "CA_MSG_LIST_GAME_PLUGINS_ACK", JSON, games },
        { "CA_MSG_SERVER_SHUTDOWN", DELIMITED, msg =>
            Global.onNotification(NotificationType.SERVER_SHUTDOWN, new Record { ["time"] = Values.Integer(msg.Field(2)) }) },
        { "CA_MSG_DISCONNECT", DELIMITED, msg => Global.onDisconnect(msg.Text(2)) },
        { "CA_MSG_NEWS", JSON, news },
        "CA_MSG_SET_CLIENT_CONFIG_ACK",
        "CA_MSG_TIMEOUT",
        "CA_MSG_PING_ACK",
        "CA_MSG_UNPROCESSED_COMMAND",
    };

    public static void process(API api, InboundMessage msg) => Commands.Run(api, msg);

    // The next login asks for it again, and couldn't ask for one that the table of requests doesn't know.
    private static void format(InboundMessage msg)
    {
        if (msg.Text(2) is (API.FORMAT_JSON or API.FORMAT_XML or API.FORMAT_DELIMITED) and var known) API.prefer_format = known;
        else CoreLog.Warning($"The server wants to answer in the unknown format \"{msg.Text(2)}\"");
    }

    private static void settings(InboundMessage msg) =>
        Global.onClientConfig(msg.Text(2) is { Length: > 0 } packed ? Record.Parse(StringUtils.zlibBase64DecodeStr(packed, false)) : []);

    // Wraps a message that mustn't be lost: the server repeats it after a lost connection, until its number has come back.
    private static void news(API api, InboundMessage msg)
    {
        var number = msg.Json.Integer("number", 0);
        if (Player.self.heard_news.Add(number))
        {
            Player.self.announced_chips += msg.Json.Number("chips", 0);
            api.conn.receive(msg.Json.Text("text", ""));
        }
        api.callM(MethodName.Ping, [number]);
    }

    // The lobby shows a level for each game, so each is asked for.
    private static void games(API api, InboundMessage msg)
    {
        GameManager.server_games = [.. msg.Json.Array("game_plugins").Select(name => Values.Text(name) ?? "")];
        GameManager.onPluginListLoaded();
        GameManager.game_level_init_iname_q = [.. GameManager.getAvailableGames().Select(game => game.manager_iname).Where(hasLevel)
            .Select(manager => manager == GameManager.HOLDEM ? "tpoker_holdem_nl_jp" : manager)];
        api.callMBatch([.. GameManager.game_level_init_iname_q.Select(manager => new List<object?> { MethodName.GetGameLevel, null, manager })]);
    }

    // Groups of games and tournaments have none.
    private static bool hasLevel(string manager) =>
        manager != "" && (manager.IndexOf('*') is var star && (star < 0 || star < manager.Length - 1)) && !manager.Contains("tour");
}
