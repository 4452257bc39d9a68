/*
 * Plays the server to a connected client and checks what cashier, adverts, gifts and point-shop
 * messages do to the static state in Player.self and Global. A test feeds text through
 * server.Says, either pipe-separated or as JSON built by Json, then looks at the state, at the
 * events recorded by an Events list and at the requests in server.Sent. Reading server.Sent also
 * empties it, so a later look shows just what was sent in between. An Events list has to exist
 * before the message whose events it should catch.
 */
using core.models.players;
using core.runtime;
using core.state;
using core.state.alerts;
using core.state.shop;

namespace tests.core.messages;

public class ShopMessageTests
{
    private readonly Connected server = new();
    private readonly Events shop = new(typeof(Global));

    /// <summary>
    /// With one provider on offer, entries for "otp" in the messages below stand for a way to pay
    /// that must be filtered out.
    /// </summary>
    public ShopMessageTests() => Global.RestrictAvailableProviderTo(PaymentProvider.INAPP_GOOGLE);

    /// <summary>
    /// The pending flag makes the first low balance ask for a refill by itself, and the refusal of
    /// that request stays silent. A refusal after that raises an alert.
    /// </summary>
    [Fact]
    public void A_low_balance_is_refilled_once_after_a_login_and_quietly()
    {
        var (self, alerts) = (Player.self, new Events(typeof(Alert)));
        self.pending_initial_balance_refill = true;
        Json("cashier", "GET_BALANCE_REFILL_PARAMS_ACK", "\"enabled\":\"1\",\"fillup\":\"1000\",\"max\":\"500\",\"time_period_mins\":\"60\"");
        // The parts add up to 100 + 50 + 0 = 150, below the max of 500, so the refill is
        // requested.
        server.Says("@cashier|CA_MSG_GET_BALANCE_ACK|100|50|0");
        Assert.Equal(["@cashier|REFILL_BALANCE"], server.Sent);
        // Though no alert is raised, the last field still starts the countdown. The range 89 to 90
        // allows for a second passing during the test.
        server.Says("@cashier|CA_MSG_REFILL_BALANCE_REJ|REFILL_QUOTA_EXCEEDED|60|90");
        Assert.InRange(self.refill_in_secs, 89, 90);
        Assert.Empty(alerts);

        // The automatic request has had its answer by now, so the same text reaches the player: 60
        // as the period in minutes and 90 as the seconds left.
        server.Says("@cashier|CA_MSG_REFILL_BALANCE_REJ|REFILL_QUOTA_EXCEEDED|60|90");
        Assert.Equal("""{"reason":"REFILL_QUOTA_EXCEEDED","balance_refill_time_period_mins":"60","secs_left":"90"}""",
            alerts.Data!.Nested("text_values")!.ToJson());
        // 400 + 50 + 50 gives a total of exactly 500, the max, and there the refill is off. The
        // countdown from the refusal must survive this balance update.
        Json("cashier", "GET_BALANCE_ACK", "\"main\":\"400\",\"game\":\"50\",\"tour_reg\":\"50\"");
        Assert.Equal((500d, false), (self.total_balance, self.refill_enabled));
        Assert.InRange(self.refill_in_secs, 89, 90);
        // The granted amount becomes the balance, and the countdown starts again from the 60
        // minute period, which is 3600 seconds.
        server.Says("@cashier|CA_MSG_REFILL_BALANCE_ACK|1000");
        Assert.Equal(1000, self.balance);
        Assert.InRange(self.refill_in_secs, 3599, 3600);
    }

    /// <summary>
    /// The second balance arrives while the request is still unanswered. One case stays low (150 in
    /// total) and the other is above the max (950); neither may send a second request.
    /// </summary>
    [Theory]
    [InlineData("100|50|0")]
    [InlineData("900|50|0")]
    public void A_refill_that_nobody_asked_for_is_asked_for_once_and_refused_in_silence(string secondBalance)
    {
        var alerts = new Events(typeof(Alert));
        Player.self.pending_initial_balance_refill = true;
        Json("cashier", "GET_BALANCE_REFILL_PARAMS_ACK", "\"enabled\":\"1\",\"fillup\":\"1000\",\"max\":\"500\",\"time_period_mins\":\"60\"");
        server.Says("@cashier|CA_MSG_GET_BALANCE_ACK|100|50|0");
        server.Says("@cashier|CA_MSG_GET_BALANCE_ACK|" + secondBalance);
        Assert.Equal(["@cashier|REFILL_BALANCE"], server.Sent);
        server.Says("@cashier|CA_MSG_REFILL_BALANCE_REJ|BALANCE_TOO_HIGH|1000|900");
        Assert.Empty(alerts);
        // The balance is low again, but the pending flag was used up by the first request. The
        // list was emptied by the look above, so an empty one proves that nothing new was sent.
        server.Says("@cashier|CA_MSG_GET_BALANCE_ACK|100|50|0");
        Assert.Empty(server.Sent);
    }

