namespace core.state.catalogue;

/// <summary>A level of an achievement and how far a player has come.</summary>
public sealed class AchievementView(AchievementLevel level, int have) : CoreObject
{
    public string feed_type = level.feed_type;
    public bool type_round = level.type_round;
    public bool type_friend = level.type_friend;
    public string? path = level.path;
    public string? locale_key_1 = level.locale_key_1;
    public string? locale_key_2 = level.locale_key_2;
    public int req_count = level.req_count ?? 0;
    public int have = have;
}
