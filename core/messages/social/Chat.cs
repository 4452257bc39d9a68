/*
 * Applies chat, mute and name messages to the player state and tells the interface about them.
 * Most handlers read delimited fields by position, so the field numbers are the contract with the
 * server. Changes to another player go to the stored profile through update and to GameManager,
 * and then out as a notification; refusals end in an alert whose values depend on the reason.
 */
using core.models.players;
using core.models.profiles;
using core.state.alerts;
using static core.messages.social.ProfileReading;
using static core.net.DataFormats;

namespace core.messages.social;

/// <summary>Private messages, muting, and the names players go by.</summary>
internal static class Chat
{
    /// <summary>
    /// The acknowledgement of a new name just raises onSelfNameChange. Player.self.name is changed
    /// in renamed, when CA_MSG_DISPLAY_NAME_CHANGED arrives.
    /// </summary>
    public static readonly CommandTable Commands = new()
    {
        { "CA_MSG_PRIVATE_CHAT_ENABLE_ACK", DELIMITED, enabled },
        { "CA_MSG_PRIVATE_CHAT_ACK", DELIMITED, received },
        { "CA_MSG_PRIVATE_CHAT_REJ", DELIMITED, refused },
        { "CA_MSG_CHAT_MUTE_PLAYER_ACK", DELIMITED, muted },
        { "CA_MSG_CHAT_MUTE_PLAYER_REJ", null, _ =>
            Alert.basicAlert(AlertID.SOCIAL_CHAT_MUTE_PLAYER_REJ, new Record { ["reason"] = "OFFLINE" }, AlertIconType.ERROR) },
        { "CA_MSG_SET_DISPLAY_NAME_ACK", DELIMITED, _ => Player.onSelfNameChange() },
        { "CA_MSG_SET_DISPLAY_NAME_REJ", DELIMITED, nameRefused },
        { "CA_MSG_DISPLAY_NAME_CHANGED", DELIMITED, renamed },
    };

    private static void enabled(InboundMessage msg)
    {
        Player.self.private_chat_enabled = msg.Flag(2);
        Player.onChatEnabled();
    }

    /// <summary>
    /// The message's time is the local clock at arrival; no time is read from the message.
    /// </summary>
    private static void received(InboundMessage msg) => Player.addPrivateChat(new PrivateChat
    {
        sender_id = msg.Text(2),
        sender = msg.Text(3),
        rcpt_id = msg.Text(4),
        rcpt = msg.Text(5),
        text = msg.Text(6),
        date_sent = CoreClock.Local,
    });

    private static void refused(InboundMessage msg)
    {
        // Field 2 is the reason and decides which further fields have a meaning. For MUTED the
        // alert gets the id from field 5 and the name from field 6, for OFFLINE the name alone,
        // and for an unlisted reason nothing is added.
        var values = msg.Text(2) switch
        {
            "BANNED" => msg.Reasons("type", "now", "chat_ban_until_date", "chat_ban_reason"),
            _ => msg.Reasons(),
        };
        // A ban has its name in field 10. BANNED is missing from the conditions below, so field 6
        // does not overwrite it.
        if (msg.Text(2) == "BANNED") values["name"] = msg.Text(10);
        if (msg.Text(2) is "MUTED" or "MUTED_BY_YOU") values["id"] = msg.Text(5);
        if (msg.Text(2) is "MUTED" or "MUTED_BY_YOU" or "OFFLINE") values["name"] = msg.Text(6);
        Alert.basicAlert(AlertID.SOCIAL_PRIVATE_CHAT_REJ, values, AlertIconType.ERROR);
    }

    private static void muted(InboundMessage msg)
    {
        // Field 6 is the player who was muted, field 3 the one who did it. Profile and GameManager
        // are updated before the notification, which passes the state on as text instead of a
        // flag.
        update(msg.Text(6), player => player.is_muted = msg.Flag(2));
        GameManager.updatePlayerMuted(msg.Text(6), msg.Flag(2));
        Global.onNotification(NotificationType.PLAYER_MUTE_CHANGED, new Record
        {
            ["state"] = msg.Text(2),
            ["who_id"] = msg.Text(3),
            ["who_name"] = msg.Text(4),
            ["who_avatar_url"] = msg.Text(5),
            ["whom_id"] = msg.Text(6),
            ["whom_name"] = msg.Text(7),
            ["whom_avatar_url"] = msg.Text(8),
        });
    }

    private static void nameRefused(InboundMessage msg)
    {
        var values = new Record { ["reason"] = msg.Text(3) };
        // Field 4 changes its meaning with the reason: a length limit for TOO_LONG, a further
        // reason for INVALID. It is therefore stored under different keys.
        if (msg.Text(3) == "TOO_LONG") values["max_len"] = msg.Text(4);
        if (msg.Text(3) == "INVALID") values["invalid_reason"] = msg.Text(4);
        Alert.basicAlert(AlertID.SOCIAL_SET_DISPLAY_NAME_REJ, values, AlertIconType.ERROR);
    }

    private static void renamed(InboundMessage msg)
    {
        // The own name is kept in Player.self besides the profile, so both are written when the id
        // is the own one. The old name survives in field 3 for the notification.
        if (msg.Text(2) == Player.self.id) Player.self.name = msg.Text(4);
        update(msg.Text(2), player => player.name = msg.Text(4));
        GameManager.updatePlayerName(msg.Text(2), msg.Text(4));
        Global.onNotification(NotificationType.PLAYER_NAME_CHANGED,
            new Record { ["id"] = msg.Text(2), ["name_from"] = msg.Text(3), ["name_to"] = msg.Text(4) });
    }
}
