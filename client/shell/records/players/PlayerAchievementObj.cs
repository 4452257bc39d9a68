namespace client.shell.records.players;

/// <summary>Something to reach, and how far the player is.</summary>
public class PlayerAchievementObj : QuorraObj
{
    public string locale_key_1 = "";
    public string locale_key_2 = "";
    public string path = "";
    public string feed_type = "";
    public int req_count;
    public bool type_round;
    public bool type_friend;
    public int have;
}
