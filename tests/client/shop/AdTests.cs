using client.games.multitable;
using client.lobby.chooser;
using client.lobby.tables;
using client.platform;
using client.platform.ads;
using client.shop.ads;
using client.shop.practice;
using client.social;
using client.ui.notices;
using core.models.account;
using core.models.players;
using core.state;
using house.games.tournaments;
using tests.client.lobby.tournaments;

namespace tests.client.shop;

public class AdTests
{
    private static GameChooserWindow Lobby => Shopper.Window<GameChooserWindow>();

    private static AdWindow Promotions => AdWindow.Instance!;

    [Theory]
    [InlineData(new[] { 3, 1 }, new[] { 0, 0, 0, 1 })]
    [InlineData(new[] { 0, 2, 0, 1 }, new[] { 1, 1, 3 })]
    [InlineData(new[] { 0, 0 }, new[] { 0 })]
    public void Each_promotion_has_the_share_of_its_weight(int[] weights, int[] picks) =>
        Assert.Equal(picks, picks.Select((_, roll) => AdWindow.WeightedPick(weights, roll)));

    [Fact]
    public void A_clip_pays_when_it_is_watched_and_the_button_goes_with_the_quota()
    {
        using var shopper = new Shopper();
        shopper.Wait(1);
        shopper.Click("500 chips for a video");
        shopper.Wait(PracticeClip.Seconds + 0.5);
        shopper.Await(() => WindowManager.Instance.HasPopup);
        shopper.Reads("gamechooser", "AD_VIEWED", new LParams { ["money"] = 500 });
        Assert.Equal(100_500, Player.self.balance);

        for (var left = 4; left > 0; left--)
        {
            shopper.Wait(0.75);
            shopper.Click(Lobby.AdShowerButton);
            shopper.Click("SkipClip");
        }
        shopper.Wait(PracticeClip.Seconds + 1);
        Assert.Equal((100_500, false), (Player.self.balance, Lobby.AdShowerButton.Active));
        Assert.Empty(shopper.Errors);
    }

    [Fact]
    public void Who_comes_back_after_a_clip_sees_the_open_games()
    {
        using var shopper = new Shopper();
        MultiTable.Instance.JoinGameByIname("tpoker_holdem_nl_jp-1");
        shopper.Client.Until(() => Shopper.Current == WindowID.PokerGame);
        WindowManager.Instance.ShowWindow(WindowID.GameChooser);
        shopper.Wait(1);
        shopper.Click(Lobby.AdShowerButton);
        shopper.Wait(0.5);
        shopper.Click("SkipClip");
        shopper.Client.Minimise(true);
        shopper.Client.Minimise(false);
        Assert.Equal(WindowID.MultiTable, Shopper.Current);
    }

    [Fact]
    public void A_long_notice_leaves_the_offer_of_a_clip_free()
    {
        using var shopper = new Shopper();
        ((DisplayNone)App.Current.Display).Size = new(960, 1050);
        NotificationManager.Instance.AddNotification(Localized.Get("errors", "UNCERTAIN"));
        shopper.Await(() => NotificationManager.Instance.IsNotificationDisplayed);
        shopper.Wait(1);
        Assert.True(HitTest.Reaches(Lobby.AdShowerButton));
        Assert.True(NotificationManager.Instance.IsNotificationDisplayed);
    }

    [Fact]
    public void A_clip_is_paid_and_told_though_the_house_was_out_of_reach_and_its_clock_is_slower()
    {
        using var shopper = new Shopper();
        shopper.Wait(1);
        var house = TarvokAPI.Instance.baseUrl;
        shopper.Click(Lobby.AdShowerButton);
        TarvokAPI.Instance.SetBaseURL("http://127.0.0.1:1/");
        shopper.Client.Look(PracticeClip.Seconds + 1);
        shopper.Wait(1);
        Assert.Equal((100_000, false), (Player.self.balance, WindowManager.Instance.HasPopup));

        TarvokAPI.Instance.SetBaseURL(house);
        shopper.Client.Until(() => WindowManager.Instance.HasPopup);
        shopper.Reads("gamechooser", "AD_VIEWED", new LParams { ["money"] = 500 });
        Assert.Equal(100_500, Player.self.balance);
    }

