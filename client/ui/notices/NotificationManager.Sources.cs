using client.social;
using client.social.achievements;
using client.social.profile;
using core.models.players;
using core.state;
using core.state.alerts;
using core.state.shop;
using static client.ui.windows.WindowManager;

namespace client.ui.notices;

// Which news of the server becomes a notice, in which words, and where a click on it leads.
public sealed partial class NotificationManager
{
    private const string QueenImageToken = "rewards/token", QueenImageChips = "rewards/chips", QueenImageSub = "rewards/vip";
    private const string QueenImageBonus = "rewards/points", TournamentPicture = "rewards/tournament";

    /// <summary>Tells how the player stands in a tournament of the casino games.</summary>
    public void ShowTournamentNotification(int place, double points, double pointsNeeded, int seconds)
    {
        var time = TimeSpan.FromSeconds(seconds).DurationText();
        var values = new LParams
        {
            ["place"] = place,
            ["points"] = points.MoneyFormat(false),
            ["next_points"] = pointsNeeded.MoneyFormat(false),
            ["time"] = time,
        };
        Queue(new Notification { Text = Words(place == 1 ? "TOUR_RANK_FIRST" : "TOUR_RANK", values), Icon1 = Assets.Picture(TournamentPicture) });
    }

    public void OnFriendRequest(Message message)
    {
        CountRequests();
        var request = new FriendRequest(((Record)message.data!)["request"]);
        if (!request.initiated_by_me) AddNotification(Words("REQUEST_CREATED", request.name), request.avatar_url, OpenProfile(request.id));
    }

    public void OnRequestsUpdate(Message message) => CountRequests();

    public void OnFriendAdded(Message message)
    {
        var request = new PlayerProfile(message.data).GetRequest();
        // One that the player has just accepted is still counted.
        CountRequests(answered: request is { initiated_by_me: false } ? 1 : 0);
        if (request is { initiated_by_me: true }) Announce(Words("REQUEST_ACCEPTED", request.name), request.avatar_url, OpenProfile(request.id));
    }

    public void OnFriendLoggedIn(Message message)
    {
        var friend = new PlayerProfile(message.data);
        Announce(Words("FRIEND_LOGGED_IN", friend.name), friend.avatar_url, OpenProfile(friend.id));
    }

    public void OnFriendLoggedOut(Message message)
    {
        var friend = new PlayerProfile(message.data);
        AddSilentNotification(Words("FRIEND_LOGGED_OUT", friend.name), friend.avatar_url, OpenProfile(friend.id));
    }

    public void OnMoneyReceived(Message message)
    {
        var sent = QuorraObj.From<MoneyReceivedNotification>(message.data);
        if (PlayerProfile.CheckCurrentUser(sent.id)) return;
        Announce(Words("SENT_CHIPS", new LParams { ["money"] = Chips(sent.amount), ["name"] = sent.name }), sent.avatar_url, null);
    }

    public void OnJackpotHit(Message message)
    {
        var hit = QuorraObj.From<JackpotHit>(message.data);
        if (PlayerProfile.CheckCurrentUser(hit.id)) return;
        // Most winners are strangers, of whom nothing is stored; the news itself tells who they are.
        var winner = new PlayerProfile((object?)Player.getProfile(hit.id) ?? message.data);
        Announce(Words("JACKPOT_WON", new LParams { ["money"] = Chips(hit.won), ["name"] = winner.name }), winner.avatar_url, OpenProfile(hit.id));
    }

    public void OnAchievementUnlocked(Message message)
    {
        var news = QuorraObj.From<FriendAchievementNotification>(message.data);
        var friend = new PlayerProfile(Player.getProfile(news.id));
        var values = new LParams { ["achievement"] = AchievementPanel.Instance.GetAchievementName(news), ["name"] = friend.name };
        Announce(Words("FRIEND_ACHIEVEMENT", values), friend.avatar_url, OpenProfile(news.id));
    }

    public void OnQueenGift(Message message)
    {
        var gift = QuorraObj.From<QueensNotification>(message.data);
        if (gift.type == QueensGiftType.SPEC)
        {
            FileCache.Instance.DownloadSprite(gift.image_url, prize => AnnounceGift(gift, gift.description?.Text() ?? "", prize),
                error => Log.Error("Unable to download queen gift image! " + error));
            return;
        }
        var (what, picture) = Describe(gift.type, gift.amount);
        AnnounceGift(gift, what, picture);
    }

