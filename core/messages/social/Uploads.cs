/*
 * Handles the server's answers about uploaded pictures. An accepted avatar goes to the profile and
 * to the tables, and the answers on screenshots go to Global: first the terms, then the progress
 * of the chunks, then the end. Every refusal passes through refused(), which shows an error alert
 * built from the message's reasons.
 */
using core.models.players;
using core.state.alerts;
using static core.net.DataFormats;

namespace core.messages.social;

/// <summary>Pictures sent to the server: the player's own, and those of the screen to share.</summary>
internal static class Uploads
{
    /// <summary>
    /// The figures named beside a refusal are the values its reasons may quote. An avatar refusal
    /// names max_size and len only when field 2 is "SIZE"; with any other reason the list is empty.
    /// </summary>
    public static readonly CommandTable Commands = new()
    {
        { "CA_MSG_UPLOAD_AVATAR_ACK", DELIMITED, avatar },
        { "CA_MSG_UPLOAD_AVATAR_REJ", DELIMITED, msg =>
            refused(AlertID.PLAYER_UPLOAD_AVATAR_REJ, msg, msg.Text(2) == "SIZE" ? ["max_size", "len"] : []) },
        { "CA_MSG_GET_UPLOAD_SCREENSHOT_PARAMS_ACK", JSON, terms },
        { "CA_MSG_UPLOAD_SCREENSHOT_START_REJ", null, msg => refused(AlertID.PLAYER_UPLOAD_SCREENSHOT_START_REJ, msg, "count", "quota") },
        { "CA_MSG_UPLOAD_SCREENSHOT_CHUNK_ACK", DELIMITED, msg => Global.onScreenshotChunk(msg.Integer(2), msg.Integer(3)) },
        { "CA_MSG_UPLOAD_SCREENSHOT_CHUNK_REJ", null, msg =>
            refused(AlertID.PLAYER_UPLOAD_SCREENSHOT_CHUNK_REJ, msg, "uploaded_size_so_far", "this_chunk_size", "screenshot_max_size") },
        { "CA_MSG_UPLOAD_SCREENSHOT_END_ACK", DELIMITED, msg => Global.onScreenshotUploaded(msg.Text(2)) },
        { "CA_MSG_UPLOAD_SCREENSHOT_END_REJ", null, msg => refused(AlertID.PLAYER_UPLOAD_SCREENSHOT_END_REJ, msg) },
    };

    private static void avatar(InboundMessage msg)
    {
        // The true marks the picture as changed even if its address is the same as before, as the
        // change flag does in GameCore.updatePlayerAvatar.
        Player.updateProfileAvatarUrl(msg.Text(2), msg.Text(3), true);
        GameManager.updatePlayerAvatar(msg.Text(2), msg.Text(3), true);
    }

    /// <summary>
    /// Each reply replaces all of these limits. A number it lacks becomes 0 instead of keeping the
    /// earlier value, so a reply without max_note_length sets that limit to 0.
    /// </summary>
    private static void terms(InboundMessage msg)
    {
        var (json, quota) = (msg.Json, msg.Json.Object("quota"));
        Global.screenshot_max_note_len = json.Integer("max_note_length", 0);
        Global.screenshot_chunk_size_k = json.Integer("def_chunk_size_k", 0);
        Global.screenshot_chunk_delay_ms = json.Integer("def_chunk_delay_ms", 0);
        Global.screenshot_max_size_bytes = json.Integer("max_size", 0);
        Global.screenshot_quota_is_celeb = quota.Flag("is_celeb");
        Global.screenshot_quota_celeb = quota.Integer("celeb", 0);
        Global.screenshot_quota_period_hours = quota.Integer("period_hours", 0);
        Global.screenshot_quota_plain = quota.Integer("plain", 0);
        Global.screenshot_quota_subscriber = quota.Integer("subscriber", 0);
        Global.screenshot_quota_is_subscriber = quota.Flag("is_subscriber");
    }

    /// <summary>
    /// Callers may name no figures at all; the span is then empty and the alert rests on the
    /// reasons alone.
    /// </summary>
    private static void refused(AlertID alert, InboundMessage msg, params ReadOnlySpan<string> figures) =>
        Alert.basicAlert(alert, msg.Reasons(figures), AlertIconType.ERROR);
}
