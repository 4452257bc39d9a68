using core.models.players;
using core.models.poker;
using core.runtime;
using core.runtime.utils;
using core.state;
using core.state.alerts;
using static core.net.DataFormats;

namespace core.messages.poker;

/// <summary>What belongs to players and accounts rather than to the play: pictures, notes, gifts, jackpots and levels.</summary>
internal static class PlayerExtras
{
    public static readonly PokerCommands Commands = new()
    {
        { "CA_MSG_PLAYER_AVATARS", JSON, Avatars },
        { "CA_MSG_SET_AVATAR_URL_ACK", JSON, message => GameManager.updatePlayerAvatar(message.Data.Text("hashed_id", ""), message.Data.Text("avatar_url", ""), true) },
        { "CA_MSG_PLAYER_SUBSCRIPTION", JSON, Subscription },
        { "CA_MSG_PLAYER_SUBSCRIPTIONS", JSON, Subscriptions },
        { "CA_MSG_GET_PLAYER_COMMENT_ACK", DELIMITED, Comment },
        { "CA_MSG_GET_PLAYER_GAME_STATS_ACK", null, _ => { } },
        { "CA_MSG_DELETE_GIFT_ACK", DELIMITED, DeleteGift },
        { "CA_MSG_GET_JACKPOT_ACK", JSON, Jackpot },
        { "CA_MSG_JACKPOT_HIT", JSON, JackpotHit },
        { "CA_MSG_GET_GAME_LEVEL_ACK", DELIMITED, Level },
        { "CA_MSG_GAME_LEVEL_UP", DELIMITED, LevelUp },
        { "CA_MSG_GAME_LEVEL_PROGRESS", DELIMITED, LevelProgress },
        { "CA_MSG_REACTIVATION_BONUS_LOOP", JSON, ReactivationBonus },
    };

    private static readonly (string value, string member)[] ReactivationValues =
    [
        ("first_chips", "first_login_bonus_chips"),
        ("first_subs_days", "first_login_bonus_subs_days"),
        ("first_token_perc", "first_login_bonus_pdbt_perc"),
        ("first_token_days", "first_login_bonus_pdbt_days"),
        ("loop_chips", "loop_bonus_chips"),
        ("loop_rounds", "loop_rounds_n"),
        ("loops", "loops_n"),
        ("rounds", "rounds_n"),
        ("end_date", "end_date"),
    ];

    private static void Avatars(PokerMessage message, TexasHoldem table)
    {
        foreach (var pair in message.Data.List("player_avatars"))
            if (pair is IReadOnlyList<object?> and [var chair, var url, ..] && Values.Integer(chair) is { } at)
                table.updatePlayerAvatarByChair(at, Values.Text(url) ?? "");
    }

    private static void Subscription(PokerMessage message, TexasHoldem table, Player player)
    {
        player.subscribed = message.Data["active"] is "1";
        table.onUpdateSubscriptions();
    }

    private static void Subscriptions(PokerMessage message, TexasHoldem table)
    {
        foreach (var (record, player) in message.Seats("player_subscriptions", table)) player.subscribed = record["active"] is "1";
        table.onUpdateSubscriptions();
    }

    private static void Comment(PokerMessage message)
    {
        var id = message.Text(2);
        var note = Base64.decode(message.Text(3)) ?? "";
        var color = (uint)message.Integer(4);
        var isMuted = message.Text(5) == "1";
        Player.getProfile(id)?.Set("is_muted", isMuted);
        Player.setColorNote(id, note, color, isMuted);
        Player.applyColorNote(id);
        Player.onComment(id, note, color, isMuted);
    }

    private static void DeleteGift(PokerMessage message)
    {
        if (Values.Integer(message.Text(3)) is not { } id) return;
        if (Player.self.gifts.Find(gift => gift.id == id) is not { } deleted) return;
        GameManager.deleteGift((uint)id);
        Player.self.gifts.Remove(deleted);
        Callback.dispatch(typeof(Player), PlayerCallbacks.SELF_DELETE_GIFT, new Record { ["id"] = id });
    }

    private static void Jackpot(PokerMessage message)
    {
        GameManager.setJackpot(message.Data.Text("jackpot_group", ""), message.Data.Number("jackpot", 0));
        GameManager.evaluateGameLevelJackpotInit();
    }

    private static void JackpotHit(PokerMessage message)
    {
        var group = message.Data.Text("jackpot_group", "");
        var jackpot = message.Data.Number("jackpot", 0);
        var winner = message.Data.Nested("player") ?? [];
        GameManager.setJackpot(group, jackpot);
        GameManager.jackpotHit(group, jackpot, winner.Number("won", 0), winner.Text("hashed_id", ""), winner.Text("display_name", ""), winner.Text("avatar_url", ""));
    }

    private static void Level(PokerMessage message)
    {
        GameManager.setGameLevel(message.Sender, message.Integer(2), message.Amount(3));
        GameManager.evaluateGameLevelJackpotInit();
    }

    private static void LevelUp(PokerMessage message, TexasHoldem table)
    {
        var manager = GameManager.getManagerFromIname(table.iname);
        GameManager.setGameLevel(manager, message.Integer(3), 0);
        GameManager.onLevelUp(manager);
    }

    private static void LevelProgress(PokerMessage message, TexasHoldem table) =>
        GameManager.setGameLevel(GameManager.getManagerFromIname(table.iname), message.Integer(2), message.Amount(3));

    private static void ReactivationBonus(PokerMessage message)
    {
        if (message.Data["games"] is not IReadOnlyList<object?> games) return;
        var values = new Record();
        foreach (var (value, member) in ReactivationValues) values[value] = message.Data.Text(member);
        values["games"] = string.Join(",", games.Select(Values.Text));
        Alert.basicAlert(AlertID.AUTH_REACTIVATION_BONUS_LOOP, values, AlertIconType.INFO);
    }
}
