using client.games;
using core.api;
using core.models.players;

namespace client.social;

/// <summary>The logged-in player in the header: picture, name and chips, and free chips while there are few.</summary>
public sealed partial class ProfileHeader : Component
{
    private const float CountTime = 2, NameSize = 18;

    private static readonly (double Chips, PlatformAchievement Achievement)[] fortunes =
        [(100_000, PlatformAchievement.CHIP100K), (500_000, PlatformAchievement.CHIP500K), (1_000_000, PlatformAchievement.CHIP1M)];

    private double balance_displayed;

    /// <summary>A click sends for free chips.</summary>
    public void Refill()
    {
        if (Player.self.refill_in_secs == 0) ConnectionManager.Instance.Protocol.api.callMethod(MethodName.RefillBalance);
    }

    public void OnProfileUpdated(Message? message)
    {
        UsernameLabel.Text = Player.self.name ?? "";
        UsernameLabel.FitInto(MostName, NameSize);
        OnSubscriptionUpdate(message);
        OnAvatarUpdated(message);
    }

    public void OnAvatarUpdated(Message? message)
    {
        Avatar.SetupAvatar(PlayerProfile.GetCurrentUser());
        Avatar.SetOnlineState(false, false);
    }

    public void OnSubscriptionUpdate(Message? message) => VIPIcon.Show(Player.self.subs_left != 0);

    public void OnBalanceUpdate(Message? message)
    {
        BalanceUpdatedAfterAd();
        if (IsLive) Run(AnimateBalanceChange());
        foreach (var (chips, achievement) in fortunes)
            if (Player.self.balance > chips) PlatformAchievements.Add(achievement);
    }

    protected override void OnCreated()
    {
        this.Stretch().Node.SetParent(WindowManager.Instance.Header.HeaderProfileContainer);
        CallbackEx.Subscribe(typeof(Player), PlayerCallbacks.SELF_UPDATE_BALANCE, OnBalanceUpdate);
        CallbackEx.Subscribe(typeof(Player), PlayerCallbacks.SELF_UPDATE_AVATAR, OnAvatarUpdated);
        CallbackEx.Subscribe(typeof(Player), PlayerCallbacks.SELF_LOGGED_IN, OnProfileUpdated);
        CallbackEx.Subscribe(typeof(Player), PlayerCallbacks.SELF_UPDATE_SUBSCRIPTION, OnSubscriptionUpdate);
        ShowBalance();
        RefillButton.Show(false);
        OnProfileUpdated(null);
    }

    protected override void OnEnabled()
    {
        balanceAnimationInProgress = false;
        if (balance_displayed != Player.self.balance) Run(AnimateBalanceChange());
    }

    protected override void OnDisabled()
    {
        StopAll();
        balanceAnimationInProgress = false;
        ShowBalance();
    }

    protected override void OnDestroyed()
    {
        CallbackEx.Unsubscribe(typeof(Player), PlayerCallbacks.SELF_UPDATE_BALANCE, OnBalanceUpdate);
        CallbackEx.Unsubscribe(typeof(Player), PlayerCallbacks.SELF_UPDATE_AVATAR, OnAvatarUpdated);
        CallbackEx.Unsubscribe(typeof(Player), PlayerCallbacks.SELF_LOGGED_IN, OnProfileUpdated);
        CallbackEx.Unsubscribe(typeof(Player), PlayerCallbacks.SELF_UPDATE_SUBSCRIPTION, OnSubscriptionUpdate);
    }
}
