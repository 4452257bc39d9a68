using core.models.players;

namespace client.social;

/// <summary>What a view shows of a player: a copy, made anew whenever one is needed and never written back.</summary>
public sealed partial class PlayerProfile : QuorraObj
{
    /// <summary>The colours of notes by their number; the first one is no colour.</summary>
    public static readonly IReadOnlyList<Color> ProfileColors =
    [
        Color.Clear, Color.Hex("#ED1C24"), Color.Hex("#F79421"), Color.Hex("#F6EB16"),
        Color.Hex("#27B34B"), Color.Hex("#4163AE"), Color.Hex("#774E9F"), Color.Hex("#B9539F"),
    ];

    public string id = "";
    public string name = "";

    /// <summary>
    /// Where the picture is; empty for none, <see cref="AvatarComponent.Banned"/> for a banned player.
    /// </summary>
    public string avatar_url = "";
    public bool is_subscribed;
    public bool is_online;
    public bool is_display_name_set;

    /// <summary>The account has muted this player's chat.</summary>
    public bool is_muted;
    public PlayerGameObj[] games = [];
    public bool is_friend;
    public double balance;
    public int rank_global;
    public int rank_friends;
    public int friends;
    public DateTime? reg_date;
    public Dictionary<string, GameStatObj> game_stats = [];
    public ProfileAchievementObj[] achievements = [];
    public DateTime? friends_since;
    public DateTime? login_since;

    /// <summary>How long ago, as the server codes it: "3d".</summary>
    public string last_login = "";

    /// <summary>The account's private note on the player.</summary>
    public ColorNoteObj? color_note;

    public PlayerProfile() { }

    /// <summary>The profile behind a core object; what can't be read is logged and keeps its empty value.</summary>
    public PlayerProfile(object? src)
    {
        if (src == null) return;
        try
        {
            Initialize(src);
        }
        catch (Exception error)
        {
            Log.Exception(error, "reading a player's profile");
        }
    }

    public bool IsCurrentUser => CheckCurrentUser(id);

    /// <summary>It tells who the player is.</summary>
    public bool IsComplete => id != "" && name != "";

    /// <summary>Whether this is the logged-in player's id.</summary>
    public static bool CheckCurrentUser(string? id) => id == Player.self.id;

    public static PlayerProfile GetCurrentUser() => new(Player.getProfile(Player.self.id));

    /// <summary>How many players wait for an answer to their friend request.</summary>
    public static int CountFriendRequests() =>
        Player.friend_requests.Count(request => !request.initiated_by_me);

    /// <summary>The open friend request between the account and this player, in either direction.</summary>
    public FriendRequest? GetRequest() =>
        Player.getFriendRequest(id) is { } request ? new FriendRequest(request) : null;

    /// <summary>When the player was last here, in words.</summary>
    public string LastLogin()
    {
        var digits = last_login.TakeWhile(char.IsAsciiDigit).Count();
        if (!int.TryParse(last_login.AsSpan(0, digits), out var count)) return "Never";
        var unit = last_login.ElementAtOrDefault(digits) switch
        {
            'd' => "DAY",
            'w' => "WEEK",
            'm' => "MONTH",
            _ => null,
        };
        var interval = unit == null ? "" : Localized.Get("profile", count < 2 ? unit : unit + "S");
        var key = last_login.EndsWith('+') ? "LAST_LOGIN_LONG" : "LAST_LOGIN";
        return Localized.Get("profile", key, new LParams { ["count"] = count, ["interval"] = interval });
    }
}
