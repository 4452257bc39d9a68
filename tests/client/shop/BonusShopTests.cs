using client.lobby.help;
using client.shop.points;
using client.shop.prizes;
using client.shop.vip;
using client.ui.notices;
using core.models.players;
using core.net;
using core.state;
using house.shop;

namespace tests.client.shop;

/// <summary>A newcomer with 1,500 points, and the prizes that they buy.</summary>
public sealed class BonusShopTests : IDisposable
{
    private readonly Shopper shopper = new("Juniper");

    [Theory]
    [InlineData(WindowID.MenuChat)]
    [InlineData(WindowID.History)]
    public void The_points_buy_the_days_that_open_the_refused_window(WindowID refused)
    {
        WindowManager.Instance.ShowWindow(refused);
        shopper.Wait(0.5);
        shopper.Click(Shopper.Window<VIPRequestWindow>().BonusShopButton);
        var shop = Shopper.Window<BonusShopWindow>();
        shopper.Click("HelpButton");
        Assert.Equal(Localized.Get("help", "BONUS_POINTS"), Shopper.Window<HelpWindow>().HelpTitle.Text);
        WindowManager.Instance.Back();
        shopper.Wait(0.5);
        Assert.False(shop.BuyButton.Interactable);
        Tick("vip-week");
        Tick("postcard");
        shopper.Reads("bonusshop", "CHOOSE_REJ", new LParams { ["count"] = "1,600", ["points"] = "1,500" });
        Assert.Equal(1500, Global.getXpGiftCartTotal());

        // The second press comes before the answer.
        shop.BuyCart();
        shop.BuyCart();
        shopper.Wait(3);
        Assert.Single(shopper.Sent, request => request.StartsWith("BUY_XP_GIFT"));
        Assert.Equal(("7", 0u, false), (shop.VIPAnim.DaysText.Text, Player.self.xp, shop.BuyButton.Interactable));
        Assert.All(shop.ListParent.AllBelow<BonusShopListItem>(), item => Assert.False(item.IsTicked || item.BuyButton.Node.Active));

        shopper.Client.Eyes.Press(Key.Enter);
        shopper.Wait(0.1);
        Assert.Equal((refused, WindowID.None), (Shopper.Current, VIPRequestWindow.replaced));
        Assert.Empty(shopper.Errors);
    }

    [Fact]
    public void What_was_chosen_before_the_connection_broke_can_be_put_back()
    {
        shopper.Open<BonusShopWindow>(WindowID.BonusShop);
        Tick("vip-week");
        shopper.Do("drop");
        shopper.Wait(8);
        Assert.Equal(1500, Global.getXpGiftCartTotal());
        Tick("vip-week");
        Assert.Equal(0, Global.getXpGiftCartTotal());
    }

    [Fact]
    public void What_new_points_pay_for_can_be_chosen_at_once_and_what_is_chosen_can_be_put_back()
    {
        shopper.Open<BonusShopWindow>(WindowID.BonusShop);
        Tick("vip-week");
        foreach (var (points, canBuy) in ((int, bool)[])[(100_000, true), (0, false)])
        {
            shopper.Do($"points {points}");
            shopper.Wait(1);
            Assert.Equal((true, canBuy), (Row("vip-week").BuyButton.Node.Active, Row("lamp").BuyButton.Node.Active));
        }
        shopper.Do("drop");
        shopper.Wait(8);
        Assert.Equal((true, true), (Row("vip-week").IsTicked, Row("vip-week").BuyButton.Node.Active));
        Tick("vip-week");
        Assert.Equal((false, true), (Row("vip-week").BuyButton.Node.Active, Row("vip-week").CantBuyText.Node.Active));
    }

    [Fact]
    public void A_refused_or_unanswered_cart_is_told_and_costs_nothing()
    {
        var shop = shopper.Open<BonusShopWindow>(WindowID.BonusShop);
        Tick("chips-small");
        Tick("chips-medium");
        shopper.Do("reject BUY_XP_GIFT NOT_AVAILABLE");
        shopper.Click(shop.BuyButton);
        shopper.Wait(3);
        shopper.Reads("bonusshop", "BUY_REJ");
        Assert.Equal(("45,000", 500u), (shop.ChipsAnim.BalanceText.Text, Player.self.xp));
        shopper.Do("balance 50000");
        shopper.Wait(0.2);
        Assert.Equal("50,000", shop.ChipsAnim.BalanceText.Text);
        shopper.Click("CloseSuccess");

        Tick("chips-small");
        shopper.Do("ignore BUY_XP_GIFT");
        shopper.Click(shop.BuyButton);
        shopper.Wait(11);
        shopper.Reads("errors", "UNDONE");
        Assert.Equal((250, 500u), (Global.getXpGiftCartTotal(), Player.self.xp));
    }

