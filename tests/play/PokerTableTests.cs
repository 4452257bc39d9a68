/*
 * Takes a newcomer from the name's field to a free chair and through two turns of poker. The story
 * logs in by keyboard, joins the table by its internal name instead of clicking through the lobby,
 * buys in, and then acts whenever the control panel asks for an action. The texts on the screen
 * are checked on both turns.
 */
using client.games.multitable;
using client.games.poker;
using client.shell.login;
using client.ui.windows;
using core.models.poker;

namespace tests.play;

/// <summary>An evening at a poker table, with the pointer.</summary>
public class PokerTableTests
{
    /// <summary>
    /// The table must go by exactly this name in the house, since the join below relies on it.
    /// </summary>
    private const string Petunia = "tpoker_holdem_nl_jp-12";

    private static TexasHoldem Table => PokerGameWindow.game;

    private static ControlPanel Panel => Table.controlpanel;

    [Fact]
    public void A_newcomer_takes_a_chair_and_plays() => WindowedGame.Play(game =>
    {
        game.Await(() => Focus.Current?.Get<TextInput>() != null, "the name's field");
        game.Type("Juniper");
        game.Press("Tab");
        game.Type("Garden7");
        game.Press("Return");
        game.Await(() => LoginController.IsLoggedIn, "the lobby");
        MultiTable.Instance.JoinGameByIname(Petunia);
        game.Await(() => game.Sees("EmptySeatState"), "a free chair");
        game.Watch(3);
        game.Picture("table-watching");
        game.SitDown();
        game.Watch(1);
        game.Picture("table-buy-in");
        game.Press("Return");
        for (var turn = 0; turn < 2; turn++)
        {
            game.Await(() => Panel.state == ControlPanelState.ST_ACTION, "the own turn", 120);
            game.Watch(2);
            game.Picture($"table-turn-{turn}");
            Assert.Empty(Neatness.Faults());
            // Turn 0 checks or calls where that button is seen and otherwise uses the raise
            // button; turn 1 raises, with a picture between the two clicks.
            if (turn == 1)
            {
                game.Click("RaiseButton");
                game.Watch(0.5);
                game.Picture("table-raise");
                game.Click("RaiseButton");
            }
            else game.Click(game.Sees("CheckCallButton") ? "CheckCallButton" : "RaiseButton");
            // Without this wait the next pass could find the same turn still open and count it
            // twice.
            game.Await(() => Panel.state != ControlPanelState.ST_ACTION, "the end of the turn");
        }
        Assert.Empty(game.Errors);
    }, trialAccounts: false);
}
