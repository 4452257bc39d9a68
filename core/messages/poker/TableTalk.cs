using core.models;
using core.models.players;
using core.models.poker;
using core.state.alerts;
using static core.net.DataFormats;

namespace core.messages.poker;

/// <summary>Chat, spectators, and the rights of the player who opened the table.</summary>
internal static class TableTalk
{
    public static readonly TableCommands<TexasHoldem> Commands = new()
    {
        { "CA_MSG_CHAT_ACK", DELIMITED, Chat },
        { "CA_MSG_CHAT_ACK_MUTED", DELIMITED, (message, table) => table.onChatMuted(message.Text(2), message.Text(3)) },
        { "CA_MSG_CHAT_ACK_MUTED_BY_ALL", null, (_, table) => table.onChatMutedAll() },
        { "CA_MSG_CHAT_ENABLE_ACK", DELIMITED, (message, table) => table.chat_enabled = message.Text(2) == "1" },
        { "CA_MSG_SPECTATOR_JOINED", DELIMITED, (message, table) => Spectator(message, table, "SPECTATOR_JOINS") },
        { "CA_MSG_SPECTATOR_LEFT", DELIMITED, (message, table) => Spectator(message, table, "SPECTATOR_LEFT") },
        { "CA_MSG_OWNER_KICK_PLAYER_ACK", DELIMITED, Kick },
        { "CA_MSG_OWNER_KICK_PLAYER_REJ" },
        { "CA_MSG_GAME_CREATOR_LEFT", null, _ => Alert.basicAlert(AlertID.HOLDEM_GAME_CREATOR_LEFT, [], AlertIconType.WARNING) },
    };

    private static void Chat(InboundMessage message, TexasHoldem table) => table.addChatLog(new LogEntry
    {
        who = message.Text(3),
        who_id = message.Text(2),
        text = message.Text(3) + ": " + message.Text(4),
        color = GameLog.White,
    });

    private static void Spectator(InboundMessage message, TexasHoldem table, string key) =>
        table.Log(GameLog.Grey, message.Text(4), key, ("name", message.Text(4)));

    private static void Kick(InboundMessage message, TexasHoldem table, Player player)
    {
        var seconds = message.Integer(3);
        player.kicked = true;
        table.onPlayerKicked(player.chair, seconds, message.Text(4), message.Text(5));
        // Hours and minutes are written even when there are none, each unit with two digits.
        if (seconds == 0) table.Log(GameLog.Yellow, "", "OWNER_KICKED_FOR_GOOD", ("name", message.Text(5)));
        else table.Log(GameLog.Yellow, "", "OWNER_KICKED", ("name", message.Text(5)), ("time", TimeFormatter.formatSecs(seconds, 15, 6)));
    }
}
