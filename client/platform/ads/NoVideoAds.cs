namespace client.platform.ads;

/// <summary>A desktop has no such service: it is never ready.</summary>
public sealed class NoVideoAds : IVideoAds
{
    public bool IsInitialized => false;

    public void Initialize(string gameId, bool testMode) { }

    public bool IsReady(string placement) => false;

    public void Show(string placement, string gamerServerId, Action<AdResult> done) => done(AdResult.Failed);
}
