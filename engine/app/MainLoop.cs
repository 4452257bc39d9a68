/*
 * Steps the app frame by frame until it quits, each time with the real time since the previous
 * frame began. The display may run the same Frame through the callback while the window is held,
 * so both ways share last, lastDrawn and isRunning.
 */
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
        var isRunning = false;
        app.IsTimed = true;
        using var held = app.Display.WhileHeld(() =>
        {
            // Keeps a frame from starting inside another when the display calls back during a
            // step.
            if (!isRunning && Stopwatch.GetElapsedTime(last) >= Usual()) Frame();
        });
        while (!app.Quitting)
        {
            WaitForFrame(app, last, Usual());
            Frame();
        }

        TimeSpan Usual() => TimeSpan.FromSeconds(1.0 / Math.Max(1, app.FrameRate));

        void Frame()
        {
            isRunning = true;
            var seconds = (float)Stopwatch.GetElapsedTime(last).TotalSeconds;
            last = Stopwatch.GetTimestamp();
            // In a hurry steps may follow each other after 1 ms, but pictures keep to the usual
            // rate unless one is being kept.
            var draws = !app.IsHurried || app.IsPictureKept || Stopwatch.GetElapsedTime(lastDrawn, last) >= Usual();
            app.Step(seconds, draws);
            app.LastFrame = Stopwatch.GetElapsedTime(last);
            if (draws) lastDrawn = Stopwatch.GetTimestamp();
            isRunning = false;
        }
    }

    private static void WaitForFrame(App app, long last, TimeSpan usual)
    {
        while (true)
        {
            // Polled again after each wait, because input ends the idleness and so shortens the
            // frame.
            app.Display.Poll(app.Input);
            var length = app.IsHurried ? shortestFrame : app.Idle.FrameLength(app, usual);
            var left = length - Stopwatch.GetElapsedTime(last);
            if (left <= TimeSpan.Zero) return;
            if (app.Idle.IsOn) GarbageCollection.Collect();
            app.Display.Wait(left);
        }
    }
}
