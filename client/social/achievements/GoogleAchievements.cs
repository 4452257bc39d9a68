using client.platform;

namespace client.social.achievements;

/// <summary>Reports milestones to the platform's own list of achievements, where there is one.</summary>
public static class GoogleAchievements
{
    public enum Achievement { SLOT1, VPOKER1, HOLDEM1, OMAHA1, CHIP100K, CHIP500K, CHIP1M, ROYAL_FLUSH, TOURNAMENT_WIN }

    public static IPlatformAchievements Service { get; set; } = new NoPlatformAchievements();

    public static bool IsAvailable() => Service.IsAvailable;

    public static void ShowAchievements() => Service.ShowAchievements();

    /// <summary>
    /// Reports it each time anew; nothing happens without the service, or when the
    /// brand has not registered it there.
    /// </summary>
    public static void AddAchievement(Achievement a, Action? onSuccess = null, Action? onFail = null)
    {
        if (!IsAvailable() || EnumToID(a) is not { Length: > 0 } id) return;
        Service.ReportProgress(id, 100, taken =>
        {
            Log.Plain("Google achievement " + (taken ? "succeeded" : "failed"));
            (taken ? onSuccess : onFail)?.Invoke();
        });
    }

    /// <summary>The name under which the brand has registered it.</summary>
    public static string? EnumToID(Achievement a) => a switch
    {
        Achievement.SLOT1 => ClientConfig.Current.GoogleAchievementSlot,
        Achievement.VPOKER1 => ClientConfig.Current.GoogleAchievementVideoPoker,
        Achievement.HOLDEM1 => ClientConfig.Current.GoogleAchievementHoldem,
        Achievement.OMAHA1 => ClientConfig.Current.GoogleAchievementOmaha,
        Achievement.CHIP100K => ClientConfig.Current.GoogleAchievementChip100K,
        Achievement.CHIP500K => ClientConfig.Current.GoogleAchievementChip500K,
        Achievement.CHIP1M => ClientConfig.Current.GoogleAchievementChip1M,
        Achievement.ROYAL_FLUSH => ClientConfig.Current.GoogleAchievementRoyal,
        Achievement.TOURNAMENT_WIN => ClientConfig.Current.GoogleAchievementTourWin,
        _ => null,
    };
}
