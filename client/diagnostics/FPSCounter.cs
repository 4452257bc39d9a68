/*
 * Keeps a line of live figures on screen. Open puts the counter on the same object as its label,
 * where OnCreated finds it before starting two timers and a stepwise walk. These fill shared
 * fields at their own pace, while OnFrame writes out whatever the fields hold, so figures in one
 * line can differ in age.
 */
using System.Globalization;

namespace client.diagnostics;

/// <summary>
/// Writes the frame rate, and how many cameras, canvases and objects are at work,
/// into the text of its object.
/// </summary>
public sealed class FPSCounter : Component
{
    private const int FPS_HISTORY_COUNT = 30;
    private const float RateSeconds = 0.5f, FirstCheckSeconds = 1, CheckSeconds = 2;

    private readonly float[] fpsHistory = new float[FPS_HISTORY_COUNT];
    private Label t = null!;
    private int fpsHistoryCount, fpsHistoryCurrent, activeCameras, activeCanvases, totalGO, activeGO;
    private float totalFps, fps;

    /// <summary>Lays one over the lower left corner of the game.</summary>
    public static void Open()
    {
        var text = Kit.Line("", 15).Named("FrameRate");
        text.Node.Add(new FPSCounter());
        var pill = Kit.Pill(text).Pad(14, 0, 14, 0).Size(0, 30).At(Edge.BottomLeft, 8, 8);
        pill.TakesClicks = false;
        Scenes.Add(Canvas(CanvasOrder.Popups + 1, pill));
    }

    protected override void OnCreated()
    {
        t = Node.Get<Label>()!;
        Every(FirstCheckSeconds, CheckSeconds, CheckObjects);
        // Frames divided by their summed seconds: 30 frames of 0.02 s last 0.6 s, giving 50. A
        // total of 0 gives 0.
        Every(RateSeconds, RateSeconds, () => fps = totalFps > 0 ? fpsHistoryCount / totalFps : 0);
        Run(WalkObjects());
    }

    protected override void OnFrame()
    {
        Remember(Clock.Delta);
        t.Text = string.Create(CultureInfo.InvariantCulture,
            $"FPS: {fps:0.0}, camera: {activeCameras}, canvas: {activeCanvases}, GO: {activeGO}/{totalGO}");
    }

    private static void Count(Node node, ref int total, ref int active)
    {
        total++;
        if (node.ActiveInScene) active++;
        for (var i = 0; i < node.Children.Count; i++) Count(node.Children[i], ref total, ref active);
    }

    private void Remember(float duration)
    {
        totalFps += duration;
        if (fpsHistoryCount < FPS_HISTORY_COUNT)
        {
            fpsHistory[fpsHistoryCurrent++] = duration;
            fpsHistoryCount++;
            return;
        }
        // Once the array is full the index stands at 30, so the first step here makes 31 and wraps
        // to 0, the oldest entry, whose length must leave the total before it is overwritten.
        if (++fpsHistoryCurrent >= FPS_HISTORY_COUNT) fpsHistoryCurrent = 0;
        totalFps -= fpsHistory[fpsHistoryCurrent];
        fpsHistory[fpsHistoryCurrent] = duration;
    }

    private void CheckObjects()
    {
        activeCameras = Scenes.All<Camera>().Count(camera => camera.IsLive);
        activeCanvases = Scenes.All<Canvas>().Count(canvas => canvas.IsLive);
    }

    // One topmost object a frame, so that counting doesn't spoil the rate that is measured.
    private Steps WalkObjects()
    {
        while (true)
        {
            int total = 0, active = 0;
            for (var i = 0; i < Scenes.Loaded.Count; i++)
                foreach (var root in Scenes.Loaded[i].Roots.ToArray())
                {
                    // The copied roots are visited over several frames, so one may be gone by its
                    // turn.
                    if (root.Destroyed) continue;
                    Count(root, ref total, ref active);
                    yield return Wait.Frame;
                }
            // Set only after a full pass, so the text never shows a half-finished count.
            totalGO = total;
            activeGO = active;
            // Without this wait, a pass that finds no root would loop on without ever yielding.
            yield return Wait.Frame;
        }
    }
}
