/*
 * Keeps the deposit bonuses up to date. Calling ask requests both kinds in one batch, and each
 * answer is handled apart: global fills the shared bonus in Global, while personal fills the
 * player's tokens and provider offers and then raises one change event. Each answer also releases
 * its own request lock.
 */
using core.models.account;
using core.models.players;
using core.state.shop;
using static core.net.DataFormats;

namespace core.messages.shop;

/// <summary>Extra chips on a purchase: for everybody, for this account, or with one payment provider.</summary>
internal static class DepositBonuses
{
    public static readonly CommandTable Commands = new()
    {
        { "CA_MSG_GET_DEPOSIT_BONUS_ACK", JSON, global },
        { "CA_MSG_LIST_PERSONAL_DEPOSIT_BONUSES_ACK", JSON, personal },
    };

    /// <summary>Asks for both kinds anew, when a purchase or a gift may have changed them.</summary>
    public static void ask(API api) =>
        api.callMBatch([[MethodName.GetDepositBonus], [MethodName.ListPersonalDepositBonuses]]);

    private static void global(InboundMessage msg)
    {
        // Released before the message is read, so an answer that can't be read doesn't leave the
        // lock closed.
        Global.bonus_req_lock = false;
        Global.global_bonus_enabled = msg.Json.Flag("bonus_active");
        Global.global_bonus = new GlobalBonus
        {
            created = CoreClock.Local,
            secs_left = msg.Json.Integer("secs_left", 0),
            percent = msg.Json.Integer("bonus_perc", 0),
        };
    }

    private static void personal(InboundMessage msg)
    {
        Global.bonus_token_req_lock = false;
        // Highest percentage first, and among equals the one with the most time left: 50% with 100
        // seconds comes before 50% with 10, and both before 20%. Entries for which token gives
        // null drop out.
        var tokens = msg.Json.Entries("bonus_tokens").Select(token).OfType<BonusToken>()
            .OrderByDescending(token => token.bonus_perc).ThenByDescending(token => token.secs_left).ToList();
        var offers = new SortedDictionary<PaymentProvider, List<ProviderBonus>>();
        // Each row holds a provider's name and its list of tiers. Rows of another shape, or for a
        // provider not offered here, are skipped, and a second row for the same provider replaces
        // the first. Tiers run from the lowest percentage up, then by hours.
        foreach (var entry in msg.Json.Rows("available_bonuses"))
            if (available(entry.Cell(0)) is { } provider
                && entry.ElementAtOrDefault(1) is IReadOnlyList<object?> tiers)
                offers[provider] = [.. tiers.OfType<Record>().Select(tier => offer(tier, provider)).OrderBy(tier => tier.bonus_perc)
                    .ThenBy(tier => tier.bonus_hours)];

        // Set only once both collections are complete, so an unknown token type, which throws,
        // leaves the player's former bonuses as they were.
        Player.self.bonus_tokens = tokens;
        Player.self.available_bonuses = offers;
        Player.onSelfDepositBonusChange();
    }

    /// <summary>The way to pay of that name, if it is offered here; ALL stands for any.</summary>
    internal static PaymentProvider? available(string? name) => Global.StringToPaymentProvider(name) is { } provider
        && (provider == PaymentProvider.ALL || Global.available_payment_providers.Contains(provider)) ? provider : null;

    /// <summary>
    /// The provider is checked first, so a token that can't be used here is dropped before its type
    /// is looked at. A negative secs_left wraps round: -1 becomes 4294967295, which sorts as the
    /// longest time.
    /// </summary>
    private static BonusToken? token(Record entry) => available(entry.Text("provider")) is not { } provider
        ? null
        : new BonusToken
        {
            created = CoreClock.Local,
            provider = provider,
            type = Enums.FromTag<BonusTokenType>(entry.Text("type", "").ToUpperInvariant()) ?? throw new FormatException("Unknown type of bonus"),
            bonus_perc = entry.Integer("bonus_perc", 0),
            bonus_base_perc = entry.Integer("bonus_base_perc", 0),
            bonus_extra_perc = entry.Integer("bonus_extra_perc", 0),
            bonus_hours = entry.Integer("bonus_hours", 0),
            secs_left = unchecked((uint)entry.Integer("secs_left", 0)),
            chip_lo = entry.Number("chip_lo", 0),
            chip_hi = entry.Number("chip_hi", 0),
        };

    /// <summary>
    /// A tier without secs_left gets no created time, which tells it from one sent with 0, since
    /// secs_left is 0 in both.
    /// </summary>
    private static ProviderBonus offer(Record tier, PaymentProvider provider) => new()
    {
        bonus_perc = tier.Integer("bonus_perc", 0),
        bonus_hours = tier.Integer("bonus_hours", 0),
        created = tier.Integer("secs_left") == null ? null : CoreClock.Local,
        secs_left = tier.Integer("secs_left", 0),
        priority = provider == PaymentProvider.OTP ? -1 : 0,
        chip_lo = tier.Number("chip_lo", 0),
        chip_hi = tier.Number("chip_hi", 0),
    };
}
