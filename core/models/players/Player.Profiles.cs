using System.Collections;
using core.models.account;
using core.models.profiles;

namespace core.models.players;

// Everybody the account has heard of, and its private notes about them.
public sealed partial class Player
{
    /// <summary>The logged-in account; reset at each login, never replaced.</summary>
    public static PlayerSelf self { get; private set; } = new();

    /// <summary>Every known profile by player id. Profiles are shared with whoever stored them.</summary>
    public static Dictionary<string, PublicProfile> public_profiles { get; private set; } = [];

    /// <summary>Who counted as a friend when last stored; only tells a new friend from a known one.</summary>
    public static Dictionary<string, PublicProfile> friends_h { get; private set; } = [];

    /// <summary>Notes sent to the server and not yet acknowledged.</summary>
    public static Dictionary<string, ColorNote> color_note_pending { get; private set; } = [];

    public static PublicProfile? getProfile(string? id) =>
        id == null ? null : public_profiles.GetValueOrDefault(id);

    /// <summary>Stores a profile, keeping from the old one what the new one may not carry, and announces it.</summary>
    public static void setProfile(PublicProfile p)
    {
        if (public_profiles.TryGetValue(p.id, out var old))
        {
            if (count_keys(p.game_stats) == 0) p.game_stats = old.game_stats;
            p.friends_since ??= old.friends_since;
            if (p.color_note == null) (p.color_note, p.is_muted) = (old.color_note, old.is_muted);
        }
        public_profiles[p.id] = p;
        if (p.is_friend)
        {
            if (!friends_h.ContainsKey(p.id)) Raise(PlayerCallbacks.FRIEND_ADD, p);
            friends_h[p.id] = p;
        }
        else if (friends_h.Remove(p.id))
        {
            Raise(PlayerCallbacks.FRIEND_DELETED, p);
        }
        Raise(PlayerCallbacks.UPDATE_PROFILE, p);
    }

    public static void updateProfileAvatarUrl(string id, string url, bool change = false)
    {
        if (getProfile(id) is not { } profile || !change && profile.avatar_url == url) return;
        profile.avatar_url = url;
        Raise(PlayerCallbacks.UPDATE_PROFILE, profile);
    }

    /// <summary>Parks a note until the server has accepted it.</summary>
    public static void setColorNote(string id, string note, uint color, bool muted) =>
        color_note_pending[id] = new ColorNote { note = note, color = color, muted = muted };

    /// <summary>Moves an accepted note into the profile and to the seats at the open tables.</summary>
    public static void applyColorNote(string id)
    {
        if (!color_note_pending.Remove(id, out var note))
            throw new InvalidOperationException("No pending profile color/note update for: " + id);
        applyColorNote(id, note);
    }

    /// <summary>The same for a note as the server knows it; one that it hasn't accepted yet goes on waiting.</summary>
    public static void applyColorNote(string id, ColorNote note)
    {
        if (getProfile(id) is { } profile)
        {
            profile.color_note = note;
            Raise(PlayerCallbacks.UPDATE_PROFILE, profile);
        }
        GameManager.updatePlayerColorNote(id, note);
    }

    public static int count_keys(IEnumerable? iterator) => iterator?.Cast<object?>().Count() ?? 0;
}
