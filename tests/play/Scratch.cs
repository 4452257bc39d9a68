/*
 * Walks through windows filled with overlong texts and takes the pictures s0 to s5 for somebody to
 * look at. It makes no assertions of its own, so what it yields is the pictures. The house is
 * changed directly on the way, with a long table name before the lobby opens and a long chat line
 * once a hand is running.
 */
using client.games.poker;
using client.games.poker.buyin;
using client.games.poker.multitable;
using client.shell.login;
using client.ui.windows;
using client.lobby.tables;
using core.models.poker;
namespace tests.play;

public class Scratch
{
    [Fact]
    public void Look() => WindowedGame.Play(game =>
    {
        game.Await(() => Focus.Current?.Get<TextInput>() != null, "the name's field");
        WindowManager.Instance.ShowWindow(WindowID.Register); game.Watch(0.6); game.Picture("s0"); WindowManager.Instance.Back(); game.Watch(0.5);
        LoginController.Instance.Login("player", "Player1");
        game.Await(() => WindowManager.Instance.CurrentWindow?.ID == WindowID.GameChooser, "the lobby");
        // A name of 200 wide letters shows what the list of tables does with a text that can't
        // fit.
        game.House.Ask(c => c.Open(new house.games.poker.PokerTable(c, new house.games.poker.TableRules { SmallBlind = 1, Name = new string('W', 200) })));
        WindowManager.Instance.ShowWindow(WindowID.PokerLobby); game.Watch(1);
        // The filters are set first and then applied together by UpdateFilters.
        PokerLobbyWindow.Instance.filter_hide_full = true; PokerLobbyWindow.Instance.filter_normal_only = true; PokerLobbyWindow.Instance.UpdateFilters(); game.Watch(0.3);
        PokerLobbyWindow.Instance.Scroller.ScrollPosition = 9999; game.Watch(0.5); game.Picture("s1");
        MultiTable.Instance.JoinGameByIname("tpoker_holdem_nl_jp-14");
        game.Watch(2); game.Click("EmptySeatState");
        game.Await(() => WindowManager.Instance.CurrentWindow is BuyInWindow, "the buy-in");
        game.Watch(3); game.Picture("s2"); game.Press("Return");
        game.Await(() => PokerGameWindow.game.controlpanel.state == ControlPanelState.ST_ACTION, "the own turn", 120);

        // Thirty times 13 letters and spaces, with 29 spaces between, make a line of 419
        // characters. It is said by whoever has the first seat, at the same table that was joined
        // above.
        game.House.Ask(c => { var t = c.Games["tpoker_holdem_nl_jp-14"]; t.Chat(t.Seats.First().Player, string.Join(' ', Enumerable.Repeat("hosszú szöveg", 30))); return 0; });
        game.Watch(1); game.Picture("s3");
        game.Click(game.Sees("CheckCallButton") ? "CheckCallButton" : "RaiseButton");
        // The condition acts as well as asks: whenever it is tested, it checks or calls if that
        // button is seen, so the hand moves on until there are cards on the table.
        game.Await(() => { if (game.Sees("CheckCallButton")) game.Click("CheckCallButton"); return PokerGameWindow.game.cards.Count > 0; }, "flop", 40);
        WindowManager.Instance.ShowWindow(WindowID.TableHistory); game.Watch(1); game.Picture("s4");
        WindowManager.Instance.ShowWindow(WindowID.MultiTable); game.Watch(1); game.Picture("s5");
    }, 1024, 768);
}
