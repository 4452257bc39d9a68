using core.models.account;
using core.models.players;
using core.runtime;
using core.state;
using core.state.shop;

namespace tests.core.models;

public class PlayerSelfTests : CoreTest
{
    private static PlayerSelf self => Player.self;

    [Fact]
    public void The_next_free_refill_is_counted_down()
    {
        Assert.Equal((0, 0, ""), (self.refill_elapsed_secs, self.refill_in_secs, self.refill_in));
        self.last_refill_date = CoreClock.Local;
        self.refill_period_mins = 1;
        Clock.Advance(1.5);
        Assert.Equal((1, 59, "00:59"), (self.refill_elapsed_secs, self.refill_in_secs, self.refill_in));
        Clock.Advance(60);
        Assert.Equal((0, ""), (self.refill_in_secs, self.refill_in));
    }

    [Fact]
    public void A_subscription_counts_only_while_it_is_active()
    {
        self.subs_exp = CoreClock.Local.AddHours(1);
        Assert.Equal(0, self.subs_left);
        self.subs_active = true;
        Assert.Equal(3_600_000, self.subs_left);
        Clock.Advance(7200);
        Assert.Equal(0, self.subs_left);
    }

    [Fact]
    public void Dates_of_the_device_are_read_in_its_own_time_zone()
    {
        Clock.Zone = TimeZoneInfo.CreateCustomTimeZone("east", TimeSpan.FromHours(2), null, null);
        self.subs_active = true;
        self.subs_exp = CoreClock.Local.AddHours(1);
        Assert.Equal(3_600_000, self.subs_left);
    }

    [Fact]
    public void A_reset_keeps_the_refill_terms_only_after_a_reconnect()
    {
        self.refill_max = 500;
        self.missing_login_providers = ["x"];
        self.contact = new ContactForm();
        self.balance = 10;
        self.reset(true);
        Assert.Equal((0, 500, 1, ""), (self.balance, self.refill_max, self.missing_login_providers.Count, self.id));
        self.reset(false);
        Assert.Equal((0, 0), (self.refill_max, self.missing_login_providers.Count));
        Assert.NotNull(self.contact);
        self.forgetPreviousAccount();
        Assert.Null(self.contact);
    }

    [Fact]
    public void Gifts_are_sorted_from_the_newest()
    {
        self.gifts = [new Gift { name = "rose", when = "2026-01-01" }, new Gift { name = "car", when = "2026-02-01" },
            new Gift { name = "rose", when = "2026-01-15" }];
        Assert.Equal((1, 0, -1), (self.getSortedGiftIdxByName("rose"), self.getSortedGiftIdxByName("car"), self.getSortedGiftIdxByName("cat")));
        Assert.Equal("2026-01-01", self.gifts[0].when);
    }

    [Fact]
    public void The_last_purchase_is_looked_up_by_provider_and_item()
    {
        Assert.Null(self.getLastTransaction("inapp_google", "chips"));
        self.last_transactions =
            new() { [PaymentProvider.ALL] = [new Transaction { item = "chips", chips = 5 }, new Transaction { item = "chips", chips = 9 }] };
        Assert.Equal(5, self.getLastTransaction("__ALL__", "chips")?.chips);
        Assert.Null(self.getLastTransaction("inapp_google", "chips"));
        Assert.Null(self.getLastTransaction("nobody", "chips"));
    }

    [Theory]
    [InlineData(10000, 30)]
    [InlineData(3000, 20)]
    public void A_tier_beyond_the_largest_purchase_ends_the_search(double largest, int percent)
    {
        Global.max_chip_amount = largest;
        self.available_bonuses[PaymentProvider.INAPP_GOOGLE] = [Tier(10, 0, 999), Tier(20, 1000, 4999), Tier(30, 5000, 1e9)];
        Assert.Equal(percent, self.getBestAvailableBonus(PaymentProvider.INAPP_GOOGLE)?.bonus_perc);
    }

    [Fact]
    public void Of_equal_tiers_the_longer_then_the_preferred_provider_wins()
    {
        Global.max_chip_amount = 1e9;
        Global.available_payment_providers = [PaymentProvider.PAYPAL, PaymentProvider.OTP];
        self.available_bonuses[PaymentProvider.PAYPAL] = [Tier(20, 0, 100, 24), Tier(20, 0, 100, 48)];
        self.available_bonuses[PaymentProvider.OTP] = [Tier(20, 0, 100, 48, -1)];
        self.available_bonuses[PaymentProvider.ZONG] = [Tier(90, 0, 100)];
        Assert.Equal(PaymentProvider.OTP, self.getBestAvailableBonusProvider(null));
        Assert.Equal(48, self.getBestAvailableBonus(PaymentProvider.PAYPAL)?.bonus_hours);

        var offer = self.getBestAvailableOrTokenBonus(null)!;
        Assert.Equal((PaymentProvider.OTP, true, 48 * 3600.0, null), (offer.provider, offer.is_available, offer.secs_left, offer.created));
    }

    [Theory]
    [InlineData(25, PaymentProvider.PAYPAL)]
    [InlineData(20, null)]
    public void A_token_as_good_as_the_shops_bonus_is_offered_before_it(int percent, PaymentProvider? provider)
    {
        Global.global_bonus_enabled = true;
        Global.global_bonus = new GlobalBonus { percent = 25, secs_left = 60, created = CoreClock.Local };
        self.bonus_tokens = [Token(90, PaymentProvider.PAYPAL, -1), Token(percent, PaymentProvider.PAYPAL, 60)];
        var offer = self.getBestAvailableOrTokenBonus(null)!;
        Assert.Equal((25, provider, false), (offer.bonus_perc, offer.provider, offer.is_available));
    }

    [Fact]
    public void A_purchase_gets_the_best_bonus_for_its_size()
    {
        self.bonus_tokens = [Token(50, PaymentProvider.OTP, 60), Token(30, PaymentProvider.ALL, 60)];
        self.available_bonuses[PaymentProvider.PAYPAL] = [Tier(10, 0, 5000), Tier(15, 500, 5000)];
        Assert.Equal((30, false), Offer("paypal", 1000));
        Assert.Equal((15, true), Offer("paypal", 1001));
        Assert.Null(self.getBestAvailableOrTokenBonusByChipValue("nobody", 1001));

        Global.global_bonus_enabled = true;
        Global.global_bonus = new GlobalBonus { percent = 40, secs_left = 60, created = CoreClock.Local };
        Assert.Equal((40, false), Offer("paypal", 1000));

        Clock.Advance(60);
        Assert.Equal((15, true), Offer("paypal", 1000));
    }

    private (int, bool) Offer(string provider, double amount) =>
        self.getBestAvailableOrTokenBonusByChipValue(provider, amount) is { } offer ? (offer.bonus_perc, offer.is_available) : default;

    private static ProviderBonus Tier(int percent, double from, double to, int hours = 24,
        int priority = 0) =>
        new() { bonus_perc = percent, bonus_hours = hours, chip_lo = from, chip_hi = to, priority = priority };

    // One with -1 second left has run out long ago.
    private static BonusToken Token(int percent, PaymentProvider provider, int secs_left) => new()
    {
        bonus_perc = percent,
        provider = provider,
        created = CoreClock.Local.AddSeconds(Math.Min(secs_left, 0)),
        secs_left = (uint)Math.Max(secs_left, 0),
        chip_lo = 0,
        chip_hi = 1000,
    };
}
