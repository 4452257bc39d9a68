using client.shell.utils;
using client.ui.notices;
using core.models.players;
using core.state;

namespace tests.client.ui;

public sealed class ToastTests : UiTest
{
    private static readonly (string Section, string Key)[] longest =
    [
        ("notifications", "FRIEND_LOGGED_IN"), ("notifications", "SENT_CHIPS"), ("notifications", "JACKPOT_WON"), ("notifications", "CHIPS_MEANWHILE"),
        ("notifications", "TOUR_RANK"), ("notifications", "FRIEND_ACHIEVEMENT"), ("errors", "SHUTDOWN"), ("roulette", "WON_ELSEWHERE"),
        ("notifications", "CHIPS_AFTER_HAND"),
    ];

    private static NotificationManager Toasts => NotificationManager.Instance;

    public ToastTests()
    {
        Player.self.id = "7";
        Scenes.Add(new NotificationManager());
        NotificationManager.MayShow = () => true;
        Robot.Frame = 0.1f;
        Robot.Step(2);
    }

    [Fact]
    public void They_follow_each_other_and_only_the_first_fades_in()
    {
        foreach (var text in new[] { "one", "two", "three" }) Toasts.AddNotification(text);
        Toasts.AddSilentNotification("never seen", null);
        Robot.Wait(0.3f);
        Assert.InRange(Toasts.NotificationObject.fader.Alpha, 0.1f, 0.9f);
        foreach (var text in new[] { "one", "two", "three" })
        {
            Robot.Until(() => Robot.TryFind(text) != null, 1);
            Robot.Wait(1);
            Assert.Equal(1, Toasts.NotificationObject.fader.Alpha);
            Robot.Wait(2);
        }
        Robot.Until(() => !Toasts.IsNotificationDisplayed, 1.5f);
        Assert.Equal(["one", "two", "three", "never seen"], Toasts.GetAllNotifications().Select(notice => notice.Text));
    }

    [Fact]
    public void A_newer_word_on_the_same_thing_replaces_the_old_one_and_the_list_keeps_both()
    {
        Toasts.AddStackedNotification("CHAT_3", "Wren: hello", () => { });
        Robot.Wait(1.5f);
        Toasts.AddStackedNotification("CHAT_3", "Wren: are you there?", () => { });
        Robot.Wait(2.7f);
        Assert.NotNull(Robot.TryFind("Wren: are you there?"));
        Assert.Equal(["Wren: hello", "Wren: are you there?"], Toasts.GetAllNotifications().Select(notice => notice.Text));
    }

    [Fact]
    public void A_gift_stays_as_it_is_whatever_a_friend_writes_or_the_player_reads_meanwhile()
    {
        Toasts.AddStackedNotification("CHAT_3", "Wren: see you at nine", null);
        Toasts.QueenNotification("7", Localized.Later("notifications", "QUEEN_GIFT_YOU", []), Localized.Later("notifications", "QUEEN_CHIPS", new LParams { ["amount"] = "500" }), null, null);
        Robot.Until(() => Robot.TryFind("500 chips") != null, 5);
        Toasts.AddStackedNotification("CHAT_3", "Wren: or at ten?", null);
        Robot.Wait(1);
        Assert.NotNull(Robot.TryFind("You have a gift from the house"));
        Localization.changeLanguage("hu_HU");
        Robot.Wait(1.1f);
        Assert.NotNull(Robot.TryFind("500 zseton"));
        Toasts.Withdraw("CHAT_3");
        Robot.Wait(5);
        Assert.True(Toasts.IsNotificationDisplayed);
    }

    [Fact]
    public void A_second_line_is_seen_though_the_first_is_just_going()
    {
        Toasts.AddStackedNotification("CHAT_3", "Wren: see you at nine", null);
        Robot.Wait(2);
        Robot.Until(() => Toasts.NotificationObject.fader.Alpha < 1, 5);
        Toasts.AddStackedNotification("CHAT_3", "Wren: or at ten?", null);
        Robot.Until(() => Robot.TryFind("Wren: or at ten?") != null, 1);
    }

    [Fact]
    public void What_had_to_make_way_comes_back_with_its_latest_words()
    {
        Toasts.AddStackedNotification("CHAT_3", "Wren: see you at nine", null);
        Robot.Wait(2);
        Toasts.AddStackedNotification("CHAT_3", "Wren: or at ten?", null);
        Toasts.AddNotification("Rowan has come in");
        Robot.Step(2);
        NotificationManager.MayShow = () => false;
        Robot.Wait(1);
        NotificationManager.MayShow = () => true;
        Robot.Wait(1);
        Assert.NotNull(Robot.TryFind("Wren: or at ten?"));
    }

