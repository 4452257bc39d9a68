using client.lobby.rewards;
using client.shell.utils;
using client.shop.chips;
using client.social;
using client.social.achievements;
using core.api;
using core.models.players;
using core.state;

namespace client.lobby.chooser;

/// <summary>The lobby: all games by category, the news of the house, and the ways to the shops.</summary>
public sealed partial class GameChooserWindow : Window
{
    private static readonly Color tokenOnSlate = Color.Hex("#64E84A");

    private static bool showBonusPopup;

    private readonly Subscriptions subscriptions = new();
    private (ChipsBonusDisplay? Bonus, int Seconds) bonusShown;
    private long vipSecondsShown;

    /// <summary>Tells of a chip bonus now, or when the player is in the lobby again.</summary>
    public static void ShowBonusPopup()
    {
        showBonusPopup = WindowManager.instance is { CurrentWindow: not GameChooserWindow };
        if (!showBonusPopup) BonusPopup.instance?.Show();
    }

    /// <summary>Opens a category by its text key, such as "SLOT"; links of advertisements lead there.</summary>
    public void OpenGameCategory(string name) => GameChooserComp.OpenCategory(name);

    [Given] public void DisableAnimator() => Node.Get<Animator>()?.Enabled = false;

    public void OnXpUpdate(Message? message) => XpPoints.Text = Player.self.xp > 0
        ? Localized.Get("gamechooser", "BONUS_POINTS", new LParams { ["count"] = ((double)Player.self.xp).WholeChips() })
        : Localized.Get("gamechooser", "BONUS_GREAT_PRIZES");

    public void OnSubscriptionUpdate(Message? message)
    {
        var left = Player.self.subs_left;
        vipSecondsShown = SecondsOf(left);
        DaysLeft.Text = left > 0 ? StringUtils.GetTimeLeft(left) : Localized.Get("gamechooser", "BUY_VIP");
    }

    /// <summary>The badge of a bonus on the next purchase of chips.</summary>
    public void OnRefreshPackages(Message? message)
    {
        var bonus = BuyChipsWindow.GetBonusChipDisplay();
        var now = (bonus, bonus == null ? 0 : BuyChipsWindow.GetBestBonusSecsLeft);
        if (now == bonusShown) return;
        // Where one has run out, the next may have begun.
        if (bonus == null && bonusShown.Bonus != null) Requests.Send(MethodName.ListPersonalDepositBonuses);
        bonusShown = now;
        var badge = BuyChipsBonus.Node.Parent!;
        badge.Show(bonus != null);
        if (bonus == null) return;
        // The shop's green is too dark between the lobby's colours.
        var colour = bonus.GetColor() is { B: 0 } ? tokenOnSlate : bonus.GetColor();
        badge.In(colour);
        BuyChipsBonus.Color = Look.On(colour);
        BuyChipsBonus.Text = bonus.GetText("GAMECHOOSER");
        App.Current.StayAtRest();
    }

    // An achievement stands there until it is put away, and the menu may reach that far.
    public override NoticePlace NoticePlace =>
        AchievementPanel.instance is { IsShowing: true } || WindowManager.Instance is { MenuBar.IsOpen: true } or { Reward: not null } ? NoticePlace.Header
        : NoticePlace.RightOf(AdShowerButton.Active ? AdShowerButton.Rect.Width : 0);

    public override bool IsComplete =>
        WindowManager.Instance.Header.HeaderProfileContainer.Below<ProfileHeader>() is not { IsComplete: false };

    public override void OnActivated()
    {
        base.OnActivated();
        BonusShopButton.Show(Global.bonus_shop_enabled);
        OnRefreshPackages(null);
        if (!chooser_inited) InitChooser();
        subscriptions.Add(PlayerCallbacks.SELF_UPDATE_XP, OnXpUpdate);
        subscriptions.Add(PlayerCallbacks.SELF_UPDATE_SUBSCRIPTION, OnSubscriptionUpdate);
        subscriptions.Add(PlayerCallbacks.SELF_DEPOSIT_BONUS_CHANGE, OnRefreshPackages);
        OnXpUpdate(null);
        OnSubscriptionUpdate(null);
        Requests.Api.subscribeList(GameManager.TOURNAMENT);
        GameChooserComp.RefreshLocalization();
        GameChooserComp.RefreshCurrentCategory();
        GameChooserComp.AnnounceCurrentCategory();
        if (showBonusPopup) ShowBonusPopup();
        if (ClientConfig.Current.InGameAds) this.CallAfter(null, () => shop.ads.AdWindow.TryAutoShow());
    }

    /// <summary>Until then the row stays where it was, however the player comes back to it.</summary>
    public override void OnPlayerGone()
    {
        GameChooserComp.CloseCategories();
        ForgetNews();
    }

    public override void OnDeactivated()
    {
        base.OnDeactivated();
        // A covered window is closed again later, when the list belongs to another one.
        if (subscriptions.Clear()) Requests.Api.unsubscribeList();
    }

    protected override void OnEnabled() => PlaceAdButton();

    protected override void OnResized() => PlaceAdButton();

    protected override void OnFrame()
    {
        ShowMarquee();
        OnRefreshPackages(null);
        if (SecondsOf(Player.self.subs_left) != vipSecondsShown) OnSubscriptionUpdate(null);
        PlaceBonus();
    }

    private static long SecondsOf(double milliseconds) => (long)Math.Ceiling(milliseconds / 1000);
}
