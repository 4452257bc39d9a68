using client.shell.utils;
using core.models.players;
using core.state;

namespace client.shop;

/// <summary>The best bonus on a purchase of chips. Banners ask in each frame, the player's model is asked once a second.</summary>
public static class BonusCache
{
    private static readonly TimeSpan period = TimeSpan.FromSeconds(1);
    private static readonly ChipsBonusDisplay displayNoToken = new ChipsBonusNoToken(), displayToken = new ChipsBonusToken();

    private static DateTime nextCacheUpdate, cachedBonusEnd;
    private static int cachedBestBonusPercent;
    private static bool cachedIsAvailableBonus;

    public static int GetBestBonusPercent
    {
        get
        {
            ValidateCache();
            return cachedBestBonusPercent;
        }
    }

    public static int GetBestBonusSecsLeft
    {
        get
        {
            ValidateCache();
            return (int)(cachedBonusEnd - CoreClock.Utc).TotalSeconds;
        }
    }

    /// <summary>The best bonus is one for everybody, not the player's own.</summary>
    public static bool IsBestBonusAvailableBonus
    {
        get
        {
            ValidateCache();
            return cachedIsAvailableBonus;
        }
    }

    public static string RemainingTimeString() => Localized.Get("notifications", "CHIP_BONUS",
        new LParams { ["bonus"] = GetBestBonusPercent, ["time"] = StringUtils.GetTimeLeftFor(GetBestBonusSecsLeft, true) });

    /// <summary>What is left of a bonus: a token runs down from the moment it came, an offer for everybody stands.</summary>
    public static double SecsLeft(double secs_left, bool is_available, DateTime? created) =>
        !is_available && created is { } since ? secs_left - Math.Round((CoreClock.NowMs - CoreClock.Ms(since)) / 1000) : secs_left;

    /// <summary>What to advertise; none without a bonus, or when its last second runs.</summary>
    public static ChipsBonusDisplay? GetBonusChipDisplay() =>
        GetBestBonusPercent == 0 || GetBestBonusSecsLeft < 1 ? null : cachedIsAvailableBonus ? displayNoToken : displayToken;

    private static void ValidateCache()
    {
        var now = CoreClock.Utc;
        // A clock that was set back must not freeze the cache.
        if (nextCacheUpdate > now && nextCacheUpdate <= now + period) return;
        nextCacheUpdate = now + period;
        var bonus = Player.self.getBestAvailableOrTokenBonus(Global.StringToPaymentProvider(chips.BuyChipsWindow.SelectedPaymentProvider));
        cachedBestBonusPercent = bonus?.bonus_perc ?? 0;
        cachedIsAvailableBonus = bonus?.is_available == true;
        cachedBonusEnd = bonus == null ? now : now.AddSeconds(SecsLeft(bonus.secs_left, bonus.is_available, bonus.created));
    }
}
