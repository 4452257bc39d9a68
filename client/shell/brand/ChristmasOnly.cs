namespace client.shell.brand;

/// <summary>Shows seasonal decorations between the first of December and New Year's Day.</summary>
public sealed class ChristmasOnly : Component
{
    public Node[] Decorations = [];
    public bool DestroyIfNotChristmas = true;

    public static bool IS_IT_CHRISTMAS_ALREADY()
    {
        var now = CoreClock.Local;
        return now > new DateTime(now.Year, 12, 1) || now < new DateTime(now.Year, 1, 2);
    }

    protected override void OnStarted()
    {
        if (IS_IT_CHRISTMAS_ALREADY())
            foreach (var decoration in Decorations) decoration.Active = true;
        else if (DestroyIfNotChristmas) Node.Destroy();
    }
}
