using client.social.achievements;
using client.social.chat;
using client.social.friends;
using client.social.profile;
using client.social.rankings;

namespace client.social;

/// <summary>What the profile and its friends bring into the scenes.</summary>
public static class SocialScene
{
    /// <summary>
    /// The conversations come first: they hear of a login before the messages that
    /// still wait for a profile are handed to them.
    /// </summary>
    public static readonly Func<IHasNode>[] Parts =
    [
        () => new PrivateChatHandler(),
        () => new FriendNews(),
        () => new ProfileRequests(),
        () => new AchievementPanel(),
        () => new ProfileHeader(),
        () => new ProfileWindow(),
        () => new PrivateChatWindow(),
        () => new MenuFriendsWindow(),
        () => new SearchPlayerWindow(),
        () => new FriendInviteWindow(),
        () => new LeaderboardWindow(),
    ];

    /// <summary>What the notices ask of this room.</summary>
    public static void Register()
    {
        NotificationManager.MayShow = () => ProfileHeader.CanDisplayNotifications;
        NotificationManager.ShowProfile = ProfileWindow.ShowProfileWindow;
    }
}
