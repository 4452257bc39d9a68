namespace client.ui.layout;

/// <summary>The steps of a change that takes a while.</summary>
public static class Motion
{
    /// <summary>Tells in every frame which part of the time has passed: 0 at once, and exactly 1 at the end.</summary>
    public static Steps Over(float seconds, Action<float> show)
    {
        var start = Clock.Now;
        while (Clock.Now - start < seconds)
        {
            show((float)(Clock.Now - start) / seconds);
            yield return Wait.Frame;
        }
        show(1);
    }
}
