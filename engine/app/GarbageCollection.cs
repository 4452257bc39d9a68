namespace engine.app;

/// <summary>
/// Collects garbage while the game is idle. The runtime does so when there is much, which is mostly while a window opens, and then
/// that frame takes twice as long.
/// </summary>
internal static class GarbageCollection
{
    private const long Much = 2 << 20;

    private static int collections;
    private static long allocated;

    /// <summary>Collects it if there is enough to be worth some milliseconds.</summary>
    public static void Collect()
    {
        if (collections == GC.CollectionCount(0))
        {
            if (GC.GetTotalAllocatedBytes() - allocated < Much) return;
            GC.Collect(1, GCCollectionMode.Forced, blocking: true);
        }
        (collections, allocated) = (GC.CollectionCount(0), GC.GetTotalAllocatedBytes());
    }
}
