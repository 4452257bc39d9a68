using client.games.menu;
using client.lobby.rewards;
using client.lobby.tournaments;
using client.shell.utils;
using core.models.players;
using core.models.poker;
using core.state;
using tests.client.doors.connection;
using tests.client.ui;

namespace tests.client.lobby;

public sealed class RewardPanelTests : UiTest
{
    private const string Slot = "slot_one", Wheel = "roulette";

    public RewardPanelTests()
    {
        Player.self.id = "me";
        foreach (var part in new Component[] { new ShortcutManager(), new InGameMenu(), new ChestPanel(), new JackpotPanel() })
            Scenes.Add(part);
        Open(new NotedWindow(WindowID.GameChooser, []), new NotedWindow(WindowID.PokerGame, []));
        Windows.ShowWindow(WindowID.GameChooser);
        GameManager.setBonusTable(Rows("""[["1","500","0","0"],["2","2500","1","0"],["3","0","2","30"],["6","9000","0","0"]]"""));
    }

    private static ChestPanel Chest => ChestPanel.Instance;

    private static JackpotPanel Jackpot => JackpotPanel.Instance;

    private static Record Mug => new() { ["satellite_iname"] = "", ["spec_prize"] = new Record { ["image_url"] = "" } };

    private static string? Shown => TourWinPanel.Instance.IsShowing ? TourWinPanel.Instance.PlaceText.Text : null;

    [Theory]
    [InlineData(-1, 0, null)]
    [InlineData(0, 0, null)]
    [InlineData(2, 2, "Level 2: 2,500 chips + 1 VIP day")]
    [InlineData(3, 3, "Level 3: 2 VIP days + 30 bonus points")]
    [InlineData(4, 4, "Level 4: ")]
    [InlineData(6, 6, "Level 6: 9,000 chips")]
    [InlineData(40, 6, "Level 40: ")]
    public void A_level_opens_its_box_whatever_the_table_of_bonuses_lacks(int level, int open, string? hint)
    {
        if (level >= 0) GameManager.setGameLevel(Slot, level, 25);
        GameManager.onLevelUp(Slot);
        Assert.Equal(Enumerable.Range(0, 6).Select(k => k < open), Chest.Locks.Select(box => box.Unlocked.Active));
        Assert.Equal(hint, Chest.Hint.Active ? $"{Chest.HintLevel.Text}: {Chest.HintText.Text}" : null);
        if (open < 6) Assert.Equal(level < 0 ? 0 : 0.25f, Chest.Locks[open].Bar.Fill);
    }

    [Fact]
    public void A_box_tells_what_it_holds_and_Escape_closes_the_panel_without_opening_the_menu()
    {
        InGameMenu.Instance.Show(true, null, WindowID.GameChooser, false);
        Robot.Click(InGameMenu.Instance.ChestButton).Wait(0.3f).Click(Chest.Locks[2]);
        Assert.Equal("Level 3", Chest.HintLevel.Text);
        Robot.Click(Chest.Locks[2]);
        Assert.False(Chest.Hint.Active);

        Robot.Press(Key.Escape).Wait(0.5f);
        Assert.False(Chest.IsShowing || InGameMenu.Instance.Bar.Node.Active);
        Robot.Press(Key.Escape).Wait(0.5f);
        Assert.True(InGameMenu.Instance.Bar.Node.Active);
    }

    [Fact]
    public void A_round_holds_its_rewards_back_and_then_they_come_one_after_the_other()
    {
        GameManager.setGameLevel(Slot, 1, 0);
        GameManager.setGameLevel(Wheel, 2, 0);
        Chest.DisableAutoShow();
        Jackpot.DisableAutoShow();
        GameManager.onLevelUp(Slot);
        GameManager.onLevelUp(Wheel);
        Hit("me", 99);
        Hit("me", 1234.5);
        Hit("somebody", 5);
        Assert.False(Chest.IsShowing || Jackpot.IsShowing);

        Jackpot.EnableAutoShowAndDisplay();
        Chest.EnableAutoShowAndDisplay();
        Robot.Wait(0.3f);
        Assert.Equal(("1,234 chips", false), (Jackpot.AmountLabel.Text, Chest.IsShowing));
        Robot.Click("Continue").Step();
        Assert.Equal((false, true, "Level 2"), (Jackpot.IsShowing, Chest.IsShowing, Chest.HintLevel.Text));
        Robot.Wait(2);
        Windows.ShowWindow(WindowID.PokerGame);
        Robot.Wait(0.3f);
        Assert.False(Chest.IsShowing);
    }