    [Fact]
    public void News_of_a_player_without_a_picture_has_a_face_and_what_tells_of_nobody_has_the_bell()
    {
        Toasts.AddNotification("We close in five minutes");
        Toasts.Announce("Wren has come in", "", null);
        Assert.Equal([Assets.Picture("rewards/notice"), Assets.Picture("faces/nobody")], Toasts.GetAllNotifications().Select(notice => notice.Icon1));
    }

    [Fact]
    public void A_notice_after_a_gift_keeps_to_its_line()
    {
        Toasts.QueenNotification("", "Wren has a present", "500 chips", null, null);
        Toasts.AddNotification("Wren has come into the house just now");
        Robot.Until(() => Robot.TryFind("Wren has come into the house just now") != null, 10);
        Robot.Wait(0.2f);
        Assert.Equal(1, Toasts.NotificationObject.notificationText.LineCount);
    }

    [Fact]
    public void A_large_panel_holds_them_and_a_click_follows_them()
    {
        var clicked = 0;
        var panel = new Panel();
        Windows.Rewards.Add(panel);
        Toasts.AddNotification("gift", () => clicked++);
        Robot.Wait(8);
        Assert.True(Toasts.IsNotificationDisplayed);
        Robot.Click(Toasts.NotificationObject.notificationPanel);
        Assert.Equal(1, clicked);
        panel.Hide();
        Robot.Wait(4);
        Assert.False(Toasts.IsNotificationDisplayed);
    }

    [Fact]
    public void What_a_large_panel_holds_keeps_up_with_the_time_and_with_newer_words()
    {
        var left = 3;
        var panel = new Panel();
        Windows.Rewards.Add(panel);
        Toasts.AddStackedNotification("CHAT_3", new(() => $"{left} minutes left"), null);
        Robot.Wait(2);
        left = 1;
        Robot.Wait(2);
        Assert.NotNull(Robot.TryFind("1 minutes left"));
        Toasts.AddStackedNotification("CHAT_3", "The time is up", null);
        Robot.Wait(2);
        panel.Hide();
        Robot.Wait(1);
        Assert.NotNull(Robot.TryFind("The time is up"));
    }

    [Fact]
    public void A_click_as_one_takes_the_place_of_another_follows_neither()
    {
        var clicked = new List<string>();
        foreach (var text in new[] { "one", "two" }) Toasts.AddNotification(text, () => clicked.Add(text));
        Robot.Until(() => Robot.TryFind("one") != null, 1);
        Robot.Wait(1).Point(Toasts.NotificationObject.notificationButton);
        Robot.Until(() => Robot.TryFind("two") != null, 5);
        Robot.Drag(0, 0, 1);
        Assert.Empty(clicked);

        Robot.Wait(1).Drag(0, 0, 1);
        Assert.Equal(["two"], clicked);
    }

    [Fact]
    public void They_wait_while_something_must_be_seen_and_come_again_if_they_could_not_be_read()
    {
        var table = new Table();
        Scenes.Add(table);
        Robot.Step(2);
        Windows.ShowWindow(table.ID);
        table.Plays = true;
        Robot.Step();
        Toasts.AddNotification("Wren has come in");
        Robot.Wait(5);
        Assert.False(Toasts.IsNotificationDisplayed);

        // The end is looked at for a while, too.
        table.Plays = false;
        Robot.Wait(1.8f);
        Assert.False(Toasts.IsNotificationDisplayed);

        // One that has just begun to appear goes at once.
        Robot.Until(() => Toasts.IsNotificationDisplayed, 1);
        table.Plays = true;
        Robot.Step(4);
        Assert.False(Toasts.IsNotificationDisplayed);
        table.Plays = false;
        Robot.Wait(3);
        Assert.True(Toasts.IsNotificationDisplayed);
        table.Plays = true;
        Robot.Wait(1);
        Assert.False(Toasts.IsNotificationDisplayed);

        table.Plays = false;
        Robot.Wait(4.5f);
        Assert.True(Toasts.IsNotificationDisplayed);
        table.Plays = true;
        Robot.Wait(1);
        table.Plays = false;
        Robot.Wait(4);
        Assert.False(Toasts.IsNotificationDisplayed);
    }

    [Fact]
    public void One_that_the_counting_balance_takes_away_unread_comes_again()
    {
        var counts = false;
        NotificationManager.MayShow = () => !counts;
        Toasts.AddNotification("Your entry fee is back");
        Robot.Until(() => Toasts.IsNotificationDisplayed, 1);
        counts = true;
        Robot.Wait(2);
        Assert.False(Toasts.IsNotificationDisplayed);
        counts = false;
        Robot.Wait(3);
        Assert.True(Toasts.IsNotificationDisplayed);
        counts = true;
        Robot.Wait(2);
        counts = false;
        Robot.Wait(2);
        Assert.False(Toasts.IsNotificationDisplayed);
    }