    /// <summary>
    /// In the second message 200 is readable but "x" is not a number and a third field is missing.
    /// The balance stays 100, so a message has to be checked whole before any of its values is
    /// stored.
    /// </summary>
    [Fact]
    public void A_broken_balance_changes_nothing()
    {
        server.Says("@cashier|CA_MSG_GET_BALANCE_ACK|100|50|7");
        server.Says("@cashier|CA_MSG_GET_BALANCE_ACK|200|x");
        Assert.Equal((100d, 50d, 7d), (Player.self.balance, Player.self.game_balance, Player.self.tour_balance));
    }

    [Fact]
    public void Deposit_bonuses_come_sorted_and_only_for_ways_to_pay_that_are_offered()
    {
        // Of these five tokens the one for "otp" must vanish, while "__ALL__" fits whatever is
        // offered. That token has no secs_left, which reads as 0.
        const string tokens = """
            "bonus_tokens":[
                {"provider":"inapp_google","type":"deposit","bonus_perc":"20","secs_left":"5"},
                {"provider":"__ALL__","type":"rnd_gift","bonus_perc":"90"},
                {"provider":"otp","type":"deposit","bonus_perc":"99"},
                {"provider":"inapp_google","type":"coupon","bonus_perc":"30","secs_left":"100"},
                {"provider":"inapp_google","type":"admin","bonus_perc":"30","secs_left":"500"}]
            """;
        // Set by hand so that the answer can be seen to release it.
        Global.bonus_token_req_lock = true;
        // The tiers come unsorted, and one provider entry has no tier list at all, which must not
        // spoil the rest of the message.
        Json("cashier", "LIST_PERSONAL_DEPOSIT_BONUSES_ACK", tokens + """
            ,"available_bonuses":[["otp",[]],["inapp_google"],["inapp_google",[
                {"bonus_perc":"10","bonus_hours":"48"},{"bonus_perc":"10","bonus_hours":"24"},{"bonus_perc":"5","bonus_hours":"72",
                "chip_hi":"100.5"}]]]
            """);
        // Tokens run from the highest percentage down, and at the same percentage the one with
        // more time left comes first: 30 with 500 seconds before 30 with 100.
        Assert.Equal([(90, 0u), (30, 500u), (30, 100u), (20, 5u)], Player.self.bonus_tokens.Select(token => (token.bonus_perc, token.secs_left)));
        // Tiers go the other way, from the lowest percentage up and then by fewer hours, so 10 for
        // 24 hours stands before 10 for 48.
        Assert.Equal([(5, 72), (10, 24), (10, 48)],
            Player.self.available_bonuses[PaymentProvider.INAPP_GOOGLE].Select(tier => (tier.bonus_perc, tier.bonus_hours)));
        Assert.False(Global.bonus_token_req_lock);

        // A token of an unknown type leaves the earlier list of four in place instead of emptying
        // it.
        Json("cashier", "LIST_PERSONAL_DEPOSIT_BONUSES_ACK",
            "\"bonus_tokens\":[{\"provider\":\"inapp_google\",\"type\":\"new kind\"}],\"available_bonuses\":[]");
        Assert.Equal(4, Player.self.bonus_tokens.Count);
    }