    [Fact]
    public void Tournaments_results_come_one_after_the_other_and_each_stays_until_the_player_puts_it_away()
    {
        Open(new NotedWindow(WindowID.DeliveryItems, []));
        Scenes.Add(new TourWinPanel());
        TexasHoldem.onSelfFellOut(new Record { ["id"] = "me", ["place"] = 3, ["payout"] = Mug });
        TexasHoldem.onSelfFellOut(new Record { ["id"] = "me", ["place"] = 4 });
        Robot.Wait(3);
        // A table opens by itself.
        Windows.ShowWindow(WindowID.PokerGame);
        Robot.Wait(0.3f);
        Assert.Equal("Your final place: 3", Shown);

        Robot.Press(Key.Enter).Wait(0.5f);
        Assert.Equal((WindowID.DeliveryItems, true, null), (Windows.CurrentWindow!.ID, Windows.HasPopup, Shown));
        Robot.Press(Key.Enter).Wait(0.3f);
        Assert.Equal((false, "Your final place: 4"), (Windows.HasPopup, Shown));
        Robot.Press(Key.Enter).Wait(0.3f);
        Assert.False(TourWinPanel.Instance.IsExpected);
    }

    [Fact]
    public void A_double_click_puts_away_one_result()
    {
        Scenes.Add(new TourWinPanel());
        foreach (var place in (int[])[3, 4]) TexasHoldem.onSelfFellOut(new Record { ["id"] = "me", ["place"] = place });
        Robot.Wait(1).Click("OK").Wait(0.1f);
        SlowLine.ClickAgain();
        Robot.Wait(0.5f);
        Assert.Equal("Your final place: 4", Shown);
        SlowLine.ClickAgain();
        Robot.Wait(0.1f);
        Assert.Null(Shown);
    }

    [Fact]
    public void Rewards_wait_for_each_other_and_for_what_a_message_says()
    {
        Scenes.Add(new TourWinPanel());
        Windows.MessageBox("Wren wants to be your friend");
        GameManager.setGameLevel(Slot, 1, 0);
        GameManager.onLevelUp(Slot);
        Hit("me", 99);
        TexasHoldem.onSelfFellOut(new Record { ["id"] = "me", ["place"] = 3 });
        Robot.Wait(1);
        Assert.Null(Windows.Reward);
        Windows.ClosePopup();

        var seen = new HashSet<IReward>();
        for (var next = 0; next < 3; next++)
        {
            Robot.Wait(1);
            Assert.Single(Windows.Rewards, reward => reward.IsShowing);
            seen.Add(Windows.Reward!);
            Robot.Press(Key.Enter);
        }
        Assert.Equal(Windows.Rewards.ToHashSet(), seen);
    }

    [Fact]
    public void The_way_to_a_prize_waits_for_a_game_that_calls()
    {
        Open(new NotedWindow(WindowID.DeliveryItems, []));
        Scenes.Add(new TourWinPanel());
        TexasHoldem.onSelfFellOut(new Record { ["id"] = "me", ["place"] = 3, ["payout"] = Mug });
        Robot.Wait(3);
        var game = (NotedWindow)Windows.CurrentWindow!;
        game.IsAsking = true;
        Robot.Press(Key.Enter).Wait(1);
        Assert.Equal((game, false), (Windows.CurrentWindow, Windows.HasPopup));
        game.IsAsking = false;
        Robot.Wait(0.5f);
        Assert.Equal((WindowID.DeliveryItems, true), (Windows.CurrentWindow!.ID, Windows.HasPopup));
    }

    [Fact]
    public void Chips_in_place_of_a_seat_are_told_apart_from_the_prize_that_was_announced()
    {
        Scenes.Add(new TourWinPanel());
        var payout = new Record { ["satellite_iname"] = "", ["chips"] = 9010, ["for_seat"] = 5500 };
        TexasHoldem.onSelfFellOut(new Record { ["id"] = "me", ["place"] = 2, ["payout"] = payout });
        Robot.Wait(3);
        Assert.NotNull(Robot.TryFind("3,510 chips"));
        Assert.NotNull(Robot.TryFind("5,500 chips in place of the seat"));
    }

    [Fact]
    public void What_is_not_the_players_business_here_is_not_shown()
    {
        Hit("other", 5);
        GameManager.onLevelUp("tpoker_holdem_nl_jp");
        Chest.DisableAutoShow();
        GameManager.onLevelUp(Slot);
        Chest.EnableAutoShow();
        Chest.EnableAutoShowAndDisplay();
        Robot.Step(2);
        Assert.False(Chest.IsShowing || Jackpot.IsShowing);
    }

    [Theory]
    [InlineData("{0} chips", "5 chips")]
    [InlineData("{{5}}", "{5}")]
    [InlineData("5 chips :-} {1}", "5 chips :-} {1}")]
    public void Stray_braces_leave_a_text_as_it_is(string pattern, string shown) => Assert.Equal(shown, pattern.Composed("5"));

    private static void Hit(string winner, double won) =>
        GameManager.jackpotHit("slot", 1000, won, winner, winner, "");

    private static List<object?> Rows(string json) => (List<object?>)Json.Read(json)!;
}
