namespace client.platform.sharing;

/// <summary>A desktop knows no social account to post on.</summary>
public sealed class NoSocialSharing : ISocialSharing
{
    public bool IsAvailable => false;

    public bool IsInitialized => false;

    public void Initialize(Action done) { }

    public void ShareLink(string address, string title, string description) { }
}
