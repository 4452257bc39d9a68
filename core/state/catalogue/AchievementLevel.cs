namespace core.state.catalogue;

/// <summary>One level of an achievement: so many of one kind of feat, rounds of a game, or friends.</summary>
public sealed class AchievementLevel : CoreObject
{
    /// <summary>The feat; for rounds, the game's manager name.</summary>
    public string feed_type = "";
    public int? req_count;
    public bool type_round;
    public bool type_friend;
    public string? path;
    public string? locale_key_1;
    public string? locale_key_2;
}
