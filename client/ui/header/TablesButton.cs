namespace client.ui.header;

/// <summary>
/// Leads to the overview of all open games, or in a build without one to the next of them. It blinks, calmly, while one of them
/// waits for the player.
/// </summary>
public sealed class TablesButton : Component
{
    private const float BlinkTime = 0.8f;

    private bool lit;

    public Button Button = null!;

    public bool IsBlinking { get; set; }

    private static bool HasOverview => WindowManager.instance?.GetWindow(WindowID.MultiTable) != null;

    protected override void Build()
    {
        this.Size(48, 48);
        Compose(Button = IconButton("icons/tables", Go).Stretch());
        Button.Image!.Size(26, 26);
    }

    protected override void OnFrame()
    {
        Button.Interactable = HasOverview || MultiTable.instance?.NextGame() != null;
        var now = IsBlinking && Clock.RealNow % (2 * BlinkTime) < BlinkTime;
        if (now == lit) return;
        lit = now;
        Button.Look = now ? "brass" : "slate";
    }

    private static void Go()
    {
        if (HasOverview) WindowManager.Instance.ShowWindow(WindowID.MultiTable);
        else MultiTable.Instance.ShowNextGame();
    }
}
