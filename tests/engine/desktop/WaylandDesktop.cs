using System.Diagnostics;
using static SDL.SDL3;

namespace tests.engine.desktop;

/// <summary>
/// A Wayland desktop in the upper left corner of the test's screen. As long as it is there, windows open on it. For the thread that
/// may open windows.
/// </summary>
internal sealed unsafe class WaylandDesktop : IDisposable
{
    public const int Width = 1024, Height = 768;

    private readonly string folder = Directory.CreateTempSubdirectory("desktop").FullName;
    private readonly Process weston;

    public WaylandDesktop()
    {
        var start = new ProcessStartInfo("weston", ["--backend=x11-backend.so", "--use-pixman", $"--width={Width}", $"--height={Height}",
            "--socket=desktop", "--no-config", "--idle-time=0"])
        { RedirectStandardError = true, RedirectStandardOutput = true };
        start.Environment["XDG_RUNTIME_DIR"] = folder;
        weston = Process.Start(start)!;
        weston.ErrorDataReceived += static (_, _) => { };
        weston.BeginErrorReadLine();
        var socket = Path.Combine(folder, "desktop");
        Assert.True(SpinWait.SpinUntil(() => File.Exists(socket), 20_000), "The desktop does not open.");

        DisplayThread.LeaveDesktop();
        SDL_setenv_unsafe("WAYLAND_DISPLAY", socket, 1);
        SDL_SetHintWithPriority(SDL_HINT_VIDEO_DRIVER, "wayland", SDL.SDL_HintPriority.SDL_HINT_OVERRIDE);
    }

    /// <summary>It shows no more pictures until it goes on.</summary>
    public void Stop(bool stops = true) => Process.Start("kill", [stops ? "-STOP" : "-CONT", $"{weston.Id}"]).WaitForExit();

    public void Dispose()
    {
        DisplayThread.LeaveDesktop();
        SDL_ResetHint(SDL_HINT_VIDEO_DRIVER);
        weston.Kill();
        weston.WaitForExit();
        weston.Dispose();
        Directory.Delete(folder, recursive: true);
    }
}
