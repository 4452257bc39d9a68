using System.Runtime.InteropServices;

namespace engine.app;

/// <summary>Memory that the game has let go of, but the system has not got back.</summary>
internal static class SpareMemory
{
    /// <summary>Gives it back now. That takes some hundredths of a second; a game at rest would never get round to it.</summary>
    public static unsafe void Return()
    {
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);

        // On Linux the C library keeps what the graphics driver has freed.
        if (NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), "malloc_trim", out var trim)) ((delegate* unmanaged<nuint, int>)trim)(0);
    }
}
