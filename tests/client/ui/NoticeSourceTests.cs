/*
 * Has a house and a headless client work together and checks how news reaches the player: as a
 * toast, as a number at a menu entry and as a line in the notification list. The constructor logs
 * in and waits for the game chooser, where each test begins. News is caused through House.Do,
 * through Regular, which acts inside the casino on a chosen bot, or straight through
 * AddNotification. As answers take time, the tests wait with Until before they look.
 */
using client.games.menu;
using client.lobby.chooser;
using client.social.profile;
using client.ui.header;
using client.ui.notices;
using core.api;
using core.models.players;
using core.state;
using house.accounts;
using house.games;
using static client.ui.windows.WindowManager;

namespace tests.client.ui;

/// <summary>News from the real house, as toasts, badges and lines in the list.</summary>
public sealed class NoticeSourceTests : IDisposable
{
    private readonly HeadlessGame client = new();

    public NoticeSourceTests()
    {
        client.Start();
        client.LogIn();
        client.Until(() => Current == WindowID.GameChooser);
    }

    private static NotificationManager Notices => NotificationManager.Instance;

    private static WindowID? Current => WindowManager.Instance.CurrentWindow?.ID;

    public void Dispose() => client.Dispose();

    [Fact]
    public void A_request_counts_at_the_friends_and_its_toast_leads_to_who_asked()
    {
        client.House.Do("friend request");
        // The toast must be fully faded in, not just active, before its text is read or it is
        // clicked.
        client.Until(() => Notices.NotificationObject is { Node.Active: true, fader.Alpha: 1 });
        var asker = Player.friend_requests.Single();
        Assert.Equal($"{asker.name} would like to be your friend", Notices.NotificationObject.notificationText.Text);
        // A friend request is counted at the friends entry only, although it also stands in the
        // notification list.
        Assert.Equal((1, 0), (BadgeOf(MenuItems.Friends), BadgeOf(MenuItems.Notifications)));

        client.Eyes.Click(Notices.NotificationObject.notificationPanel);
        client.Until(() => WindowManager.Instance.CurrentWindow is ProfileWindow && client.Eyes.TryFind(asker.name!) != null);
        new global::client.social.FriendRequest(asker).Accept();
        client.Until(() => BadgeOf(MenuItems.Friends) == 0);
        // Once the request is accepted, its toast has to leave within the short limit given here,
        // while its line stays in the list.
        client.Until(() => !Notices.IsNotificationDisplayed, 1);
        Assert.Single(Notices.GetAllNotifications());
    }

    [Theory]
    [InlineData("2200|0", "Your entry fee is back: 2,200 chips.")]
    [InlineData("0|100", "Your entry fee is back: 100 bonus points.")]
    [InlineData("0|0", "The house closed before your free tournament was decided")]
    public void The_place_in_a_tournament_that_the_house_left_undecided_is_told(string fee, string words)
    {
        // The fee is sent as chips, then bonus points: "2200|0" speaks of chips, "0|100" of
        // points, and with both at zero the tournament was free and other words are used.
        client.House.Do($"send @{GameManager.TOURNAMENT}|CA_MSG_ENTRY_FEE_BACK|{fee}");
        client.Until(() => Notices.NotificationObject is { Node.Active: true, fader.Alpha: 1 });
        Assert.StartsWith(words, Notices.NotificationObject.notificationText.Text);
        Assert.Equal(1, BadgeOf(MenuItems.Notifications));
    }

    [Fact]
    public void A_toast_that_outlasts_the_login_leads_nowhere()
    {
        client.House.Do("friend request");
        client.Until(() => Notices.NotificationObject is { Node.Active: true, fader.Alpha: 1 });
        // The toast stays up across the logout, and a click on it must not open a profile on top
        // of the login window.
        LoginController.Instance.Logout();
        client.Until(() => Current == WindowID.Login);

        client.Eyes.Click(Notices.NotificationObject.notificationPanel);

        Assert.Equal(WindowID.Login, Current);
    }

