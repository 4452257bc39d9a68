using System.Globalization;
using client.diagnostics.logs;

namespace client.diagnostics.scenes;

/// <summary>Notes the rate of the latest frames of each window that is visited, and writes them to a file.</summary>
public sealed class WindowFPSCollector : Component
{
    private const string FileName = "profile.txt";

    public int FPSCount = 100;

    private readonly OrderedDictionary<WindowID, float[]> rings = [];
    private WindowID current = WindowID.None;
    private int position;

    public static void Open()
    {
        var collector = new WindowFPSCollector();
        Scenes.Add(Canvas(CanvasOrder.Toasts, collector, BrassButton().At(Edge.BottomLeft, 8, 8)));

        Button BrassButton() => Kit.BrassButton("Write " + FileName, () =>
        {
            collector.WriteToFile();
            NotificationManager.Instance.AddNotification(Logger.GetFullPath(FileName));
        });
    }

    public void WriteToFile() => Files.Persistent.WriteText(FileName, string.Concat(rings.Select(ring =>
        $"{ring.Key};{string.Join(';', ring.Value.Select(rate => rate.ToString(CultureInfo.InvariantCulture)))}\n")));

    protected override void OnCreated() => this.WaitFor(() => WindowManager.instance != null, () =>
    {
        WindowManager.Instance.OnBeforeWindowChange += (_, _) => current = WindowID.None;
        WindowManager.Instance.OnAfterWindowChange += (_, to) => Begin(to.ID);
    });

    protected override void OnFrame()
    {
        if (current == WindowID.None || Clock.Delta <= 0) return;
        rings[current][position] = 1 / Clock.Delta;
        position = (position + 1) % FPSCount;
    }

    private void Begin(WindowID window)
    {
        rings[window] = new float[FPSCount];
        position = 0;
        current = window;
    }
}
