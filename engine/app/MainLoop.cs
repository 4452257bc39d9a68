using System.Diagnostics;

namespace engine.app;

/// <summary>Runs an app in real time until it quits.</summary>
public static class MainLoop
{
    // Even in a hurry other threads get their turn.
    private static readonly TimeSpan shortestFrame = TimeSpan.FromMilliseconds(1);

    public static void Run(App app)
    {
        var last = Stopwatch.GetTimestamp();
        var lastDrawn = last;
        while (!app.Quitting)
        {
            var usual = TimeSpan.FromSeconds(1.0 / Math.Max(1, app.FrameRate));
            WaitForFrame(app, last, app.IsHurried ? shortestFrame : usual);
            var seconds = (float)Stopwatch.GetElapsedTime(last).TotalSeconds;
            last = Stopwatch.GetTimestamp();
            var draws = !app.IsHurried || Stopwatch.GetElapsedTime(lastDrawn, last) >= usual;
            app.Step(seconds, draws);
            app.LastFrame = Stopwatch.GetElapsedTime(last);
            if (draws) lastDrawn = Stopwatch.GetTimestamp();
        }
    }

    private static void WaitForFrame(App app, long last, TimeSpan length)
    {
        while (true)
        {
            app.Display.Poll(app.Input);
            var left = length - Stopwatch.GetElapsedTime(last);
            if (left <= TimeSpan.Zero) return;
            app.Display.Wait(left);
        }
    }
}
