using System.Collections.Concurrent;
using System.Diagnostics;

namespace engine.app;

/// <summary>Owns everything that runs: the scenes, their time, input and drawing. There is one at a time.</summary>
public sealed class App : IDisposable
{
    // What comes may bring others along; more rounds than this would be a circle.
    private const int MostRounds = 4;

    private static readonly TimeSpan longWork = TimeSpan.FromMilliseconds(10);

    private readonly ConcurrentQueue<Action> posted = new();
    private readonly Dictionary<Type, object> parts = [];
    // The last pictures: what had come by which frame, and since when the screen has shown it.
    private readonly Queue<(long Frame, double Since)> pictures = new(128);
    private long frame, began, longSeen = -1;
    private bool drew;

    public App(IDisplay display)
    {
        if (Running != null) throw new InvalidOperationException("Another app is still running; dispose it first.");
        Running = this;
        Display = display;
        FollowScreen();
    }

    /// <summary>The running app; every static door leads to it.</summary>
    public static App Current => Running ?? throw new InvalidOperationException("No app is running.");

    internal static App? Running { get; private set; }

    public IDisplay Display { get; private set; }

    /// <summary>How many frames a second the main loop aims at.</summary>
    public int FrameRate { get; set; } = 30;

    /// <summary>How long the parts of a scene may be built in one frame.</summary>
    public TimeSpan BuildTime { get; set; } = TimeSpan.FromMilliseconds(8);

    /// <summary>How long the main loop worked on the frame before this one, drawing included.</summary>
    public TimeSpan LastFrame { get; internal set; }

    /// <summary>Set when the player closes the window or code wants to end.</summary>
    public bool Quitting { get; private set; }

    /// <summary>What the player did since the last frame; tests push the same records by hand.</summary>
    public InputQueue Input { get; } = new();

    /// <summary>When the player last moved the mouse or pressed a key, in unscaled seconds.</summary>
    public double TouchedAt { get; internal set; }

    /// <summary>The screen still shows an earlier picture than that of the last frame.</summary>
    public bool IsPictureKept { get; private set; }

    /// <summary>Frames last as long as they take, so what can wait is left to the next one when it is late.</summary>
    internal bool IsTimed { get; set; }

    /// <summary>How much longer the present frame may work on what can wait.</summary>
    internal TimeSpan TimeLeft
    {
        get
        {
            if (!IsTimed) return Timeout.InfiniteTimeSpan;
            var left = longWork - Stopwatch.GetElapsedTime(began);
            return left > TimeSpan.Zero ? left : TimeSpan.Zero;
        }
    }

    /// <summary>The present frame has worked for long: what can wait is left to the next one.</summary>
    public bool IsLate => TimeLeft == TimeSpan.Zero;

    /// <summary>Somebody has asked for the next frame to come at once.</summary>
    internal bool IsHurried { get; private set; }

    /// <summary>When the window last got another size, in unscaled seconds.</summary>
    internal double ResizedAt { get; private set; } = double.NegativeInfinity;

    internal Idle Idle { get; } = new();
    internal Frames Frames { get; } = new();
    internal RoutineList Routines { get; } = new();
    internal SceneList Scenes { get; } = new();
    internal ClockState Clock { get; } = new();

    /// <summary>
    /// Runs work on the main thread, once all components have had their turn in this frame, or in the next. What it posts itself
    /// runs with it. Any thread may call this.
    /// </summary>
    public static void Post(Action work)
    {
        Running?.posted.Enqueue(work);
        Wake();
    }

    /// <summary>
    /// Has the next frame come as soon as usual, for while nothing happens there are fewer. Whoever brings
    /// something from another thread calls it, unless it is posted.
    /// </summary>
    public static void Wake()
    {
        if (Running is { } app) app.Idle.End(app.Display);
    }

    /// <summary>The app's own copy of a service, made when it is first asked for and disposed with the app.</summary>
    public T Part<T>() where T : class, new()
    {
        if (parts.TryGetValue(typeof(T), out var it)) return (T)it;
        var made = new T();
        parts[typeof(T)] = made;
        return made;
    }

    /// <summary>
    /// Has the next frames take their time although the picture changes in this one. It is for what changes only now and then,
    /// such as a countdown; a routine is woken when it has waited enough.
    /// </summary>
    public void StayAtRest() => Idle.IsPlanned = true;

    /// <summary>
    /// Has the next frame come at once, for work that takes many frames however
    /// short they are. No more are drawn than usual.
    /// </summary>
    public void Hurry() => IsHurried = true;

    /// <summary>
    /// Leaves the picture on the screen as it is in this frame, for what has come isn't complete yet. Until that is shown, the
    /// pointer means what is seen. A window that has just got another size is drawn anyway.
    /// </summary>
    public void KeepPicture() => IsPictureKept = ResizedAt != Clock.RealNow;

