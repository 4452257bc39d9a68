namespace engine.motion;

/// <summary>
/// A short motion made by code. It goes on while its owner is hidden, and ends when that is destroyed.
/// </summary>
public sealed class Tween : IAwaited
{
    private readonly float seconds;
    private readonly Action<float> show;
    private readonly Func<float, float> ease;
    private readonly Action? then;
    private readonly bool realTime;
    private readonly double start;

    private Tween(Node owner, float seconds, Action<float> show, Func<float, float> ease, Action? then,
        bool realTime)
    {
        (Owner, this.seconds, this.show, this.ease, this.then, this.realTime) = (owner, seconds, show, ease, then, realTime);
        start = Now;
    }

    public bool IsRunning { get; private set; } = true;

    internal Node Owner { get; }

    bool IAwaited.IsDone => !IsRunning;

    private double Now => realTime ? Clock.RealNow : Clock.Now;

    /// <summary>
    /// Calls <paramref name="show"/> at once with the eased 0, then in each frame with the eased share of the
    /// time, and last with the eased 1; then <paramref name="then"/>.
    /// </summary>
    public static Tween Run(IHasNode owner, float seconds, Action<float> show,
        Func<float, float>? ease = null, Action? then = null, bool realTime = false)
    {
        var tween = new Tween(owner.Node, seconds, show, ease ?? Ease.Linear, then, realTime);
        show(tween.ease(0));
        App.Current.Part<TweenList>().Start(tween);
        return tween;
    }

    /// <summary>Stops where it is, without the end action. Harmless when it has ended.</summary>
    public void Stop() => IsRunning = false;

    /// <summary>Stops all tweens of one owner.</summary>
    public static void StopAll(IHasNode owner) => App.Current.Part<TweenList>().StopAll(owner.Node);

    void IAwaited.Abandon() { }

    public static implicit operator Wait(Tween tween) => Wait.On(tween);

    internal void Step()
    {
        IsRunning &= Owner.Exists();
        if (!IsRunning)
            return;
        try
        {
            var elapsed = (float)(Now - start);
            IsRunning = elapsed < seconds; // before the calls, which may look or start anew
            show(ease(IsRunning ? elapsed / seconds : 1));
            if (elapsed >= seconds)
                then?.Invoke();
        }
        catch (Exception error)
        {
            IsRunning = false;
            Log.Exception(error, "in a tween of " + Owner.Path);
        }
    }
}
