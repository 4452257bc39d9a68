using client.social.achievements;
using client.social.chat;
using core.api;
using core.models.players;
using core.models.profiles;
using core.state;
using core.state.alerts;

namespace client.social.profile;

/// <summary>One player's profile, the own or anybody's: who that is, what they have reached, and what one can do with them.</summary>
/// <example><code>ProfileWindow.ShowProfileWindow(seat.id);</code></example>
public sealed partial class ProfileWindow : DataDisplayWindow
{
    private static string id = "";

    private readonly Subscriptions subscriptions = new();
    private PlayerProfile shown = new();

    // The core's record at the last display.
    private PublicProfile? record;

    // As the profile was opened.
    private bool wasFriend;

    public static void ShowProfileWindow(string userId)
    {
        // A seat or a row that nobody has taken yet.
        if (userId == "") return;
        (WindowManager.Instance.CurrentWindow as ProfileWindow)?.OnDeactivated();
        id = userId;
        WindowManager.Instance.ShowWindow(WindowID.Profile);
    }

    public static void ShowCurrentUserProfileWindow() => ShowProfileWindow(Player.self.id ?? "");

    [Given] public void ShowUserProfile(string profileId) => ShowProfileWindow(profileId);

    [Given] public void ShowCurrentUserProfile() => ShowCurrentUserProfileWindow();

    public void StartChat() => PrivateChatWindow.StartPrivateChatWith(id);

    [Given] public void ScrollToTop() => MainScroller.Offset = Vector2.Zero;

    public override void OnActivated()
    {
        record = null;
        base.OnActivated();
        GoogleAchievementButton.Show(PlayerProfile.CheckCurrentUser(id) && GoogleAchievements.IsAvailable());
        subscriptions.Add(PlayerCallbacks.UPDATE_PROFILE, OnProfileUpdated);
        subscriptions.Add(PlayerCallbacks.UPDATE_PROFILE_STATS, OnProfileUpdated);
        subscriptions.Add(PlayerCallbacks.COMMENT, OnProfileUpdated);
        subscriptions.Add(PlayerCallbacks.FRIEND_REQUEST_ADDED, OnFriendRequest);
        subscriptions.Add(PlayerCallbacks.FRIEND_REQUEST_CANCELED, OnProfileUpdated);
        subscriptions.Add(PlayerCallbacks.SELF_ACHIEVEMENT_UNLOCKED, OnProfileUpdated);
        subscriptions.Add(NotificationType.FRIEND_ADDED, OnFriendAdded);
        subscriptions.Add(NotificationType.FRIENDSHIP_REJECTED, OnFriendRejected);
        subscriptions.Add(NotificationType.FRIEND_DELETED, OnFriendDeleted);
        subscriptions.Add(NotificationType.FRIEND_LOGGED_IN, OnFriendLoggedIn);
        subscriptions.Add(NotificationType.MONEY_RECEIVED, OnMoneyReceived);
        subscriptions.Add(NotificationType.FRIEND_ACHIEVEMENT_UNLOCKED, OnAchievementUnlocked);
    }

    // The statistics come after the profile.
    public override bool IsComplete => base.IsComplete && Player.getGameStats(id, GameStatType.OMAHA_TOTAL.getTag()) != null;

    public override void OnOpened()
    {
        AchievementDetailsPanel.Show(false);
        ShowUploading(false);
    }

    public override void OnDeactivated()
    {
        base.OnDeactivated();
        if (subscriptions.Clear()) Requests.Api.unsubscribeList();
        ProfilePicChooserPanel.Show(false);
        CancelCamera();
        SaveNote();
    }

    /// <summary>Something has happened to a player, or between the account and that player.</summary>
    public void OnProfileUpdated(Message message)
    {
        if (message.PlayerId() == id) DisplayUserData();
    }

    public void OnFriendRequest(Message message) => OnProfileUpdated(message);

    public void OnFriendAdded(Message message) => OnFriendsChanged(message);

    public void OnFriendRejected(Message message) => OnProfileUpdated(message);

    public void OnFriendDeleted(Message message) => OnFriendsChanged(message);

    public void OnFriendLoggedIn(Message message) => OnProfileUpdated(message);

    public void OnMoneyReceived(Message message) => OnProfileUpdated(message);

    public void RefreshWindow(Message? message)
    {
        if (IsLive && record != null) DisplayUserData();
    }

    public void OnAchievementUnlocked(Message message)
    {
        string[] fields = ["id", "feed_type", "have", "req_count", "locale_key_1", "locale_key_2", "path"];
        Log.Plain("Achievement unlocked. details:");
        foreach (var field in fields) Log.Plain($"{field}: {((Record)message.data!)[field]}");
    }

