namespace core.models.players;

// The player's six allowances of time.
public sealed partial class Player
{
    /// <summary>The current timer.</summary>
    public PlayerTimer? timer => timers.GetValueOrDefault(timer_state);

    /// <summary>Stops every timer but the time bank and, when given, one more. The time bank outlives a turn.</summary>
    public void stop_timers(PlayerTimerType? keep_timer_type = null)
    {
        foreach (var (type, one) in timers)
            if (type != PlayerTimerType.POOL && type != keep_timer_type) one.stop();
    }

    public void start_timer(PlayerTimerType type)
    {
        timer_state = type;
        if (!timers.TryGetValue(type, out var one)) timers[type] = one = new PlayerTimer(onTimerStart, onTimerStop);
        one.start();
    }

    /// <summary>
    /// Goes over to the time bank, if the time for one action is used up: as of the moment when it was, whoever looked then.
    /// </summary>
    public void use_time_bank()
    {
        var (normal, pool) = (timers[PlayerTimerType.NORMAL], timers[PlayerTimerType.POOL]);
        if (timer_state != PlayerTimerType.NORMAL || !normal.running || normal.left > 0 || pool.left == 0) return;
        pool.elapsed += normal.elapsed - normal.total;
        start_timer(PlayerTimerType.POOL);
    }

    public void pause_timer(PlayerTimerType type) => timers[type].pause();

    /// <summary>Stops one timer; the time bank only when forced.</summary>
    public void stop_timer(PlayerTimerType type, bool force_pool = false)
    {
        if (type != PlayerTimerType.POOL || force_pool) timers[type].stop();
    }

    public double get_timer_elapsed(PlayerTimerType type) => timers[type].elapsed;

    public void set_timer_elapsed(PlayerTimerType type, double secs) => timers[type].elapsed = secs;

    /// <summary>Sets an allowance in seconds, which stops its timer.</summary>
    public void set_timer_total(PlayerTimerType type, int secs) => timers[type].total = secs;

    public int get_timer_total(PlayerTimerType type) => timers[type].total;

    public double get_timer_left(PlayerTimerType type) => timers[type].left;

    public void onTimerStart() => Callback.dispatch(this, PlayerTimerCallbacks.TIMER_START, null);

    public void onTimerStop() => Callback.dispatch(this, PlayerTimerCallbacks.TIMER_STOP, null);
}
