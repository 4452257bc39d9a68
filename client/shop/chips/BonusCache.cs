using core.models.players;
using core.state;

namespace client.shop.chips;

/// <summary>
/// The best bonus on a purchase of chips. Banners ask in each frame, the player's
/// model is asked once a second.
/// </summary>
internal sealed class BonusCache
{
    private const double cacheUpdateSeconds = 1;

    private DateTime nextCacheUpdate, cachedBonusEnd;

    public int cachedBestBonusPercent { get; private set; }

    public bool cachedIsAvailableBonus { get; private set; }

    public int GetBestBonusSecsLeft => (int)(ValidateCache().cachedBonusEnd - CoreClock.Utc).TotalSeconds;

    /// <summary>
    /// What is left of a bonus: it runs down from the moment it came, and an offer by the hour stands.
    /// </summary>
    public static double SecsLeft(double secs_left, DateTime? created) => secs_left - Math.Round(SecsGone(created));

    /// <returns>Itself, up to date.</returns>
    public BonusCache ValidateCache()
    {
        var now = CoreClock.Utc;
        var next = now.AddSeconds(cacheUpdateSeconds);
        // A clock that was set back must not freeze the cache.
        if (nextCacheUpdate > now && nextCacheUpdate <= next) return this;
        nextCacheUpdate = next;
        var bonus = Player.self.getBestAvailableOrTokenBonus(Global.StringToPaymentProvider(BuyChipsWindow.SelectedPaymentProvider));
        cachedBestBonusPercent = bonus?.bonus_perc ?? 0;
        cachedIsAvailableBonus = bonus?.is_available == true;
        cachedBonusEnd = bonus == null
            ? now
            : now.AddSeconds(bonus.secs_left - SecsGone(bonus.created));
        return this;
    }

    private static double SecsGone(DateTime? created) =>
        created is { } since ? (CoreClock.NowMs - CoreClock.Ms(since)) / 1000 : 0;
}
