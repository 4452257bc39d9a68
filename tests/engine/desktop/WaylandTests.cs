/*
 * Opens the game on a nested Wayland desktop and compares what the X server shows of it with the
 * game's own capture. The test runs wholly on the display thread, where Frame keeps the app going
 * and AssertShown repeats frames until both pictures agree.
 */
using System.Diagnostics;

namespace tests.engine.desktop;

public sealed class WaylandTests
{
    private static DisplaySdl Display => (DisplaySdl)App.Current.Display;

    [DisplayFact]
    public void The_desktop_shows_what_was_drawn_also_in_parts_and_nothing_is_drawn_that_it_does_not_show() => DisplayThread.Run(() =>
    {
        // Declared before the app, so the window opens on it and is closed before it goes.
        using var desktop = new WaylandDesktop();
        using var app = new App(new DisplaySdl("on Wayland", 900, 600));
        var canvas = new Canvas();
        Scenes.Add(canvas);
        var label = new Label("one").Size(300, 40).At(Edge.TopRight, -13.5f, 60);
        var box = new Image { Color = new Color(0, 0, 1) }.Size(90, 70).At(Edge.BottomLeft);
        canvas.Compose(new Image { Color = new Color(0.9f, 0.5f, 0.1f), Corners = 200 }.Stretch(), label, box);
        Screen.IsFull = true;
        // The arrow would be in the picture.
        SDL.SDL3.SDL_HideCursor();
        Xdotool.Run(Frame, "mousemove", "100", "100", "mousemove", "200", "200");
        AssertShown();
        // The desktop gets its pictures in turn from several places, which must not fall behind.
        for (var i = 1; i < 4; i++)
        {
            // Label and box lie in opposite corners and change in turn, so each picture differs
            // from the last in another part.
            label.Text = $"text {i}";
            AssertShown();
            box.Size(90 * i, 70);
            AssertShown();
        }

        desktop.Stop();
        // Counted while the desktop is stopped: of thirty changed frames at most one may be drawn.
        var before = Display.Pictures;
        for (var i = 0; i < 30; i++)
        {
            label.Text = $"{i}";
            Frame();
        }
        desktop.Stop(false);
        Assert.InRange(Display.Pictures - before, 0, 1);
        AssertShown();
        // Run wants a result, though nobody uses it.
        return true;
    });

    private static void AssertShown()
    {
        byte[] shown = [], drawn = [];
        for (var watch = Stopwatch.StartNew(); watch.Elapsed.TotalSeconds < 20;)
        {
            for (var i = 0; i < 5; i++) Frame();
            // Until the window has taken the desktop's size, the pictures can't be compared.
            if (Screen.Width != WaylandDesktop.Width || Screen.Height != WaylandDesktop.Height) continue;
            (shown, drawn) = (ServerPicture.OfCorner(), Screen.Capture().Data);
            if (Differing() == 0) return;
        }
        Assert.Equal(0, Differing());

        // A difference of up to 2 in a colour byte is let pass.
        int Differing() => Enumerable.Range(0, drawn.Length).Count(i => Math.Abs(shown[i] - drawn[i]) > 2);
    }

    private static void Frame()
    {
        // Waits at most 20 milliseconds, then takes in events before the step that uses them.
        Display.Wait(TimeSpan.FromMilliseconds(20));
        Display.Poll(App.Current.Input);
        App.Current.Step(1 / 30f);
    }
}
