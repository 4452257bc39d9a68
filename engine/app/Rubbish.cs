namespace engine.app;

/// <summary>
/// Memory that nobody needs any more. The runtime clears it away when there is much, which is mostly while a window opens, and
/// then that frame takes twice as long.
/// </summary>
internal static class Rubbish
{
    private const long Much = 2 << 20;

    private static int collections;
    private static long allocated;

    /// <summary>Clears it away earlier, if there is enough to be worth it. That takes some milliseconds, so it is for a game at rest.</summary>
    public static void Clear()
    {
        if (collections == GC.CollectionCount(0))
        {
            if (GC.GetTotalAllocatedBytes() - allocated < Much) return;
            GC.Collect(1, GCCollectionMode.Forced, blocking: true);
        }
        (collections, allocated) = (GC.CollectionCount(0), GC.GetTotalAllocatedBytes());
    }
}
