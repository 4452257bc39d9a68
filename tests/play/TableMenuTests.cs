using client.ui.header;
using client.ui.windows;

namespace tests.play;

public class TableMenuTests
{
    private static WindowID? Current => WindowManager.instance?.CurrentWindow?.ID;

    [Fact]
    public void Whoever_sits_down_can_talk_open_the_menu_and_leave() => Evening.Play(guest =>
    {
        guest.Await(() => Current == WindowID.Login, "the login");
        guest.Watch(0.3);
        guest.Type("Juniper");
        guest.Press("Tab");
        guest.Type("Bluebell7");
        guest.Press("Return");
        guest.Await(() => Current == WindowID.GameChooser, "the lobby");
        guest.Watch(2.5);
        guest.Click("Poker");
        guest.Watch(1.2);
        guest.Click("No-limit Hold’em");
        guest.Await(() => Current == WindowID.PokerLobby, "the tables");
        guest.Click("Seat me anywhere");
        guest.Await(() => Current == WindowID.PokerGame && InGameMenu.Instance.ChatButton.Node.ActiveInScene, "a seat");
        guest.Watch(0.3);

        guest.Click(InGameMenu.Instance.ChatButton);
        guest.Watch(0.2);
        guest.Picture("ready-made-lines");
        guest.Click("Good luck!");
        guest.Watch(0.6);
        guest.Picture("said");
        Assert.False(InGameMenu.Instance.ChatDropdown.Active);

        guest.Press("Escape");
        guest.Watch(0.6);
        guest.Picture("table-menu");
        guest.Press("Escape");
        guest.Watch(0.6);
        Assert.False(InGameMenu.Instance.Bar.Node.Active);
        guest.Press("Escape");
        guest.Watch(0.6);
        guest.Click("Leave the game");
        guest.Await(() => Current == WindowID.PokerLobby, "the tables again");
        Assert.Empty(guest.Errors);
    });
}
