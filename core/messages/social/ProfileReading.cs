/*
 * Turns server records into profile objects for the code that handles replies about players.
 * Callers start with profile(), which fills the common fields and takes its note from colorNote();
 * games() is called apart, on the records the caller picks. update() works on a profile already
 * held.
 */
using core.models.players;
using core.models.profiles;
using core.runtime.utils;

namespace core.messages.social;

/// <summary>What the lists and replies that describe players have in common.</summary>
internal static class ProfileReading
{
    /// <summary>
    /// Nothing is read for the two dates here, so both start as the current local time until a
    /// caller overwrites them.
    /// </summary>
    public static PublicProfile profile(Record entry) => new()
    {
        id = entry.Text("hashed_id", ""),
        name = entry.Text("display_name", ""),
        avatar_url = entry.Text("avatar_url", ""),
        is_subscribed = entry.Flag("subscribed"),
        is_online = entry.Flag("online"),
        reg_date = CoreClock.Local,
        login_since = CoreClock.Local,
        is_muted = entry.Nested("player_comment")?.Flag("chat_mute") == true,
        color_note = colorNote(entry),
    };

    /// <summary>
    /// Null means the record has no player_comment; an empty comment still gives a note, with its
    /// own mute flag and color.
    /// </summary>
    public static ColorNote? colorNote(Record entry) => entry.Nested("player_comment") is not { } comment
        ? null
        : new ColorNote
        {
            muted = comment.Flag("chat_mute"),
            note = Base64.decode(comment.Text("comment", "")),
            color = unchecked((uint)comment.Integer("color", 0)),
        };

    /// <summary>
    /// The list is built at once, so a caller may change its items afterwards, as the player search
    /// does.
    /// </summary>
    public static List<ProfileGame> games(IEnumerable<Record> games) => [.. games.Select(game => new ProfileGame
    {
        iname = game.Text("iname", ""),
        ename = game.Text("ename", ""),
        type = game.Text("type", ""),
        privacy_level = game.Text("privacy_level", ""),
        player_state = game.Integer("player_state", 0),
    })];

    /// <summary>Changes a known player's profile and announces it; unknown ones are passed over.</summary>
    public static void update(string id, Action<PublicProfile> change)
    {
        if (Player.getProfile(id) is not { } profile) return;
        change(profile);
        Player.setProfile(profile);
    }
}
