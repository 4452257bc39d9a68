using core.models.players;

namespace client.social;

/// <summary>What a view shows of a player: a copy, made anew whenever one is needed and never written back.</summary>
public sealed class PlayerProfile : QuorraObj
{
    /// <summary>The colours of notes by their number; the first one is no colour.</summary>
    public static readonly IReadOnlyList<Color> ProfileColors =
    [
        Color.Clear, Color.Hex("#ED1C24"), Color.Hex("#F79421"), Color.Hex("#F6EB16"),
        Color.Hex("#27B34B"), Color.Hex("#4163AE"), Color.Hex("#774E9F"), Color.Hex("#B9539F"),
    ];

    public string id = "";
    public string name = "";

    /// <summary>Where the picture is; empty for none, <see cref="AvatarComponent.Banned"/> for a banned player.</summary>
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

    /// <summary>Whether this is the logged-in player's id.</summary>
    public static bool CheckCurrentUser(string? id) => id == Player.self.id;

    public static PlayerProfile GetCurrentUser() => new(Player.getProfile(Player.self.id));
}
