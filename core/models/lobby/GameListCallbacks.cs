namespace core.models.lobby;

/// <summary>The events of a game list; the list is their emitter.</summary>
public enum GameListCallbacks
{
    ADD,
    ADD_MUL,
    UPDATE,
    UPDATE_INFO,
    DELETE,
    CLEAR,
}
