/*
 * Tests the profile window for the player's own account and for others: notes, friendship buttons,
 * medals and their toasts, renaming, logging out and joining tables. Changes come from two sides:
 * clicks and typing go through the client, while Game.House.Ask and Do alter accounts, friendships
 * and tables at the house, whose news the client then has to show. Settle and Until let that news
 * arrive before a test looks. The helpers at the end open a profile from a table, make friends and
 * find a medal; Platform records what is reported to it.
 */
using client.games.multitable;
using client.games.poker;
using client.games.poker.seats;
using client.platform;
using client.shell.records.players;
using client.social;
using client.social.achievements;
using client.social.profile;
using client.ui.popups;
using core.models.players;
using core.state;
using house.games.poker;
using house.games.tournaments;
using house.people;

namespace tests.client.social;

public sealed class ProfileWindowTests : SocialTest
{
    /// <summary>
    /// The shown buttons in the order of this list, which the expected arrays must keep. The logout
    /// button is among them so that it would be noticed on somebody else's profile.
    /// </summary>
    private static string[] Relations => Shown(
        Profile.ButtonAddFriend, Profile.ButtonAcceptFriend, Profile.ButtonCancelFriend, Profile.ButtonUnfriend,
        Profile.ButtonJoin, Profile.ButtonSendChips, Profile.ButtonChat, Profile.ButtonLogout);

    [Fact]
    public void A_note_survives_news_about_its_player_and_is_saved_once_for_that_player()
    {
        OpenProfile(Wren);
        Click(Profile.NotesInput);
        Game.Eyes.Type("Blöfföl");
        Click(Profile.NoteColorButtons[4]);
        // The news arrives while the note is still unsaved; refreshing the profile must not put
        // the old colour or text back.
        Do("friend online");
        Assert.Equal(PlayerProfile.ProfileColors[4], Profile.Avatar.Border.Color);

        OpenProfile(Bodza);
        Assert.Equal("", Profile.NotesInput.Text);
        OpenProfile(Wren);
        Assert.Equal("Blöfföl", Profile.NotesInput.Text);
        Windows.Back();
        // One message for the whole visit, with Wren's id although Bodza's profile was opened in
        // between. Coming back and leaving without a change sends nothing more. The 4 is the index
        // of the clicked colour.
        Assert.Equal([$"{Wren}|{new Note("Blöfföl", 4).Base64}|4"], Sent("SET_PLAYER_COMMENT"));
    }

    [Fact]
    public void A_note_is_saved_when_the_game_is_closed_over_it()
    {
        OpenProfile(Wren);
        Click(Profile.NotesInput);
        Game.Eyes.Type("Bluffs");
        // Read while the app still runs, since the lambda below is used after its end.
        var me = Me;
        App.Current.Dispose();
        // With the client gone no frames can be waited for, so this polls the house for up to 5000
        // milliseconds of real time. Colour 0 belongs to a note for which none was picked.
        Assert.True(SpinWait.SpinUntil(() => Game.House.Ask(casino => casino.Accounts.ById(me)!.Notes.GetValueOrDefault(Wren)?.Base64 == new Note("Bluffs", 0).Base64), 5000));
    }

