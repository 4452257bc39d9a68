using System.Diagnostics;

namespace engine.app;

/// <summary>Runs an app in real time until it quits.</summary>
public static class MainLoop
{
    public static void Run(App app)
    {
        var last = Stopwatch.GetTimestamp();
        while (!app.Quitting)
        {
            WaitForFrame(app, last);
            var seconds = (float)Stopwatch.GetElapsedTime(last).TotalSeconds;
            last = Stopwatch.GetTimestamp();
            app.Step(seconds);
            app.LastFrame = Stopwatch.GetElapsedTime(last);
        }
    }

    private static void WaitForFrame(App app, long last)
    {
        var length = TimeSpan.FromSeconds(1.0 / Math.Max(1, app.FrameRate));
        while (true)
        {
            app.Display.Poll(app.Input);
            var left = length - Stopwatch.GetElapsedTime(last);
            if (left <= TimeSpan.Zero) return;
            app.Display.Wait(left);
        }
    }
}
