namespace client.platform;

/// <summary>A desktop keeps no achievements.</summary>
public sealed class NoPlatformAchievements : IPlatformAchievements
{
    public bool IsAvailable => false;

    public void ShowAchievements() { }

    public void ReportProgress(string id, double percent, Action<bool> done) => done(false);
}
