/*
 * Drives the chips and VIP shops of a running client as a player would, and checks what their
 * windows show. xUnit builds the class anew for each test, so each has its own Shopper, which
 * opens windows, clicks, moves time on with Wait and records the client's requests in Sent.
 * InHouse reaches the casino's side, either to prepare the account or to reckon what the client
 * ought to show. The reload tests clear Sent once the window is open, so that they count just the
 * requests of the wait that follows.
 */
using client.lobby.chooser;
using client.shop.chips;
using client.shop.vip;
using client.ui.kit;
using core.api;
using core.models.players;
using core.state;
using core.state.shop;
using house.shop;

namespace tests.client.shop;

public sealed class PackageShopTests : IDisposable
{
    /// <summary>
    /// Planted by the charge answer below and looked for in the polls, which proves that the client
    /// asks about this payment and no other.
    /// </summary>
    private const string Transaction = "ABCDEFGHIJKLMNOPQRSTUVWXYZ0123";

    private readonly Shopper shopper = new();

    /// <summary>
    /// Searched afresh at each use, because a reload may replace the cards. The index follows the
    /// price, so Cards[1] is the package of 60,000.
    /// </summary>
    private static ChipsCard[] Cards =>
        [.. Shopper.Window<BuyChipsWindow>().ListParent.AllBelow<ChipsCard>()];

    [Fact]
    [Trait("Casino", "ours")]
    public void A_bonus_is_shown_bought_counted_up_and_gone()
    {
        var shop = shopper.Open<BuyChipsWindow>(WindowID.BuyChips);
        Assert.Equal(["EUR 0.99", "EUR 2.49", "EUR 4.99", "EUR 9.99", "EUR 19.99", "EUR 49.99"], Cards.Select(card => card.BuyButton.Text!.Text));
        Assert.Equal(("60,000", "90,000", Look.Token), (Cards[1].OldAmount.Text, Cards[1].Amount.Text, Cards[1].ExtraRibbon.Color));
        Assert.Equal(Look.Offer, Cards[2].ExtraRibbon.Color);
        var (token, offer) = (Cards[1].RibbonText.Text, Cards[2].RibbonText.Text);
        shopper.Wait(2);
        // The token's ribbon has to move within two seconds, while the offer's text has to stand
        // still.
        Assert.NotEqual(token, Cards[1].RibbonText.Text);
        Assert.Equal(offer, Cards[2].RibbonText.Text);
        Assert.Equal(3, shop.GetScrollPosition());

        // The other shop's list is none of its business.
        shopper.Client.Api.callM(MethodName.ListSubscriptionPackages, ["inapp_google", "HU"]);
        shopper.ClickIn("chip_60k");
        shopper.Click("PracticeBuy");
        shopper.Await(() => shop.SuccessPopup.Active);
        shopper.Wait(1);
        // The account goes from 100,000 to 190,000. Both ends are left out of the range, so a
        // counter that hasn't started or has already finished fails here.
        Assert.InRange(double.Parse(shop.SuccessBalanceText.Text), 100_001, 189_999);
        shopper.Wait(1.5);
        Assert.Equal("190,000", shop.SuccessBalanceText.Text);
        // The purchase used up the token, so the card is back to its plain amount, though another
        // bonus is still to be had.
        Assert.False(Cards[1].ExtraRibbon.Node.Active || Cards[1].OldAmount.Node.Active);
        Assert.Equal(1, shop.GetScrollPosition());
        Assert.True(BuyChipsWindow.IsBestBonusAvailableBonus);
        // Escape may close the popup but not the shop beneath it.
        shopper.Client.Eyes.Press(Key.Escape);
        Assert.Equal((false, shop), (shop.SuccessPopup.Active, WindowManager.Instance.CurrentWindow));
        Assert.Empty(shop.SuccessStackParent.Children);
        Assert.Empty(shopper.Errors);
    }

