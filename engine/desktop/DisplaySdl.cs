using System.Diagnostics;
using Raylib_cs;

namespace engine.desktop;

/// <summary>The game's window. It is drawn only when something changed or it was uncovered.</summary>
public sealed unsafe class DisplaySdl : IDisplay
{
    private const int UsualWidth = 1366, UsualHeight = 768;
    private const double TrimSeconds = 5;

    // In frames.
    private const int MostLeft = 16;

    // Long enough for a rehearsal, which the player doesn't notice then.
    private static readonly TimeSpan pause = TimeSpan.FromMilliseconds(50);

    private readonly WindowSdl window;
    private readonly EventsSdl events;
    private readonly BatchRaylib batch;
    private readonly SpaceRaylib space;
    private readonly PixelReader reader;
    private readonly KeptScreen? kept;
    private readonly Damage damage = new();

    // The software driver compiles its code once more for each kind of texture, of which a side may be a power of two or not, and
    // all of it again for a sheet that has a depth.
    private readonly Queue<(int Width, int Height, bool HasDepth)> rehearsals =
        new([(2, 3, false), (3, 2, false), (2, 2, true), (3, 3, true), (2, 3, true), (3, 2, true)]);
    private long drawing;
    private double nextTrim = TrimSeconds;

    // In pixels, since memory was last given back: a caret or a countdown leaves nothing to give.
    private long drawn;
    private bool wasResizing;

    // The screen shows something else than the last pieces, and perhaps where these are the same.
    private bool isDue, isAllDue;

    // Frames that were left without a picture since the last one, and the scene as that showed it.
    private int left, scene;

    // A picture was drawn and is not shown yet.
    private bool painted;

    /// <summary>Opens a window. Where that is impossible a <see cref="DisplayException"/> tells why.</summary>
    public DisplaySdl(string title, int width = UsualWidth, int height = UsualHeight)
        : this(title, width, height, asWithCard: false) { }

    /// <summary>
    /// Tests and benchmarks can have the software driver draw as a graphics card
    /// does: whole, and straight into the window.
    /// </summary>
    internal DisplaySdl(string title, int width, int height, bool asWithCard)
    {
        window = new WindowSdl(title, width, height, mayCopy: !asWithCard);
        events = new EventsSdl(window);
        Raylib.SetTraceLogLevel(TraceLogLevel.Error);
        Rlgl.LoadExtensions(WindowSdl.GlLoader);
        Rlgl.GlInit(width, height);
        reader = new PixelReader();
        batch = new BatchRaylib();
        space = new SpaceRaylib();
        if (window.Copier is { } copier) kept = new KeptScreen(copier);
        if (WindowSdl.DrawsInSoftware && !asWithCard) space.GiveUpSmoothMotion();
    }

    public Vector2 Size => window.Pixels;

    public bool IsFull
    {
        get => window.IsFull;
        set => window.IsFull = value;
    }

    public bool StaysOn { get; set; }

    public string Clipboard
    {
        get => SDL.SDL3.SDL_GetClipboardText() ?? "";
        set => SDL.SDL3.SDL_SetClipboardText(value);
    }

    /// <summary>Draw calls of the last picture.</summary>
    public int DrawCalls => batch.Calls;

    /// <summary>How many pictures were shown so far.</summary>
    public int Pictures { get; private set; }

    internal WindowSdl Window => window;
    internal SpaceRaylib Space => space;

    /// <summary>
    /// Starts an app and shows its first picture. A window takes a quarter of a second to open, and only the
    /// main thread may do it. So meanwhile another thread finds the title, sets the first scene up, runs the
    /// first frame and draws what that shows.
    /// </summary>
    public static App Start(Func<string> findTitle, Action begin)
    {
        var app = new App(new DisplayNone(UsualWidth, UsualHeight));
        var title = new Lazy<string>(findTitle);
        var beginning = Task.Run(() =>
        {
            _ = title.Value;
            begin();
            CheckFonts();
            app.Step(0);
            app.Part<Renderer>().Prepare();
        });
        try
        {
            WindowSdl.LoadDrivers();
            var display = new DisplaySdl(title.Value);
            display.Rehearse();
            Task.WaitAny(beginning);
            app.MoveTo(display);
            beginning.GetAwaiter().GetResult();
            app.Part<LayoutPass>().Run();
            display.Draw(app);
            display.Show();
            return app;
        }
        catch
        {
            Task.WaitAny(beginning);
            app.Dispose();
            throw;
        }
    }

    /// <summary>The picture by which the desktop shows the game among its windows.</summary>
    public void SetIcon(Sprite? picture)
    {
        if (picture != null) window.SetIcon(picture);
    }

    public bool IsAway => window.IsAway;

    public void Poll(InputQueue input)
    {
        events.Poll(input);
        WindowSdl.LetScreenSleep(!StaysOn || IsAway);
    }

    public void Wait(TimeSpan longest)
    {
        if (longest > pause && rehearsals.TryDequeue(out var next))
        {
            using var sheet = new Sheet(1, 1) { HasDepth = next.HasDepth };
            sheet.Open();
            batch.Rehearse(next.Width, next.Height);
        }
        EventsSdl.Wait(longest);
    }

    public void Wake() => EventsSdl.Wake();

    public IDisposable WhileHeld(Action frame) => new HeldWindow(frame);