    [Theory]
    [InlineData(4)]
    [InlineData(12)]
    public void A_late_permission_starts_no_clip_over_another_window_and_serves_the_next_click(double seconds)
    {
        using var shopper = new Shopper();
        shopper.Wait(1);
        shopper.Do("ignore PLINTH_AD_VIEW");
        shopper.Click(Lobby.AdShowerButton);
        WindowManager.Instance.ShowWindow(WindowID.Settings);
        shopper.Wait(seconds);
        WindowManager.Instance.HideMessages();
        // It is the last one of the day.
        var (id, check) = Enumerable.Range(0, 5).Select(_ => shopper.InHouse((casino, player) => casino.Shop.Adverts.BeginVideo(player))).Last();
        shopper.Do($"send @ads|CA_MSG_PLINTH_AD_VIEW_ACK|{id}|500|{check}|5");
        shopper.Wait(1);
        Assert.Null(shopper.Client.Eyes.TryFind("SkipClip"));

        WindowManager.Instance.Back();
        shopper.Wait(1);
        shopper.Click(Lobby.AdShowerButton);
        shopper.Wait(PracticeClip.Seconds + 0.5);
        shopper.Await(() => WindowManager.Instance.HasPopup);
        shopper.Reads("gamechooser", "AD_VIEWED", new LParams { ["money"] = 500 });
        shopper.Wait(1);
        Assert.Equal((100_500, false), (Player.self.balance, Lobby.AdShowerButton.Active));
    }

    [Fact]
    public void The_button_comes_back_after_a_refusal_a_broken_service_and_silence()
    {
        using var shopper = new Shopper(platform: () => ShopServices.Current.VideoAds = new BrokenService());
        shopper.Do("reject PLINTH_AD_VIEW QUOTA");
        for (var i = 0; i < 2; i++)
        {
            shopper.Wait(1);
            shopper.Click(Lobby.AdShowerButton);
            if (i == 0) shopper.Reads("errors", "REJ");
        }
        shopper.Wait(6);
        Assert.True(ProfileHeader.CanDisplayNotifications);
        shopper.Unheard(() => shopper.Click(Lobby.AdShowerButton), 5);
        Assert.False(Lobby.AdShowerButton.Active);
        shopper.Wait(6);
        Assert.True(Lobby.AdShowerButton.Active);
        Assert.Equal(3, shopper.Sent.Count(request => request == "PLINTH_AD_VIEW"));
    }

