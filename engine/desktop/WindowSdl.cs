using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace engine.desktop;

/// <summary>A window of the desktop, with the OpenGL context that draws into it.</summary>
internal sealed unsafe class WindowSdl : IDisposable
{
    private const int SmallestWidth = 800, SmallestHeight = 480, IconSide = 128;

    private const SDL_WindowFlags Usual = SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY;

    private readonly SDL_GLContextState* context;

    // The window that the context belongs to.
    private readonly SDL_Window* drawnIn;
    private readonly WaylandLine? wayland;

    /// <summary>
    /// Where it may, and the processor has to draw, the window is a plain one that
    /// gets its pixels from a <see cref="Copier"/>.
    /// </summary>
    public WindowSdl(string title, int width, int height, bool mayCopy)
    {
        SDL_SetHint(SDL_HINT_APP_NAME, title);
        SDL_SetHint(SDL_HINT_APP_ID, title);
        if (!StartVideo()) throw new DisplayException("The window can't be opened: there is no display. The game needs a desktop to run on.");
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
        if (OperatingSystem.IsMacOS())
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_FLAGS, SDL_GL_CONTEXT_FORWARD_COMPATIBLE_FLAG);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 24);

        var scale = DesktopScale(width, height);
        (width, height) = ((int)(width * scale), (int)(height * scale));
        if (Copier.Fits)
        {
            // Only a context can tell who draws, and it needs a window.
            drawnIn = Open("", 1, 1, SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_HIDDEN);
            context = ContextOf(drawnIn);
        }
        if (mayCopy && context != null && DrawsInSoftware)
        {
            Handle = Open(title, width, height, Usual);
            Copier = new Copier(Handle);
        }
        else
        {
            var trial = drawnIn;
            drawnIn = Handle = Open(title, width, height, Usual | SDL_WindowFlags.SDL_WINDOW_OPENGL);
            if (context == null) context = ContextOf(Handle);
            else if (!SDL_GL_MakeCurrent(Handle, context)) throw NoOpenGl();
            if (trial != null) SDL_DestroyWindow(trial);
            if (WaylandLine.Fits) wayland = new WaylandLine(Handle);
        }

        // The main loop keeps the pace; waiting for the screen as well would stop the
        // game while its window is covered.
        SDL_GL_SetSwapInterval(0);
        SDL_SetWindowMinimumSize(Handle, SmallestWidth, SmallestHeight);
        FitIn();
        SDL_StartTextInput(Handle);
    }

    /// <summary>The function by which the drawing library finds those of OpenGL.</summary>
    public static void* GlLoader => (delegate* unmanaged<byte*, nint>)&FindGlFunction;

    /// <summary>There is no graphics card: the processor does its work.</summary>
    public static bool DrawsInSoftware
    {
        get
        {
            const uint renderer = 0x1F01;
            var getString = (delegate* unmanaged<uint, nint>)SDL_GL_GetProcAddress("glGetString");
            return Marshal.PtrToStringUTF8(getString(renderer))?.StartsWith("llvmpipe", StringComparison.Ordinal) == true;
        }
    }

    public SDL_Window* Handle { get; }

    /// <summary>Null where OpenGL draws into the window itself.</summary>
    public Copier? Copier { get; }

    public Vector2 Pixels
    {
        get
        {
            int width, height;
            SDL_GetWindowSizeInPixels(Handle, &width, &height);
            return new Vector2(width, height);
        }
    }

    /// <summary>Pixels for each point, which is what the desktop measures the pointer in.</summary>
    public float Density => SDL_GetWindowPixelDensity(Handle);

    /// <summary>Nobody would see what is drawn.</summary>
    public bool IsHidden => wayland?.IsShowing ?? IsMinimised;

    /// <summary>It is minimised. A Wayland desktop doesn't tell that, but shows no more pictures.</summary>
    public bool IsAway => wayland?.IsStuck ?? IsMinimised;

    public bool IsFull
    {
        get => Is(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN);
        set => SDL_SetWindowFullscreen(Handle, value);
    }

    /// <summary>
    /// Does the slow part of opening a window ahead, for which nothing need be known
    /// of it. A failure is told when one is opened.
    /// </summary>
    public static void LoadDrivers()
    {
        if (StartVideo()) SDL_GL_LoadLibrary((byte*)null);
    }

    /// <summary>Whether the screen may go dark and lock when nobody touches anything.</summary>
    public static void LetScreenSleep(bool may)
    {
        if (may == SDL_ScreenSaverEnabled()) return;
        if (may) SDL_EnableScreenSaver();
        else SDL_DisableScreenSaver();
    }

    public void SetIcon(Sprite picture)
    {
        using var icon = new SKBitmap(IconSide, IconSide, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        using (var surface = SKSurface.Create(icon.Info.WithAlphaType(SKAlphaType.Premul)))
        {
            var size = picture.Whole * IconSide / MathF.Max(picture.Whole.X, picture.Whole.Y);
            surface.Canvas.Translate((IconSide - size.X) / 2, (IconSide - size.Y) / 2);
            picture.Paint(surface.Canvas, size);
            surface.ReadPixels(icon.Info, icon.GetPixels(), icon.RowBytes, 0, 0);
        }
        var handed = SDL_CreateSurfaceFrom(IconSide, IconSide, SDL_PIXELFORMAT_RGBA32, icon.GetPixels(), icon.RowBytes);
        SDL_SetWindowIcon(Handle, handed);
        SDL_DestroySurface(handed);
    }

    public void Swap()
    {
        wayland?.FollowNext();
        SDL_GL_SwapWindow(Handle);
    }

    // The connection to the desktop stays: a display that nobody else uses starts
    // anew when its last visitor leaves.
    public void Dispose()
    {
        Copier?.Dispose();
        wayland?.Dispose();
        SDL_GL_DestroyContext(context);
        if (drawnIn != Handle) SDL_DestroyWindow(drawnIn);
        SDL_DestroyWindow(Handle);
        SDL_PumpEvents();
        SDL_FlushEvents((uint)SDL_EventType.SDL_EVENT_FIRST, (uint)SDL_EventType.SDL_EVENT_LAST);
    }

    private static SDL_Window* Open(string title, int width, int height, SDL_WindowFlags kind)
    {
        var window = SDL_CreateWindow(title, width, height, kind);
        return window != null ? window : throw NoOpenGl();
    }

    private static SDL_GLContextState* ContextOf(SDL_Window* window)
    {
        var made = SDL_GL_CreateContext(window);
        if (made != null) return made;
        var failure = NoOpenGl();
        SDL_DestroyWindow(window);
        throw failure;
    }

    private static DisplayException NoOpenGl() =>
        new($"The window can't be opened: this display offers no OpenGL 3.3, which the game draws with ({SDL_GetError()}).");

    private static bool StartVideo()
    {
        SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");

        // The click that brings the window to the front counts, too.
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");

        // With it a click is heard from the mouse and from the pointer. Where a window manager holds the
        // second back, a tap counts twice.
        SDL_SetHint("SDL_VIDEO_X11_XINPUT2"u8, "0");

        // A card game is one window among others: the desktop keeps its effects, and darkens the screen until it is
        // asked not to.
        SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");
        SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");

        // Left to itself the library would fall back on a window that nobody sees.
        if (!OperatingSystem.IsLinux()) return SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
        SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "x11,wayland");

        var started = StartWithoutInputMethod();
        if (SDL_GetCurrentVideoDriver() == "x11") ErrorsX11.Survive();
        return started;
    }

    /// <summary>
    /// On an X desktop the window library would go on calling an input method that has ended, and the game would end with it. So it
    /// takes the X library's own, which puts accents on letters.
    /// </summary>
    private static bool StartWithoutInputMethod()
    {
        const string choice = "XMODIFIERS";
        var before = SDL_getenv_unsafe(choice);
        SDL_setenv_unsafe(choice, "@im=local", 1);
        var started = SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);

        // Programs that the game opens get what the player has chosen.
        if (before == null) SDL_unsetenv_unsafe(choice);
        else SDL_setenv_unsafe(choice, before, 1);
        return started;
    }

    /// <summary>
    /// Some desktops leave it to the program to be larger on a dense screen; it
    /// grows as far as there is room.
    /// </summary>
    private static float DesktopScale(int width, int height)
    {
        var display = SDL_GetPrimaryDisplay();
        SDL_Rect room;
        if (!SDL_GetDisplayUsableBounds(display, &room)) return 1;
        var fitting = 0.9f * MathF.Min((float)room.w / width, (float)room.h / height);
        return MathF.Max(1, MathF.Min(SDL_GetDisplayContentScale(display), fitting));
    }

    // With its title bar it takes no more than the part of the screen that the desktop leaves to windows.
    private void FitIn()
    {
        SDL_Rect room;
        int left, top, right, bottom, width, height;
        if (!SDL_GetDisplayUsableBounds(SDL_GetDisplayForWindow(Handle), &room)) return;
        if (!SDL_GetWindowBordersSize(Handle, &top, &left, &bottom, &right)) left = top = right = bottom = 0;
        SDL_GetWindowSize(Handle, &width, &height);
        int widest = room.w - left - right, highest = room.h - top - bottom;
        if (width <= widest && height <= highest) return;
        (width, height) = (Math.Min(width, widest), Math.Min(height, highest));
        SDL_SetWindowSize(Handle, width, height);
        SDL_SetWindowPosition(Handle, room.x + left + (widest - width) / 2, room.y + top + (highest - height) / 2);
        SDL_SyncWindow(Handle);
    }

    private bool IsMinimised => Is(SDL_WindowFlags.SDL_WINDOW_MINIMIZED);

    [UnmanagedCallersOnly]
    private static nint FindGlFunction(byte* name) => SDL_GL_GetProcAddress(name);

    private bool Is(SDL_WindowFlags state) => (SDL_GetWindowFlags(Handle) & state) != 0;
}
