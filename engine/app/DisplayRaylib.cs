using System.Diagnostics;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace engine.app;

/// <summary>The game's window.</summary>
public sealed unsafe class DisplayRaylib : IDisplay
{
    private const int SmallestWidth = 800, SmallestHeight = 480;

    private static nint visit;

    // While nothing changes, the picture on the screen stays. Now and then it is drawn all the same, because another
    // window may have lain over it.
    private static readonly TimeSpan longestRest = TimeSpan.FromSeconds(0.25);

    private readonly BatchRaylib batch;
    private readonly SpaceRaylib space;
    private readonly InputRaylib input = new();
    private long drawing;
    private bool resting;

    /// <summary>Opens a window. Where that is impossible a <see cref="DisplayException"/> tells why.</summary>
    public DisplayRaylib(string title, int width = 1366, int height = 768)
    {
        if (OperatingSystem.IsLinux()) CheckDisplay();

        // The letters are read while the window opens.
        var fonts = Task.Run(CheckFonts);
        Raylib.SetTraceLogLevel(TraceLogLevel.Error);
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.AlwaysRunWindow);
        Raylib.InitWindow(width, height, title);
        if (!Raylib.IsWindowReady())
            throw new DisplayException("The window can't be opened: this machine offers no graphics that the game can use.");
        fonts.GetAwaiter().GetResult();
        Raylib.SetWindowMinSize(SmallestWidth, SmallestHeight);

        // Escape belongs to the game, not to the window.
        Raylib.SetExitKey(KeyboardKey.Null);
        batch = new BatchRaylib();
        space = new SpaceRaylib();
    }

    public Vector2 Size => new(Raylib.GetScreenWidth(), Raylib.GetScreenHeight());

    public bool IsFull
    {
        get => Raylib.IsWindowState(ConfigFlags.BorderlessWindowMode);
        set
        {
            if (value != IsFull) Raylib.ToggleBorderlessWindowed();
        }
    }

    public string Clipboard
    {
        get => Raylib.GetClipboardText_();
        set => Raylib.SetClipboardText(value);
    }

    /// <summary>Draw calls of the last picture.</summary>
    public int DrawCalls => batch.Calls;

    public void Poll(InputQueue queue) => input.Poll(queue, Raylib.GetScreenHeight());

    public void Draw(App app)
    {
        var renderer = app.Part<Renderer>();
        var changed = batch.Prepare(renderer) || !space.Rests;
        resting = !changed && Stopwatch.GetElapsedTime(drawing) < longestRest;
        if (!resting) Paint(renderer);
    }

    public void Show()
    {
        if (resting) return;

        // Not EndDrawing: that would also fetch input, and lose what happens between two fetches.
        Rlgl.DrawRenderBatchActive();
        Raylib.SwapScreenBuffer();
        space.Took(Stopwatch.GetElapsedTime(drawing).TotalSeconds);
    }

    public Texture Capture()
    {
        if (resting) Paint(App.Current.Part<Renderer>());
        Rlgl.DrawRenderBatchActive();
        int width = Raylib.GetScreenWidth(), height = Raylib.GetScreenHeight();
        var pixels = Rlgl.ReadScreenPixels(width, height);
        var texture = new Texture(width, height);
        new ReadOnlySpan<byte>(pixels, width * height * 4).CopyTo(texture.Data);
        Raylib.MemFree(pixels);
        return texture;
    }

    public void Dispose()
    {
        space.Dispose();
        batch.Dispose();
        Raylib.CloseWindow();
    }

    private void Paint(Renderer renderer)
    {
        drawing = Stopwatch.GetTimestamp();
        Raylib.BeginDrawing();
        Raylib.ClearBackground(new Raylib_cs.Color(0, 0, 0, 255));
        space.Draw(batch);
        batch.Draw(renderer);
    }

    /// <summary>
    /// The window library ends the program when it finds no display, so that is tried before. The connection stays open:
    /// a display that nobody else uses starts anew when its last visitor leaves, and then refuses the next one.
    /// </summary>
    private static void CheckDisplay()
    {
        if (visit != 0) return;
        nint display;
        try
        {
            display = XOpenDisplay(null);
        }
        catch (DllNotFoundException)
        {
            throw new DisplayException("The window can't be opened: the library libX11 is missing.");
        }
        if (display == 0)
            throw new DisplayException("The window can't be opened: there is no display. The game needs a desktop to run on.");
        int opcode, firstEvent, firstError;
        if (XQueryExtension(display, "GLX", &opcode, &firstEvent, &firstError) == 0)
            throw new DisplayException("The window can't be opened: this display offers no OpenGL, which the game draws with.");
        visit = display;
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

    [DllImport("libX11.so.6")]
    private static extern nint XOpenDisplay(byte* name);

    [DllImport("libX11.so.6")]
    private static extern int XQueryExtension(nint display, [MarshalAs(UnmanagedType.LPUTF8Str)] string name, int* opcode, int* firstEvent, int* firstError);
}
