namespace client.platform.ads;

/// <summary>A service that plays videos for which the player is rewarded.</summary>
public interface IVideoAds
{
    bool IsInitialized { get; }

    void Initialize(string gameId, bool testMode);

    /// <summary>A video can be shown there now.</summary>
    bool IsReady(string placement);

    /// <summary>
    /// Plays a video and tells once how it ended. The service names the view to the
    /// casino's server by the given id.
    /// </summary>
    void Show(string placement, string gamerServerId, Action<AdResult> done);
}
