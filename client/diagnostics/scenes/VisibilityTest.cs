namespace client.diagnostics.scenes;

/// <summary>Logs when its object is shown and hidden.</summary>
public sealed class VisibilityTest : Component
{
    public static void Open()
    {
        var test = new VisibilityTest().Explained("This text logs when it comes and when it goes.");
        SceneSheet.Show("Visibility", test, ("Show or hide", () => test.Show(!test.Node.Active)));
    }

    protected override void OnEnabled() => Log.Plain("roulette GUI enabled");

    protected override void OnDisabled() => Log.Plain("roulette GUI disabled");
}
