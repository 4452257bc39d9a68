/*
 * Plays the kick of a guest through a headless client with bots, by clicking what is on the screen
 * and waiting for the table's model to follow. One test opens a table as its host and sends a bot
 * away; the other seats somebody else on the guest's chair while the panel is open and watches
 * what goes out to the server. Both read the window and the table in front through static
 * properties, so the client must be started and logged in first.
 */
using System.Runtime.CompilerServices;
using client.games.buyin;
using client.games.multitable;
using client.games.poker;
using client.lobby.tables;
using core.models.players;
using core.models.poker;
using core.net;

namespace tests.client.games.poker;

/// <summary>The host of a table sends a guest away.</summary>
public sealed class KickTests : IDisposable
{
    private readonly HeadlessGame client = new(bots: 70);

    /// <summary>
    /// Read anew at each use, so it follows whichever table is in front. What has to outlast a
    /// change is copied to a local, as the guest is below.
    /// </summary>
    private static TexasHoldem Table => PokerGameWindow.game;

    private static Window? Current => WindowManager.Instance.CurrentWindow;

    public void Dispose() => client.Dispose();

    [Fact]
    public void A_host_sends_a_guest_away_with_two_clicks()
    {
        client.Start();
        client.LogIn();
        PokerCreateTableWindow.manager = "tpoker_holdem_nl_jp";
        WindowManager.Instance.ShowWindow(WindowID.PokerCreateTable);
        Until(() => Current is PokerCreateTableWindow);
        client.Eyes.Click(((PokerCreateTableWindow)Current!).CreateButton);

        // Until the guest sits, either chair might be taken away under the pointer;
        // the last one is kept for a person.
        Until(() => Current is PokerGameWindow && Table is { game_state_received: true, players.Count: > 0 });
        client.Pass(0.5);
        client.Eyes.Click("EmptySeatState");
        Until(() => Current is BuyInWindow);
        client.Eyes.Click(((BuyInWindow)Current!).SendButton);
        Until(() => Current is PokerGameWindow && Table.players.Count > 1 && Table.players.All(player => player.state == PlayerState.PLAYING));

        var window = (PokerGameWindow)Current!;
        var guest = Table.players.First(player => player.id != Player.self.id);
        // The panel is opened outside the host's own turn, so that the wait below sees the turn
        // begin and close it. Opened again during the turn, it stays usable.
        Until(() => Table.controlpanel.state != ControlPanelState.ST_ACTION);
        window.ShowKickPanel();
        Assert.True(window.KickPanel.IsLive);
        Until(() => Table.controlpanel.state == ControlPanelState.ST_ACTION);
        Assert.False(window.KickPanel.IsLive);
        window.ShowKickPanel();
        client.Pass(0.3);
        client.Eyes.Click(Assert.Single(window.KickPanel.KickButtons, button => button.Node.ActiveInScene));
        Assert.False(window.KickPanel.IsLive);
        Until(() => Table.players.All(player => player.id != guest.id));
        Assert.DoesNotContain(client.Lines, line => line.StartsWith("Error") || line.StartsWith("Exception"));
    }

    [Fact]
    public void Whoever_has_just_taken_a_guests_chair_is_not_sent_away_instead()
    {
        client.Start();
        client.LogIn();
        MultiTable.Instance.JoinGameByIname("tpoker_holdem_nl_jp-3");
        Until(() => Current is PokerGameWindow && Table is { game_state_received: true, players.Count: > 1 });
        client.Pass(1);
        var kicked = new List<string>();
        // Gathers outgoing kick requests over both rounds and is never emptied. The replaced guest
        // therefore comes first: the count is 0 after that round and 1 after the next.
        Callback.subscribe(ConnectionManager.Instance.Protocol, GameServerProtocolCallbacks.SEND,
            message => kicked.AddRange(((string[])message.data!).Where(text => text.Contains("KICK_PLAYER"))));
        var panel = ((PokerGameWindow)Current!).KickPanel;

        foreach (var isReplaced in (bool[])[true, false])
        {
            panel.Open();
            var guest = Table.players[0];
            // The button is picked by the guest's chair before anybody is replaced, so the later
            // click hits the same button whoever sits there by then.
            var button = panel.KickButtons[((PokerGameWindow)Current).Seats.PlaceOf(guest.chair)];
            client.Pass(1);
            if (isReplaced)
            {
                client.House.Do($"send @{Table.iname}|CA_MSG_CHOOSE_CHAIR_ACK|wren|{guest.chair}|Wren||0|0|60");
                Until(() => Table.getPlayerByChair(guest.chair).id == "wren");
            }
            client.Eyes.Click(button);
            Assert.Equal(isReplaced ? 0 : 1, kicked.Count);
        }
    }

    /// <summary>
    /// The compiler fills in the source text of the condition, so each wait hands its own wording
    /// on to the client.
    /// </summary>
    private void Until(Func<bool> done, [CallerArgumentExpression(nameof(done))] string awaited = "") =>
        client.Until(done, 300, 0.25f, awaited);
}