    [Theory]
    [InlineData(800, 480)]
    [InlineData(800, 600)]
    [InlineData(960, 1050)]
    [InlineData(1100, 768)]
    [InlineData(1280, 1024)]
    [InlineData(1366, 768)]
    [InlineData(1920, 1080)]
    public void However_long_it_is_it_can_be_read_and_leaves_the_player_and_the_header_free(int width, int height)
    {
        ((DisplayNone)App.Current.Display).Size = new Vector2(width, height);
        Scenes.Add(new NotedWindow(WindowID.SendChips, []));
        Robot.Step(2);
        Windows.ShowWindow(WindowID.SendChips);
        var toast = Toasts.NotificationObject;
        foreach (var language in (string[])["en_US", "hu_HU"])
        {
            Localization.changeLanguage(language);
            var values = new LParams
            {
                ["name"] = "SzentgyorgyvolgyiKleopatra1978",
                ["money"] = "123,456,789,012",
                ["place"] = 12,
                ["points"] = "12,500",
                ["next_points"] = "1,200",
                ["time"] = "12 min",
                ["achievement"] = "Beaten with four of a kind",
                ["game"] = "American roulette 50,000",
                ["table"] = StringUtils.Shorten("No-limit Hold’em SzentgyorgyvolgyiKleopatra1978"),
            };
            foreach (var (section, key) in longest)
            {
                toast.Show().Put(new Notification { Words = Localized.Get(section, key, values), Icon1 = Assets.Picture("rewards/chips") });
                Check(key);
            }
            var balance = Localized.Get("bonusshop", "SUCCESS_CHIPS") + " 123,456,789,012";
            toast.Put(new QueenNotification("", 1, Localized.Get("notifications", "QUEEN_GIFT_OTHER", values), balance, Assets.Picture("rewards/chips")));
            Check("a gift");
            Assert.InRange(toast.queenText2.Rect.Width, 1, toast.notificationPanel.Rect.Width - 20);
        }

        void Check(string what)
        {
            Robot.Step();
            Assert.False(toast.notificationText.IsShortened, what);
            Assert.InRange(toast.notificationText.Rect.Height, 1, toast.notificationPanel.Rect.Height - 4);
            var (x, y, across, up) = toast.notificationPanel.Rect.Pixels;
            Assert.True(x >= 0 && y >= 0 && x + across <= width && y + up <= height, what);
            foreach (var part in (Node[])[Windows.Header.HeaderProfileContainer, Windows.Header.HeaderMenuButton, Windows.Header.MultiTableButton])
            {
                var (left, low, wide, high) = part.Rect.Pixels;
                Assert.False(x < left + wide && x + across > left && y < low + high && y + up > low, $"{what} covers {part.Name}");
            }
        }
    }

    [Fact]
    public void Numbers_at_the_menu_add_up_and_a_stranger_finds_nothing()
    {
        Toasts.OnLogin(new Message(typeof(Player), "", null));
        Toasts.SetNotificationBadge(5, WindowManager.MenuItems.Friends);
        Toasts.AddNotificationBadge(2, WindowManager.MenuItems.Chat);
        Assert.Equal((7, 2), (Windows.Header.NotificationCounter.Count, Windows.MenuBar.Entries[2].NotificationBadge.Count));
        Toasts.RemoveNotificationBadge(9, WindowManager.MenuItems.Chat);
        Assert.Equal(5, Windows.Header.NotificationCounter.Count);
        Assert.False(Windows.MenuBar.Entries[2].NotificationBadge.Node.Active);
        Assert.Throws<ArgumentException>(() => Toasts.SetNotificationBadge(1, (WindowManager.MenuItems)9));

        Toasts.AddNotification("Wren: our secret");
        Toasts.OnLogin(new Message(typeof(Player), "", null));
        Assert.Single(Toasts.GetAllNotifications());
        Player.onSelfGone();
        Toasts.OnLogin(new Message(typeof(Player), "", null));
        Assert.Empty(Toasts.GetAllNotifications());
        Robot.Wait(1);
        Assert.Null(Robot.TryFind("Wren: our secret"));
        Assert.Equal(0, Windows.Header.NotificationCounter.Count);
    }

    private sealed class Panel : IReward
    {
        public bool IsShowing { get; private set; } = true;

        public bool IsExpected => IsShowing;

        public void Hide() => IsShowing = false;
    }

    private sealed class Table : Window
    {
        public bool Plays;

        public override bool HoldsNotices => IsWatched(Plays);

        protected override void Build() => ID = WindowID.SlotGame;
    }
}
