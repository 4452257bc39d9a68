using System.Runtime.CompilerServices;
using client.games.buyin;
using client.games.poker;
using client.lobby.tables;
using core.models.players;
using core.models.poker;

namespace tests.client.games.poker;

/// <summary>The host of a table sends a guest away.</summary>
public sealed class KickTests : IDisposable
{
    private readonly HeadlessGame client = new(bots: 70);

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
        window.ShowKickPanel();
        client.Eyes.Click(Assert.Single(window.KickPanel.KickButtons, button => button.Node.ActiveInScene));
        Assert.False(window.KickPanel.IsLive);
        Until(() => Table.players.All(player => player.id != guest.id));
        Assert.DoesNotContain(client.Lines, line => line.StartsWith("Error") || line.StartsWith("Exception"));
    }

    private void Until(Func<bool> done, [CallerArgumentExpression(nameof(done))] string awaited = "") =>
        client.Until(done, 300, 0.25f, awaited);
}
