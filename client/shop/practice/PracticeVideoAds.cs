using client.platform.ads;

namespace client.shop.practice;

/// <summary>Plays the house's own clip, and tells the house when it was watched to its end.</summary>
public sealed class PracticeVideoAds : IVideoAds
{
    private const float RetrySeconds = 5;

    public bool IsInitialized { get; private set; }

    public void Initialize(string gameId, bool testMode) => IsInitialized = true;

    public bool IsReady(string placement) => true;

    public void Show(string placement, string gamerServerId, Action<AdResult> done)
    {
        WindowManager.Instance.Compose(new PracticeClip(watched =>
        {
            if (watched) Report();
            else done(AdResult.Skipped);
        }));

        void Report() => WindowManager.Instance.Run(PracticeServices.Ask("ad_done", "id_check", gamerServerId, Answered));

        // The house pays once, however often it is asked, and by its own clock.
        void Answered(Record? answer)
        {
            if (answer == null || answer["early"] is true) WindowManager.Instance.After(RetrySeconds, Report);
            else done(answer["success"] is true ? AdResult.Finished : AdResult.Failed);
        }
    }
}
