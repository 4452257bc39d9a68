using Raylib_cs;

namespace bench.game;

/// <summary>
/// The least that a program of these libraries can do: open a window of the game's size and show it black.
/// </summary>
internal static class EmptyWindow
{
    public const string Argument = "--empty-window";

    public static unsafe int Show()
    {
        using var window = new WindowSdl("empty", 1366, 768, mayCopy: false);
        Raylib.SetTraceLogLevel(TraceLogLevel.Error);
        Rlgl.LoadExtensions(WindowSdl.GlLoader);
        Rlgl.GlInit(1366, 768);
        Rlgl.ClearScreenBuffers();
        window.Swap();
        Figures.Mark(Figures.FirstPicture);
        return 0;
    }
}