    [Fact]
    public void A_lost_answer_buys_each_article_once_and_a_lost_request_leaves_it_chosen()
    {
        var shop = shopper.Open<BonusShopWindow>(WindowID.BonusShop);
        Tick("chips-small");
        shopper.Interrupted(() => shopper.Click(shop.BuyButton));
        shopper.Reads("errors", "UNDONE");
        Assert.Equal((1500u, 250, true), (Player.self.xp, Global.getXpGiftCartTotal(), Row("chips-small").IsTicked));

        Tick("postcard");
        shopper.Interrupted(() => shopper.Click(shop.BuyButton), (_, player) => player.Points < 1500);
        shopper.Wait(2);
        Assert.Equal((WindowID.DeliveryItems, false, 1150u), (Shopper.Current, WindowManager.Instance.HasPopup, Player.self.xp));
        Assert.Single(shopper.InHouse((_, player) => player.Belongings.Prizes.ToArray()));
        Assert.Equal([Localized.Get("payment", "ARRIVED")], NotificationManager.Instance.GetAllNotifications().Select(notice => notice.Text));

        WindowManager.Instance.Back();
        shopper.Wait(1);
        Tick("vip-short");
        shopper.Interrupted(() => shopper.Click(shop.BuyButton), (_, player) => player.Points < 1150);
        shopper.Wait(3);
        Assert.Equal(("3", 250u, 0, false), (shop.VIPAnim.DaysText.Text, Player.self.xp, Global.getXpGiftCartTotal(), shop.BuyButton.Interactable));
    }

    [Fact]
    public void Of_each_article_in_a_cart_the_game_knows_whether_it_was_bought()
    {
        var shop = shopper.Open<BonusShopWindow>(WindowID.BonusShop);
        Tick("chips-small");
        Tick("chips-medium");
        Callback.subscribe(ConnectionManager.Instance.gameProtocol, GameServerProtocolCallbacks.SEND, _ =>
        {
            if (shopper.Sent.Count(request => request.StartsWith("BUY_XP_GIFT")) == 2) shopper.Client.House.Do("ignore BUY_XP_GIFT");
        });
        shopper.Click(shop.BuyButton);
        // Other chips come while the answer is awaited, and the player goes elsewhere.
        shopper.Do("balance 70000");
        WindowManager.Instance.Back();
        shopper.Wait(11);
        shopper.Reads("errors", "UNDONE");
        var arrived = Assert.Single(NotificationManager.Instance.GetAllNotifications(), notice => notice.Text == Localized.Get("payment", "ARRIVED"));
        Assert.EndsWith("70,000", Assert.IsType<QueenNotification>(arrived).Text2);
    }

    [Fact]
    public void A_prize_by_mail_needs_no_street_and_success_waits_for_the_house()
    {
        var shop = shopper.Open<BonusShopWindow>(WindowID.BonusShop);
        Tick("postcard");
        shopper.Click(shop.BuyButton);
        shopper.Wait(0.5);
        Assert.Equal(1, PrizesInMenu);
        shopper.ClickIn("Item0");
        var form = Shopper.Window<DeliveryFormWindow>();
        Assert.False(form.PostalAddress.Active);
        form.NameField.Text = "Juniper";
        form.EmailField.Text = "juniper@example.com";
        form.EmailConfirmField.Text = "Juniper@example.com";
        Assert.False(form.DispatchButton.Interactable);
        form.EmailConfirmField.Text = "juniper@example.com";

        shopper.Do("reject SET_TXN_CONTACT_DATA BUSY");
        shopper.Click(form.DispatchButton);
        shopper.Reads("shipping", "MESSAGE_FAILURE");
        Assert.Equal((WindowID.DeliveryForm, 1), (Shopper.Current, Global.delivery_unfilled_count));

        shopper.Click(form.DispatchButton);
        shopper.Reads("shipping", "MESSAGE_SUCCESS");
        Assert.True(shopper.Client.Sees("shipping", "IS_FILLED_YES"));
        Assert.Equal(["Juniper", "-", "-", "-", "-", "juniper@example.com"], shopper.InHouse((_, player) => player.Belongings.Prizes[0].Address));
        Assert.NotEqual("-", Player.self.contact?.city);
        Assert.False(Shopper.Window<DeliveryItemsWindow>().DispatchAllButton.Node.Active);
    }

    [Fact]
    public void The_menu_counts_the_prizes_after_every_login()
    {
        shopper.InHouse((casino, player) => casino.Shop.Prizes.Award(player, Article.Find("postcard")!, PrizeSource.BonusShop));
        for (var logins = 0; logins < 2; logins++)
        {
            LoginController.Instance.Logout();
            shopper.LogIn("Juniper", "Player1");
            Assert.Equal(1, PrizesInMenu);
        }
    }

