namespace client.ui.header;

/// <summary>
/// Leads to the overview of all open games. It blinks, calmly, while one of them waits for the player.
/// </summary>
public sealed class TablesButton : Component
{
    private const float BlinkTime = 0.8f;

    private bool lit;

    public Button Button = null!;

    public bool IsBlinking { get; private set; }

    /// <summary>
    /// Told whether a game is open, and whether one waits. It is left alone while its bar or menu is hidden.
    /// </summary>
    public void Follow(bool open, bool waiting)
    {
        if (Node.Parent is not { ActiveInScene: true }) return;
        this.Show(open);
        if (open) IsBlinking = waiting;
    }

    protected override void Build()
    {
        this.Size(48, 48);
        Compose(Button = IconButton("icons/tables").Opens(WindowID.MultiTable).Stretch());
        Button.Image!.Size(26, 26);
    }

    protected override void OnFrame()
    {
        var now = IsBlinking && Clock.RealNow % (2 * BlinkTime) < BlinkTime;
        if (now == lit) return;
        lit = now;
        Button.Look = now ? "brass" : "slate";
    }
}
