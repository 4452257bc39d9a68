namespace client.platform;

/// <summary>A platform's own list of achievements, beside the casino's.</summary>
public interface IPlatformAchievements
{
    /// <summary>The service is there, and the player is signed in to it.</summary>
    bool IsAvailable { get; }

    /// <summary>Opens the platform's list.</summary>
    void ShowAchievements();

    /// <summary>Tells how far the player has come, in percent; answers whether that was taken.</summary>
    void ReportProgress(string id, double percent, Action<bool> done);
}
