namespace core.state;

/// <summary>The events of <see cref="GameManager"/>.</summary>
public enum GameManagerCallbacks
{
    ADD_GAME,
    DELETING_GAME,
    DELETE_GAME,
    DETACH_GAME,
    JACKPOT_GAME_LEVEL_INIT,
    JACKPOT_CHANGE,
    JACKPOT_HIT,
    GAME_ACTION_NEEDED,
    GAME_LEVEL_CHANGE,
    GAME_LEVEL_UP,
    LIST_SUBSCRIBED,
    PLUGIN_LIST_LOADED,
}
