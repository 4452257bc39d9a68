namespace client.shell.records.players;

/// <summary>Something that was reached just now.</summary>
public sealed class PlayerAchievementUnlockObj : PlayerAchievementObj
{
    public string id = "";
    public string category = "";
}
