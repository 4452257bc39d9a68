using core.api;
using core.state;

namespace client.lobby.chooser;

/// <summary>How many friends are in.</summary>
public sealed class MarqueeItemFriends : MarqueeItem
{
    public override bool IsValid => true;

    // For the next time: friendships begin and end without a word about their number.
    public override void Initialize() => Requests.Send(MethodName.GetNumberOfFriends);

    public override WindowID Target => WindowID.MenuFriends;

    public override string GetString() => Localized.Get("gamechooser", "FRIENDS_ONLINE", new LParams { ["count"] = Global.online_friend_count });
}
