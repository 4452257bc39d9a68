using core.models.players;

namespace core.models.profiles;

/// <summary>What the account knows of a player, friend or not.</summary>
public sealed class PublicProfile : CoreObject
{
    public string id = "";
    public string name = "";
    public string avatar_url = "";
    public DateTime? reg_date;

    /// <summary>As the server words it; empty when not given.</summary>
    public string last_login = "";
    public DateTime? login_since;
    public string platform = "";
    public bool is_online;
    public bool is_subscribed;
    public bool is_display_name_set;
    public bool is_friend;

    /// <summary>The account has muted this player's chat.</summary>
    public bool is_muted;
    public DateTime? friends_since;

    /// <summary>The tables at which the player sits.</summary>
    public List<ProfileGame> games = [];

    /// <summary>By kind of statistic: a total's name, or a game's manager name for its rounds.</summary>
    public Dictionary<string, GameStats> game_stats = [];
    public List<AchievementRow> achievements = [];
    public ColorNote? color_note;
    public int? privs;

    /// <summary>How many friends the player has.</summary>
    public double friends;

    /// <summary>Place by chips among all players, and among the account's friends.</summary>
    public double rank_global;
    public double rank_friends;
    public double balance;
}
