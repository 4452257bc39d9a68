using System.Diagnostics;
using Raylib_cs;

namespace engine.desktop;

/// <summary>The game's window. It is drawn only when something changed or it was uncovered.</summary>
public sealed unsafe class DisplaySdl : IDisplay
{
    private const double TrimSeconds = 5;

    private readonly WindowSdl window;
    private readonly EventsSdl events;
    private readonly BatchRaylib batch;
    private readonly SpaceRaylib space;
    private readonly KeptScreen kept;
    private long drawing;
    private double nextTrim = TrimSeconds;
    private bool wasResizing;

    // A picture was drawn and is not shown yet.
    private bool painted;

    /// <summary>Opens a window. Where that is impossible a <see cref="DisplayException"/> tells why.</summary>
    public DisplaySdl(string title, int width = 1366, int height = 768)
    {
        // The letters are read while the window opens.
        var fonts = Task.Run(CheckFonts);
        window = new WindowSdl(title, width, height);
        fonts.GetAwaiter().GetResult();
        events = new EventsSdl(window);
        Raylib.SetTraceLogLevel(TraceLogLevel.Error);
        Rlgl.LoadExtensions(WindowSdl.GlLoader);
        Rlgl.GlInit(width, height);
        batch = new BatchRaylib();
        space = new SpaceRaylib();
        kept = new KeptScreen(batch);
        KeepsScreen = WindowSdl.DrawsInSoftware;
        if (WindowSdl.DrawsInSoftware) space.GiveUpSmoothMotion();
    }

    public Vector2 Size => window.Pixels;

    public bool IsFull
    {
        get => window.IsFull;
        set => window.IsFull = value;
    }

    public string Clipboard
    {
        get => SDL.SDL3.SDL_GetClipboardText() ?? "";
        set => SDL.SDL3.SDL_SetClipboardText(value);
    }

    /// <summary>Draw calls of the last picture.</summary>
    public int DrawCalls => batch.Calls;

    /// <summary>How many pictures were shown so far.</summary>
    public int Pictures { get; private set; }

    /// <summary>Only the changed part of a flat picture is drawn again.</summary>
    internal bool KeepsScreen { get; set; }

    internal WindowSdl Window => window;
    internal SpaceRaylib Space => space;

    /// <summary>The picture by which the desktop shows the game among its windows.</summary>
    public void SetIcon(Sprite? picture)
    {
        if (picture != null) window.SetIcon(picture);
    }

    public void Poll(InputQueue input) => events.Poll(input);

    public void Wait(TimeSpan longest) => EventsSdl.Wait(longest);

    public void Draw(App app)
    {
        if (window.IsHidden) return;
        var renderer = app.Part<Renderer>();
        if (batch.Prepare(renderer) || !space.Rests || events.Uncovered) Paint(renderer);
    }

    public void Show()
    {
        if (!painted) return;
        painted = events.Uncovered = false;
        Swap();
        Pictures++;
        space.Took(Stopwatch.GetElapsedTime(drawing).TotalSeconds);

        // The first picture at a new size is shown, and all of the old size are free.
        if (wasResizing && !Screen.IsResizing) SpareMemory.Return();
        wasResizing = Screen.IsResizing;
        if (Clock.RealNow < nextTrim) return;
        nextTrim = Clock.RealNow + TrimSeconds;
        Task.Run(SpareMemory.Trim);
    }

    public Texture Capture()
    {
        // A picture that was shown can't be read back.
        if (!painted)
        {
            var renderer = App.Current.Part<Renderer>();
            batch.Prepare(renderer);
            Paint(renderer);
        }
        Rlgl.DrawRenderBatchActive();
        var pixels = Rlgl.ReadScreenPixels(Screen.Width, Screen.Height);
        var texture = new Texture(Screen.Width, Screen.Height);
        new ReadOnlySpan<byte>(pixels, texture.Data.Length).CopyTo(texture.Data);
        Raylib.MemFree(pixels);
        return texture;
    }

    public void Dispose()
    {
        kept.Dispose();
        space.Dispose();
        batch.Dispose();
        Rlgl.GlClose();
        window.Dispose();
    }

    /// <summary>Begins a black picture, measured in pixels from the upper left.</summary>
    internal static void Clear()
    {
        Rlgl.Viewport(0, 0, Screen.Width, Screen.Height);
        Rlgl.MatrixMode(MatrixMode.Projection);
        Rlgl.LoadIdentity();
        Rlgl.Ortho(0, Screen.Width, Screen.Height, 0, 0, 1);
        Rlgl.MatrixMode(MatrixMode.ModelView);
        Rlgl.LoadIdentity();
        Rlgl.ClearColor(0, 0, 0, 255);
        Rlgl.ClearScreenBuffers();
    }

    internal void Swap()
    {
        Rlgl.DrawRenderBatchActive();
        window.Swap();
    }

    private void Paint(Renderer renderer)
    {
        drawing = Stopwatch.GetTimestamp();
        painted = true;
        Clear();
        space.Draw(batch);
        if (KeepsScreen && !space.IsShown && !Screen.IsResizing && Pictures > 0) kept.Draw(renderer);
        else
        {
            kept.Dispose();
            batch.Draw(renderer);
        }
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