    protected override void StartDataRequest()
    {
        EnableLongTimeout();
        // Whoever logs out is asked because of a place in a tournament. It is known as soon as the profile is shown.
        if (PlayerProfile.CheckCurrentUser(id)) Requests.Api.subscribeList(GameManager.TOURNAMENT);
        // The window waits longer than a question does, and says so itself when nothing comes.
        Requests.Ask(MethodName.GetPlayerProfile, [id], onRefusal: OnRefused,
            words: refusal => refusal.IsUnanswered ? "" : Localized.Get("errors", "PROFILE_ERROR"));
        Requests.Ask(MethodName.GetPlayerAchievements, [id], words: Requests.Silence);
        Requests.Ask(MethodName.GetPlayerColorNotes, [id], words: Requests.Silence);
        Log.Plain("fetching player profile for: " + id);
        Player.fetchGameStats(Requests.Api, id);
    }

    // Both of them have another number of friends, which comes with the profile.
    private void OnFriendsChanged(Message message)
    {
        OnProfileUpdated(message);
        if (message.PlayerId() == id || PlayerProfile.CheckCurrentUser(id)) Requests.Send(MethodName.GetPlayerProfile, [id]);
    }

    // What a friend list or a table tells of a player is no profile.
    private void OnRefused(Refusal refusal)
    {
        if (!refusal.IsUnanswered && !IsContentShown) WindowManager.Instance.CloseWindow(ID);
    }

    private void DisplayUserData()
    {
        if (Player.getProfile(id) is not { } known) return;
        var (isFirst, replaced) = (record == null, record != null && record != known);
        record = known;
        shown = new PlayerProfile(known);
        Avatar.SetupAvatar(shown);
        ShowFacts();
        ShowStatistics(HoldemCells, GameStatType.HOLDEM_TOTAL);
        ShowStatistics(OmahaCells, GameStatType.OMAHA_TOTAL);
        if (replaced) AskForAchievementsAgain();
        else SetupAchievements();
        if (isFirst) wasFriend = shown.is_friend;
        ShowButtons();
        if (isFirst) ArrangeButtons();
        ShowNote();
        DataReady();
    }

    // A profile that comes anew, as after a new friendship or a new name, brings no achievements with it.
    private static void AskForAchievementsAgain()
    {
        Requests.Send(MethodName.GetPlayerAchievements, [id]);
        Player.fetchGameStats(Requests.Api, id);
    }

    private void ShowFacts()
    {
        var other = !shown.IsCurrentUser;
        NameLabel.Text = shown.name;
        NameLabel.FitInto(WidestName, NameSize);
        VIPIcon.Show(shown.is_subscribed);
        LabelRegistration.Text = shown.reg_date is { } date ? Localized.Date(date) : "-";
        LabelLastLogin.Text = shown.is_online ? Localized.Get("profile", "LAST_LOGIN_ONLINE") : shown.LastLogin();
        LabelRank.Text = shown.rank_global < 1 ? "-" : Whole(shown.rank_global);
        LabelRankFriends.Text = shown.rank_friends < 1 ? "-" : Whole(shown.rank_friends);
        LabelBalance.Text = Whole(shown.balance);
        LabelFriends.Text = Whole(shown.friends);
        LabelLastLogin.Node.Parent!.Show(other && (shown.is_online || shown.last_login is not ("" or "?")));
        LabelRankFriends.Node.Parent!.Show(shown.friends > 0);
        LabelBalance.Node.Parent!.Show(other);
    }

    private static void ShowStatistics(Label[] cells, GameStatType type)
    {
        string[] texts = Player.getGameStats(id, type.getTag()) is { } stats
            ? [Whole(stats.rounds), stats.efficiency.ToDisplayString(), stats.win_ratio.ToDisplayString(), stats.strength.ToDisplayString()]
            : ["-", "-", "-", "-"];
        for (var row = 0; row < cells.Length; row++) cells[row].Text = texts[row];
    }

    private void ShowButtons()
    {
        var own = shown.IsCurrentUser;
        var friend = !own && shown.is_friend;
        var request = own || friend ? null : shown.GetRequest();
        var asked = request is { initiated_by_me: true };
        ButtonChat.Show(!own && shown.is_online);
        BlockButton.Show(!own && !shown.is_muted);
        UnblockButton.Show(!own && shown.is_muted);
        ButtonJoin.Show(friend && shown.CanJoin());
        ButtonSendChips.Show(friend);
        ButtonUnfriend.Show(friend);
        ButtonCancelFriend.Key("profile", asked ? "BTN_TAKE_BACK_REQUEST" : "BTN_CANCEL_REQUEST").Show(request != null);
        ButtonAcceptFriend.Show(request is { initiated_by_me: false });
        ButtonAddFriend.Show(!own && !friend && request == null);
        ButtonChangePicture.Show(own);
        ButtonLogout.Show(own);
        // The core announces the own profile before it copies it to the account.
        ButtonEditName.Show(own && !Player.self.is_display_name_set && !shown.is_display_name_set);
        LabelFriendship.Show(asked || friend && !wasFriend).Text = asked
            ? Localized.Get("profile", "REQUEST_SENT")
            : Localized.Get("notifications", "REQUEST_ACCEPTED", new LParams { ["name"] = shown.name });
        LabelFriendship.FitInto(FullButton, FriendshipSize);
    }

    private static string Whole(double number) => number.WholeChips();
}
