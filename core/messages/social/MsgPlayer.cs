/*
 * Stores what the server reports about the account and other players, then tells the listeners.
 * Its table is built on top of Uploads.Commands, so one process call serves both sets. Results for
 * the own account go to Player.self and Global, while those for other players are filed under
 * their id. Notes have a second entrance, since note is also called from outside this class, and
 * noteKept relies on Player.color_note_pending.
 */
using core.models.players;
using core.models.profiles;
using core.runtime.utils;
using core.state.alerts;
using static core.net.DataFormats;

namespace core.messages.social;

/// <summary>
/// What players have reached: points, subscription, achievements, statistics and
/// pictures, and the notes about them.
/// </summary>
public static class MsgPlayer
{
    /// <summary>
    /// Buying a subscription with points changes both points and subscription, so its
    /// acknowledgement asks for the two in one batch. The new values arrive through subscription
    /// and points below.
    /// </summary>
    private static readonly CommandTable Commands = new(Uploads.Commands)
    {
        { "CA_MSG_GET_PLAYER_XP_ACK", DELIMITED, points },
        { "CA_MSG_SUBSCRIBE_FROM_XP_ACK", DELIMITED, (api, _) => api.callMBatch([[MethodName.GetSubscriptionStatus], [MethodName.GetPlayerXP]]) },
        { "CA_MSG_GET_SUBSCRIPTION_STATUS_ACK", JSON, subscription },
        { "CA_MSG_LIST_AVAILABLE_ACHIEVEMENTS_ACK", JSON, msg => Global.available_achievements = [.. msg.Json.Entries("achievements")] },
        { "CA_MSG_GET_PLAYER_ACHIEVEMENTS_ACK", JSON, msg => Player.setAchievements(msg.Json.Text("hashed_id", ""), msg.Json.Array("achievements")) },
        { "CA_MSG_GET_PLAYER_GAME_STATS_ACK", JSON, statistics },
        { "CA_MSG_GET_PLAYER_COMMENT_ACK", DELIMITED, note },
        { "CA_MSG_SET_PLAYER_COMMENT_ACK", DELIMITED, noteKept },
        { "CA_MSG_GET_GAME_LEVEL_UP_BONUS_TABLE_ACK", JSON, msg => GameManager.setBonusTable(msg.Json.Array("table")) },
        { "CA_MSG_INVITE_BONUS_GRANTED", DELIMITED, invited },
        { "CA_MSG_KICKED", null, _ => Alert.basicAlert(AlertID.PLAYER_KICKED, null, AlertIconType.ERROR) },
        { "CA_MSG_BANNED", null, _ => Alert.basicAlert(AlertID.PLAYER_BANNED, null, AlertIconType.ERROR) },
        "CA_MSG_GET_PLAYER_COMMENT_REJ",
        "CA_MSG_SET_PLAYER_COMMENT_REJ",
        "CA_MSG_POPUP",
        "CA_MSG_SET_TXN_CONTACT_DATA_ACK",
        "CA_MSG_SET_CONTACT_DATA",
    };

    public static void process(API api, InboundMessage msg) => Commands.Run(api, msg);

    private static void points(InboundMessage msg)
    {
        // Both numbers are stored before the callback, so a listener can compare the points with
        // the price of a VIP day. With the callback in between, it would see the old price.
        Player.self.xp = unchecked((uint)msg.Integer(2));
        Global.xp_for_vip_day = unchecked((uint)msg.Integer(3));
        Player.onSelfUpdateXp();
    }

    private static void subscription(InboundMessage msg)
    {
        // For an inactive subscription the end equals now and the field "end" is not read. Now
        // 12:00 and end 18:00 are passed on as they are when active, but as 12:00 and 12:00 when
        // not.
        var active = msg.Json.Flag("active");
        var now = msg.Json.Date("now");
        var end = active ? msg.Json.Date("end") : now;
        Player.self.subs_active = active;
        Global.updateSubscriptionExpiry(now, end);
        Player.onSelfUpdateSubscription();
        // The greeting needs an active subscription and the first-login mark. An inactive answer
        // leaves the mark set, so a later active one can still greet. The mark is cleared before
        // the callback, so the next answer does not greet again.
        if (!active || !Player.self.is_first_login) return;
        Player.self.is_first_login = false;
        Player.onSelfFirstLoginVip();
    }

    private static void statistics(InboundMessage msg)
    {
        var stats = msg.Json.Object("game_stats");
        // The cookie is handed on unread beside the player's id. The win ratio arrives under the
        // name tarvok_factor, and a missing number becomes 0.
        Player.setGameStats(msg.Json.Text("hashed_id", ""), msg.Json.Text("_cookie", ""), new GameStats
        {
            rounds = stats.Integer("rounds_n", 0),
            strength = stats.Number("strength", 0),
            efficiency = stats.Number("efficiency", 0),
            win_ratio = stats.Number("tarvok_factor", 0),
        });
    }

    /// <summary>Poker tables pass on the same answer.</summary>
    internal static void note(InboundMessage msg)
    {
        // The note's text travels as Base64 and is decoded before it is stored or shown.
        var (id, note, color, muted) = (msg.Text(2), Base64.decode(msg.Text(3)), unchecked((uint)msg.Integer(4)), msg.Flag(5));
        // The mute flag is kept in two places, the profile and the note. A player without a known
        // profile still gets the note.
        if (Player.getProfile(id) is { } profile) profile.is_muted = muted;
        Player.applyColorNote(id, new ColorNote { note = note, color = color, muted = muted });
        Player.onComment(id, note, color, muted);
    }

    // Of two notes saved in a row the first answer takes over the newer one, and the second finds nothing more to do.
    private static void noteKept(InboundMessage msg)
    {
        // The answer's own fields beyond the id are not read: what was saved is the pending note.
        // Without one the answer changes nothing.
        if (Player.color_note_pending.ContainsKey(msg.Text(2))) Player.applyColorNote(msg.Text(2));
    }

    private static void invited(InboundMessage msg) => Alert.basicAlert(
        AlertID.PLAYER_INVITE_BONUS_GRANTED,
        new Record { ["id"] = msg.Text(2), ["name"] = msg.Text(3), ["chips"] = msg.Text(4), ["xp"] = msg.Text(5) },
        AlertIconType.ERROR);
}
