namespace tests.client.doors;

/// <summary>What comes of a press on a control, but for what moves by itself.</summary>
internal sealed class Effect(HeadlessGame client, Func<int> openedOutside, Node control)
{
    private readonly HashSet<object> moving = [];

    /// <param name="reach">Brings the control back into sight; tells whether it had to.</param>
    public bool Follows(Action press, Func<bool>? reach = null)
    {
        Focus.Set(null);
        client.Eyes.Point(control);
        // What moves in the second before the press proves nothing: clocks, blinking, the end of a motion.
        var before = See();
        for (var i = 0; i < 4; i++)
        {
            client.Look(0.25);
            var now = See();
            moving.UnionWith(now.Since(before));
            before = now;
        }
        if (reach?.Invoke() == true) before = See();
        press();
        return Enumerable.Range(0, 4).Any(_ => HasChanged(before, 0.25));
    }

    /// <summary>What the press brings into sight must be there before the next one.</summary>
    public void AwaitRest()
    {
        for (var i = 0; i < 4 && HasChanged(See(), 0.5); i++) { }
    }

    private bool HasChanged(Impression before, double seconds)
    {
        client.Look(seconds);
        return See().Since(before).Except(moving).Any();
    }

    private Impression See() => new(openedOutside(), control);
}
