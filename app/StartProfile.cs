using System.Runtime;

namespace app;

/// <summary>
/// The runtime notes which code a start needs. At the next start another core
/// prepares that code while the window opens.
/// </summary>
public static class StartProfile
{
    /// <summary>Where the cache folder isn't there yet or can't be written, the runtime does without.</summary>
    public static void Follow(DataFolder cache)
    {
        ProfileOptimization.SetProfileRoot(cache.Root);
        ProfileOptimization.StartProfile("start.profile");
    }
}
