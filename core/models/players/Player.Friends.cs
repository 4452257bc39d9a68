using core.models.account;
using core.models.profiles;

namespace core.models.players;

// Friends are profiles that say so; requests are a list in the order they arrived.
public sealed partial class Player
{
    public static List<FriendRequest> friend_requests { get; private set; } = [];

    /// <summary>
    /// Requests that wait for the other player's profile, by that player's id; true for the account's own.
    /// </summary>
    public static Dictionary<string, bool> friend_requests_pending { get; } = [];

    public static void clearFriends()
    {
        foreach (var profile in public_profiles.Values) profile.is_friend = false;
    }

    public static List<PublicProfile> getFriends() =>
        [.. public_profiles.Values.Where(profile => profile.is_friend)];

    [Given] public static PublicProfile? getFriend(string? id) => getProfile(id);

    [Given]
    public static void deleteFriend(string id)
    {
        var profile = getProfile(id) ?? throw new InvalidOperationException("Error deleting friend: not found. id:" + id);
        profile.is_friend = false;
        setProfile(profile);
    }

    public static void clearFriendRequests()
    {
        friend_requests = [];
        friend_requests_pending.Clear();
    }

    public static void addFriendRequest(FriendRequest req) => friend_requests.Add(req);

    public static int getFriendRequestIdx(string id) => friend_requests.FindIndex(req => req.id == id);

    public static void deleteFriendRequest(string id)
    {
        friend_requests_pending.Remove(id);
        if (getFriendRequestIdx(id) is >= 0 and var at) friend_requests.RemoveAt(at);
    }

    public static FriendRequest? getFriendRequest(string id) => friend_requests.Find(req => req.id == id);

    [Given] public static List<FriendRequest> getFriendRequests() => friend_requests;

    /// <summary>Forgets everybody at a login; a reconnect keeps a little more of the account.</summary>
    public static void reset(bool logged_in_before = false)
    {
        public_profiles = [];
        friends_h = [];
        color_note_pending = [];
        clearFriendRequests();
        self.reset(logged_in_before);
    }

    /// <summary>As if the process had just started.</summary>
    internal static void resetAll()
    {
        reset();
        self = new PlayerSelf();
    }
}
