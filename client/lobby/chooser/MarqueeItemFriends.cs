using core.state;

namespace client.lobby.chooser;

/// <summary>How many friends are in.</summary>
public sealed class MarqueeItemFriends : MarqueeItem
{
    public override bool IsValid => true;

    public override WindowID Target => WindowID.MenuFriends;

    public override string GetString() => Localized.Get("gamechooser", "FRIENDS_ONLINE", new LParams { ["count"] = Global.online_friend_count });
}
