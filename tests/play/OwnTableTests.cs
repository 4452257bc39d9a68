/*
 * Plays a host's whole way through the windowed game, from the login over the poker lobby and the
 * form for a new table to a seat at that table. The steps depend on each other, so each wait holds
 * the story until the window or value that the next click needs is there.
 */
using client.games.poker;
using client.lobby.tables;
using client.shell.texts;
using client.ui.windows;
using core.models.poker;

namespace tests.play;

public class OwnTableTests
{
    /// <summary>
    /// Gives null as long as there is no manager or window, so a wait that compares it just goes on
    /// instead of throwing.
    /// </summary>
    private static WindowID? Current => WindowManager.instance?.CurrentWindow?.ID;

    private static TexasHoldem Table => PokerGameWindow.game;

    [Fact]
    public void A_host_opens_a_table_with_limits_gets_guests_and_sits_down() => WindowedGame.Play(game =>
    {
        game.Await(() => Current == WindowID.Login, "the login");
        game.LogIn();
        game.Await(() => Current == WindowID.GameChooser, "the lobby");
        game.Watch(1);
        game.Click("POKER/Game/Cover");
        game.Watch(2);
        game.Click(Localized.Get("gamemanagers", "TPOKER_HOLDEM_NL_JP"));
        game.Await(() => PokerLobbyWindow.Instance.Games.Count > 0, "the tables");
        game.Watch(0.5);
        game.Click("CreateTableButton");
        game.Watch(0.5);
        // Each field is clicked before its choice, which is then found by its own text.
        foreach (var (field, choice) in new[] { ("SeatsField", "6"), ("MinEfficiencyField", "10%"), ("MinHandsField", "2000") })
        {
            game.Click(field);
            game.Click(choice);
        }
        game.Click("MultiDisallowField");
        game.Picture("own-table-limits");
        game.Click("CreateButton");

        // The window alone isn't enough: the host sits down only once a hand is being dealt to the
        // guests.
        game.Await(() => Current == WindowID.PokerGame && Table.state == TableState.DEAL_PLAYERS, "the guests' first hand", 60);
        game.SitDown();
        game.Watch(1);
        game.Press("Return");
        game.Await(() => Table.self_chips > 0, "the host's chips");
        game.Watch(1);
        game.Picture("own-table");
        Assert.Empty(game.Errors);
    });
}
