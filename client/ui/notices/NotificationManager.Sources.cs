using core.models.players;
using core.state;
using core.state.alerts;
using core.state.shop;
using static client.ui.windows.WindowManager;

namespace client.ui.notices;

// The house's gifts and the places in its tournaments as notices.
public sealed partial class NotificationManager
{
    private const string QueenImageToken = "rewards/token", QueenImageChips = "rewards/chips", QueenImageSub = "rewards/vip";
    private const string QueenImageBonus = "rewards/points", TournamentPicture = "rewards/tournament";
    private const string RankKey = "tournament rank";

    /// <summary>Tells how the player stands in a tournament of the casino games. Only the latest place is shown, with the time left when it is read, and none is kept.</summary>
    public void ShowTournamentNotification(int place, double points, double pointsNeeded, int seconds)
    {
        Withdraw(RankKey);
        var end = Clock.RealNow + seconds;
        var words = new Wording(() => Localized.Get("notifications", place == 1 ? "TOUR_RANK_FIRST" : "TOUR_RANK", new LParams
        {
            ["place"] = place,
            ["points"] = points.MoneyFormat(false),
            ["next_points"] = pointsNeeded.MoneyFormat(false),
            ["time"] = end > Clock.RealNow ? TimeSpan.FromSeconds(Math.Round(end - Clock.RealNow)).DurationText() : "0",
        }));
        displayedNotifications.Enqueue(new Notification { Words = words, Icon1 = Assets.Picture(TournamentPicture), StackKey = RankKey });
    }

    /// <summary>Where the player stood is nothing beside the final place.</summary>
    public void OnCasinoTourEnded(Message message) => Withdraw(RankKey);

    /// <summary>The house was closed before the player's tournament was decided.</summary>
    public void OnEntryFeeBack(Message message)
    {
        var back = (Record)message.data!;
        var (chips, points) = (back.Number("chips", 0), back.Number("points", 0));
        if (chips > 0) Tell("TOUR_FEE_BACK");
        if (points > 0) Tell("TOUR_POINTS_BACK");
        if (chips == 0 && points == 0) Tell("TOUR_PLACE_GONE");

        void Tell(string key)
        {
            CountUnread();
            var fee = new LParams { ["chips"] = chips.MoneyFormat(), ["points"] = points.MoneyFormat() };
            Enqueue(new Notification { Words = Words(key, fee), Icon1 = Assets.Picture(TournamentPicture) });
        }
    }

    public void OnQueenGift(Message message)
    {
        var gift = QuorraObj.From<QueensNotification>(message.data);
        if (gift.type == QueensGiftType.SPEC)
        {
            FileCache.Instance.DownloadSprite(gift.image_url, prize => AnnounceGift(gift, new(() => gift.description?.Text() ?? ""), prize),
                error => Log.Error("Unable to download queen gift image! " + error));
            return;
        }
        var (what, picture) = Describe(gift.type, gift.amount);
        AnnounceGift(gift, what, picture);
    }

    /// <summary>Shows a gift that nobody got, for whoever works on the looks of a toast.</summary>
    [Given]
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
        subscriptions.Add(PlayerCallbacks.SELF_LOGGED_IN, OnLogin);
        subscriptions.Add(PlayerCallbacks.SELF_GONE, OnPlayerGone);
        subscriptions.Add(GlobalCallbacks.QUEENS_GIFT, OnQueenGift);
        subscriptions.Add(NotificationType.CASINO_TOUR_ENDED, OnCasinoTourEnded);
        subscriptions.Add(NotificationType.ENTRY_FEE_BACK, OnEntryFeeBack);
    }

    private static Wording Words(string key, LParams values) => Localized.Later("notifications", key, values);

    private static Wording Words(string key, string? name) => Words(key, new LParams { ["name"] = name });

    private static (Wording What, Sprite? Picture) Describe(QueensGiftType type, double amount)
    {
        return type switch
        {
            QueensGiftType.BONUS_TOKEN => Of("QUEEN_BONUS_TOKEN", amount, QueenImageToken),
            QueensGiftType.CHIP => Of("QUEEN_CHIPS", amount.WholeChips(), QueenImageChips),
            QueensGiftType.SUBS => Of("QUEEN_SUB", amount, QueenImageSub),
            QueensGiftType.XP => Of("QUEEN_XP", amount, QueenImageBonus),
            _ => ("", null),
        };

        static (Wording, Sprite?) Of(string key, object shown, string picture) =>
            (Words(key, new LParams { ["amount"] = shown }), Assets.Picture(picture));
    }

    private void CountUnread() =>
        SetBadge(MenuItems.Notifications, notificationBadges[(int)MenuItems.Notifications] + 1);

    private void AnnounceGift(QueensNotification gift, Wording what, Sprite? picture)
    {
        CountUnread();
        if (gift.id == Player.self.id) Ring();
        var who = Words(gift.id == Player.self.id ? "QUEEN_GIFT_YOU" : "QUEEN_GIFT_OTHER", gift.name);
        QueenNotification(gift.id, who, what, picture, gift.avatar_url);
    }
}
