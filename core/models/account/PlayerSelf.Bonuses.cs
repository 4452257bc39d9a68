using core.state.shop;

namespace core.models.account;

// Which deposit bonus to offer beside a purchase: a personal token, the shop-wide
// bonus, or a provider's tier.
public sealed partial class PlayerSelf
{
    private static readonly Comparer<BonusToken> ByWorth = Comparer<BonusToken>.Create((a, b) =>
        a.bonus_perc != b.bonus_perc ? a.bonus_perc.CompareTo(b.bonus_perc) : a.secs_left.CompareTo(b.secs_left));

    /// <summary>The given provider, or every available one that has bonuses.</summary>
    public List<PaymentProvider> getProviderArr(PaymentProvider? provider) =>
        provider is { } one ? [one] : [.. available_bonuses.Keys.Where(key => Global.available_payment_providers?.Contains(key) == true)];

    [Given] public ProviderBonus? getBestAvailableBonus(PaymentProvider? provider) => BestTier(provider).Tier;

    /// <summary>Whom to pay for the bonus that <see cref="getBestAvailableBonus"/> chooses.</summary>
    [Given]
    public PaymentProvider? getBestAvailableBonusProvider(PaymentProvider? provider) =>
        BestTier(provider).Provider;

    /// <summary>The live token with the highest percentage, then the longest life.</summary>
    public BonusToken? getBestBonusToken(PaymentProvider? provider) =>
        Best(bonus_tokens.Where(token => provider == null || IsFor(token, provider)));

    public BestBonus? getBestAvailableOrTokenBonus(PaymentProvider? provider)
    {
        var (payTo, tier) = BestTier(provider);
        return Choose(getBestBonusToken(provider), tier, payTo);
    }

    /// <summary>The best bonus for a purchase of that many chips.</summary>
    public BestBonus? getBestAvailableOrTokenBonusByChipValue(string provider, double amount)
    {
        var payTo = Global.StringToPaymentProvider(provider);
        var token = Best(bonus_tokens.Where(token => IsFor(token, payTo) && token.chip_lo <= amount && amount <= token.chip_hi));
        var tier = payTo is { } known && available_bonuses.TryGetValue(known, out var tiers)
            ? tiers.FindLast(tier => StillRuns(tier) && tier.chip_lo <= amount && amount <= tier.chip_hi)
            : null;
        return Choose(token, tier, payTo);
    }

    // Tiers come in ascending order: once the held one reaches beyond the largest
    // purchase, no later one is of use.
    private (PaymentProvider? Provider, ProviderBonus? Tier) BestTier(PaymentProvider? provider)
    {
        (PaymentProvider? Provider, ProviderBonus? Tier) best = default;
        foreach (var candidate in getProviderArr(provider))
        {
            if (!available_bonuses.TryGetValue(candidate, out var tiers)) continue;
            foreach (var tier in tiers.Where(StillRuns))
                if (best.Tier == null || best.Tier.chip_hi <= Global.max_chip_amount && IsBetter(tier, best.Tier))
                    best = (candidate, tier);
        }
        return best;
    }

    private static bool IsBetter(ProviderBonus tier, ProviderBonus held) =>
        tier.bonus_perc != held.bonus_perc ? tier.bonus_perc > held.bonus_perc
        : tier.bonus_hours != held.bonus_hours ? tier.bonus_hours > held.bonus_hours
        : tier.priority < held.priority;

    // Of full ties the first in the list.
    private static BonusToken? Best(IEnumerable<BonusToken> tokens) =>
        tokens.Where(token => StillRuns(token.created, token.secs_left))
            .OrderByDescending(token => token, ByWorth).FirstOrDefault();

    private static bool StillRuns(DateTime created, double secs_left) => CoreClock.Ms(created) + secs_left * 1000 > CoreClock.NowMs;

    private static bool StillRuns(ProviderBonus tier) => tier.created is not { } since || StillRuns(since, tier.secs_left);

    private static bool IsFor(BonusToken token, PaymentProvider? provider) =>
        token.provider == PaymentProvider.ALL || token.provider == provider;

    private static BestBonus? Choose(BonusToken? token, ProviderBonus? tier, PaymentProvider? payTo)
    {
        var shopWide = Global.global_bonus_enabled ? Global.global_bonus : null;
        if (shopWide != null && !StillRuns(shopWide.created, shopWide.secs_left)) shopWide = null;
        if (token != null && (shopWide == null || token.bonus_perc >= shopWide.percent))
            return new BestBonus { created = token.created, provider = token.provider, bonus_perc = token.bonus_perc, secs_left = token.secs_left };
        if (shopWide != null)
            return new BestBonus { created = shopWide.created, bonus_perc = shopWide.percent, secs_left = shopWide.secs_left };
        return tier == null
            ? null
            : new BestBonus
            {
                created = tier.created,
                provider = payTo,
                is_available = true,
                bonus_perc = tier.bonus_perc,
                secs_left = tier.created == null ? tier.bonus_hours * 3600.0 : tier.secs_left,
            };
    }
}
