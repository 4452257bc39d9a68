using System.Runtime.InteropServices;

namespace bench.engine;

/// <summary>The scene engine against the same draws issued straight to the drawing library, in one window.</summary>
internal static class EngineBench
{
    private static readonly byte[] transfer = new byte[64 * 1024];
    private static uint spare;

    // Where the processor draws itself, its drawing must not count as the time to hand a frame over.
    [DllImport("libc")]
    private static extern int setenv(string name, string value, int overwrite);

    public static IEnumerable<Row> Run()
    {
        if (OperatingSystem.IsLinux())
            _ = setenv("mesa_glthread", "true", 1);
        using var app = new App(new TimedDisplay(new DisplaySdl("bench", 1366, 768, asWithCard: true)));

        // What fails to be built costs nothing, and proves nothing.
        var failures = 0;
        Log.Hook += entry => failures += entry.Kind == LogKind.Exception ? 1 : 0;

        // Left alone, the engine would draw four times the pixels on an idle machine and not on a busy one.
        Display.Window.Space.GiveUpSmoothMotion();
        foreach (var part in new Func<IEnumerable<Row>>[] { PictureBench.Run, TextBench.Run, SpaceBench.Run, ListBench.Run, GalleryBench.Run,
            AllocationBench.Run })
            foreach (var row in part())
                yield return row;
        yield return Row.Count("exceptions", failures, 0);
    }

    private static TimedDisplay Display => (TimedDisplay)App.Current.Display;

    public static int DrawCalls => Display.Window.DrawCalls;

    /// <summary>
    /// One frame up to the moment when it is handed to the graphics card, and what the game changes for it.
    /// </summary>
    public static double Frame(Action? change = null)
    {
        BeginFrame();
        return CpuClock.Time(() =>
        {
            change?.Invoke();
            Step();
        }) - Display.Shown;
    }

    /// <summary>One frame with all it takes to show it.</summary>
    public static double WholeFrame() => CpuClock.TimeOfAll(Step);

    /// <summary>The same draws without the engine.</summary>
    public static double Straight(Action draw)
    {
        BeginFrame();
        var time = CpuClock.Time(() =>
        {
            draw();
            Raylib_cs.Rlgl.DrawRenderBatchActive();
        });
        Display.Window.Swap();
        return time;
    }

    public static double WholeStraight(Action draw) => CpuClock.TimeOfAll(() =>
    {
        DisplaySdl.Clear();
        draw();
        Display.Window.Swap();
    });

    /// <summary>
    /// The driver sets up a new picture when it is first cleared, and a transfer as large as this makes it do
    /// so now. That time belongs to neither side.
    /// </summary>
    private static unsafe void BeginFrame()
    {
        DisplaySdl.Clear();
        if (spare == 0)
            spare = Raylib_cs.Rlgl.LoadVertexBuffer(null, transfer.Length, true);
        fixed (byte* data = transfer)
            Raylib_cs.Rlgl.UpdateVertexBuffer(spare, data, transfer.Length, 0);
    }

    private static void Step() => App.Current.Step(1 / 30f);
}
