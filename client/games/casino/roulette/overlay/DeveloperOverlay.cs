using System.Globalization;

namespace client.games.casino.roulette.overlay;

/// <summary>
/// Read-outs and switches for whoever works on the table. A player's build keeps them hidden.
/// </summary>
public sealed class DeveloperOverlay(CameraController controller) : Component
{
    public Label zoomLabel = Kit.Line(), scrollLabel = Kit.Line(), fpsLabel = Kit.Line();
    public Dropdown StateDropdown = Dropdown("Intro", "Bet", "Spin");
    public Dropdown WinningNumberDropdown = Dropdown();
    public Dropdown VariantDropdown = Dropdown("Singleplayer", "Multiplayer");
    public Dropdown WheelDropdown = Dropdown("EU", "US");

    /// <summary>Frames a second, as last measured.</summary>
    public float count;

    protected override void Build()
    {
        Compose(Column(8, fpsLabel, zoomLabel, scrollLabel, StateDropdown, WinningNumberDropdown, VariantDropdown, WheelDropdown)
            .Align(Edge.TopLeft).At(Edge.TopLeft, 16, 108));
        StateDropdown.Changed.Add(controller.SetStateDropdown);
        VariantDropdown.Changed.Add(controller.SetVariant);
        WheelDropdown.Changed.Add(controller.SetWheelDropdown);
    }

    protected override void OnEnabled() => Run(CountFrames());

    protected override void OnFrame()
    {
        zoomLabel.Text = "Zoom: " + Rounded(controller.zoom);
        scrollLabel.Text = "Scroll: " + Rounded(controller.Rig.Grip.LastStep);
    }

    private static string Rounded(float value) =>
        MathF.Round(value, 2).ToString(CultureInfo.InvariantCulture);

    private Steps CountFrames()
    {
        while (true)
        {
            if (Clock.Scale != 1) fpsLabel.Text = "Pause";
            else
            {
                yield return Wait.Seconds(0.1f);
                count = 1 / Clock.Delta;
                fpsLabel.Text = Rounded(count) + " fps";
            }
            yield return Wait.Seconds(0.5f);
        }
    }
}
