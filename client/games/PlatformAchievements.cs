namespace client.games;

/// <summary>Stands in for a platform that keeps achievements: each is noted and logged once.</summary>
public static class PlatformAchievements
{
    private static readonly HashSet<PlatformAchievement> reached = [];

    public static IReadOnlyCollection<PlatformAchievement> Reached => reached;

    public static void Add(PlatformAchievement achievement)
    {
        if (reached.Add(achievement)) Log.Plain("Achievement reached: " + achievement);
    }
}
