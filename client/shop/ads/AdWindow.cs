using core.api;
using core.models.account;
using core.state;

namespace client.shop.ads;

/// <summary>
/// The server's promotions, one picture at a time. It lies over the lobby and is no step on the way back.
/// </summary>
public sealed partial class AdWindow : Window
{
    private double lastShown = double.NegativeInfinity;
    private bool loginAd = true;
    private Routine? nextTry;
    private int currentIdx;

    // The one whose picture is to be seen: a click belongs to that, whatever has become of the list.
    private Ad? currentAd;

    public static AdWindow? Instance { get; private set; }

    private static List<Ad> Ads => Global.ads_at_startup;

    /// <summary>Shows a promotion if the brand wants one now; only ever over the lobby.</summary>
    public static bool TryAutoShow()
    {
        if (Instance is not { } window || WindowManager.Instance.CurrentWindow?.ID != WindowID.GameChooser)
            return false;
        var brand = ClientConfig.Current;
        if (Ads.Count > 0 && Clock.Now - window.lastShown > brand.InGameAdsShowThresholdSecs)
        {
            if (!brand.ShowInGameAdOnOccasion && !(brand.ShowInGameAdsOnLogin && window.loginAd))
                return false;
            window.loginAd = false;
            window.Open();
            return true;
        }
        // The list may still be on its way.
        window.Stop(window.nextTry);
        if (brand.ShowInGameAdsOnLogin && window.loginAd)
            window.nextTry = WindowManager.Instance.CallAfter(null, () => TryAutoShow());
        return false;
    }

    public static void ForceShow()
    {
        if (Ads.Count > 0) Instance?.Open();
    }

    /// <summary>The place in a list of weights on which a roll from 0 to below their sum falls.</summary>
    public static int WeightedPick(IReadOnlyList<int> weights, long roll)
    {
        for (var i = 0; i < weights.Count; i++)
        {
            roll -= weights[i];
            if (roll < 0) return i;
        }
        return 0;
    }

    public override void OnActivated()
    {
        base.OnActivated();
        var weights = Ads.ConvertAll(ad => Math.Max(0, ad.weight));
        currentIdx = WeightedPick(weights, Chance.Source.NextInt64(weights.Sum(weight => (long)weight)));
        leftArrow.Show(Ads.Count > 1);
        rightArrow.Show(Ads.Count > 1);
        Run(Display(0));
    }

    public void ButtonClose() => this.Show(false);

    public void ButtonClicked()
    {
        if (currentAd is not { } ad) return;
        var address = ad.click_url ?? "";
        if (address.StartsWith(DeepLinks.Prefix, StringComparison.Ordinal))
        {
            ButtonClose();
            DeepLinks.Follow(address[DeepLinks.Prefix.Length..]);
            Requests.Send(MethodName.AdClickThrough, [ad.hashed_id]);
        }
        else if (address == "") Log.Warning("URL is null or empty");
        else if (!address.StartsWith("video://", StringComparison.Ordinal))
        {
            Log.Plain($"Opening URL \"{address}\"");
            Browser.Open(address);
        }
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Instance = this;
        WindowManager.Instance.OnBeforeWindowChange += OnWindowChange;
    }

    protected override void OnDestroyed()
    {
        if (Instance == this) Instance = null;
    }

    private void Open()
    {
        lastShown = Clock.Now;
        WindowManager.Instance.ShowWindowOverlay(ID);
    }

    // It belongs to the lobby, and must not stay over a game.
    private void OnWindowChange(Window? from, Window to)
    {
        if (WindowManager.Instance.GetWindow(ID) == this) ButtonClose();
    }
}
