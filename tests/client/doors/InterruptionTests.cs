using client.games.casino.slots;
using core.models.casino;
using core.models.players;
using core.net;
using static client.shell.connection.ConnectionManager;

namespace tests.client.doors;

/// <summary>Behind every door something is entered and chosen wherever that is possible. Then something comes in between.</summary>
public sealed class InterruptionTests
{
    // Here something changes as the player returns: whoever was away is back, and a hand or tournament that is over is put away.
    private static readonly string[] MovedOn = ["PokerGame out of time", "PokerGame sitting out", "PokerGame at a tournament's end"];

    [Theory]
    [MemberData(nameof(Visitor.Wings), MemberType = typeof(Visitor))]
    public void Neither_a_wait_nor_a_lost_connection_changes_anything(string wing)
    {
        using var visitor = new Visitor();
        var faults = new List<string>();
        foreach (var door in visitor.DoorsOf(wing))
        {
            // What was chosen behind the last door could keep this one shut.
            Player.onSelfGone();
            visitor.Enter(door);
            visitor.FillInEverything();
            // The house repeats its question to whoever returns, and these would answer it.
            if (door.Name.Contains(" asked "))
                foreach (var option in Visitor.Windows.CurrentWindow!.Node.AllBelow<Toggle>()) option.IsOn = false;
            // A question would lie over the sign.
            if (!WindowManager.Instance.HasPopup) Note("typing under the sign", TypeUnderTheSign);
            if (LoginController.IsLoggedIn && !MovedOn.Contains(door.Name)) Note("a lost connection", LoseConnection);

            void Note(string what, Action<Visitor> interruption) =>
                faults.AddRange(visitor.ChangesBy(() => interruption(visitor)).Select(change => $"{door.Name}, after {what}: {change}"));
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    [Fact]
    public void A_win_while_the_connection_was_away_is_told()
    {
        using var visitor = new Visitor();
        visitor.Enter(visitor.DoorsOf("Casino").Single(door => door.Name == "SlotGame"));
        var client = visitor.Client;
        client.House.Do("reels b w b b k");
        client.Eyes.Click("SpinButton");
        client.Until(() => SlotGameWindow.game!.state == SlotServerState.STATE_ANIM);
        var before = SlotGameWindow.game!.self_chips;
        client.Wire!.Cut();
        client.Wire.Refuses = true;
        for (var seconds = 0; seconds < 15; seconds++) client.Pass(1);
        client.Wire.Refuses = false;
        client.Until(() => SlotGameWindow.Instance!.WinPopup.IsLive, 20);
        Assert.True(SlotGameWindow.game.self_chips > before);
    }

    private static void TypeUnderTheSign(Visitor visitor)
    {
        WindowManager.Instance.ShowLoading(true);
        visitor.Client.Eyes.Type("lost 7");
        foreach (var key in (Key[])[Key.Enter, Key.Space, Key.Up, Key.Backspace, Key.Tab, Key.Enter, Key.Space]) visitor.Client.Eyes.Press(key);
        WindowManager.Instance.ShowLoading(false);
        visitor.Look(1);
    }

    private static void LoseConnection(Visitor visitor)
    {
        // Otherwise the overview of the open games would come.
        AppCallbacks.CancelMultitableOnFocus();
        visitor.Client.Minimise(true);
        visitor.Client.Minimise(false);
        visitor.Client.Wire!.Cut();
        visitor.Look(0.5);
        Assert.NotEqual(ReconnectStatus.Idle, ConnectionManager.Instance.Status);
        visitor.Look(4);
        Assert.Equal((ReconnectStatus.Idle, State.HANDSHAKE), (ConnectionManager.Instance.Status, ConnectionManager.Instance.Protocol.state));
    }
}
