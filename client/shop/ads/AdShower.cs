/*
 * Runs the button that offers chips for watching a video. In each frame OnFrame slides it in or
 * out by what CanViewAd says; a click goes to Show, which opens the brand's own address, asks the
 * server for permission or uses one kept from before. The permission arrives in OnAdParameters,
 * Play spends it on the video service, and the outcome comes back through AdShowResult. However a
 * view finishes, it goes through EndView, which frees the button and undoes what Play held.
 */
using client.lobby.chooser;
using client.platform;
using client.platform.ads;
using client.social;
using core.api;
using core.models.players;
using core.state;

namespace client.shop.ads;

/// <summary>
/// Offers a video for chips in the lobby, while there is one and the server allows
/// it. It sits on the lobby's window.
/// </summary>
public sealed class AdShower : Component
{
    private const float LongestVideo = 180;

    public required GameChooserWindow AnimationTarget;
    public required Label Text;

    /// <summary>For trying the layout: answers <see cref="OVERRIDE_VALUE"/> without asking the service.</summary>
    public bool EDITOR_OVERRIDE;

    public bool OVERRIDE_VALUE = true;

    private readonly Subscriptions subscriptions = new();
    private string placement = "";
    private double chipAward = 500;
    /// <summary>
    /// The first spans the time from the click to the end of the view, the second only the part
    /// from Play on. EndView tells by the second whether there is anything to undo.
    /// </summary>
    private bool adViewInProgress, videoRuns;

    // It came when the player was elsewhere, and has been counted: the next click uses it.
    private AdViewParams? permission;

    private Routine? patience;
    /// <summary>
    /// What the label was last written for, so that OnFrame writes it again only when the amount or
    /// the language changes.
    /// </summary>
    private (double Chips, string Language) labelShown = (-1, "");

    private static IVideoAds Service => ShopServices.Current.VideoAds;

    private static ClientData Brand => ClientConfig.Current;

    private bool IsInLobby => WindowManager.Instance.CurrentWindow == AnimationTarget;

    public bool CanViewAd()
    {
        if (adViewInProgress) return false;
        if (EDITOR_OVERRIDE) return OVERRIDE_VALUE;
        // With 3 of 3 views used up, a kept permission still lets the button appear; without one
        // it goes.
        return Service.IsInitialized && Service.IsReady(placement)
            && (permission != null || Global.ad_view_cnt_in_window < Global.ad_view_max_in_window);
    }

    public void Show()
    {
        if (Brand.HasAdButtonOverride) Browser.Open(Brand.AdButtonOverrideURL);
        else if (CanViewAd())
        {
            // Set before the request leaves, so that a second click finds CanViewAd false and does
            // not ask twice. A refusal must end the view, or the button would stay away.
            adViewInProgress = true;
            if (permission == null) Requests.Ask(MethodName.PlinthAdView, onRefusal: _ => EndView());
            else Play(permission);
        }
    }

    public void OnAdParameters(Message message)
    {
        // Stored before the checks: if a video runs or no click is waiting, it remains for the
        // next click.
        permission = QuorraObj.From<AdViewParams>(message.data);
        if (videoRuns || !adViewInProgress) return;
        // However late it comes, it must not start a video over whatever the player does by now.
        if (IsInLobby && !FocusScope.IsDrawn && !WindowManager.Instance.HasOverlay) Play(permission);
        else EndView();
    }

    public void OnAdParamsRej(Message message)
    {
        EndView();
        Log.Error("Ad view failed: " + message.data);
    }

    public void OnLogin(Message message)
    {
        permission = null;
        EndView();
    }

    public void AdShowResult(AdResult result)
    {
        EndView();
        Log.Plain("Ad: " + result);
        if (result != AdResult.Finished) return;
        Requests.Send(MethodName.GetBalance);
        var thanks = Localized.Later("gamechooser", "AD_VIEWED", new LParams { ["money"] = chipAward.MoneyFormat(false) });
        if (IsInLobby) WindowManager.Instance.MessageBox(thanks.Text);
        else Screens.Toast(thanks);
    }

    protected override void OnCreated()
    {
        subscriptions.Add(GlobalCallbacks.AD_VIEW, OnAdParameters);
        subscriptions.Add(GlobalCallbacks.AD_VIEW_REJ, OnAdParamsRej);
        subscriptions.Add(PlayerCallbacks.SELF_LOGGED_IN, OnLogin);
        placement = Brand.PlinthAdPlacement != "" ? Brand.PlinthAdPlacement : Brand.AndroidBundle;
        if (Brand.PlinthAdIDAndroid != "") Service.Initialize(Brand.PlinthAdIDAndroid, testMode: false);
    }

    protected override void OnDestroyed() => subscriptions.Clear();

    protected override void OnFrame()
    {
        if (!Brand.HasAdButtonOverride && !CanViewAd())
        {
            AnimationTarget.AnimateAdShowerOut();
            return;
        }
        AnimationTarget.AnimateAdShowerIn();
        if (labelShown == (Global.ad_view_chips, Localization.current_lang)) return;
        labelShown = (Global.ad_view_chips, Localization.current_lang);
        Text.Text = Localized.Get("gamechooser", "BTN_AD", new LParams { ["money"] = labelShown.Chips.WholeChips() });
    }

    private void Play(AdViewParams view)
    {
        // Spent before the service is called, so that one permission cannot start two videos.
        permission = null;
        chipAward = view.chips;
        videoRuns = true;
        // The lobby may be hidden meanwhile, so the wait runs elsewhere.
        patience = WindowManager.Instance.After(LongestVideo, EndView);
        AppCallbacks.CancelMultitableOnFocus();
        ProfileHeader.AdWatchStarted();
        HeaderAnimations.Hold(true);
        var viewer = Player.self.id;
        try
        {
            // By the time the service answers, somebody else may have logged in.
            Service.Show(placement, $"{view.id}_{view.chksum}", result =>
            {
                if (Player.self.id == viewer) AdShowResult(result);
            });
        }
        catch (Exception error)
        {
            Log.Exception(error, "showing a video");
            AdShowResult(AdResult.Failed);
        }
    }

    private void EndView()
    {
        // A timer left running would end the next view too early, as it fires 180 seconds after
        // its own video began.
        Stop(patience);
        adViewInProgress = false;
        // Only Play places the holds below, so a view that ended before its video leaves them
        // alone, and a result that comes after the timeout does not release them twice.
        if (!videoRuns) return;
        videoRuns = false;
        AppCallbacks.CancelMultitableOnFocus(false);
        ProfileHeader.AdWatchEnded();
        HeaderAnimations.Hold(false);
    }
}