    [Fact]
    public void On_a_narrow_screen_a_toast_keeps_off_the_open_menu()
    {
        ((DisplayNone)App.Current.Display).Size = new Vector2(1024, 768);
        // The check runs twice, since the lobby and the slot game have different menu bars that a
        // toast must avoid.
        CheckWith(WindowManager.Instance.MenuBar);
        GameEntry.Enter("slot_vantor_jp_night_garden");
        client.Until(() => Current == WindowID.BuyIn);
        client.Eyes.Click("SendButton");
        client.Until(() => Current == WindowID.SlotGame);
        CheckWith(InGameMenu.Instance);

        void CheckWith(MenuBar menu)
        {
            menu.Open();
            Notices.AddNotification("Wren: Where were you last night? We have kept a chair for you, and a piece of cake.");
            client.Until(() => Notices.NotificationObject is { Node.Active: true, fader.Alpha: 1 });
            client.Look(0.5);
            // The left edge of the toast has to lie beyond the right edge of the bar, which is its
            // X plus its width, both in screen pixels.
            var bar = menu.Bar.Rect.Pixels;
            Assert.True(menu.IsOpen && Notices.NotificationObject.notificationPanel.Rect.Pixels.X > bar.X + bar.Width);
            // The menu is closed without waiting, so that it is out of the way when the next game
            // is entered.
            menu.CloseImmediate();
        }
    }

    [Fact]
    public void All_other_news_waits_in_the_list_until_it_is_read()
    {
        (Action Happens, string Words)[] news =
        [
            (Befriend, " is now your friend$"),
            (() => client.House.Do("friend offline"), " has left$"),
            (() => client.House.Do("friend online"), " has come in$"),
            (() => client.House.Do("friend chips 2500"), " has sent you 2,500 chips$"),
            (() => Regular(false, (casino, bot) => casino.Jackpots.Pay("slot", bot, 1234)), @"^\S+.* has won the jackpot: 1,234$"),
            (() => Regular(true, WinFirstTournament), @"^\S+.* has a new achievement: [^#%{]+$"),
            (() => client.House.Do("gift chip 12000"), "^You have a gift from the house\n12,000 chips$"),
            (() => client.House.Do("gift bonus_token 30"), "\nChip bonus: \\+30%$"),
            (() => client.House.Do("gift spec 1"), "house\n.+$"),
            (() => Notices.AddNotification("We close in five minutes"), "^We close in five minutes$"),
        ];
        foreach (var (happens, words) in news)
        {
            // New notices are added at the end, so the number known before is also the index of
            // the one that is about to come.
            var known = Notices.GetAllNotifications().Length;
            happens();
            // Pictures come through the web, which no driven clock hurries.
            client.Until(() => Notices.GetAllNotifications().Length > known, 60, 0.005);
            Assert.Matches(words, Words(Notices.GetAllNotifications()[known]));
        }
        // Ten pieces of news were caused, but the badge shows eight: it is not simply the length
        // of the list.
        Assert.Equal(8, BadgeOf(MenuItems.Notifications));

        WindowManager.Instance.ShowWindow(WindowID.MenuNotifications);
        // Showing the list counts as reading it and sets the badge back to zero.
        Assert.Equal(0, BadgeOf(MenuItems.Notifications));
        var list = ((NotificationWindow)WindowManager.Instance.CurrentWindow!).ListPanel;
        // The last visible row leads nowhere, so the list stays open and the row above it can be
        // tried next. That one opens a profile.
        client.Eyes.Step().Click(list.Visible[^1]);
        Assert.Equal(WindowID.MenuNotifications, Current);
        client.Eyes.Click(list.Visible[^2]);
        client.Until(() => WindowManager.Instance.CurrentWindow is ProfileWindow);
        Assert.DoesNotContain(client.Lines, line => line.StartsWith("Exception") || line.StartsWith("Error"));
    }

    [Fact]
    public void An_open_list_shows_what_arrives()
    {
        WindowManager.Instance.ShowWindow(WindowID.MenuNotifications);
        var list = ((NotificationWindow)WindowManager.Instance.CurrentWindow!).ListPanel;

        client.House.Do("friend chips 2500");

        client.Until(() => list.Visible.Any(), 60, 0.005);
        // What arrives while the list is open counts as read at once.
        Assert.Equal(0, BadgeOf(MenuItems.Notifications));
    }

