using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace engine.desktop;

/// <summary>
/// Asks a Wayland desktop whether it shows the window's pictures, which SDL doesn't tell. Answers come into
/// a queue of their own; SDL fetches them along with its events.
/// </summary>
internal sealed unsafe partial class WaylandLine : IDisposable
{
    private const string Library = "libwayland-client.so.0";
    private const int Version = 1;

    // In seconds; a desktop may show the pictures of a covered window once in a while.
    private const double LongestWait = 3;

    private static readonly nint library = NativeLibrary.Load(Library);

    private readonly nint desktop, answers, surface;
    private readonly GCHandle self;
    private nint frame;
    private bool isAwaited;
    private long asked;

    public WaylandLine(SDL_Window* window)
    {
        self = GCHandle.Alloc(this);
        var properties = SDL_GetWindowProperties(window);
        desktop = SDL_GetPointerProperty(properties, SDL_PROP_WINDOW_WAYLAND_DISPLAY_POINTER, 0);
        answers = wl_display_create_queue(desktop);
        surface = wl_proxy_create_wrapper(SDL_GetPointerProperty(properties, SDL_PROP_WINDOW_WAYLAND_SURFACE_POINTER, 0));
        wl_proxy_set_queue(surface, answers);
    }

    public static bool Fits => SDL_GetCurrentVideoDriver() == "wayland";

    /// <summary>The last picture was not shown yet. A window that nobody can see gets none shown.</summary>
    public bool IsShowing
    {
        get
        {
            wl_display_dispatch_queue_pending(desktop, answers);
            return isAwaited;
        }
    }

    /// <summary>The last picture is waiting for so long that nobody can see the window.</summary>
    public bool IsStuck => IsShowing && Stopwatch.GetElapsedTime(asked).TotalSeconds > LongestWait;

    /// <summary>Asks to be told when the next picture is on the screen.</summary>
    public void FollowNext()
    {
        const uint getFrame = 3;
        if (IsShowing) return;
        if (frame != 0) wl_proxy_destroy(frame);
        var form = NativeLibrary.GetExport(library, "wl_callback_interface");
        nint none = 0;
        frame = wl_proxy_marshal_array_constructor_versioned(surface, getFrame, &none, form, Version);
        wl_proxy_add_dispatcher(frame, &Hear, GCHandle.ToIntPtr(self), 0);
        isAwaited = true;
        asked = Stopwatch.GetTimestamp();
    }

    public void Dispose()
    {
        if (frame != 0) wl_proxy_destroy(frame);
        wl_proxy_wrapper_destroy(surface);
        wl_event_queue_destroy(answers);
        self.Free();
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Hear(nint line, nint speaker, uint what, nint form, nint* details)
    {
        ((WaylandLine)GCHandle.FromIntPtr(line).Target!).isAwaited = false;
        return 0;
    }

    [LibraryImport(Library)]
    private static partial nint wl_display_create_queue(nint desktop);

    [LibraryImport(Library)]
    private static partial int wl_display_dispatch_queue_pending(nint desktop, nint queue);

    [LibraryImport(Library)]
    private static partial void wl_event_queue_destroy(nint queue);

    [LibraryImport(Library)]
    private static partial nint wl_proxy_create_wrapper(nint speaker);

    [LibraryImport(Library)]
    private static partial void wl_proxy_wrapper_destroy(nint wrapper);

    [LibraryImport(Library)]
    private static partial void wl_proxy_set_queue(nint speaker, nint queue);

    [LibraryImport(Library)]
    private static partial int wl_proxy_add_dispatcher(
        nint speaker, delegate* unmanaged[Cdecl]<nint, nint, uint, nint, nint*, int> hear, nint first, nint data);

    [LibraryImport(Library)]
    private static partial nint wl_proxy_marshal_array_constructor_versioned(nint maker, uint request, nint* details, nint form, uint version);

    [LibraryImport(Library)]
    private static partial void wl_proxy_destroy(nint speaker);
}
