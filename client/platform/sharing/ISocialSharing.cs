namespace client.platform.sharing;

/// <summary>Posts a link on the player's social account.</summary>
public interface ISocialSharing
{
    /// <summary>This platform can do it at all.</summary>
    bool IsAvailable { get; }

    bool IsInitialized { get; }

    void Initialize(Action done);

    void ShareLink(string address, string title, string description);
}
