/*
 * Breaks a purchase off at different points and checks that client and house agree in the end. A
 * purchase runs from the click through the store's question to a receipt, which the client sends
 * to the house and keeps pending until it is answered. The helpers at the end stage this: BuyUpTo
 * stops at a chosen step, BuyUnanswered and BuyInVain leave a receipt without an answer, and
 * AnswerLate supplies one. AssertSettled then compares balance, receipt and number of orders. The
 * store and the player are reached through statics, so they are those of the client now running.
 */
using client.platform;
using client.platform.store;
using client.shop.chips;
using client.shop.purchases;
using client.shop.vip;
using client.ui.notices;
using core.models.players;

namespace tests.client.shop;

/// <summary>A purchase is never lost, and never credited twice.</summary>
public class PurchaseTests
{
    // The package with a newcomer's bonus, on top of what the account had.
    internal const string Package = "chip_60k";
    /// <summary>
    /// The 90,000 are the package's 60,000 and a bonus of half as much. AssertSettled also tells by
    /// After whether an order must exist.
    /// </summary>
    private const int Before = 100_000, After = Before + 90_000;

    /// <summary>
    /// Where a purchase is interrupted: the store's question is open, it has just been accepted,
    /// the receipt is there but can't get out, the house has booked it unheard, or the client knows
    /// of it. Steps turns each value into a test case, so a new one needs its branch in BuyUpTo.
    /// </summary>
    public enum Step { Asked, Agreed, Signed, Credited, Confirmed }

    public static TheoryData<Step> Steps => [.. Enum.GetValues<Step>()];

    /// <summary>
    /// The store's product carries its receipt until the purchase is finished, so a receipt here
    /// means unfinished business.
    /// </summary>
    private static bool IsPending => ShopServices.Current.Store.Find(Package)!.Receipt != null;

    [Theory]
    [MemberData(nameof(Steps))]
    public void A_game_that_is_killed_has_the_chips_once_at_the_next_login(Step step)
    {
        Dictionary<string, byte[]> disk = [];
        using (var first = new Shopper(disk: disk))
        {
            BuyUpTo(first, step);
            // Taken while the first client still runs, so the next one gets just what was stored
            // by then and nothing that an orderly end might add.
            disk = first.Client.Disk();
        }
        using var next = new Shopper(disk: disk);
        // Who was only asked has bought nothing.
        AssertSettled(next, step == Step.Asked ? Before : After);
    }

