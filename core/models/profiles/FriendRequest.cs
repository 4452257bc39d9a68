namespace core.models.profiles;

/// <summary>A friendship offered to the account, or by it.</summary>
public sealed class FriendRequest : CoreObject
{
    /// <summary>The other player's.</summary>
    public string id = "";
    public string name = "";
    public string avatar_url = "";
    public DateTime? reg_date;
    public bool is_subscribed;
    public bool initiated_by_me;
    public DateTime? request_date;
}