    [Fact]
    public void Each_kind_of_address_leads_where_it_should()
    {
        using var shopper = new Shopper();
        shopper.Wait(1);
        Assert.False(Promotions.IsLive);
        var picture = Global.ads_at_startup[0].image_url;
        (string Link, WindowID Window)[] links =
        [
            ("bonus_shop", WindowID.BonusShop), ("buy_chips", WindowID.BuyChips), ("buy_vip", WindowID.BuyVIP),
            ("casino_tour/slot", WindowID.CasinoTour), ("casino_tour/vpoker", WindowID.CasinoTour), ("tour/none", WindowID.PokerTourInfo),
            ("lobby/tpoker_holdem_tour", WindowID.PokerTourLobby), ("tpoker_omaha", WindowID.PokerLobby),
            ("lobby/tpoker_holdem_nl", WindowID.PokerLobby),
            ("lobby/tpoker_omaha", WindowID.GameChooser), ("lobby/slots", WindowID.GameChooser), ("lobby/videopokers", WindowID.GameChooser),
        ];
        foreach (var (link, window) in links)
        {
            Follow("client://" + link);
            Assert.Equal((window, false, "AD_CLICKTHROUGH|7"), (Shopper.Current, Promotions.IsLive, shopper.Sent[^1]));
            if (window == WindowID.PokerLobby)
                Assert.Equal(link == "tpoker_omaha" ? "tpoker_omaha_nl_jp" : "tpoker_holdem_nl_jp", PokerLobbyWindow.manager);
            WindowManager.Instance.ShowWindow(WindowID.GameChooser);
        }
        shopper.Wait(2);
        Assert.True(shopper.Client.Sees("gamemanagers", "VPOKER_AMERICAN"));

        shopper.Sent.Clear();
        foreach (var address in (string[])["https://example.com/a b", "file:///etc/passwd", "mailto:a@example.com", "--help", "video://1", ""])
            Follow(address);
        Assert.Equal(["https://example.com/a%20b"], shopper.Opened);
        Assert.True(Promotions.IsLive);
        Assert.DoesNotContain("AD_CLICKTHROUGH|7", shopper.Sent);

        void Follow(string address)
        {
            Global.ads_at_startup = [new Ad { hashed_id = "7", weight = 1, click_url = address, image_url = picture }];
            shopper.Sent.RemoveAll(request => request == "AD_IMPRESSION|7");
            AdWindow.ForceShow();
            shopper.Await(() => shopper.Sent.Contains("AD_IMPRESSION|7"));
            Promotions.ButtonClicked();
        }
    }

    [Fact]
    public void A_brand_may_show_them_by_itself_but_only_over_the_lobby_and_the_list_may_change()
    {
        using var shopper = new Shopper(brand: brand => brand.ShowInGameAdsOnLogin = brand.ShowInGameAdOnOccasion = true);
        shopper.Await(() => Promotions.IsLive && !Promotions.throbber.Active);
        Global.ads_at_startup = [.. Global.ads_at_startup.Take(1)];
        shopper.Click(Promotions.leftArrow);
        shopper.Wait(0.5);
        shopper.Await(() => Promotions.Headline.Text == Localized.Get("promotions", "POINTS"));

        WindowManager.Instance.ShowWindow(WindowID.Settings);
        Assert.False(Promotions.IsLive);
        ClientConfig.Current.InGameAdsShowThresholdSecs = 3;
        WindowManager.Instance.Back();
        shopper.Wait(0.5);
        Assert.False(Promotions.IsLive);
        WindowManager.Instance.ShowWindow(WindowID.Settings);
        shopper.Wait(3);
        Assert.False(AdWindow.TryAutoShow());
        WindowManager.Instance.Back();
        shopper.Wait(0.5);
        Assert.True(Promotions.IsLive);
        Assert.Empty(shopper.Errors);
    }

    [Fact]
    public void A_brands_own_address_takes_the_place_of_the_video()
    {
        using var shopper = new Shopper(platform: () => ShopServices.Current.VideoAds = new NoVideoAds(), brand: brand =>
        {
            brand.HasAdButtonOverride = true;
            brand.AdButtonOverrideURL = "https://example.com/offer";
        });
        shopper.Wait(1);
        shopper.Click(Lobby.AdShowerButton);
        Assert.Equal(["https://example.com/offer"], shopper.Opened);
        Assert.DoesNotContain("PLINTH_AD_VIEW", shopper.Sent);
    }

    [Fact]
    public void A_link_to_a_tournament_shows_it_before_any_list_was_opened()
    {
        using var player = new Entrant();
        DeepLinks.Follow("tour/" + player.Next(TournamentList.Evening).Name);
        player.Until(() => Entrant.Details.TourInfoPanel.ActiveInScene);
        Assert.Equal("Evening cup", Entrant.Details.TitleText.Text);
    }

    private sealed class BrokenService : IVideoAds
    {
        public bool IsInitialized => true;

        public void Initialize(string gameId, bool testMode) { }

        public bool IsReady(string placement) => true;

        public void Show(string placement, string gamerServerId, Action<AdResult> done) =>
            throw new InvalidOperationException("No video");
    }
}
