/*
 * Turns messages about friends, money, jackpots and achievements into notices, and keeps the
 * number of friend requests on the badge of the Friends menu item. OnCreated subscribes the
 * handlers and OnDestroyed clears them. A handler reads the message's data, builds the words and
 * passes them to the notification manager, in most cases with an action that opens a profile. The
 * notice of an incoming request also carries a key, by which a later cancellation or acceptance
 * withdraws it.
 */
using client.social.achievements;
using client.social.profile;
using core.models.players;
using core.state.alerts;
using static client.ui.windows.WindowManager;

namespace client.social;

/// <summary>
/// Tells the player what friends do, and who has won the jackpot. A click on such a
/// notice leads to their profile.
/// </summary>
public sealed class FriendNews : Component
{
    private readonly Subscriptions subscriptions = new();

    private static NotificationManager Notices => NotificationManager.Instance;

    public void OnFriendRequest(Message message)
    {
        CountRequests();
        var request = new FriendRequest(((Record)message.data!)["request"]);
        // The badge has been recounted by now for either direction; only a request from somebody
        // else gets a notice.
        if (request.initiated_by_me) return;
        Notices.AddNotification(Words("REQUEST_CREATED", request.name), request.avatar_url, OpenProfile(request.id), RequestKey(request.id));
    }

    public void OnRequestsUpdate(Message message)
    {
        // Here the stored count is taken as it is, whereas OnFriendAdded may have to subtract one.
        CountRequests();
        Notices.Withdraw(RequestKey(message.PlayerId()));
    }

    public void OnFriendAdded(Message message)
    {
        Notices.Withdraw(RequestKey(message.PlayerId()));
        // Who began the request decides both steps below. If three are counted and the player has
        // just accepted one of them, the badge gets 3 - 1 = 2.
        var request = new PlayerProfile(message.data).GetRequest();
        // One that the player has just accepted is still counted.
        CountRequests(answered: request is { initiated_by_me: false } ? 1 : 0);
        // Acceptance is news only to the one who asked. Without a request, or after accepting one,
        // the player gets no notice.
        if (request is not { initiated_by_me: true }) return;
        Notices.Announce(Words("REQUEST_ACCEPTED", request.name), request.avatar_url, OpenProfile(request.id));
    }

    public void OnFriendLoggedIn(Message message)
    {
        var friend = new PlayerProfile(message.data);
        Notices.Announce(Words("FRIEND_LOGGED_IN", friend.name), friend.avatar_url, OpenProfile(friend.id));
    }

    public void OnFriendLoggedOut(Message message)
    {
        var friend = new PlayerProfile(message.data);
        Notices.AddSilentNotification(Words("FRIEND_LOGGED_OUT", friend.name), friend.avatar_url, OpenProfile(friend.id));
    }

    public void OnMoneyReceived(Message message)
    {
        var sent = QuorraObj.From<MoneyReceivedNotification>(message.data);
        // A transfer whose id is the player's own is not announced.
        if (PlayerProfile.CheckCurrentUser(sent.id)) return;
        var values = new LParams { ["money"] = sent.amount.WholeChips(), ["name"] = sent.name };
        // The null means that a click on this notice opens no profile, unlike the others here.
        Notices.Announce(Words("SENT_CHIPS", values), sent.avatar_url, null);
        Notices.Ring();
    }

    public void OnJackpotHit(Message message)
    {
        var hit = QuorraObj.From<JackpotHit>(message.data);
        // The player's own win is left out, so this notice only tells of other winners.
        if (PlayerProfile.CheckCurrentUser(hit.id)) return;
        // Most winners are strangers, of whom nothing is stored; the news itself tells who they are.
        var winner = new PlayerProfile((object?)Player.getProfile(hit.id) ?? message.data);
        var values = new LParams { ["money"] = hit.won.WholeChips(), ["name"] = winner.name };
        Notices.Announce(Words("JACKPOT_WON", values), winner.avatar_url, OpenProfile(hit.id));
    }

    public void OnAchievementUnlocked(Message message)
    {
        var news = QuorraObj.From<FriendAchievementNotification>(message.data);
        var friend = new PlayerProfile(Player.getProfile(news.id));
        // The text is built inside the function, so the achievement's name is looked up when the
        // wording is asked for, not when the message arrives.
        var words = new Wording(() => Localized.Get("notifications", "FRIEND_ACHIEVEMENT",
            new LParams { ["achievement"] = AchievementPanel.Instance.GetAchievementName(news), ["name"] = friend.name }));
        Notices.Announce(words, friend.avatar_url, OpenProfile(news.id));
    }

    protected override void OnCreated()
    {
        subscriptions.Add(PlayerCallbacks.FRIEND_REQUEST_ADDED, OnFriendRequest);
        subscriptions.Add(PlayerCallbacks.FRIEND_REQUEST_CANCELED, OnRequestsUpdate);
        subscriptions.Add(NotificationType.FRIEND_ADDED, OnFriendAdded);
        subscriptions.Add(NotificationType.FRIEND_LOGGED_IN, OnFriendLoggedIn);
        subscriptions.Add(NotificationType.FRIEND_LOGGED_OUT, OnFriendLoggedOut);
        subscriptions.Add(NotificationType.MONEY_RECEIVED, OnMoneyReceived);
        subscriptions.Add(NotificationType.JACKPOT_HIT, OnJackpotHit);
        subscriptions.Add(NotificationType.FRIEND_ACHIEVEMENT_UNLOCKED, OnAchievementUnlocked);
    }

    protected override void OnDestroyed() => subscriptions.Clear();

    private static Wording Words(string key, LParams values) => Localized.Later("notifications", key, values);

    private static Wording Words(string key, string? name) => Words(key, new LParams { ["name"] = name });

    /// <summary>
    /// Adding and withdrawing must use the same key, so both build it here from the other player's
    /// id: "42" gives "REQUEST_42".
    /// </summary>
    private static string RequestKey(string id) => "REQUEST_" + id;

    private static Action OpenProfile(string id) => () => ProfileWindow.ShowProfileWindow(id);

    /// <summary>
    /// The argument is the number of requests already settled but still in the count; with the
    /// default of 0 the badge shows the count unchanged.
    /// </summary>
    private static void CountRequests(int answered = 0) =>
        Notices.SetNotificationBadge(PlayerProfile.CountFriendRequests() - answered, MenuItems.Friends);
}
