namespace core.state.alerts;

/// <summary>
/// Notices that are no message boxes; each is an event of its own name, raised with <see cref="Global"/>.
/// </summary>
public enum NotificationType
{
    FRIEND_LOGGED_IN,
    FRIEND_LOGGED_OUT,
    FRIEND_GAME_ADDED,
    FRIEND_GAME_LEFT,
    FRIEND_DELETED,
    FRIEND_ADDED,
    FRIEND_REQ_CREATED,
    FRIENDSHIP_REJECTED,
    FRIEND_ACHIEVEMENT_UNLOCKED,
    MONEY_RECEIVED,
    JACKPOT_HIT,
    PLAYER_MUTE_CHANGED,
    PLAYER_NAME_CHANGED,
    SERVER_SHUTDOWN,
    GIFT_RECEIVED,
    CASINO_TOUR_ENDED,
    ENTRY_FEE_BACK,
}
