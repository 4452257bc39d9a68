using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace engine.desktop;

/// <summary>
/// What the game says to a Wayland desktop about its window by itself, beside what SDL does. Answers come into
/// a queue of their own; SDL fetches them along with its events.
/// </summary>
internal sealed unsafe partial class WaylandLine : IDisposable
{
    private const string Library = "libwayland-client.so.0";
    private const int Version = 1, PixelsWithoutAlpha = 1;

    // In seconds; a desktop may show the pictures of a covered window once in a while.
    private const double LongestWait = 3;

    private static readonly nint library = NativeLibrary.Load(Library);

    private readonly nint desktop, answers, surface, memory;
    private readonly GCHandle self;

    // From these the desktop still owes a word.
    private readonly HashSet<nint> awaited = [];
    private nint frame, registry;
    private uint memoryName;
    private long asked;

    public WaylandLine(SDL_Window* window)
    {
        self = GCHandle.Alloc(this);
        var properties = SDL_GetWindowProperties(window);
        desktop = SDL_GetPointerProperty(properties, SDL_PROP_WINDOW_WAYLAND_DISPLAY_POINTER, 0);
        answers = wl_display_create_queue(desktop);
        surface = InQueue(SDL_GetPointerProperty(properties, SDL_PROP_WINDOW_WAYLAND_SURFACE_POINTER, 0));

        const uint getRegistry = 1, bind = 0;
        var asker = InQueue(desktop);
        registry = Make("wl_registry", asker, getRegistry, 0);
        wl_proxy_wrapper_destroy(asker);
        wl_display_roundtrip_queue(desktop, answers);
        var name = Marshal.StringToCoTaskMemUTF8("wl_shm");
        memory = Make("wl_shm", registry, bind, (nint)memoryName, name, Version, 0);
        Marshal.FreeCoTaskMem(name);
    }

    public static bool Fits => SDL_GetCurrentVideoDriver() == "wayland";

    /// <summary>The last picture was not shown yet. A window that nobody can see gets none shown.</summary>
    public bool IsShowing => Awaits(frame);

    /// <summary>The last picture is waiting for so long that nobody can see the window.</summary>
    public bool IsStuck => IsShowing && Stopwatch.GetElapsedTime(asked).TotalSeconds > LongestWait;

    /// <summary>Asks to be told when the next picture is on the screen.</summary>
    public void FollowNext()
    {
        const uint getFrame = 3;
        if (IsShowing) return;
        if (frame != 0) wl_proxy_destroy(frame);
        frame = Make("wl_callback", surface, getFrame, 0);
        awaited.Add(frame);
        asked = Stopwatch.GetTimestamp();
    }

    /// <summary>Makes a picture of the pixels in a file that is in memory.</summary>
    public nint Share(SafeHandle file, int width, int height)
    {
        const uint createPool = 0, createBuffer = 0, destroy = 1;
        var pool = Make("wl_shm_pool", memory, createPool, 0, file.DangerousGetHandle(), width * height * 4);
        var picture = Make("wl_buffer", pool, createBuffer, 0, 0, width, height, width * 4, PixelsWithoutAlpha);
        Tell(pool, destroy);
        wl_proxy_destroy(pool);
        return picture;
    }

    /// <summary>Shows a shared picture, of which this area differs from the one before, counted from the upper left.</summary>
    public void Show(nint picture, PixelArea changed)
    {
        const uint attach = 1, damage = 9, commit = 6;
        FollowNext();
        Tell(surface, attach, picture, 0, 0);
        Tell(surface, damage, changed.Left, changed.Bottom, changed.Width, changed.Height);
        Tell(surface, commit);
        awaited.Add(picture);
        wl_display_flush(desktop);
    }

    /// <summary>The desktop may still be reading a picture.</summary>
    public bool Reads(nint picture) => Awaits(picture);

    public void Forget(nint picture)
    {
        const uint destroy = 0;
        Tell(picture, destroy);
        wl_proxy_destroy(picture);
        awaited.Remove(picture);
    }

    public void Dispose()
    {
        if (frame != 0) wl_proxy_destroy(frame);
        wl_proxy_destroy(memory);
        wl_proxy_destroy(registry);
        wl_proxy_wrapper_destroy(surface);
        wl_event_queue_destroy(answers);
        self.Free();
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Hear(nint line, nint speaker, uint what, nint form, nint* details)
    {
        ((WaylandLine)GCHandle.FromIntPtr(line).Target!).Hear(speaker, details);
        return 0;
    }

    private void Hear(nint speaker, nint* details)
    {
        // The registry tells what there is, all others only that they are ready.
        if (speaker != registry) awaited.Remove(speaker);
        else if (memoryName == 0 && Marshal.PtrToStringUTF8(details[1]) == "wl_shm") memoryName = (uint)details[0];
    }

    private bool Awaits(nint speaker)
    {
        wl_display_dispatch_queue_pending(desktop, answers);
        return awaited.Contains(speaker);
    }

    private nint InQueue(nint speaker)
    {
        var wrapper = wl_proxy_create_wrapper(speaker);
        wl_proxy_set_queue(wrapper, answers);
        return wrapper;
    }

    private nint Make(string kind, nint maker, uint request, params Span<nint> details)
    {
        var form = NativeLibrary.GetExport(library, kind + "_interface");
        fixed (nint* first = details)
        {
            var made = wl_proxy_marshal_array_constructor_versioned(maker, request, first, form, Version);
            wl_proxy_add_dispatcher(made, &Hear, GCHandle.ToIntPtr(self), 0);
            return made;
        }
    }

    private static void Tell(nint listener, uint request, params Span<nint> details)
    {
        fixed (nint* first = details) wl_proxy_marshal_array(listener, request, first);
    }

    [LibraryImport(Library)]
    private static partial nint wl_display_create_queue(nint desktop);

    [LibraryImport(Library)]
    private static partial int wl_display_roundtrip_queue(nint desktop, nint queue);

    [LibraryImport(Library)]
    private static partial int wl_display_dispatch_queue_pending(nint desktop, nint queue);

    [LibraryImport(Library)]
    private static partial int wl_display_flush(nint desktop);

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
    private static partial void wl_proxy_marshal_array(nint listener, uint request, nint* details);

    [LibraryImport(Library)]
    private static partial void wl_proxy_destroy(nint speaker);
}
