namespace core.models.players;

/// <summary>
/// The account's and the other players' events; the <see cref="Player"/> class is their emitter. The places are fixed: new ones go last.
/// </summary>
public enum PlayerCallbacks
{
    SELF_LOGGED_IN,
    SELF_UPDATE_BALANCE,
    SELF_UPDATE_XP,
    SELF_UPDATE_SUBSCRIPTION,
    SELF_UPDATE_AVATAR,
    SELF_GIFT_AUTO_SHOW,
    SELF_SET_GIFT,
    SELF_DELETE_GIFT,
    SELF_NAME_CHANGE,
    SELF_ACHIEVEMENT_UNLOCKED,
    SELF_DEPOSIT_BONUS_CHANGE,
    SELF_FIRST_LOGIN_VIP,
    FRIENDS_REFRESH,
    FRIENDS_REQUESTS_REFRESH,
    FRIEND_DELETED,
    FRIEND_ADD,
    FRIEND_GAME_ADDED,
    FRIEND_GAME_LEFT,
    FRIEND_REQUEST_ADDED,
    FRIEND_REQUEST_CANCELED,
    FRIEND_MONEY,
    UPDATE_AVATAR,
    COMMENT,
    UPDATE_PROFILE,
    UPDATE_PROFILE_STATS,
    UPDATE_PROFILE_ACHIEVEMENTS,
    SEARCH,
    CHAT_RECEIVED,
    CHAT_ENABLED_TOGGLE,

    /// <summary>
    /// The player has logged out, or another account has come in their place:
    /// whatever holds something of them lets go of it.
    /// </summary>
    SELF_GONE,
}