    [Fact]
    public void Earlier_notices_follow_the_language()
    {
        // This notice keeps its key and values and is put into words when read, so it changes with
        // the language. The plain string after it stays as it was.
        Notices.AddNotification(Localized.Later("notifications", "CHIPS_MEANWHILE", new LParams { ["money"] = "1,200" }));
        Notices.AddNotification("Wren: Hello");
        Localization.changeLanguage("hu_HU");
        Assert.Equal(["Amíg nem volt kapcsolat: +1,200 zseton", "Wren: Hello"], Notices.GetAllNotifications().TakeLast(2).Select(Words));
    }

    [Fact]
    public void Of_the_places_in_a_tournament_only_the_latest_is_told_with_the_time_that_is_left_by_then_and_the_list_keeps_none()
    {
        Notices.AddNotification("Wren: Hello");
        Notices.ShowTournamentNotification(10, 100, 10, 2);
        // This replaces the place reported just before, which is still waiting behind the toast
        // from Wren. By the time it is shown, more than one of its 121 seconds has gone, so less
        // than two full minutes remain and the text says 1 minute.
        Notices.ShowTournamentNotification(3, 170, 30, 121);
        client.Until(() => Notices.NotificationObject.notificationText.Text.Contains("points"));
        Assert.Equal("Place 3, points: 170, 30 more for the next place. Time left: 1 minute", Notices.NotificationObject.notificationText.Text);
        // The toast has to be gone before the list is checked, which proves that a place is not
        // filed away afterwards either.
        client.Until(() => !Notices.IsNotificationDisplayed, 5);
        Assert.DoesNotContain(Notices.GetAllNotifications(), notice => notice.Text.Contains("points"));
    }

    /// <summary>
    /// The number of the enum value is used as an index, so the entries of the menu bar must stand
    /// in the order of MenuItems.
    /// </summary>
    private static int BadgeOf(MenuItems item) =>
        WindowManager.Instance.MenuBar.Entries[(int)item].NotificationBadge.Count;

    /// <summary>
    /// A gift has two texts, joined here by a line break. The patterns for gifts rely on that
    /// break.
    /// </summary>
    private static string Words(Notification notice) =>
        notice is QueenNotification gift ? gift.Text + "\n" + gift.Text2 : notice.Text;

    private static void WinFirstTournament(Casino casino, Account bot)
    {
        // An achievement is news only when it is new, so what the bot has already reached is wiped
        // before it is placed first.
        bot.Feats.Clear();
        casino.People.Achievements.Placed(bot, 1);
    }

    private void Befriend()
    {
        var stranger = "";
        Regular(false, (casino, bot) =>
        {
            // No welcome follows, which would be news of its own.
            casino.Accounts.Kept<HashSet<string>>("welcomed").Add(Player.self.id!);
            // The id is carried out of the casino's action, because the request has to be sent
            // from the client's side.
            stranger = bot.Id;
        });
        client.Api.callMethod(MethodName.SendFriendRequest, [stranger]);
        client.Until(() => Player.friend_requests.Count == 1);
        // A request that the player has sent is in the list too, but only those from others may
        // raise the badge.
        Assert.Equal(0, BadgeOf(MenuItems.Friends));
        // Regular takes the first bot that is not yet a friend. As the two are still strangers,
        // this is the same bot that was asked, provided the order of the accounts has not changed.
        Regular(false, (casino, bot) => casino.People.Friendships.Accept(bot, casino.Accounts.Find("player")!));
    }

    /// <summary>
    /// Runs an action inside the casino on the first bot whose friendship with the player is as
    /// asked for. If there is no such bot, First throws and the test fails.
    /// </summary>
    private void Regular(bool friend, Action<Casino, Account> act) => client.House.Ask(casino =>
    {
        var me = casino.Accounts.Find("player")!;
        act(casino, casino.Accounts.All.First(other => other.IsBot && casino.People.Friendships.AreFriends(me, other) == friend));
        return true;
    });
}