    [Fact]
    public void The_buttons_follow_the_relation_and_the_medals_outlast_a_new_friendship()
    {
        OpenProfile(Wren);
        Assert.Equal(["ButtonAddFriend", "ButtonChat"], Relations);
        Click(Profile.ButtonAddFriend);
        Assert.Equal(["ButtonCancelFriend", "ButtonChat"], Relations);
        Click(Profile.ButtonCancelFriend);
        Do("friend request");
        Assert.Equal(["ButtonAcceptFriend", "ButtonCancelFriend", "ButtonChat"], Relations);
        Click(Profile.ButtonAcceptFriend);
        // Accepting changes the relation, and the medals loaded with the profile must still be
        // there afterwards.
        Assert.False(Medal("FULL_HOUSE").Medal.Lock.Node.Active);

        // Seats Wren at a table, which brings the join button now that she is a friend.
        Game.House.Ask(casino => casino.Open(new PokerTable(casino, new TableRules { Name = "Primrose" })).TakeChair(casino.Accounts.Known(Wren), 0));
        Settle();
        Assert.Equal(["ButtonUnfriend", "ButtonJoin", "ButtonSendChips", "ButtonChat"], Relations);
        // The house names the table, so its iname is taken from the profile that the client has
        // received.
        var table = new PlayerProfile(Player.getProfile(Wren)).GetOrderedGames()[0].iname;
        Click(Profile.ButtonJoin);
        // The window alone is not enough: it must be on Wren's table and have the state of the
        // game before the seats can be looked for.
        Game.Until(() => Windows.CurrentWindow is PokerGameWindow && PokerGameWindow.game.iname == table && PokerGameWindow.game.game_state_received);
        Game.Until(() => Scenes.All<PokerPlayerComponent>().Any(seat => seat.id == Wren));
        Click(Scenes.All<PokerPlayerComponent>().First(seat => seat.id == Wren).Avatar);
        Assert.Equal((Profile, "Wren"), (Windows.CurrentWindow, Profile.NameLabel.Text));
        Do("friend offline");
        // Offline leaves nothing to join and nobody to chat with, but chips can still be sent.
        Assert.Equal(["ButtonUnfriend", "ButtonSendChips"], Relations);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void No_button_of_a_profile_comes_where_another_has_just_been(bool isFriend)
    {
        // What begins a friendship has one place, and what ends it another.
        Button[][] meanings =
        [
            [Profile.ButtonAddFriend, Profile.ButtonAcceptFriend], [Profile.ButtonCancelFriend, Profile.ButtonUnfriend],
            [Profile.BlockButton, Profile.UnblockButton], [Profile.ButtonJoin], [Profile.ButtonSendChips], [Profile.ButtonChat],
        ];
        // Remembers which group of buttons first covered a point of a grid. It lives through the
        // whole test, so a button is compared with those of earlier states too, not just with its
        // present neighbours.
        Dictionary<(int Column, int Row), Button[]> owners = [];
        // The table makes the join button appear once Wren is a friend.
        Game.House.Ask(casino => casino.Open(new PokerTable(casino, new TableRules { Name = "Primrose" })).TakeChair(casino.Accounts.Known(Wren), 0));
        if (isFriend) Do("friend online");
        OpenProfile(Wren);
        Look();
        // From here both cases take the same way, beginning with two players who are not friends.
        if (isFriend) Unfriend();
        Press(Profile.ButtonAddFriend);
        Press(Profile.ButtonCancelFriend);
        Do("friend request");
        Look();
        Press(Profile.ButtonAcceptFriend);
        Assert.Equal(["ButtonUnfriend", "ButtonJoin", "ButtonSendChips", "ButtonChat"], Relations);
        Do("friend offline");
        Look();
        Unfriend();
        // Groups compare by reference, so this counts the groups that were seen. It fails if one
        // of the six never showed, in which case its place would have gone unchecked.
        Assert.Equal(meanings.Length, owners.Values.Distinct().Count());

        void Press(Button button)
        {
            Click(button);
            Look();
        }

        // Ending a friendship asks first, so the prompt is answered before the buttons are looked
        // at.
        void Unfriend()
        {
            Click(Profile.ButtonUnfriend);
            Answer();
            Look();
        }

        void Look()
        {
            foreach (var meaning in meanings)
                foreach (var button in meaning.Where(button => button.Node.ActiveInScene))
                {
                    var (x, y, width, height) = button.Node.Rect.Pixels;
                    // Visits the grid points strictly inside the button, 20 pixels apart. With x =
                    // 45 and a width of 50 the columns are 3 and 4, at 60 and 80; the next, 100,
                    // is beyond 95. Buttons that merely touch share no point. A free point is
                    // claimed for the group, a taken one must belong to it already.
                    for (var column = x / 20 + 1; column * 20 < x + width; column++)
                        for (var row = y / 20 + 1; row * 20 < y + height; row++)
                            Assert.Same(meaning, owners.TryGetValue((column, row), out var owner) ? owner : owners[(column, row)] = meaning);
                }
        }
    }

    [Fact]
    public void Every_feat_of_the_house_has_its_toast_and_unlocks_its_medal()
    {
        OpenProfile(Me);
        var panel = AchievementPanel.Instance;
        foreach (var feat in AchievementCatalogue.Feats.Keys)
        {
            // Locked before and unlocked after, so each feat is shown to open its own medal. The
            // feat as message tells which one failed.
            Assert.True(Medal(feat).Medal.Lock.Node.Active, feat);
            Game.House.Ask(casino =>
            {
                // Counted at the house while the profile is open, so the medal has to change under
                // the player's eyes.
                casino.People.Achievements.Count(casino.Accounts.ById(Me)!, feat);
                return true;
            });
            Game.Until(() => panel.IsShowing, step: 3);
            Assert.Equal(Localized.Get("achievements", feat), panel.TitleText.Text);
            Assert.True(panel.Image.Node.Active, feat);
            Assert.False(Medal(feat).Medal.Lock.Node.Active, feat);
            // Without this the next round's wait would be met by the toast of this feat.
            panel.Hide();
        }
        Assert.Equal("1 / 10", Medal("FULL_HOUSE").ProgressText.Text);
        Click(Medal("FULL_HOUSE"));
        // One full house earns the first step and counts towards the next two, at 10 and 50.
        Assert.Equal(["Earned", "1 / 10", "1 / 50"], Scenes.All<AchievementDetail>().Select(row => row.ProgressText.Text));

        // Those for rounds have all their words and emblems too.
        foreach (var item in Scenes.All<AchievementItem>().ToList())
        {
            // Fills the detail rows with the steps of this medal, which the next lines then read.
            item.Button.Clicked.Invoke();
            Assert.All(Scenes.All<AchievementDetail>(), row => Assert.DoesNotContain("#", row.TitleText.Text + row.DescriptionText.Text));
            Assert.True(item.Medal.Image.Node.Active, item.Node.Name);
        }
    }

    [Fact]
    public void The_third_friend_unlocks_the_medal_and_is_no_feat_to_announce()
    {
        OpenProfile(Me);
        Assert.True(Medal("FRIENDS_HAVE").Medal.Lock.Node.Active);
        var announced = 0;
        // Listens before the friendships are made, so that no announcement can be missed.
        Callback.subscribe(typeof(Player), PlayerCallbacks.SELF_ACHIEVEMENT_UNLOCKED, _ => announced++);
        Befriend(3);
        Game.Until(() => Profile.LabelFriends.Text == "3");
        Game.Until(() => !Medal("FRIENDS_HAVE").Medal.Lock.Node.Active);
        // The medal is open already; the extra time would let a late announcement be counted.
        Game.Pass(8);
        Assert.Equal(0, announced);
    }

    [Fact]
    public void A_refused_profile_and_a_refused_name_are_told_once_each()
    {
        // The client knows Wren's name from a search before the house refuses the rest of the
        // profile.
        Player.onSearch([new() { id = Wren, name = "Wren" }], false);
        Do("reject GET_PLAYER_PROFILE UNKNOWN");
        OpenProfile(Wren);
        Assert.True(Game.Sees("errors", "PROFILE_ERROR"));
        Answer("OK");
        // One answer must be enough: no second popup, and the window of the refused profile is
        // closed.
        Assert.Equal((false, WindowID.GameChooser), (Windows.HasPopup, Windows.CurrentWindow?.ID));

        OpenProfile(Me);
        Click(Profile.ButtonEditName);
        Answer();
        // Selecting everything first makes the typing replace the present name instead of adding
        // to it.
        Game.Eyes.Press(Key.LeftControl, Key.A).Type("Annie Oak");
        Answer("OK");
        Assert.True(Game.Sees("profile", "INVALID_DISPLAY_NAME"));
        Answer("OK");
        // The prompt is back with the refused name in it, so the player can correct it. The next
        // name is refused with a different message.
        Assert.NotNull(Game.Eyes.TryFind("Annie Oak"));
        Game.Eyes.Press(Key.LeftControl, Key.A).Type("guest");
        Answer("OK");
        Settle();
        Assert.NotNull(Game.Eyes.TryFind(Localized.Get("alert", "SET_DISPLAY_NAME_REJ_USED")));
        Answer("OK");
        Assert.False(Windows.HasPopup);
    }

    [Fact]
    public void The_thousandth_round_of_a_game_has_its_toast()
    {
        Game.House.Ask(casino =>
        {
            var (player, table) = (casino.Accounts.ById(Me)!, casino.Games["tpoker_holdem_nl_jp-1"]);
            // One round short: the report below makes it 999 + 1 = 1,000, the number that the
            // profile shows at the end.
            player.Tallies[table.Manager] = new Tally { Rounds = 999 };
            casino.Report(new(table, player, 1, casino.Now, 100, 10, 0));
            return true;
        });
        Game.Until(() => AchievementPanel.Instance.IsShowing);
        Assert.Equal("No-limit Hold’em", AchievementPanel.Instance.TitleText.Text);
        OpenProfile(Me);
        // Opening the profile puts the toast away.
        Assert.False(AchievementPanel.Instance.IsShowing);
        Assert.Equal("1,000", Profile.HoldemCells[0].Text);
    }

    [Fact]
    public void A_new_name_shows_at_once_and_the_old_one_still_logs_in()
    {
        var header = Game.Eyes.Find<ProfileHeader>();
        Click(header.UsernameLabel);
        Click(Profile.ButtonEditName);
        Answer();
        // Replaces the whole text in one go, without selecting and typing.
        Windows.Popups.Node.Below<TextPromptPanel>()!.TextPromptInput.Text = "Juniper";
        Answer("OK");
        Assert.True(Game.Sees("profile", "DISPLAY_NAME_CHANGED"));
        Answer("OK");
        Assert.Equal(("Juniper", "Juniper"), (header.UsernameLabel.Text, Profile.NameLabel.Text));
        // After the change no other one is offered.
        Assert.False(Profile.ButtonEditName.Node.Active);

        // Kept for the comparison after the new login: the same account must come back, under its
        // new name.
        var me = Me;
        Click(Profile.ButtonLogout);
        Game.Until(() => Windows.CurrentWindow?.ID == WindowID.Login);
        LogIn();
        Assert.Equal((me, "Juniper"), (Me, Player.self.name));
    }

    [Fact]
    public void Logging_out_with_an_open_game_asks_first_and_forgets_the_password()
    {
        OpenProfileFromATable();
        Click(Profile.ButtonLogout);
        // Declining must leave the game open. The second attempt is confirmed and goes through.
        Answer("BTN_PROMPT_NO");
        Assert.Single(GameManager.open_games);

        Click(Profile.ButtonLogout);
        Answer();
        Game.Until(() => Windows.CurrentWindow?.ID == WindowID.Login);
        Assert.False(LoginController.Instance.Credentials.IsValid);
        Assert.Single(Sent("LOGOUT"));
        Assert.Equal("", Game.House.Do("who"));
    }

    [Fact]
    public void Logging_out_asks_for_a_place_in_a_tournament_to_come_wherever_it_was_taken_and_only_as_long_as_it_is_there()
    {
        var tournament = Game.House.Ask(casino => casino.Tournaments.Announce(TournamentList.Brisk));
        // Nobody tells at a table what becomes of a place.
        OpenProfileFromATable();
        // AssertTold opens the profile itself, so the one opened by the helper is closed first.
        Windows.Back();
        // Registers at the house directly, while the client sits at a table. The client therefore
        // has to ask about the place when logging out.
        Game.House.Ask(casino =>
        {
            tournament.Register(casino.Accounts.ById(Me)!);
            return true;
        });
        AssertTold("menu", "LEAVE_TOURNAMENT");
        // Another brand needs no more than a line.
        Localization.setLocales("""{"cols":["CODE","NAME","KEYWORD","VALUE"],"rows":[["en_US","menu","LEAVE_TOURNAMENT","Leave the table?"]]}""");
        AssertTold("menu", "LEAVE_TOURNAMENT");
        Game.House.Ask(casino =>
        {
            tournament.Unregister(casino.Accounts.ById(Me)!);
            return true;
        });
        // The place is gone but the game is still open, so the ordinary question about open games
        // returns.
        AssertTold("profile", "LOGOUT_CLOSE_GAMES");

        // Logs out as far as the question and declines, which leaves player and table as they were
        // for the next call. Only the last line of the text is looked for, since a text may have
        // one line or several; the count of 1 fills in its number.
        void AssertTold(string section, string key)
        {
            ProfileWindow.ShowCurrentUserProfileWindow();
            Settle();
            Click(Profile.ButtonLogout);
            Assert.NotNull(Game.Eyes.TryFind(Localized.Get(section, key, new LParams { ["count"] = 1 }).Split('\n')[^1]));
            Answer("BTN_PROMPT_NO");
            Windows.Back();
            Settle();
        }
    }

    [Fact]
    public void After_a_refused_log_out_the_way_back_leads_past_the_games_that_were_left()
    {
        OpenProfileFromATable();
        Do("reject LOGOUT BUSY");
        Click(Profile.ButtonLogout);
        Answer();
        Game.Pass(1);
        // The games are left before the house refuses, so the player stays logged in without a
        // table.
        Assert.Equal(0, MultiTable.Instance.EntryCount);
        Windows.Back();
        Settle();
        // The window of the left game must be skipped on the way back, or the player would land at
        // a table that is no longer open.
        Assert.Equal(WindowID.GameChooser, Windows.CurrentWindow?.ID);
    }

    [Fact]
    public void The_last_visit_is_put_into_words_and_only_open_poker_tables_are_joined()
    {
        // A number with a unit is put into words, a plus means more than that, and what cannot be
        // read becomes Never.
        string[] coded = ["3d", "1w", "12m+", "?", "x"];
        Assert.Equal(["Last here 3 days ago", "Last here 1 week ago", "Last here more than 12 months ago", "Never", "Never"],
            coded.Select(text => new PlayerProfile { last_login = text }.LastLogin()));

        var player = new PlayerProfile
        {
            games =
            [
                Table("friends", "FRIENDS_ONLY"), Table("resting", "PUBLIC", 2), Table("playing", "PUBLIC"), Table("vip", "SUBSCRIBERS_ONLY"),
                Table("private", "PRIVATE"), new() { iname = "roulette-1", type = "plain" }, new() { iname = "tpoker-tour", type = "tour" },
            ],
        };
        // The table for subscribers comes first, then the one with state 4 before the one with
        // state 2. Left out are the private table, the one for friends of a stranger, the roulette
        // and the tournament.
        Assert.Equal(["vip", "playing", "resting"], player.GetOrderedGames().Select(game => game.ename));
        Assert.False(player.CanJoin());
        player.is_friend = true;
        Player.self.subs_active = false;
        // Friendship adds the table for friends, at the end; without a subscription the one for
        // subscribers drops out.
        Assert.Equal(["playing", "resting", "friends"], player.GetOrderedGames().Select(game => game.ename));

        static PlayerGameObj Table(string name, string privacy, int state = 4) =>
            new() { iname = "tpoker-" + name, ename = name, type = "plain", privacy_level = privacy, player_state = state };
    }

    [Fact]
    public void A_platform_hears_of_the_milestones_that_the_brand_has_registered_there()
    {
        OpenProfile(Me);
        // Without a platform there is nothing to open, so the button stays hidden. It appears once
        // an available service is set.
        Assert.False(Profile.GoogleAchievementButton.Node.Active);
        var platform = new Platform();
        GoogleAchievements.Service = platform;
        try
        {
            // Of the milestones this test registers just the one for 100,000. The later 600,000
            // must not report it again or report anything else.
            ClientConfig.Current.GoogleAchievementChip100K = "rich";
            Do("balance 100000");
            Do("balance 600000");
            OpenProfile(Me);
            Click(Profile.GoogleAchievementButton);
            Assert.Equal(["rich 100", "list"], platform.Heard);
        }
        finally
        {
            // The service is static and would otherwise stay in place for the tests that run
            // afterwards.
            GoogleAchievements.Service = new NoPlatformAchievements();
        }
    }

    /// <summary>
    /// Ends with the own profile open over a poker table, so a single step back returns to the
    /// game.
    /// </summary>
    private void OpenProfileFromATable()
    {
        MultiTable.Instance.JoinGameByIname("tpoker_holdem_nl_jp-1");
        Game.Until(() => Windows.CurrentWindow is PokerGameWindow);
        ProfileWindow.ShowCurrentUserProfileWindow();
        Settle();
    }

    private void Befriend(int regulars) => Game.House.Ask(casino =>
    {
        var (me, friendships) = (casino.Accounts.ById(Me)!, casino.People.Friendships);
        // Takes regulars who have no relation with the player yet, not even a request. The list is
        // completed before the loop, because the filter reads the friendships that the loop
        // changes.
        foreach (var other in casino.Regulars.All.Where(other => friendships.Between(me, other) == null).Take(regulars).ToList())
        {
            friendships.Ask(me, other);
            friendships.Accept(other, me);
        }
        return true;
    });

    /// <summary>
    /// Looks the medal up afresh at each call. A feat without a translation is used as it is, and
    /// the dot keeps a longer name with the same ending from matching. Single throws if no medal or
    /// more than one fits.
    /// </summary>
    private static AchievementItem Medal(string feat) =>
        Scenes.All<AchievementItem>().Single(item => item.Node.Name.EndsWith('.' + Global.achievement_translator.GetValueOrDefault(feat, feat)));

    /// <summary>
    /// Notes each call as text, so that one list shows what was reported and in which order.
    /// </summary>
    private sealed class Platform : IPlatformAchievements
    {
        public List<string> Heard { get; } = [];
        public bool IsAvailable => true;

        public void ShowAchievements() => Heard.Add("list");

        public void ReportProgress(string id, double percent, Action<bool> done) =>
            Heard.Add($"{id} {percent}");
    }
}
