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

    /// <summary>What to advertise; none without a bonus, or when its last second runs.</summary>
    public static ChipsBonusDisplay? GetBonusChipDisplay() =>
        GetBestBonusPercent == 0 || GetBestBonusSecsLeft < 1 ? null : cachedIsAvailableBonus ? displayNoToken : displayToken;

    private static void ValidateCache()
    {
        var now = CoreClock.Utc;
        if (nextCacheUpdate > now) return;
        nextCacheUpdate = now + period;
        var bonus = Player.self.getBestAvailableOrTokenBonus(Global.default_payment_provider);
        (cachedBestBonusPercent, cachedIsAvailableBonus, cachedBonusEnd) = (bonus?.bonus_perc ?? 0, bonus?.is_available == true, now);
        if (bonus == null) return;
        // A token was counted from the moment it came.
        var gone = bonus is { is_available: false, created: { } since } ? Math.Round((CoreClock.NowMs - CoreClock.Ms(since)) / 1000) : 0;
        cachedBonusEnd = now.AddSeconds(bonus.secs_left - gone);
    }
}
