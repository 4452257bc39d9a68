using core.models.profiles;

namespace core.models.players;

// The account's and the other players' events, each raised with the class as its emitter.
public sealed partial class Player
{
    private static void Raise(PlayerCallbacks type, object? data = null) =>
        Callback.dispatch(typeof(Player), type, data);

    public static void onSelfLoggedIn() => Raise(PlayerCallbacks.SELF_LOGGED_IN);

    /// <summary>What came while the player left has been read by nobody, and may come again.</summary>
    public static void onSelfGone()
    {
        self.heard_news.Clear();
        Raise(PlayerCallbacks.SELF_GONE);
    }

    public static void onSelfUpdateBalance() => Raise(PlayerCallbacks.SELF_UPDATE_BALANCE);

    public static void onSelfUpdateXp() => Raise(PlayerCallbacks.SELF_UPDATE_XP);

    public static void onSelfUpdateSubscription() => Raise(PlayerCallbacks.SELF_UPDATE_SUBSCRIPTION);

    public static void onSelfFirstLoginVip() => Raise(PlayerCallbacks.SELF_FIRST_LOGIN_VIP);

    /// <summary>Stores the own picture's new address, then announces it.</summary>
    public static void onSelfUpdateAvatar(string url)
    {
        self.avatar_url = url;
        Raise(PlayerCallbacks.SELF_UPDATE_AVATAR);
    }

    public static void onSelfGiftAutoShow() => Raise(PlayerCallbacks.SELF_GIFT_AUTO_SHOW);

    public static void onSelfNameChange() => Raise(PlayerCallbacks.SELF_NAME_CHANGE);

    public static void onSelfDepositBonusChange() => Raise(PlayerCallbacks.SELF_DEPOSIT_BONUS_CHANGE);

    public static void onUpdateAvatar(string id, string url) =>
        Raise(PlayerCallbacks.UPDATE_AVATAR, new Record { ["player"] = id, ["url"] = url });

    public static void onFriendsRefresh() => Raise(PlayerCallbacks.FRIENDS_REFRESH);

    public static void onFriendsRequestsRefresh() => Raise(PlayerCallbacks.FRIENDS_REQUESTS_REFRESH);

    public static void onFriendGameAdded(string id, string iname, string ename) =>
        Raise(PlayerCallbacks.FRIEND_GAME_ADDED, new Record { ["id"] = id, ["iname"] = iname, ["ename"] = ename });

    public static void onFriendGameLeft(string id, string iname, string ename) =>
        Raise(PlayerCallbacks.FRIEND_GAME_LEFT, new Record { ["id"] = id, ["iname"] = iname, ["ename"] = ename });

    public static void onFriendRequestAdded(FriendRequest? req) =>
        Raise(PlayerCallbacks.FRIEND_REQUEST_ADDED, new Record { ["request"] = req });

    public static void onFriendRequestCanceled(string id) =>
        Raise(PlayerCallbacks.FRIEND_REQUEST_CANCELED, new Record { ["id"] = id });

    public static void onFriendMoney(string from_id, string to_id, double amount) =>
        Raise(PlayerCallbacks.FRIEND_MONEY, new Record { ["from_id"] = from_id, ["to_id"] = to_id, ["amount"] = amount });

    public static void onSearch(IReadOnlyList<PublicProfile> players, bool truncated) =>
        Raise(PlayerCallbacks.SEARCH, new Record { ["players"] = players, ["truncated"] = truncated });

    public static void onComment(string id, string note, uint color, bool muted) =>
        Raise(PlayerCallbacks.COMMENT, new Record { ["id"] = id, ["note"] = note, ["color"] = color, ["muted"] = muted });

    /// <summary>Announces a private message; the core keeps none.</summary>
    public static void addPrivateChat(PrivateChat chat) => Raise(PlayerCallbacks.CHAT_RECEIVED, chat);

    public static void onChatEnabled() =>
        Raise(PlayerCallbacks.CHAT_ENABLED_TOGGLE, new Record { ["state"] = self.private_chat_enabled });
}