    public void Draw(App app)
    {
        if (window.IsHidden) return;
        // Where nothing is new, this would only mean fewer pictures.
        var isNew = scene != Scenes.Version;
        if (isNew && app.IsLate && IsLeft(app, 1)) return;
        var renderer = app.Part<Renderer>();
        if (batch.Prepare(renderer)) isDue = true;
        if (!isDue && space.Rests && !events.Uncovered)
        {
            Settle();
            return;
        }
        if ((isNew && app.IsLate && IsLeft(app, 2)) || (!AtlasPages.Finish(app.TimeLeft) && IsLeft(app))) return;
        isAllDue |= Damage.HasRepainted(renderer);
        foreach (var call in renderer.Calls)
            if (batch.Upload(call.Texture) && app.IsLate && IsLeft(app)) return;
        Paint(shows: true);
    }

    public void Show()
    {
        if (!painted) return;
        painted = events.Uncovered = false;
        if (kept == null) Swap();
        Pictures++;
        space.Took(Stopwatch.GetElapsedTime(drawing).TotalSeconds);

        // The first picture at a new size is shown, and all of the old size are free.
        if (wasResizing && !Screen.IsResizing) SpareMemory.Return();
        wasResizing = Screen.IsResizing;
        if (Clock.RealNow < nextTrim || drawn < Screen.Width * Screen.Height) return;
        (nextTrim, drawn) = (Clock.RealNow + TrimSeconds, 0);
        SpareMemory.TrimSoon();
    }

    public Texture Capture(bool halved = false)
    {
        // A picture that was shown can't be read back, unless it is kept and still right.
        if (!painted && (batch.Prepare(App.Current.Part<Renderer>()) || isDue || kept == null || !space.Rests))
        {
            Paint(shows: false);
            isDue = isAllDue = true;
        }
        kept?.Open(space.IsShown, Draw);
        return reader.ReadScreen(halved);
    }

    public void Dispose()
    {
        kept?.Dispose();
        space.Dispose();
        batch.Dispose();
        Rlgl.GlClose();
        window.Dispose();
    }

    /// <summary>Begins a black picture, measured in pixels from the upper left.</summary>
    internal static void Clear()
    {
        MeasureInPixels();
        Blacken();
    }

    /// <summary>Has the next picture drawn whole, as when the desktop has lost it.</summary>
    internal void Uncover() => events.Uncovered = true;

    internal void Swap()
    {
        Rlgl.DrawRenderBatchActive();
        window.Swap();
    }

    private static void MeasureInPixels()
    {
        Rlgl.Viewport(0, 0, Screen.Width, Screen.Height);
        Rlgl.MatrixMode(MatrixMode.Projection);
        Rlgl.LoadIdentity();
        Rlgl.Ortho(0, Screen.Width, Screen.Height, 0, 0, 1);
        Rlgl.MatrixMode(MatrixMode.ModelView);
        Rlgl.LoadIdentity();
    }

    private static void Blacken()
    {
        Rlgl.ClearColor(0, 0, 0, 255);
        Rlgl.ClearScreenBuffers();
    }

    /// <summary>
    /// The driver does much of its work when it first draws. Here it may do that
    /// before there is anything to draw.
    /// </summary>
    private void Rehearse()
    {
        kept?.Reserve(Size);
        batch.Rehearse(2, 2);
    }

    /// <summary>
    /// Something new takes long: its objects, its pictures, handing them to the card, drawing the whole screen. Each may take a
    /// frame of its own, while the earlier picture stays, so that none holds the player up. It may come so many frames late.
    /// </summary>
    private bool IsLeft(App app, int most = MostLeft)
    {
        if (Pictures == 0 || left >= most) return false;
        app.KeepPicture();
        if (!app.IsPictureKept) return false;
        app.Hurry();
        left++;
        return true;
    }

    /// <summary>The screen shows the scene as it is.</summary>
    private void Settle() => (isDue, left, scene) = (false, 0, Scenes.Version);

    // What isn't shown is only kept: the window has its earlier picture until the next one.
    private void Paint(bool shows)
    {
        // What moves goes on moving.
        if (!App.Current.Idle.IsPlanned) App.Wake();
        drawing = Stopwatch.GetTimestamp();
        painted = shows;
        Settle();
        MeasureInPixels();
        var below = space.Prepare(batch);
        if (kept == null)
        {
            Rlgl.DisableFramebuffer();
            Rlgl.Viewport(0, 0, Screen.Width, Screen.Height);
            Draw(PixelArea.WholeScreen);
            return;
        }
        var changed = damage.Follow(App.Current.Part<Renderer>(), below);
        kept.Draw(events.Uncovered || isAllDue ? [PixelArea.WholeScreen] : changed, space.IsShown, shows, Draw);
        isAllDue = false;
    }

    private void Draw(PixelArea area)
    {
        drawn += area.Pixels;
        Blacken();
        space.Draw(batch);
        batch.Draw(App.Current.Part<Renderer>(), area);
    }

    /// <summary>Without any letters there is nothing to play, and every text would fail on its own.</summary>
    private static void CheckFonts()
    {
        try
        {
            engine.text.Font.Get(FontName.Text);
        }
        catch (FileNotFoundException error)
        {
            throw new DisplayException(error.Message);
        }
    }
}
