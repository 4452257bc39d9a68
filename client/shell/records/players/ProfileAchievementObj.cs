namespace client.shell.records.players;

/// <summary>How often a player has managed one kind of feat.</summary>
public sealed class ProfileAchievementObj : QuorraObj
{
    public string iname = "";
    public string feed_type = "";
    public int have;
    public bool type_round;
    public bool type_friend;
}
