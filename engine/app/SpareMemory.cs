using System.Runtime.InteropServices;

namespace engine.app;

/// <summary>Memory that the game has let go of, but the system has not got back.</summary>
internal static class SpareMemory
{
    private static readonly Trimming trimming = new();

    // Left alone, the C library takes ever larger blocks from the heaps of the
    // threads, whose free ends no trimming reaches.
    static SpareMemory()
    {
        const int TrimThreshold = -1, MapThreshold = -3, Megabyte = 1 << 20;
        Tune(MapThreshold, Megabyte);
        Tune(TrimThreshold, 2 * Megabyte);
    }

    /// <summary>
    /// Gives it back now. That takes some hundredths of a second; a game at rest would never get round to it.
    /// </summary>
    public static void Return()
    {
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        Trim();
    }

    /// <summary>Has another thread give back what is quick to give.</summary>
    public static void TrimSoon() => ThreadPool.UnsafeQueueUserWorkItem(trimming, preferLocal: false);

    /// <summary>
    /// On Linux the C library keeps what the graphics driver and the drawers have
    /// freed. Any thread may ask it back.
    /// </summary>
    public static unsafe void Trim()
    {
        if (NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), "malloc_trim", out var trim))
            ((delegate* unmanaged<nuint, int>)trim)(0);
    }

    private static unsafe void Tune(int option, int bytes)
    {
        if (NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), "mallopt", out var set))
            ((delegate* unmanaged<int, int, int>)set)(option, bytes);
    }

    private sealed class Trimming : IThreadPoolWorkItem
    {
        public void Execute() => Trim();
    }
}
