/*
 * Receives its values by field name; Convert cuts the counts to whole numbers, so 3.7 arrives as
 * 3.
 */
namespace client.shell.records.news;

/// <summary>A friend has reached something.</summary>
public sealed class FriendAchievementNotification : QuorraObj
{
    public string id = "";
    public string category = "";
    public string feed_type = "";
    public int have;
    public int req_count;
    public string locale_key_1 = "";
    public string locale_key_2 = "";
    public string path = "";
}
