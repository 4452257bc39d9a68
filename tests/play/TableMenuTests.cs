/*
 * Tries what somebody can do once seated at a poker table: say a ready-made line, open and close
 * the menu, and leave. The story starts at the login and lets the lobby pick the seat. The short
 * pauses let the screen settle before a picture or a check.
 */
using client.games.menu;
using client.ui.windows;

namespace tests.play;

public class TableMenuTests
{
    private static WindowID? Current => WindowManager.instance?.CurrentWindow?.ID;

    [Fact]
    public void Whoever_sits_down_can_talk_open_the_menu_and_leave() => WindowedGame.Play(game =>
    {
        game.Await(() => Current == WindowID.Login, "the login");
        game.Watch(0.3);
        game.Type("Juniper");
        game.Press("Tab");
        game.Type("Bluebell7");
        game.Press("Return");
        game.Await(() => Current == WindowID.GameChooser, "the lobby");
        game.Watch(2.5);
        game.Click("Poker");
        game.Watch(1.2);
        // The apostrophe is the curved one, as the text must match what is on the screen.
        game.Click("No-limit Hold’em");
        game.Await(() => Current == WindowID.PokerLobby, "the tables");
        game.Click("Seat me anywhere");
        // The window can be there before its menu, so the chat button has to be active in the
        // scene too.
        game.Await(() => Current == WindowID.PokerGame && InGameMenu.Instance.ChatButton.Node.ActiveInScene, "a seat");
        game.Watch(0.3);

        game.Click(InGameMenu.Instance.ChatButton);
        game.Watch(0.2);
        game.Picture("ready-made-lines");
        game.Click("Good luck!");
        game.Watch(0.6);
        game.Picture("said");
        // Choosing a line must also close the list it came from.
        Assert.False(InGameMenu.Instance.ChatDropdown.Active);

        game.Press("Escape");
        game.Watch(0.6);
        game.Picture("table-menu");
        // The first Escape opened the menu and this one closes it, which the check below confirms.
        game.Press("Escape");
        game.Watch(0.6);
        Assert.False(InGameMenu.Instance.Bar.Node.Active);
        // The way of leaving is handed over as steps to run, along with the window where it should
        // end.
        game.LeaveTable(WindowID.PokerLobby, () =>
        {
            game.Press("Escape");
            game.Watch(0.6);
            game.Click("Leave the game");
        });
        Assert.Empty(game.Errors);
    }, trialAccounts: false);
}
