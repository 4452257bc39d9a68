/*
 * Checks the in-game menu against table models made by hand, in the scene, windows and robot that
 * UiTest provides. The constructor adds the menu and two plain windows and brings the poker window
 * to the front. Each test then calls Menu.Show with a TexasHoldem that has only the fields it
 * needs, and reads the entries, the level or the visibility off the menu.
 */
using client.games.menu;
using client.ui.header;
using core.models.players;
using core.models.poker;
using core.state;
using tests.client.ui;

namespace tests.client.games;

public sealed class InGameMenuTests : UiTest
{
    private static InGameMenu Menu => InGameMenu.Instance;

    public InGameMenuTests()
    {
        Scenes.Add(new InGameMenu());
        Open(new NotedWindow(WindowID.PokerGame, []), new NotedWindow(WindowID.GameChooser, []));
        Windows.ShowWindow(WindowID.PokerGame);
        Robot.Step();
    }

    /// <summary>
    /// The first and the last row differ only in the name, so it is the name that makes a
    /// tournament. Leaving is withheld only in the second row, where a seated player meets a
    /// running tournament.
    /// </summary>
    [Theory]
    [InlineData("tpoker_holdem_nl-1", false, TournamentState.PLAYING, "Back to the lobby,Leave the game")]
    [InlineData("tpoker_holdem_nl_tour-1", true, TournamentState.PLAYING, "Back to the lobby,Tournament details")]
    [InlineData("tpoker_holdem_nl_tour-1", true, TournamentState.END, "Back to the lobby,Tournament details,Leave the table")]
    [InlineData("tpoker_holdem_nl_tour-1", false, TournamentState.PLAYING, "Back to the lobby,Tournament details,Leave the table")]
    public void A_running_tournament_is_not_left(string iname, bool sits, TournamentState state, string entries)
    {
        var table = new TexasHoldem { iname = iname, tour_state = state, self = sits ? new Player { chair = 3 } : null };
        // A second time, as after each change at the table.
        for (var i = 0; i < 2; i++) Menu.Show(true, table, WindowID.PokerGame, true);
        // Entries left over from the first Show would appear twice in this text. What follows the
        // divider is not compared.
        Assert.Equal(entries, string.Join(",",
            Menu.ButtonParent.Children.TakeWhile(child => child != Menu.Divider).Select(child => child.Get<MenuEntry>()!.Text.Text)));
        Assert.Equal(!table.is_tournament, Menu.ChestButton.Node.Active);
    }

    [Theory]
    [InlineData(-1, 0, "1", 0)]
    [InlineData(0, 50, "1", 0.5f)]
    [InlineData(4, 100, "5", 1)]
    public void Levels_are_counted_from_one(int level, double progress, string shown, float part)
    {
        // The level is kept under the name of the game, without the "-1" of the table. For a level
        // of -1 nothing is set, and the menu must show level 1 with an empty bar; a progress of 50
        // fills half of it.
        if (level >= 0) GameManager.setGameLevel("tpoker_holdem_nl", level, progress);
        Menu.Show(true, new TexasHoldem { iname = "tpoker_holdem_nl-1" }, WindowID.PokerGame, true);
        Assert.Equal((shown, part), (Menu.ChestLevel.Text, Menu.ChestProgress.Fill));
    }

    [Fact]
    public void It_goes_with_its_window_and_fills_itself_anew_for_who_sits_down()
    {
        var table = new TexasHoldem { iname = "tpoker_holdem_nl-1" };
        var filled = 0;
        Menu.Show(true, table, WindowID.PokerGame, true);
        // Set after the first Show, so that only later refills are counted.
        Menu.Refill = () =>
        {
            filled++;
            Menu.Show(true, table, WindowID.PokerGame, true);
        };
        Robot.Step(2);
        Assert.Equal((0, false), (filled, Menu.ChatButton.Node.Active));
        (table.self, table.chat_enabled) = (new Player { chair = 2 }, true);
        // Three steps after the change, yet one refill: the menu refills on a change, not on each
        // frame.
        Robot.Step(3);
        Assert.Equal((1, true), (filled, Menu.ChatButton.Node.Active));

        Robot.Press(Key.Escape).Wait(0.5f);
        Assert.True(Menu.Bar.Node.ActiveInScene);
        Robot.Press(Key.Escape).Wait(0.5f);
        Assert.False(Menu.Bar.Node.Active);
        Windows.ShowWindow(WindowID.GameChooser);
        Assert.False(Menu.Node.Active);
    }
}
