using System.Runtime.InteropServices;

namespace engine.sound;

/// <summary>The sound server of most Linux desktops.</summary>
internal static partial class PulseServer
{
    private const string Library = "libpulse.so.0";
    private const int Ready = 4, TimedOut = 8;

    /// <summary>
    /// Whether it takes calls and never answers. That takes half a minute to find out, for which the sound library
    /// would hold the main thread.
    /// </summary>
    public static bool Hangs()
    {
        try
        {
            var loop = pa_mainloop_new();
            var context = pa_context_new(pa_mainloop_get_api(loop), "Sound check");
            if (context == 0) return false;
            _ = pa_context_connect(context, 0, 0, 0);
            while (pa_context_get_state(context) < Ready && pa_mainloop_iterate(loop, 1, 0) >= 0) { }
            var hangs = pa_context_errno(context) == TimedOut;
            pa_context_disconnect(context);
            pa_context_unref(context);
            pa_mainloop_free(loop);
            return hangs;
        }
        catch (Exception error) when (error is DllNotFoundException or EntryPointNotFoundException)
        {
            return false;
        }
    }

    [LibraryImport(Library)]
    private static partial nint pa_mainloop_new();

    [LibraryImport(Library)]
    private static partial nint pa_mainloop_get_api(nint loop);

    [LibraryImport(Library)]
    private static partial int pa_mainloop_iterate(nint loop, int blocks, nint result);

    [LibraryImport(Library)]
    private static partial void pa_mainloop_free(nint loop);

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint pa_context_new(nint api, string name);

    [LibraryImport(Library)]
    private static partial int pa_context_connect(nint context, nint server, int flags, nint spawning);

    [LibraryImport(Library)]
    private static partial int pa_context_get_state(nint context);

    [LibraryImport(Library)]
    private static partial int pa_context_errno(nint context);

    [LibraryImport(Library)]
    private static partial void pa_context_disconnect(nint context);

    [LibraryImport(Library)]
    private static partial void pa_context_unref(nint context);
}