    /// <summary>Shows a gift that nobody got, for whoever works on the looks of a toast.</summary>
    public void RandomQueenNotification()
    {
        var random = Chance.Source;
        var (type, amount) = random.Next(4) switch
        {
            0 => (QueensGiftType.BONUS_TOKEN, random.Next(110, 150)),
            1 => (QueensGiftType.CHIP, random.Next(10, 1000) * 1000),
            2 => (QueensGiftType.SUBS, random.Next(10, 50)),
            _ => (QueensGiftType.XP, random.Next(10, 50)),
        };
        var (what, picture) = Describe(type, amount);
        QueenNotification("", Words(random.Next(2) == 0 ? "QUEEN_GIFT_YOU" : "QUEEN_GIFT_OTHER", "Random User"), what, picture, null);
    }

    protected override void OnStarted()
    {
        CallbackEx.Subscribe(typeof(Player), PlayerCallbacks.SELF_LOGGED_IN, OnLogin);
        CallbackEx.Subscribe(typeof(Player), PlayerCallbacks.SELF_GONE, OnPlayerGone);
        CallbackEx.Subscribe(typeof(Player), PlayerCallbacks.FRIEND_REQUEST_ADDED, OnFriendRequest);
        CallbackEx.Subscribe(typeof(Player), PlayerCallbacks.FRIEND_REQUEST_CANCELED, OnRequestsUpdate);
        CallbackEx.Subscribe(typeof(Global), NotificationType.FRIEND_ADDED, OnFriendAdded);
        CallbackEx.Subscribe(typeof(Global), NotificationType.FRIEND_LOGGED_IN, OnFriendLoggedIn);
        CallbackEx.Subscribe(typeof(Global), NotificationType.FRIEND_LOGGED_OUT, OnFriendLoggedOut);
        CallbackEx.Subscribe(typeof(Global), NotificationType.MONEY_RECEIVED, OnMoneyReceived);
        CallbackEx.Subscribe(typeof(Global), NotificationType.JACKPOT_HIT, OnJackpotHit);
        CallbackEx.Subscribe(typeof(Global), NotificationType.FRIEND_ACHIEVEMENT_UNLOCKED, OnAchievementUnlocked);
        CallbackEx.Subscribe(typeof(Global), GlobalCallbacks.QUEENS_GIFT, OnQueenGift);
    }

    private static string Words(string key, LParams values) => Localized.Get("notifications", key, values);

    private static string Words(string key, string? name) => Words(key, new LParams { ["name"] = name });

    private static string Chips(double amount) => amount.MoneyFormat(false, false, true);

    private static (string What, Sprite? Picture) Describe(QueensGiftType type, double amount)
    {
        return type switch
        {
            QueensGiftType.BONUS_TOKEN => Of("QUEEN_BONUS_TOKEN", amount, QueenImageToken),
            QueensGiftType.CHIP => Of("QUEEN_CHIPS", Chips(amount), QueenImageChips),
            QueensGiftType.SUBS => Of("QUEEN_SUB", amount, QueenImageSub),
            QueensGiftType.XP => Of("QUEEN_XP", amount, QueenImageBonus),
            _ => ("", null),
        };

        static (string, Sprite?) Of(string key, object shown, string picture) =>
            (Words(key, new LParams { ["amount"] = shown }), Assets.Picture(picture));
    }

    private static Action OpenProfile(string id) => () => ProfileWindow.ShowProfileWindow(id);

    private void CountRequests(int answered = 0) => SetNotificationBadge(PlayerProfile.CountFriendRequests() - answered, MenuItems.Friends);

    // What has no badge of its own counts at the list of notices, until that is opened.
    private void CountUnread() => SetBadge(MenuItems.Notifications, notificationBadges[(int)MenuItems.Notifications] + 1);

    private void Announce(string text, string? picture, Action? onClick)
    {
        CountUnread();
        AddNotification(text, picture, onClick);
    }

    private void AnnounceGift(QueensNotification gift, string what, Sprite? picture)
    {
        CountUnread();
        var who = Words(PlayerProfile.CheckCurrentUser(gift.id) ? "QUEEN_GIFT_YOU" : "QUEEN_GIFT_OTHER", gift.name);
        QueenNotification(gift.id, who, what, picture, gift.avatar_url);
    }
}