    [Theory]
    [InlineData("LIST_MY_XP_GIFTS", "LIST_MY_PRIZES")]
    [InlineData("LIST_MY_SPEC_PRIZES", "LIST_MY_RANDOM_SPEC_GIFTS")]
    public void Whoever_gives_prizes_and_never_answers_hides_none_of_the_others(params string[] silent)
    {
        shopper.InHouse((casino, player) => new[] { PrizeSource.BonusShop, PrizeSource.PokerTournament }
            .Select(source => casino.Shop.Prizes.Award(player, Article.Trophy, source)).ToArray());
        foreach (var list in silent) shopper.Do("ignore " + list);
        var prizes = shopper.Open<DeliveryItemsWindow>(WindowID.DeliveryItems);
        shopper.Wait(4);
        Assert.Equal((true, 1, 1, false), (prizes.ItemsSate.Active, DeliveryItemsWindow.Prizes.Count, PrizesInMenu, WindowManager.Instance.HasPopup));

        WindowManager.Instance.Back();
        shopper.Open<DeliveryItemsWindow>(WindowID.DeliveryItems);
        shopper.Wait(0.5);
        Assert.Equal((2, 2), (DeliveryItemsWindow.Prizes.Count, PrizesInMenu));
    }

    [Fact]
    public void A_form_is_ended_by_the_answer_for_its_own_prize_only()
    {
        shopper.InHouse((casino, player) => Enumerable.Range(0, 2).Select(_ => casino.Shop.Prizes.Award(player, Article.Find("postcard")!, PrizeSource.BonusShop)).ToArray());
        shopper.Open<DeliveryItemsWindow>(WindowID.DeliveryItems);
        SendUnanswered("Item0");
        shopper.Wait(1);
        WindowManager.Instance.Back();
        shopper.Wait(1);
        SendUnanswered("Item1");
        shopper.Wait(1);
        Answer();
        Assert.Equal(WindowID.DeliveryForm, Shopper.Current);
        Answer();
        Assert.Equal(WindowID.DeliveryItems, Shopper.Current);

        void Answer()
        {
            shopper.Do("send @player|CA_MSG_SET_TXN_CONTACT_DATA_ACK|");
            shopper.Reads("shipping", "MESSAGE_SUCCESS");
        }
    }

    [Fact]
    public void One_address_serves_the_prizes_of_all_four_lists_that_have_none()
    {
        Assert.True(shopper.Open<DeliveryItemsWindow>(WindowID.DeliveryItems).EmptyState.Active);
        var sent = shopper.InHouse((casino, player) => casino.Shop.Prizes.Award(player, Article.Trophy, PrizeSource.BonusShop));
        shopper.InHouse((casino, player) => sent.Address = ["Wren", "HU", "Eger", "3300", "Dobó tér 1", "wren@example.com"]);
        shopper.InHouse((casino, player) => new[]
        {
            casino.Shop.Prizes.Award(player, Article.Trophy, PrizeSource.PokerTournament),
            casino.Shop.Prizes.Award(player, Article.Trophy, PrizeSource.CasinoTournament),
            casino.Shop.Prizes.Award(player, Article.Find("postcard")!, PrizeSource.BonusShop),
        });
        // This one is announced while the list is being fetched.
        shopper.Client.House.Do("gift spec");
        var list = shopper.Open<DeliveryItemsWindow>(WindowID.DeliveryItems);
        Assert.Equal(["A digital postcard", "A mug with the blossom", "The house’s brass cup", "The house’s brass cup", "The house’s brass cup"],
            list.Scroller.Visible.Select(row => row.Get<DeliveryListItem>()!.Title.Text).Order());
        Assert.True(shopper.Client.Sees("shipping", "SMALL_PRINT"));

        // The countries come late.
        var countries = Global.countries;
        Global.countries = [];
        shopper.Click(list.DispatchAllButton);
        Global.countries = countries;
        shopper.Wait(0.25);
        var form = Shopper.Window<DeliveryFormWindow>();
        form.NameField.Text = "Juniper";
        form.EmailField.Text = form.EmailConfirmField.Text = "juniper@example.com";
        Assert.False(form.DispatchButton.Interactable);
        form.CityField.Text = "Vác";
        form.ZipField.Text = "2600";
        form.StreetField.Text = "Fő utca 1";
        shopper.Click(form.DispatchButton);
        shopper.Wait(1);
        shopper.Reads("shipping", "MESSAGE_SUCCESS");
        Assert.Equal("Eger", sent.Address[2]);
        Assert.Equal((5, 0, "HU"), (Global.delivery_list.Count, Global.delivery_unfilled_count, Player.self.contact!.country));
        Assert.Empty(shopper.Errors);
    }

