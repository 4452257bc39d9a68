namespace engine.motion;

/// <summary>The running tweens, stepped once a frame in the order of their start.</summary>
internal sealed class TweenList
{
    private readonly List<Tween> all = [];

    public void Start(Tween tween) => all.Add(tween);

    public void StopAll(Node owner)
    {
        foreach (var tween in all)
            if (tween.Owner == owner)
                tween.Stop();
    }

    public void Step()
    {
        if (all.Count > 0) App.Wake();
        var count = all.Count; // what starts now moves from the next frame on
        for (var i = 0; i < count; i++)
            all[i].Step();
        all.RemoveAll(static tween => !tween.IsRunning);
    }
}
