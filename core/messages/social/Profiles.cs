/*
 * Handles the replies that describe players, either as search matches or as one full profile. Both
 * kinds begin with ProfileReading.profile() and then add or replace fields: match() for each
 * search entry, read() for a full reply. A search result goes straight to Player.onSearch, while
 * full() stores the profile, copies it to the account if the id is the player's own, and passes it
 * on to the tables and the friend requests.
 */
using core.models.players;
using core.models.profiles;
using static core.messages.social.ProfileReading;
using static core.net.DataFormats;

namespace core.messages.social;

/// <summary>Players looked up one by one, or searched; the own profile also fills the account.</summary>
internal static class Profiles
{
    /// <summary>
    /// A provider that has no text becomes "", so the new list keeps the length and order of the
    /// reply.
    /// </summary>
    public static readonly CommandTable Commands = new()
    {
        { "CA_MSG_SEARCH_PLAYER_ACK", JSON, found },
        { "CA_MSG_GET_PLAYER_PROFILE_ACK", JSON, full },
        { "CA_MSG_GET_MISSING_LOGIN_PROVIDERS_ACK", JSON, msg =>
            Player.self.missing_login_providers = [.. msg.Json.Array("providers").Select(provider => Values.Text(provider) ?? "")] },
    };

    private static void found(InboundMessage msg) =>
        Player.onSearch([.. msg.Json.Entries("players").Select(match)], msg.Json.Flag("list_truncated"));

    private static PublicProfile match(Record entry)
    {
        var match = profile(entry);
        match.is_friend = entry.Flag("is_friend");
        match.games = games(entry.Records("games"));
        // A search doesn't tell what a player does at a table.
        foreach (var game in match.games) (game.type, game.player_state) = ("", 0);
        match.platform = entry.Nested("login_info")?.Text("platform") ?? "";
        // Without login_info both dates become null, replacing the current time that profile() put
        // in.
        match.login_since = match.friends_since = entry.Nested("login_info")?.Date("since");
        return match;
    }

    private static void full(InboundMessage msg)
    {
        var json = msg.Json;
        var profile = read(json);
        // The profile is stored before the other steps, so whatever they call can already look up
        // the new one.
        Player.setProfile(profile);
        if (profile.id == Player.self.id) fillAccount(json, profile);
        GameManager.updatePlayerAvatar(profile.id, profile.avatar_url);
        FriendRequests.profileArrived(profile);
    }

    /// <summary>
    /// Missing parts fall back to neutral values: no rank record gives rank 0, no login_info gives
    /// platform "" and the current time as login.
    /// </summary>
    private static PublicProfile read(Record json)
    {
        var full = profile(json);
        var login = json.Nested("login_info");
        var rank = json.Nested("balance_hiscore_rank");
        full.reg_date = json.Date("reg_date");
        full.is_friend = json.Flag("is_friend");
        full.is_display_name_set = json.Flag("is_display_name_set");
        full.games = games(json.Entries("games"));
        full.last_login = json.Text("last_login", "");
        full.platform = login?.Text("platform") ?? "";
        full.login_since = login?.Date("since") ?? CoreClock.Local;
        full.privs = json.Integer("privileges_raw", 0);
        full.friends = json.Integer("friends_n", 0);
        full.rank_global = rank?.Integer("global") ?? 0;
        full.rank_friends = rank?.Integer("friends") ?? 0;
        full.balance = json.Number("balance", 0);
        return full;
    }

    private static void fillAccount(Record json, PublicProfile profile)
    {
        var self = Player.self;
        // The news of a new name may have been lost.
        if (profile.name != "") self.name = profile.name;
        self.avatar_url = profile.avatar_url;
        self.platform = json.Nested("login_info")?.Text("platform");
        self.is_display_name_set = profile.is_display_name_set;
        // A reply without xp keeps the old value and raises no event; an xp of 0 that is present
        // is stored and announced.
        if (json.Has("xp"))
        {
            self.xp = unchecked((uint)json.Integer("xp", 0));
            Player.onSelfUpdateXp();
        }
        // Contact details stay as they were when the reply has none.
        if (json.Nested("contact") is { } contact)
            self.contact = Global.dataToForm(contact.Text("name", ""), contact.Text("country", ""), contact.Text("city", ""),
                contact.Text("zip", ""), contact.Text("street", ""), contact.Text("email", ""), "");
    }
}