    [Fact]
    public void A_form_for_all_prizes_keeps_them_and_the_country_when_a_broken_connection_has_both_told_anew()
    {
        shopper.InHouse((casino, player) => casino.Shop.Prizes.Award(player, Article.Trophy, PrizeSource.PokerTournament));
        shopper.Click(shopper.Open<DeliveryItemsWindow>(WindowID.DeliveryItems).DispatchAllButton);
        var form = Shopper.Window<DeliveryFormWindow>();
        form.CountryField.Value--;
        var country = form.CountryField.Chosen!.Text;
        foreach (var field in new[] { form.NameField, form.CityField, form.ZipField, form.StreetField }) field.Text = "7";
        form.EmailField.Text = form.EmailConfirmField.Text = "juniper@example.com";

        Global.clearDeliveryList();
        Global.countries = [.. Global.countries];
        shopper.Do("drop");
        shopper.Wait(8);
        Assert.Equal((true, country), (form.PostalAddress.Active, form.CountryField.Chosen!.Text));

        // Whatever comes between while the address is on its way, it can be sent again when it didn't get through, and not before.
        foreach (var interrupt in (Action[])[LookElsewhere, () => shopper.Do("drop")])
        {
            shopper.Do("ignore SET_TXN_CONTACT_DATA");
            shopper.Click(form.DispatchButton);
            interrupt();
            shopper.Click(form.DispatchButton);
            shopper.Wait(12);
            shopper.Reads("errors", "UNDONE");
            Assert.Equal((true, true), (form.PostalAddress.Active, form.Parcel.Prize.ImageURL != ""));
        }
        shopper.Click(form.DispatchButton);
        shopper.Reads("shipping", "MESSAGE_SUCCESS");
        Assert.Equal("7", shopper.InHouse((_, player) => player.Belongings.Prizes[0].Address[0]));

        void LookElsewhere()
        {
            WindowManager.Instance.ShowWindow(WindowID.BuyChips);
            shopper.Wait(1);
            WindowManager.Instance.Back();
            shopper.Wait(1);
        }
    }

    [Fact]
    public void A_refused_prize_is_told_and_leads_to_no_list_of_prizes()
    {
        var shop = shopper.Open<BonusShopWindow>(WindowID.BonusShop);
        Tick("mug");
        shopper.Do("reject BUY_XP_GIFT NOT_ENOUGH_STOCK");
        shopper.Click(shop.BuyButton);
        shopper.Reads("bonusshop", "BUY_REJ");
        Assert.Equal((WindowID.BonusShop, 1500u), (Shopper.Current, Player.self.xp));
    }

    [Fact]
    public void An_address_that_was_not_answered_can_be_sent_again_and_is_gone_for_the_next_player()
    {
        shopper.InHouse((casino, player) => casino.Shop.Prizes.Award(player, Article.Find("postcard")!, PrizeSource.BonusShop));
        shopper.Open<DeliveryItemsWindow>(WindowID.DeliveryItems);
        var form = SendUnanswered("Item0");
        shopper.Wait(11);
        shopper.Reads("errors", "UNDONE");
        shopper.Interrupted(() => shopper.Click(form.DispatchButton), (_, player) => player.Belongings.Prizes[0].Address.Length > 0);
        shopper.Reads("shipping", "MESSAGE_SUCCESS");
        Assert.Equal(WindowID.DeliveryItems, Shopper.Current);

        LoginController.Instance.Logout();
        shopper.Client.Until(() => Shopper.Current == WindowID.Login);
        shopper.Client.LogIn("guest", "Guest1");
        shopper.Client.Until(() => Shopper.Current == WindowID.GameChooser);
        shopper.Open<DeliveryFormWindow>(WindowID.DeliveryForm);
        Assert.Equal("", form.NameField.Text);
        Assert.NotEqual("juniper@example.com", form.EmailField.Text);
    }

    public void Dispose() => shopper.Dispose();

    private static int PrizesInMenu => WindowManager.Instance.MenuBar.Entries[(int)WindowManager.MenuItems.Deliveries].NotificationBadge.Count;

    // An address for a prize, of which the house doesn't hear.
    private DeliveryFormWindow SendUnanswered(string prize)
    {
        shopper.Do("ignore SET_TXN_CONTACT_DATA");
        shopper.ClickIn(prize);
        var form = Shopper.Window<DeliveryFormWindow>();
        form.NameField.Text = "Juniper";
        form.EmailField.Text = form.EmailConfirmField.Text = "juniper@example.com";
        shopper.Click(form.DispatchButton);
        return form;
    }

    private void Tick(string article) => shopper.Click(Row(article).BuyButton);

    private BonusShopListItem Row(string article) =>
        shopper.Client.Eyes.Find("Item" + Global.getBonusShopStockSorted().FindIndex(item => item.name == article)).Get<BonusShopListItem>()!;
}
