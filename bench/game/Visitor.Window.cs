using client.shell.login;
using client.ui.windows;
using static SDL.SDL3;

namespace bench.game;

// What the window costs while nothing happens, and while its edge is dragged.
internal sealed partial class Visitor
{
    private const int Drags = 6, DragSteps = 30, RestingFrames = 45;

    // The runtime compiles the busiest code once more in the first seconds.
    private const float WarmingTime = 15, LoadTime = 10, SettlingTime = 1.5f;

    private static readonly Vector2 small = new(1100, 680), large = new(1700, 980);

    private static DisplaySdl Display => (DisplaySdl)App.Current.Display;

    private static IEnumerable<Wait> Load(string name, float seconds = LoadTime)
    {
        var (began, used) = (Figures.Now, Environment.CpuUsage.TotalTime);
        yield return Wait.Seconds(seconds);
        Figures.Tell(name, (Environment.CpuUsage.TotalTime - used).TotalSeconds / (Figures.Now - began) * 100);
    }

    private static Vector2 SizeAt(int step) => Vector2.Lerp(small, large, (float)step / DragSteps);

    private static unsafe void Resize(Vector2 size)
    {
        SDL_SetWindowSize(Display.Window.Handle, (int)size.X, (int)size.Y);
        SDL_SyncWindow(Display.Window.Handle);
    }

    private static unsafe void Minimise(bool away) =>
        _ = away ? SDL_MinimizeWindow(Display.Window.Handle) : SDL_RestoreWindow(Display.Window.Handle);

    private static double Middle(IEnumerable<double> times) => times.Order().ElementAt(times.Count() / 2);

    private IEnumerable<Wait> AtTheWindow() => Quiet().Concat(Dragging());

    private IEnumerable<Wait> Quiet()
    {
        yield return Wait.Seconds(WarmingTime);
        foreach (var step in Load(Figures.CaretLoad)) yield return step;
        Focus.Set(null);
        yield return Wait.Seconds(1);
        foreach (var step in Load(Figures.StillLoad)) yield return step;
        yield return Open(WindowID.GameChooser, () => LoginController.Instance.Login("player", "Player1"), WarmingTime);

        // Without a window manager nothing can be minimised.
        Minimise(true);
        yield return Wait.Seconds(2);
        if (Display.Window.IsHidden)
            foreach (var step in Load(Figures.MinimisedLoad))
                yield return step;
        Minimise(false);
        yield return Wait.Seconds(1);
    }

    private static IEnumerable<Wait> Dragging()
    {
        var usual = Display.Size;
        Figures.Tell(Figures.MemoryBeforeDrags, Megabytes);
        Resize(small);
        yield return Wait.Seconds(SettlingTime);
        List<(int Step, double Seconds)> begun = [], dragged = [];
        for (var drag = 0; drag < Drags; drag++)
        {
            var steps = Enumerable.Range(0, DragSteps + 1);
            var frames = new List<(int Step, double Seconds)>();
            foreach (var wait in Drag(drag % 2 == 0 ? steps : steps.Reverse(), frames)) yield return wait;

            // A drag begins where the last one ended. From the next size on the pictures are stretched, and that costs
            // something once, whatever the size is.
            begun.Add(frames[1]);
            dragged.AddRange(frames[2..]);
        }
        Resize(usual);
        yield return Wait.Seconds(IdleTime + 1);
        Figures.Tell(Figures.MemoryAfterDrags, Megabytes);

        List<double> atSmall = [], atLarge = [];
        foreach (var wait in Rest(small, atSmall).Concat(Rest(large, atLarge))) yield return wait;
        double Ratio((int Step, double Seconds) frame) =>
            frame.Seconds / double.Lerp(Middle(atSmall), Middle(atLarge), (double)frame.Step / DragSteps);

        Figures.Tell(Figures.DragBegins, Middle(begun.Select(Ratio)));

        // Every drag meets each size, so what else the machine did in a single frame
        // can be told from what that size costs.
        Figures.Tell(Figures.WorstSize, dragged.GroupBy(frame => frame.Step).Max(size => Middle(size.Select(Ratio))));
        Figures.Tell(Figures.WorstFrame, begun.Concat(dragged).Max(Ratio));
    }

    /// <summary>
    /// Another size in every frame. The frame that has drawn one also moves the edge
    /// on, which is the desktop's work.
    /// </summary>
    private static IEnumerable<Wait> Drag(IEnumerable<int> steps, List<(int Step, double Seconds)> frames)
    {
        int? drawn = null;
        foreach (var step in steps)
        {
            yield return Wait.EndOfFrame;
            var moving = PairedTiming.Time(() => Resize(SizeAt(step)));
            yield return Wait.Frame;
            if (drawn is { } before) frames.Add((before, App.Current.LastFrame.TotalSeconds - moving));
            drawn = step;
        }
        yield return Wait.Seconds(SettlingTime);
    }

    /// <summary>Whole pictures at a size that stays.</summary>
    private static IEnumerable<Wait> Rest(Vector2 size, List<double> frames)
    {
        Resize(size);
        yield return Wait.Seconds(SettlingTime);
        for (var i = 0; i < RestingFrames; i++)
        {
            Display.Uncover();
            yield return Wait.Frame;
            frames.Add(App.Current.LastFrame.TotalSeconds);
        }
    }
}
