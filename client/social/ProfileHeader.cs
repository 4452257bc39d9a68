using client.social.achievements;
using client.social.profile;
using core.api;
using core.models.players;
using core.state;
using core.state.alerts;
using Achievement = client.social.achievements.GoogleAchievements.Achievement;

namespace client.social;

/// <summary>The logged-in player in the header: picture, name and chips, and free chips while there are few.</summary>
public sealed partial class ProfileHeader : Component
{
    private const float CountTime = 2, NameSize = 18, AskAgainTime = 4;

    private static readonly (double Chips, Achievement Achievement)[] fortunes =
        [(100_000, Achievement.CHIP100K), (500_000, Achievement.CHIP500K), (1_000_000, Achievement.CHIP1M)];

    private readonly Subscriptions subscriptions = new();
    private double balance_displayed;

    // The house has told it since the login.
    private bool isBalanceKnown;

    /// <summary>It shows all of whoever has logged in: the house tells the profile last.</summary>
    public bool IsComplete => isBalanceKnown && Player.getProfile(Player.self.id) != null && Avatar.IsComplete;

    public void ShowUser() => ProfileWindow.ShowCurrentUserProfileWindow();

    /// <summary>Shows a picture in the place of the player's own.</summary>
    [Given] public void UpdateImage(Texture texture) => Avatar.AvatarImage.Sprite = texture.ToSprite();

    /// <summary>A click sends for free chips.</summary>
    public void Refill()
    {
        if (Player.self.refill_in_secs == 0) Requests.Ask(MethodName.RefillBalance, by: RefillButton);
    }

    public void OnProfileUpdated(Message? message)
    {
        UsernameLabel.Text = Player.self.name ?? "";
        FitName();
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
        if (!isBalanceKnown)
        {
            isBalanceKnown = true;
            ShowBalance();
        }
        else if (IsLive) FollowBalance();
        foreach (var (chips, achievement) in fortunes)
            if (Player.self.balance > chips) GoogleAchievements.AddAchievement(achievement);
    }

    public void OnLogin(Message message)
    {
        StopCounting();
        OnProfileUpdated(message);
    }

    // What the same player sees after an interruption stays.
    public void OnPlayerGone(Message message)
    {
        StopCounting();
        BalanceLabel.Text = "";
    }

    protected override void OnCreated()
    {
        this.Stretch().Node.SetParent(WindowManager.Instance.Header.HeaderProfileContainer);
        WindowManager.Instance.OnBeforeWindowChange += (_, _) => OnProfileUpdated(null);
        subscriptions.Add(PlayerCallbacks.SELF_UPDATE_BALANCE, OnBalanceUpdate);
        subscriptions.Add(PlayerCallbacks.SELF_GONE, OnPlayerGone);
        subscriptions.Add(PlayerCallbacks.SELF_UPDATE_AVATAR, OnProfileUpdated);
        subscriptions.Add(PlayerCallbacks.SELF_LOGGED_IN, OnLogin);
        subscriptions.Add(PlayerCallbacks.SELF_UPDATE_SUBSCRIPTION, OnSubscriptionUpdate);
        subscriptions.Add(NotificationType.PLAYER_NAME_CHANGED, OnProfileUpdated);
        RefillButton.Show(false);
        OnProfileUpdated(null);
    }

    protected override void OnEnabled()
    {
        balanceAnimationInProgress = false;
        if (isBalanceKnown) FollowBalance();
        Every(0, AskAgainTime, FollowTables);
    }

    protected override void OnDisabled()
    {
        StopAll();
        balanceAnimationInProgress = false;
        ShowBalance();
    }

    protected override void OnDestroyed() => subscriptions.Clear();

    // What lies at the tables decides about free chips, and the server tells it only when asked.
    private static void FollowTables()
    {
        // What comes while a video runs would be taken for its reward.
        if (GameManager.open_games.Count > 0 && !waitingForBalanceUpdateAfterAd && ConnectionManager.Instance.Status == ConnectionManager.ReconnectStatus.Idle)
            Requests.Send(MethodName.GetBalance);
    }

    private void StopCounting()
    {
        Stop(counting);
        balanceAnimationInProgress = isBalanceKnown = false;
    }
}
