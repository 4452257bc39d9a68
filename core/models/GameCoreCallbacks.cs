namespace core.models;

/// <summary>The events every table and machine has; the table is their emitter.</summary>
public enum GameCoreCallbacks
{
    ADD_GAME_LOG,
    ADD_CHAT_LOG,
    CHAIR_CHOSEN,
    CHAIR_LEFT,
    GAME_STATE,
    BUYIN_RANGE,
    BUYIN_WIN_CLOSE,
    UPDATE_CHIPS,
    UPDATE_SELF_CHIPS,
    UPDATE_SUBSCRIPTIONS,
    REBUY,
    SAT_IN,
    SAT_OUT,
    NEW_ROUND,
    AVATAR_CHANGE,
    BUY_GIFT,
    DELETE_GIFT,
    SET_GIFT,
    COLOR_NOTE_CHANGE,
    PLAYER_NAME_CHANGE,
    GAME_NAME_CHANGE,
}