    [Fact]
    public void The_stacks_grow_from_card_to_card_and_always_lie_the_same_way()
    {
        var shop = shopper.Open<BuyChipsWindow>(WindowID.BuyChips);
        var places = Places();
        shop.ReloadWindow();
        shopper.Wait(1);
        // Equal places after a reload mean that any scatter in the stacks must be repeatable.
        Assert.Equal(places, Places());
        foreach (var chips in (int[][])[[24], [8, 24], [8, 16, 24], [1, 12, 16, 24], [1, 8, 12, 16, 20, 24]])
        {
            // However many cards there are, the last has 24 chips: two cards give 8 and 24, six
            // give 1, 8, 12, 16, 20 and 24.
            shop.Test(chips.Length);
            Assert.Equal(chips, Cards.Select(card => card.Image.Children.Count));
        }

        static Vector2[] Places() =>
            [.. Cards.SelectMany(card => card.Image.Children).Select(chip => chip.Rect.AnchoredPosition)];
    }

    [Fact]
    [Trait("Casino", "ours")]
    public void The_shop_reloads_once_when_a_bonus_runs_out()
    {
        // Ends within the wait below: the card of 20,000 shows 30,000 before and its plain amount
        // after.
        shopper.InHouse((casino, player) => player.Belongings.Tokens[0] = player.Belongings.Tokens[0] with { Until = casino.Now.AddSeconds(6) });
        shopper.Open<BuyChipsWindow>(WindowID.BuyChips);
        Assert.Equal("30,000", Cards[0].Amount.Text);
        shopper.Sent.Clear();
        shopper.Wait(15);
        Assert.Equal("20,000", Cards[0].Amount.Text);
        Assert.Single(shopper.Sent, "GET_DEPOSIT_BONUS");
    }

    [Fact]
    [Trait("Casino", "ours")]
    public void When_the_weeks_offer_changes_the_open_shop_shows_what_a_purchase_brings_now()
    {
        var monday = new DateTimeOffset(2026, 3, 2, 0, 0, 0, TimeSpan.Zero);
        // SetDate is given the distance from the clock's present time. This puts the clock eight
        // seconds before Monday midnight UTC, so the week changes during the wait.
        shopper.Client.Clock.SetDate(monday.AddSeconds(-8) - shopper.Client.Clock.GetUtcNow());
        shopper.Open<BuyChipsWindow>(WindowID.BuyChips);
        var before = Cards[2].Amount.Text;
        Assert.Matches("%, 1? *minute left|%, ", Cards[2].RibbonText.Text);
        shopper.Sent.Clear();
        shopper.Wait(15);
        // Reckoned by the house's own rule, so the test needs no fixed percentage and still finds
        // a card that disagrees with a purchase.
        var brings = shopper.InHouse((casino, player) => 125_000 + casino.Shop.Bonuses.On(player, Package.Find("chip_125k")!));
        Assert.Equal($"{brings:N0}", Cards[2].Amount.Text);
        Assert.NotEqual(before, Cards[2].Amount.Text);
        Assert.Single(shopper.Sent, "GET_DEPOSIT_BONUS");
    }

    [Fact]
    [Trait("Casino", "ours")]
    public void When_the_weeks_offer_changes_the_lobby_tells_of_the_next_one()
    {
        // Without tokens the week's offer is the bonus that the badge tells of.
        shopper.InHouse((casino, player) => player.Belongings.Tokens.RemoveAll(_ => true));
        var monday = new DateTimeOffset(2026, 3, 2, 0, 0, 0, TimeSpan.Zero);
        shopper.Client.Clock.SetDate(monday.AddSeconds(-8) - shopper.Client.Clock.GetUtcNow());
        shopper.Client.Api.callM(MethodName.ListPersonalDepositBonuses);
        shopper.Wait(3);
        var badge = Shopper.Window<GameChooserWindow>().BuyChipsBonus;
        var before = badge.Text;
        // About five seconds are left here, so a part of a minute counts as a whole one.
        Assert.EndsWith("1 minute left", before);
        shopper.Wait(10);
        // The first four characters hold the percentage. About five seconds into the new week, the
        // time left is again rounded up, to 7 days.
        Assert.NotEqual(before[..4], badge.Text[..4]);
        Assert.EndsWith("7 days left", badge.Text);
    }

