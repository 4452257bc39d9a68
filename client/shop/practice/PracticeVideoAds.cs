using client.platform.ads;

namespace client.shop.practice;

/// <summary>Plays the house's own clip, and tells the house when it was watched to its end.</summary>
public sealed class PracticeVideoAds : IVideoAds
{
    public bool IsInitialized { get; private set; }

    public void Initialize(string gameId, bool testMode) => IsInitialized = true;

    public bool IsReady(string placement) => true;

    public void Show(string placement, string gamerServerId, Action<AdResult> done)
    {
        WindowManager.Instance.Compose(new PracticeClip(watched =>
        {
            if (watched) WindowManager.Instance.Run(PracticeServices.Ask("ad_done", "id_check", gamerServerId, Credited));
            else done(AdResult.Skipped);
        }));

        void Credited(Record? answer) =>
            done(answer?["success"] is true ? AdResult.Finished : AdResult.Failed);
    }
}