    /// <summary>
    /// The time left is the distance between the two times in the message, 24 hours or 86,400,000
    /// ms, counted from the device's own clock. The date on the testing machine therefore does not
    /// matter. The flag marks the store whose answer also sets the balance and asks for the bonuses
    /// again.
    /// </summary>
    [Theory]
    [InlineData("GOOGLE", false)]
    [InlineData("APPLE", true)]
    public void A_paid_subscription_runs_by_the_devices_clock(string store, bool all)
    {
        Json("cashier", store + "_IAP_RECEIPT_SUBS_ACK",
            "\"main_balance\":\"70\",\"subscribed\":\"1\",\"now\":\"2026-05-01 12:00:00\",\"subscription_end\":\"2026-05-02 12:00:00\"");
        Assert.InRange(Player.self.subs_left, 86_390_000, 86_400_000);
        Assert.Equal(all ? 70 : 0, Player.self.balance);
        Assert.Equal(all ? ["@cashier|GET_DEPOSIT_BONUS", "@cashier|LIST_PERSONAL_DEPOSIT_BONUSES"] : [], server.Sent);
    }

    /// <summary>
    /// The alert's provider matches the part of the command before _CHARGE_ in lower case, and its
    /// item follows from SUBS or CHIP. The message carries no fields of its own.
    /// </summary>
    [Theory]
    [InlineData("PAYPAL_CHARGE_SUBS_REJ", "paypal", "subscription")]
    [InlineData("MOBILPAY_SMS_CHARGE_CHIP_REJ", "mobilpay_sms", "chip")]
    [InlineData("NWS_CHARGE_SUBS_REJ", "nws", "subscription")]
    public void A_refused_payment_is_told(string command, string provider, string item)
    {
        var alerts = new Events(typeof(Alert));
        server.Says("@cashier|CA_MSG_" + command);
        Assert.Equal($$"""{"provider":"{{provider}}","item":"{{item}}"}""", alerts.Data!.Nested("text_values")!.ToJson());
    }

    [Fact]
    public void Countries_purchases_and_adverts_are_listed()
    {
        Json("cashier", "LIST_COUNTRIES_ACK", "\"countries\":[[\"1\",\"Hungary\",\"HU\"]]");
        // The second purchase has neither item nor chips and must not reach the list, which
        // Assert.Single below confirms.
        Json("cashier", "LIST_LAST_TXNS_ACK", """
            "txns":[{"provider":"inapp_google","ts":"2026-05-01","item":"chip","chips":"12.5"},{"provider":"nws","ts":"2026-05-01"}]
            """);
        // A popup goes to the startup list and a banner to the banner list. The third type must
        // land in neither.
        Json("ads", "LIST_ADS_ACK", "\"ads\":[{\"type\":\"popup\",\"name\":\"a\"},{\"type\":\"banner\",\"weight\":\"3\"},{\"type\":\"other\"}]");
        // Starting at -1 tells a callback that read 0 from one that did not run.
        var seen = -1;
        Callback.subscribe(typeof(Global), GlobalCallbacks.AD_VIEW, _ => seen = Global.ad_view_cnt_in_window);
        server.Says("@ads|CA_MSG_PLINTH_AD_VIEW_ACK|7|250|sum|4");

        Assert.Equal(("HU", "Hungary"), (Global.countries[0]["iso"], Global.countries[0]["name"]));
        Assert.Equal(12.5, Player.self.getLastTransaction("inapp_google", "chip")!.chips);
        Assert.Single(Player.self.last_transactions!);
        Assert.Equal(("a", 3), (Global.ads_at_startup.Single().name, Global.ads_banners.Single().weight));
        // The callback saw 0 and the field holds 4 afterwards, so listeners are told before the
        // new count is stored. Moving the store ahead of the event would change what they read.
        Assert.Equal((0, 4), (seen, Global.ad_view_cnt_in_window));
    }

    [Fact]
    public void A_special_gift_becomes_a_prize_to_deliver()
    {
        Json("rnd_gifts", "RANDOM_GIFT", """
            "gift":{"type":"spec","contact_id":"9","image_url":"i"},"player":{"hashed_id":"q","display_name":"Queen"},"desc":{"en_US":"A mug"}
            """);
        // The prize is announced before the gift itself, so a listener to QUEENS_GIFT already
        // finds it in the delivery list.
        Assert.Equal(["DELIVERY_ITEM_ADDED", "QUEENS_GIFT"], shop.Names);
        var prize = Global.delivery_list.Single();
        // The contact_id becomes the prize's id, and -1 is the price of something that was not
        // bought.
        Assert.Equal((9, -1, DeliveryItemType.RANDOM, "A mug"),
            (prize.id, prize.price, prize.type, Localization.getLocaleObjectValue(prize.description)));
        Assert.True(prize is { is_pending: true, is_filled: false }
            && shop[^1].data is QueensGift { name: "Queen", type: QueensGiftType.SPEC, amount: 0 });
    }

