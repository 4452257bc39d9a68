namespace core.models.profiles;

/// <summary>How often a player has managed one kind of feat, in one game.</summary>
public sealed class AchievementRow : CoreObject
{
    /// <summary>The game; its manager's name on rows that count rounds, none on rows that count friends.</summary>
    public string? iname;
    public string feed_type = "";
    public int have;
    public bool type_round;
    public bool type_friend;
}
