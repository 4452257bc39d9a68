namespace core.models.players;

/// <summary>The allowances of time a poker table grants; their order also orders a player's timers.</summary>
public enum PlayerTimerType
{
    NORMAL,
    POOL,
    BUYIN,
    SITOUT,
    BLIND,
    SHOW,
}