    /// <summary>
    /// A token for a provider that is not offered causes no event and no request. One that counts
    /// raises an event, sends two requests and sets bonus_req_lock; "__ALL__" counts too.
    /// </summary>
    [Fact]
    public void A_bonus_token_counts_only_for_a_way_to_pay_that_is_offered()
    {
        Json("rnd_gifts", "RANDOM_GIFT", "\"gift\":{\"type\":\"bonus_token\",\"deposit_providers\":[\"otp\"]},\"player\":{}");
        Assert.Empty(shop);
        Assert.Empty(server.Sent);
        Json("rnd_gifts", "RANDOM_GIFT", "\"gift\":{\"type\":\"bonus_token\",\"deposit_providers\":[\"inapp_google\"]},\"player\":{}");
        Assert.Equal(2, server.Sent.Length);
        Assert.True(Global.bonus_req_lock && shop.Count == 1);
        Json("rnd_gifts", "RANDOM_GIFT", "\"gift\":{\"type\":\"bonus_token\",\"deposit_providers\":[\"__ALL__\"]},\"player\":{}");
        Assert.Equal(2, shop.Count);
    }

    [Fact]
    public void Points_buy_what_the_shop_has_and_the_last_answer_sums_it_up()
    {
        Json("xp_gifts", "LIST_AVAILABLE_XP_GIFTS_ACK", """
            "xp":"1000","gifts":[{"name":"a","price":"10","date_added":"2026-05-01","tags":["x"]},{"name":"b","price":"10","date_added":"2026-05-01"}]
            """);
        // Both fit the points at hand, 10 + 10 out of 1000. Gift "b" has no tags, which does not
        // keep it out of the shop.
        Assert.True(Global.addXpGiftToCart("a") && Global.addXpGiftToCart("b"));
        // Two gifts in the cart mean two answers to wait for. The summary comes after the second,
        // even though that one is a refusal, and it holds what the accepted one brought.
        Global.buyXpGiftCart(server.Api);
        Json("xp_gifts", "BUY_XP_GIFT_ACK", "\"subscription_days\":\"7\",\"chips\":\"2000\"");
        server.Says("@xp_gifts|CA_MSG_BUY_XP_GIFT_REJ|x");
        Assert.Equal(["BONUS_SHOP_STOCK_LOADED", "DELIVERY_ITEM_ADDED", "DELIVERY_GIFTS_BOUGHT"], shop.Names);
        Assert.Equal("""{"chips":2000,"subs":7}""", shop.Data!.ToJson());
    }

    /// <summary>
    /// The address comes once for the whole list, while the note belongs to the single gift. The
    /// items need separate form_data, or the last note would overwrite the first.
    /// </summary>
    [Fact]
    public void Bought_prizes_share_the_address_and_keep_their_own_notes()
    {
        Json("xp_gifts", "LIST_MY_XP_GIFTS_ACK", """
            "address":{"name":"Wren","city":"Vác"},"my_gifts":[
                {"contact_id":"1","name":"mug","price":"5","is_pending":"1","ts":"2026-05-01","note":"n1"},
                {"contact_id":"2","name":"hat","is_filled":"1","ts":"2026-05-01","note":"n2"}]
            """);
        Assert.Equal([("mug", "Wren", "Vác", "n1"), ("hat", "Wren", "Vác", "n2")],
            Global.delivery_list.Select(item => (item.name, item.form_data.name, item.form_data.city, item.form_data.note)));
        // The hat is marked as filled and the mug is not, which leaves one.
        Assert.Equal(1, Global.delivery_unfilled_count);
    }

    /// <summary>
    /// The members are pasted in after a comma, so they must be valid JSON text with at least one
    /// member. The command is given without its CA_MSG_ prefix.
    /// </summary>
    private void Json(string manager, string command, string members) =>
        server.Says($$"""{"__mod":"{{manager}}","__cmd":"CA_MSG_{{command}}",{{members}}}""");
}
