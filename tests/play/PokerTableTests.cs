using client.games.poker;
using client.games.poker.buyin;
using client.games.poker.multitable;
using client.shell.login;
using client.ui.windows;
using core.models.poker;

namespace tests.play;

/// <summary>An evening at a poker table, with the pointer.</summary>
public class PokerTableTests
{
    private const string Levendula = "tpoker_holdem_nl_jp-12";

    private static TexasHoldem Table => PokerGameWindow.game;

    private static ControlPanel Panel => Table.controlpanel;

    [Fact]
    public void A_newcomer_takes_a_chair_and_plays() => Evening.Play(guest =>
    {
        guest.Await(() => Focus.Current?.Get<TextInput>() != null, "the name's field");
        guest.Type("Juniper");
        guest.Press("Tab");
        guest.Type("Garden7");
        guest.Press("Return");
        guest.Await(() => LoginController.IsLoggedIn, "the lobby");
        MultiTable.Instance.JoinGameByIname(Levendula);
        guest.Await(() => guest.Sees("EmptySeatState"), "a free chair");
        guest.Watch(3);
        guest.Picture("table-watching");
        guest.Click("EmptySeatState");
        guest.Await(() => WindowManager.Instance.CurrentWindow is BuyInWindow, "the buy-in");
        guest.Watch(1);
        guest.Picture("table-buy-in");
        guest.Press("Return");
        for (var turn = 0; turn < 2; turn++)
        {
            guest.Await(() => Panel.state == ControlPanelState.ST_ACTION, "the own turn", 120);
            guest.Watch(2);
            guest.Picture($"table-turn-{turn}");
            Assert.Empty(Neatness.Faults());
            if (turn == 1)
            {
                guest.Click("RaiseButton");
                guest.Watch(0.5);
                guest.Picture("table-raise");
                guest.Click("RaiseButton");
            }
            else guest.Click(guest.Sees("CheckCallButton") ? "CheckCallButton" : "RaiseButton");
            guest.Await(() => Panel.state != ControlPanelState.ST_ACTION, "the end of the turn");
        }
        Assert.Empty(guest.Errors);
    });
}
