using System.Runtime;

namespace app;

/// <summary>
/// The runtime notes which code a start needs. At the next start another core
/// prepares that code while the window opens.
/// </summary>
public static class StartProfile
{
    /// <summary>Where the cache folder can't be written, the runtime does without.</summary>
    public static void Follow(DataFolder cache)
    {
        // The first start reads all drawings from their SVG. Noted down, that reader would take its memory at every start.
        if (!Directory.Exists(cache.Root)) return;
        ProfileOptimization.SetProfileRoot(cache.Root);
        ProfileOptimization.StartProfile("start.profile");
    }
}