    [Fact]
    public void Each_second_of_a_bonus_is_shown_for_a_second()
    {
        shopper.Wait(2);
        var shown = new List<int>();
        for (var i = 0; i < 900; i++)
        {
            shopper.Client.Clock.Advance(0.07);
            shown.Add(BuyChipsWindow.GetBestBonusSecsLeft);
        }
        // A second lasts 1 / 0.07 = 14.3 steps, hence 14 or 15 readings. The first and last
        // seconds are cut off by the sampling and don't count.
        Assert.All(shown.CountBy(second => second).Skip(1).SkipLast(1), second => Assert.InRange(second.Value, 14, 15));
    }

    [Fact]
    public void Several_ways_to_pay_get_a_tab_each()
    {
        Global.available_payment_providers.Add(PaymentProvider.PAYPAL);
        var shop = shopper.Open<BuyVIPWindow>(WindowID.BuyVIP);
        shopper.Click("PAYPAL");
        Assert.Equal("LIST_SUBS_PACKAGES|paypal|HU", shopper.Sent[^1]);
        Assert.True(shop.NoPackages.Active);
        shopper.Click("INAPP_GOOGLE");
        Assert.Equal(["7", "30", "90", "365"], shop.ListParent.AllBelow<VIPCard>().Select(card => card.Days.Text));
    }

    [Fact]
    public void A_payment_through_the_gateway_is_polled_until_it_ends_or_the_time_is_over()
    {
        var shop = shopper.Open<BuyChipsWindow>(WindowID.BuyChips);
        shopper.Do($$"""send {"__mod":"cashier","__cmd":"CA_MSG_OTP_CHARGE_CHIP_ACK","url":"","trid":"{{Transaction}}"}""");
        // A second charge with another id must not displace the first, as the count of polls
        // shows.
        Global.onChargeStart(new Record { ["provider"] = "PAYPAL", ["trid"] = "other" });
        WindowManager.Instance.ShowOtpPopup(shop.OnOtpClose, null);
        shop.CallOtpCompleted();
        shopper.Wait(83);
        Assert.Equal(20, Polls());
        // The client gives up somewhere between 83 and 90 seconds, not before.
        Assert.False(shopper.Client.Sees("payment", "OTP_UNSUCCESS"));
        shopper.Wait(7);
        Assert.True(shopper.Client.Sees("payment", "OTP_UNSUCCESS"));

        shop.CallOtpCompleted();
        shopper.Wait(3.5);
        shopper.Do("balance 120000");
        shopper.Do("""send {"__mod":"cashier","__cmd":"CA_MSG_GET_OTP_TXN_STATE_ACK","completed":"1","success":"1"}""");
        shopper.Wait(10);
        // The 23 include the first round's polls. Ten seconds after the completed answer there are
        // no more, so that answer ended the polling.
        Assert.Equal((23, "120,000", 120_000), (Polls(), shop.SuccessBalanceText.Text, Player.self.balance));
        Assert.True(shopper.Client.Sees("payment", "OTP_SUCCESS"));

        int Polls() => shopper.Sent.Count(request => request == "GET_OTP_TXN_STATE|" + Transaction);
    }

    [Fact]
    public void A_payment_by_the_telephone_bill_is_counted_up_or_its_refusal_told()
    {
        var shop = shopper.Open<BuyVIPWindow>(WindowID.BuyVIP);
        shop.OnDimocoRej(null);
        shopper.Reads("buychips", "DIMOCO_REJ");
        shopper.Do("vip 45");
        // The message is null, so the 45 days can't come from it and must be read from the
        // account.
        shop.OnDimocoComplete(null);
        shopper.Wait(3);
        Assert.Equal((true, "45"), (shop.SuccessPopup.Active, shop.SuccessDaysText.Text));
    }

    [Fact]
    public void A_brands_banner_takes_its_room_from_the_cards()
    {
        // Set before the window opens, since the height of the list is checked without a reload.
        ClientConfig.Current.ExtraChipsBannerEnabled = true;
        var shop = shopper.Open<BuyChipsWindow>(WindowID.BuyChips);
        Assert.True(shop.ExtraChipsMessage.ActiveInScene);
        Assert.Equal(Screen.Units.Y - 200, shop.MainScrollView.Rect.Height);
    }

    public void Dispose()
    {
        // Static, so it would outlive this test's window and let a later test start on the PayPal
        // tab.
        BuyChipsWindow.SelectedPaymentProvider = "inapp_google";
        shopper.Dispose();
    }
}