    [Theory]
    [MemberData(nameof(Steps))]
    public void A_connection_that_is_cut_has_the_chips_once_when_it_is_back(Step step)
    {
        using var shopper = new Shopper();
        BuyUpTo(shopper, step);
        shopper.Client.Proxy.Cut();
        // BuyUpTo leaves the proxy dead at Signed, and the client could not come back through it.
        shopper.Client.Proxy.IsDead = false;
        shopper.Await(() => ConnectionManager.Instance.Status == ConnectionManager.ReconnectStatus.Reconnecting);
        // The question outlives the cut, and saying yes while offline must count too. That is why
        // this test expects After for every step, unlike the one above.
        if (step == Step.Asked) Agree(shopper);
        // Right after agreeing there is neither receipt nor credit, and the next wait would take
        // that for a finished purchase. So the purchase must first be seen under way or done.
        shopper.Await(() => IsPending || step == Step.Confirmed || Player.self.balance == After);
        shopper.Client.Until(() => !IsPending && ConnectionManager.Instance.Status != ConnectionManager.ReconnectStatus.Reconnecting);
        AssertSettled(shopper, After);

        // The shop sells again.
        while (WindowManager.Instance.Popups.MessageBoxObject.IsLive) WindowManager.Instance.ClosePopup();
        shopper.Open<BuyChipsWindow>(WindowID.BuyChips);
        shopper.ClickIn(Package);
        Assert.NotNull(shopper.Client.Eyes.TryFind("PracticeBuy"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Days_that_were_credited_while_the_answer_was_lost_are_told_after_the_return(bool leavesShop)
    {
        using var shopper = new Shopper();
        var shop = shopper.Open<BuyVIPWindow>(WindowID.BuyVIP);
        shopper.ClickIn("vip_7");
        // Set once the question is open: the receipt still gets to the house, but the client
        // doesn't hear that it was credited.
        shopper.Client.Proxy.LosesAnswers = true;
        Agree(shopper);
        // The order in the house's books proves the credit before the connection is cut.
        shopper.Await(() => shopper.InHouse((_, player) => player.Belongings.Orders.Count) == 1);
        if (leavesShop) WindowManager.Instance.Back();
        shopper.Client.Proxy.Cut();
        shopper.Client.Proxy.LosesAnswers = false;
        shopper.Client.ComeBack();
        shopper.Wait(8);
        // Whoever is still in the shop gets the popup, with the account's total of 37 days rather
        // than the 7 bought. Whoever has left gets a notice instead.
        Assert.Equal(!leavesShop, shop.SuccessPopup.Active);
        if (leavesShop) Assert.Single(NotificationManager.Instance.GetAllNotifications(), notice => notice.Text == Localized.Get("payment", "ARRIVED"));
        else Assert.Equal("37", shop.SuccessDaysText.Text);
        // However the client learnt of the credit, the house must not have booked a second order.
        Assert.Equal(1, shopper.InHouse((_, player) => player.Belongings.Orders.Count));
    }

    [Fact]
    public void Every_end_of_a_purchase_frees_the_buttons()
    {
        using var shopper = new Shopper();
        var shop = shopper.Open<BuyChipsWindow>(WindowID.BuyChips);
        shopper.ClickIn(Package);
        shopper.Click("PracticeCancel");
        // Cancelling is the player's own choice and brings no message, whereas a declined payment
        // gives its reason.
        Assert.False(WindowManager.Instance.HasPopup);

        shopper.ClickIn(Package);
        shopper.Click("PracticeDecline");
        shopper.Reads("payment", "PURCHASE_FAILED", new LParams { ["reason"] = Localized.Get("payment", "REASON_PAYMENTDECLINED") });

        // A refusal that says nothing about the receipt leaves it pending; the next
        // click sends it again, and buys no second one.
        shopper.Do("reject GOOGLE_IAP_RECEIPT_CHIP BUSY");
        shopper.ClickIn(Package);
        Agree(shopper);
        shopper.Await(() => shopper.Client.Sees("payment", "PURCHASE_POSTPONED"));
        shopper.Reads("payment", "PURCHASE_POSTPONED");
        // A refusal holds for one request, so it is ordered again for the second sending. The
        // third goes through without anything being lifted.
        shopper.Do("reject GOOGLE_IAP_RECEIPT_CHIP BUSY");
        shopper.ClickIn(Package);
        shopper.Reads("payment", "PURCHASE_POSTPONED");
        var receipt = ShopServices.Current.Store.Find(Package)!.Receipt!;
        // The pending purchase has to survive on disk, but its receipt must not be readable there
        // as plain text.
        Assert.DoesNotContain(shopper.Client.Disk().Values, file => System.Text.Encoding.UTF8.GetString(file).Contains(receipt));
        shopper.Sent.Clear();
        // Invoked twice with no frame between, like a double click. The kept receipt must go out
        // just once.
        var buy = shopper.Client.Eyes.Find(Package).Below<Button>()!.Clicked;
        buy.Invoke();
        buy.Invoke();
        AssertSettled(shopper, After);
        Assert.Single(shopper.Sent, request => request.StartsWith("GOOGLE_IAP_RECEIPT_CHIP"));
        Assert.DoesNotContain(shopper.Client.Lines, line => line.Contains(receipt));

        // A receipt that the house has not signed.
        shop.HideSuccessPayment();
        // With another key in the house, a receipt that was good a moment ago no longer passes the
        // check.
        shopper.InHouse((casino, _) => casino.Shop.Orders.Key = [1]);
        shopper.Wait(1.5);
        shopper.ClickIn(Package);
        shopper.Click("PracticeCancel");
        // Handed over directly, as if the store had delivered the old receipt again. The copy made
        // by the with expression leaves the store's own product as it is.
        StoreController.Instance.ProcessPurchase(ShopServices.Current.Store.Find(Package)! with { Receipt = receipt });
        shopper.Client.Pass(0);
        shopper.Reads("payment", "PURCHASE_FAILED", new LParams { ["reason"] = Localized.Get("payment", "INVALID_RECEIPT") });

        // No answer at all.
        shopper.ClickIn(Package);
        // The house falls silent after the question is shown, so the receipt is made but gets no
        // answer, and the shop has to give up by itself.
        shopper.Client.Proxy.IsDead = true;
        Agree(shopper);
        shopper.Await(() => IsPending);
        shopper.Wait(11);
        shopper.Reads("payment", "PURCHASE_POSTPONED");
    }

    [Fact]
    public void The_good_news_stay_though_the_new_list_of_packages_does_not_come()
    {
        using var shopper = new Shopper();
        var shop = shopper.Open<BuyChipsWindow>(WindowID.BuyChips);
        shopper.ClickIn(Package);
        Agree(shopper);
        shopper.Await(() => shop.SuccessPopup.Active);
        // The chips are credited by now, so what goes unanswered is what the shop asks for
        // afterwards. Eleven seconds outlast its patience, yet no error may cover or close the
        // popup.
        shopper.Client.Proxy.IsDead = true;
        shopper.Wait(11);
        Assert.Equal((WindowID.BuyChips, true, false), (Shopper.Current, shop.SuccessPopup.Active, WindowManager.Instance.HasPopup));
    }

    [Fact]
    public void A_late_outcome_goes_to_the_shop_that_bought_and_wakes_no_hidden_window()
    {
        using var shopper = new Shopper();
        shopper.Open<BuyChipsWindow>(WindowID.BuyChips);
        shopper.Do("reject GOOGLE_IAP_RECEIPT_CHIP BUSY");
        shopper.ClickIn(Package);
        Agree(shopper);
        shopper.Await(() => shopper.Client.Sees("payment", "PURCHASE_POSTPONED"));
        shopper.Reads("payment", "PURCHASE_POSTPONED");

        // The chips purchase is still pending when the player moves on to the other shop.
        var vip = shopper.Open<BuyVIPWindow>(WindowID.BuyVIP);
        shopper.ClickIn("vip_7");
        Agree(shopper);
        shopper.Await(() => vip.SuccessPopup.Active);
        shopper.Sent.Clear();
        // Called by hand to have the pending chips receipt sent again while the VIP shop is open.
        StoreController.Instance.onLogin(null);
        shopper.Wait(12);
        // The chips arrive, but the VIP popup keeps its own 37 days. A request for chip packages
        // would show that the hidden window had woken up.
        Assert.Equal(("37", After), (vip.SuccessDaysText.Text, Player.self.balance));
        Assert.DoesNotContain(shopper.Sent, request => request.StartsWith("LIST_CHIP_PACKAGES"));
        Assert.Empty(shopper.Errors);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_answer_after_the_shop_has_given_up_is_told_wherever_the_player_is(bool leavesShop)
    {
        using var shopper = new Shopper();
        var shop = shopper.Open<BuyChipsWindow>(WindowID.BuyChips);
        BuyInVain(shopper);
        if (leavesShop) WindowManager.Instance.Back();
        // By now the shop has told the player that the purchase is postponed, and no request is
        // waiting for this answer.
        AnswerLate(shopper);
        shopper.Wait(3);
        Assert.Equal((After, false, !leavesShop), (Player.self.balance, IsPending, shop.SuccessPopup.Active));
        Assert.Equal(leavesShop, NotificationManager.Instance.GetAllNotifications().Any(notice => notice.Text == Localized.Get("payment", "ARRIVED")));
    }

    [Fact]
    public void A_late_answer_ends_its_own_purchase_only()
    {
        using var shopper = new Shopper();
        var shop = shopper.Open<BuyChipsWindow>(WindowID.BuyChips);
        BuyInVain(shopper);
        // Opens the question for another package, so the late answer for the first arrives in the
        // middle of a second purchase.
        shopper.ClickIn("chip_20k");
        AnswerLate(shopper);
        // The buttons stay locked because the second purchase is still open. Had the late answer
        // ended it, they would be free.
        Assert.All(shop.ListParent.AllBelow<ChipsCard>(), card => Assert.False(card.BuyButton.Interactable));
        shopper.Click("PracticeCancel");
        shopper.Wait(3);
        shop.HideSuccessPayment();

        // The next click buys anew. Its receipt is sent twice, and the second answer is none for the purchase after it.
        BuyInVain(shopper);
        // The next click sends the kept receipt again, and that must go unheard too, so that one
        // purchase has two answers to come.
        shopper.Do("ignore GOOGLE_IAP_RECEIPT_CHIP");
        shopper.ClickIn(Package);
        AnswerLate(shopper);
        Assert.False(IsPending);
        shop.HideSuccessPayment();
        shopper.Wait(1);
        BuyUnanswered(shopper);
        // Plays the second answer to the purchase before. Nothing was redeemed, so it carries an
        // unchanged balance, and the new receipt must stay pending.
        Acknowledge(shopper);
        Assert.True(IsPending);
        AnswerLate(shopper);
        Assert.False(IsPending);
    }

    [Fact]
    public void A_late_answer_counts_though_something_else_was_bought_meanwhile()
    {
        using var shopper = new Shopper();
        var shop = shopper.Open<BuyChipsWindow>(WindowID.BuyChips);
        BuyInVain(shopper);
        shopper.ClickIn("chip_20k");
        Agree(shopper);
        shopper.Await(() => shop.SuccessPopup.Active);
        // The popup belongs to the smaller package, whose success must not clear the receipt of
        // the first.
        Assert.True(IsPending);
        AnswerLate(shopper);
        Assert.False(IsPending);
    }

    [Fact]
    public void The_words_that_a_purchase_will_be_added_go_as_soon_as_it_is()
    {
        using var shopper = new Shopper();
        shopper.Open<BuyChipsWindow>(WindowID.BuyChips);
        BuyUnanswered(shopper);
        shopper.Wait(11);
        // Just looked for and left open, unlike in BuyInVain, so that below it must be the answer
        // that takes the message away.
        Assert.True(shopper.Client.Sees("payment", "PURCHASE_POSTPONED"));
        AnswerLate(shopper);
        Assert.Equal((false, false), (IsPending, WindowManager.Instance.HasPopup));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_postponed_purchase_waits_for_its_own_account(bool restarts)
    {
        Dictionary<string, byte[]> disk = [];
        // Not a using declaration, because a restart puts another Shopper in the variable. The
        // finally block disposes of whichever is there.
        var shopper = new Shopper(disk: disk);
        try
        {
            shopper.Open<BuyChipsWindow>(WindowID.BuyChips);
            shopper.Do("reject GOOGLE_IAP_RECEIPT_CHIP BUSY");
            shopper.ClickIn(Package);
            Agree(shopper);
            shopper.Await(() => shopper.Client.Sees("payment", "PURCHASE_POSTPONED"));
            if (restarts)
            {
                // Read before the client is disposed of, then given to the next one, where a
                // different player logs in on the same device.
                disk = shopper.Client.Disk();
                shopper.Dispose();
                shopper = new Shopper("guest", disk: disk, password: "Guest1");
            }
            else shopper.ChangeTo("guest", "Guest1");

            // The other one buys the same, has it once, and keeps nothing of the first one's.
            shopper.Wait(6);
            // Read after a wait in which a receipt of the first account could be sent wrongly. Its
            // credit would be hidden in this balance, but the order count of 1 below would give it
            // away.
            var before = Player.self.balance;
            shopper.Open<BuyChipsWindow>(WindowID.BuyChips);
            shopper.ClickIn(Package);
            Agree(shopper);
            shopper.Await(() => Player.self.balance > before);
            shopper.Wait(6);
            Assert.Equal((90_000, 1), shopper.InHouse((_, player) => ((int)(Player.self.balance - before), player.Belongings.Orders.Count)));

            // Back on its own account, the first purchase is credited without a click and told by
            // a notice, as no shop is open.
            shopper.ChangeTo("player", "Player1");
            AssertSettled(shopper, After);
            Assert.Contains(Localized.Get("payment", "ARRIVED"),
                NotificationManager.Instance.GetAllNotifications().Select(notice => notice.Text));
        }
        finally
        {
            shopper.Dispose();
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_stores_question_ends_with_the_session_and_whoever_comes_next_can_buy(bool isSamePlayer)
    {
        using var shopper = new Shopper();
        shopper.Open<BuyChipsWindow>(WindowID.BuyChips);
        shopper.ClickIn(Package);
        if (isSamePlayer)
        {
            shopper.Client.House.Do("kick");
            shopper.LogIn("player", "Player1");
            // Clears away the messages that losing the session may have left over the windows.
            WindowManager.Instance.HideMessages();
        }
        else shopper.ChangeTo("guest", "Guest1");
        // Nobody answered the question, so it must have been closed along with the session. Left
        // standing, it could charge the wrong player or block the next purchase.
        Assert.Null(shopper.Client.Eyes.TryFind("PracticeBuy"));
        shopper.Open<BuyChipsWindow>(WindowID.BuyChips);
        shopper.ClickIn(Package);
        Assert.NotNull(shopper.Client.Eyes.TryFind("PracticeBuy"));
    }

    [Fact]
    public void While_something_is_bought_its_card_says_so_and_no_other_can_be()
    {
        using var shopper = new Shopper();
        shopper.Open<BuyChipsWindow>(WindowID.BuyChips);
        shopper.ClickIn(Package);
        // Kept as an array because Buttons is lazy and would otherwise be read again at each
        // assertion. Index 1 is the card that was clicked, second by price.
        var price = Buttons().ToArray();
        Assert.Equal(Localized.Get("generic", "LOAD_WAIT"), price[1].Text);
        Assert.DoesNotContain(price, button => button.Interactable);
        shopper.Click("PracticeCancel");
        Assert.All(Buttons(), button => Assert.True(button.Interactable && button.Text.StartsWith("EUR")));

        static IEnumerable<(string Text, bool Interactable)> Buttons() =>
            Shopper.Window<BuyChipsWindow>().ListParent.AllBelow<ChipsCard>().Select(card => card.BuyButton)
                .Select(button => (button.Text!.Text, button.Interactable));
    }

    [Theory]
    [InlineData(WindowID.BuyChips, "NO_STORE_CHIPS")]
    [InlineData(WindowID.BuyVIP, "NO_STORE_VIP")]
    public void Where_there_is_no_store_the_shop_says_so_and_offers_nothing(WindowID shop, string words)
    {
        using var shopper = new Shopper(platform: () => ShopServices.Current.Store = new NoStore());
        WindowManager.Instance.ShowWindow(shop);
        shopper.Wait(1.5);
        var window = Assert.IsAssignableFrom<PackageShopWindow>(WindowManager.Instance.CurrentWindow);
        Assert.True(shopper.Client.Sees("payment", words));
        // No cards and no error popup: a missing store is told by words in the window itself.
        Assert.Empty(window.ListParent.Children);
        Assert.False(WindowManager.Instance.HasPopup);
        // The chips case ends here. The VIP shop must still lead on to the bonus shop, which works
        // without a store.
        if (window is not BuyVIPWindow vip) return;
        shopper.Client.Eyes.Click(vip.BonusShopButton);
        Assert.Equal(WindowID.BonusShop, WindowManager.Instance.CurrentWindow?.ID);
    }

    [Fact]
    public void A_wrapped_answer_is_read_like_one_from_the_server()
    {
        using var shopper = new Shopper();
        // The answer travels as a JSON text inside the data field of another JSON object. Manager,
        // command and balance must come from the inner one.
        var inner = new Record { ["__mod"] = "cashier", ["__cmd"] = "CA_MSG_GOOGLE_IAP_RECEIPT_CHIP_ACK", ["main_balance"] = "7" };
        var message = StoreController.ProcessJSONData(new Record { ["data"] = inner.ToJson() }.ToJson());
        Assert.Equal(("cashier", inner.Text("__cmd"), "7"), (message.manager, message.command, message.Json.Text("main_balance")));
    }

    // Without a frame, so that nothing else happens before the test goes on.
    private static void Agree(Shopper shopper) =>
        shopper.Client.Eyes.Find("PracticeBuy").Get<Button>()!.Clicked.Invoke();

    // The house doesn't hear of the receipt.
    private static void BuyUnanswered(Shopper shopper)
    {
        shopper.Do("ignore GOOGLE_IAP_RECEIPT_CHIP");
        shopper.ClickIn(Package);
        Agree(shopper);
        shopper.Await(() => IsPending);
        // Lets the client take its turn without time going by, so the wait that a caller adds
        // counts from the sending.
        shopper.Client.Pass(0);
    }

    /// <summary>
    /// Ends with the shop having given up and said so, the receipt still pending and no order in
    /// the house's books.
    /// </summary>
    private static void BuyInVain(Shopper shopper)
    {
        BuyUnanswered(shopper);
        shopper.Wait(11);
        shopper.Reads("payment", "PURCHASE_POSTPONED");
    }

    /// <summary>
    /// Redeems the receipt straight at the house, where null means that nothing was refused, and
    /// then sends the client the answer it missed. It needs a pending purchase, as the receipt is
    /// read from the store.
    /// </summary>
    private static void AnswerLate(Shopper shopper)
    {
        var receipt = ShopServices.Current.Store.Find(Package)!.Receipt!;
        Assert.Null(shopper.InHouse((casino, player) => casino.Shop.Orders.Redeem(player, receipt, out _)));
        Acknowledge(shopper);
    }

    /// <summary>
    /// Builds the house's answer by hand and books nothing. The balance is read at this moment, so
    /// after Redeem it already includes the purchase.
    /// </summary>
    private static void Acknowledge(Shopper shopper) => shopper.Do($$"""
        send {"__mod":"cashier","__cmd":"CA_MSG_GOOGLE_IAP_RECEIPT_CHIP_ACK","items":[{"type":"chip","product_id":"{{Package}}"}],"main_balance":"{{shopper.InHouse((_, player) => player.Balance)}}"}
        """);

    /// <summary>
    /// Leaves the purchase at the given step. At Signed the proxy is still dead afterwards, and a
    /// caller who goes on with the same client has to revive it.
    /// </summary>
    private static void BuyUpTo(Shopper shopper, Step step)
    {
        shopper.Open<BuyChipsWindow>(WindowID.BuyChips);
        shopper.ClickIn(Package);
        if (step == Step.Asked) return;
        // Both disturbances start after the question is shown and before it is accepted: a dead
        // proxy keeps the receipt from the house, a mute house books it but doesn't say so.
        if (step == Step.Signed) shopper.Client.Proxy.IsDead = true;
        if (step == Step.Credited) shopper.Client.House.Do("mute 5");
        Agree(shopper);
        if (step == Step.Signed) shopper.Await(() => IsPending);
        if (step == Step.Credited)
            shopper.Await(() => shopper.InHouse((_, player) => player.Balance) == After);
        if (step == Step.Confirmed) shopper.Await(() => Player.self.balance == After);
        // At Agreed no frame has run, so there is no receipt yet, and at Confirmed it is already
        // gone. Just the two steps between leave one pending.
        Assert.Equal(step is Step.Signed or Step.Credited, IsPending);
    }

    private static void AssertSettled(Shopper shopper, int balance)
    {
        shopper.Await(() => Player.self.balance == balance && !IsPending);
        // Long enough for the store to offer again whatever it has kept.
        shopper.Wait(6);
        // Asked again after the wait, since a receipt offered anew would show up here or as a
        // second order.
        Assert.False(IsPending);
        var orders = balance == After ? 1 : 0;
        // Compares the house's own books, not what the client believes: 190,000 goes with one
        // order, 100,000 with none.
        Assert.Equal((balance, orders), shopper.InHouse((_, player) => ((int)player.Balance, player.Belongings.Orders.Count)));
    }
}