    /// <summary>Runs one frame that lasts so many seconds.</summary>
    public void Step(float seconds, bool draws = true)
    {
        frame++;
        began = Stopwatch.GetTimestamp();
        IsHurried = false;
        Clock.Advance(seconds);
        NotePicture();
        Idle.BeginFrame(Input.Count > 0);
        Routines.Begin(frame);
        FollowScreen();
        Scenes.Step();
        Part<InputState>().Take(Input);
        IsPictureKept = false;
        if (Frames.HasNewcomers) Part<LayoutPass>().Run();
        Frames.Run(frame);
        RunPosted();
        Routines.Run();
        Welcome();
        Frames.Move();
        Part<TweenList>().Step();
        Part<LayoutPass>().Run();
        drew = draws;
        if (draws && !IsPictureKept) Display.Draw(this);
        // What waits for the picture waits on where it is left out.
        if (!IsPictureKept) Routines.RunEnd();
        Display.Show();
        Frames.End();
    }

    public void Quit() => Quitting = true;

    public void Dispose()
    {
        if (Running != this) return;
        Each(static component => Lifecycle.Call(component, "OnQuit", static c => c.CallQuit()));

        // The window goes at once; the music, which would end with its objects, takes a moment to fade.
        Display.Dispose();
        Part<Mixer>().Use(new SoundNone());
        foreach (var scene in Scenes.Loaded)
            foreach (var root in scene.Roots.ToArray())
                root.Destroy();
        Frames.End();
        foreach (var part in parts.Values) (part as IDisposable)?.Dispose();
        // What is still being written to the cache must not come after the end.
        KeptDrawings.Writing.Wait();
        Assets.Reset();
        Log.Hook = null;
        Running = null;
    }

    /// <summary>
    /// Tells all that the window was minimised or restored. The focus goes with that, too: on a desktop
    /// people look at other windows all the time, and the game goes on.
    /// </summary>
    internal void Pause(bool paused) => Each(component =>
    {
        Lifecycle.Call(component, "OnPause", paused ? static c => c.CallPause(true) : static c => c.CallPause(false));
        Lifecycle.Call(component, "OnFocus", paused ? static c => c.CallFocus(false) : static c => c.CallFocus(true));
    });

    /// <summary>An app that has begun without a window goes on in one.</summary>
    internal void MoveTo(IDisplay display)
    {
        Display.Dispose();
        Display = display;
        FollowScreen();
        ResizedAt = double.NegativeInfinity;
    }

    // The first picture of something is already right: it is laid out, so that it can measure itself, and has had a frame.
    private void Welcome()
    {
        Part<LayoutPass>().Run();
        for (var round = 0; Frames.HasNewcomers && round < MostRounds; round++)
        {
            Part<InputState>().Forget();
            Frames.RunNewcomers();
            Part<LayoutPass>().Run();
        }
    }

    /// <summary>Since when the screen has shown what came in a frame. For an old one, any time long ago will do.</summary>
    internal double SeenSince(long cameIn)
    {
        if (cameIn <= longSeen) return double.NegativeInfinity;
        foreach (var (shown, since) in pictures)
            if (shown >= cameIn) return since;
        return double.PositiveInfinity;
    }

    // The frame before this one has ended with its picture, unless an older one was kept.
    private void NotePicture()
    {
        if (!drew || IsPictureKept) return;
        while (pictures.TryPeek(out var oldest) && oldest.Since < Clock.RealNow - Clock.RealDelta - 1) longSeen = pictures.Dequeue().Frame;
        pictures.Enqueue((frame - 1, Clock.RealNow - Clock.RealDelta + LastFrame.TotalSeconds));
    }

    private void FollowScreen()
    {
        if (!Screen.Follow((int)Display.Size.X, (int)Display.Size.Y)) return;
        if (frame > 0) ResizedAt = Clock.RealNow;
        foreach (var scene in Scenes.Loaded)
            foreach (var root in scene.Roots)
                root.Moved();
        foreach (var canvas in Scenes.All<Canvas>())
            if (canvas.PixelScale > 0) canvas.Follow();
    }

    private void Each(Action<Component> act)
    {
        foreach (var component in Scenes.All<Component>()) act(component);
    }

    private void RunPosted()
    {
        for (var round = 0; !posted.IsEmpty && round < MostRounds; round++)
            for (var left = posted.Count; left > 0 && posted.TryDequeue(out var work); left--)
                try
                {
                    work();
                }
                catch (Exception error)
                {
                    Log.Exception(error, "in posted work");
                }
    }
}
