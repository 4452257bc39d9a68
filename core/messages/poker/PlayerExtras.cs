using core.messages.social;
using core.models.players;
using core.models.poker;
using core.state.alerts;
using static core.net.DataFormats;

namespace core.messages.poker;

/// <summary>
/// What belongs to players and accounts rather than to the play: pictures, notes, gifts, jackpots and levels.
/// </summary>
internal static class PlayerExtras
{
    public static readonly TableCommands<TexasHoldem> Commands = new()
    {
        { "CA_MSG_PLAYER_AVATARS", JSON, Avatars },
        { "CA_MSG_SET_AVATAR_URL_ACK", JSON, message =>
            GameManager.updatePlayerAvatar(message.Json.Text("hashed_id", ""), message.Json.Text("avatar_url", ""), true) },
        { "CA_MSG_PLAYER_SUBSCRIPTION", JSON, Subscription },
        { "CA_MSG_PLAYER_SUBSCRIPTIONS", JSON, Subscriptions },
        { "CA_MSG_GET_PLAYER_COMMENT_ACK", DELIMITED, MsgPlayer.note },
        { "CA_MSG_GET_PLAYER_GAME_STATS_ACK" },
        { "CA_MSG_DELETE_GIFT_ACK", DELIMITED, MsgGifts.deleted },
        { "CA_MSG_GET_JACKPOT_ACK", JSON, JackpotsAndLevels.Jackpot },
        { "CA_MSG_JACKPOT_HIT", JSON, JackpotsAndLevels.Hit },
        { "CA_MSG_GET_GAME_LEVEL_ACK", DELIMITED, JackpotsAndLevels.Level },
        { "CA_MSG_GAME_LEVEL_UP", DELIMITED, JackpotsAndLevels.LevelUp },
        { "CA_MSG_GAME_LEVEL_PROGRESS", DELIMITED, JackpotsAndLevels.Progress },
        { "CA_MSG_REACTIVATION_BONUS_LOOP", JSON, message => ComebackBonus.Show(AlertID.AUTH_REACTIVATION_BONUS_LOOP, message.Json) },
    };

    private static void Avatars(InboundMessage message, TexasHoldem table)
    {
        foreach (var pair in message.Json.List("player_avatars"))
            if (pair is IReadOnlyList<object?> and [var chair, var url, ..]
                && Values.Integer(chair) is { } at)
                table.updatePlayerAvatarByChair(at, Values.Text(url) ?? "");
    }

    private static void Subscription(InboundMessage message, TexasHoldem table, Player player)
    {
        player.subscribed = message.Json["active"] is "1";
        table.onUpdateSubscriptions();
    }

    private static void Subscriptions(InboundMessage message, TexasHoldem table)
    {
        foreach (var (record, player) in message.Seats("player_subscriptions", table)) player.subscribed = record["active"] is "1";
        table.onUpdateSubscriptions();
    }
}
