using client.games.poker;
using client.games.poker.buyin;
using client.lobby.tables;
using client.shell.login;
using client.shell.texts;
using client.ui.windows;
using core.models.poker;

namespace tests.play;

public class OwnTableTests
{
    private static WindowID? Current => WindowManager.instance?.CurrentWindow?.ID;

    private static TexasHoldem Table => PokerGameWindow.game;

    [Fact]
    public void A_host_opens_a_table_with_limits_gets_guests_and_sits_down() => Evening.Play(guest =>
    {
        guest.Await(() => Current == WindowID.Login, "the login");
        LoginController.Instance.Login("player", "Player1");
        guest.Await(() => Current == WindowID.GameChooser, "the lobby");
        guest.Watch(1);
        guest.Click("POKER/Game/Cover");
        guest.Watch(2);
        guest.Click(Localized.Get("gamemanagers", "TPOKER_HOLDEM_NL_JP"));
        guest.Await(() => PokerLobbyWindow.Instance.Games.Count > 0, "the tables");
        guest.Watch(0.5);
        guest.Click("CreateTableButton");
        guest.Watch(0.5);
        foreach (var (field, choice) in new[] { ("SeatsField", "6"), ("MinEfficiencyField", "10%"), ("MinHandsField", "2000") })
        {
            guest.Click(field);
            guest.Click(choice);
        }
        guest.Click("MultiDisallowField");
        guest.Picture("own-table-limits");
        guest.Click("CreateButton");

        guest.Await(() => Current == WindowID.PokerGame && Table.state == TableState.DEAL_PLAYERS, "the guests' first hand", 60);
        guest.Click("EmptySeatState");
        guest.Await(() => WindowManager.Instance.CurrentWindow is BuyInWindow, "the buy-in");
        guest.Watch(1);
        guest.Press("Return");
        guest.Await(() => Table.self_chips > 0, "the host's chips");
        guest.Watch(1);
        guest.Picture("own-table");
        Assert.Empty(guest.Errors);
    });
}
