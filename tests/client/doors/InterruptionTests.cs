using core.models.players;
using core.net;
using static client.shell.connection.ConnectionManager;

namespace tests.client.doors;

/// <summary>Behind every door something is entered and chosen wherever that is possible. Then something comes in between.</summary>
public sealed class InterruptionTests
{
    [Theory]
    [InlineData("Lobby"), InlineData("People"), InlineData("Shops"), InlineData("Tournaments")]
    public void After_a_lost_connection_everything_is_as_it_was(string wing) => Interrupt(wing, visitor =>
    {
        visitor.Client.Minimise(true);
        visitor.Client.Minimise(false);
        visitor.Client.Wire!.Cut();
        visitor.Look(0.5);
        Assert.NotEqual(ReconnectStatus.Idle, ConnectionManager.Instance.Status);
        visitor.Look(6);
        Assert.Equal((ReconnectStatus.Idle, State.HANDSHAKE), (ConnectionManager.Instance.Status, ConnectionManager.Instance.Protocol.state));
    });

    [Theory]
    [MemberData(nameof(Visitor.Wings), MemberType = typeof(Visitor))]
    public void Under_the_waiting_sign_no_key_does_anything(string wing) => Interrupt(wing, visitor =>
    {
        // A question lies over the sign.
        if (WindowManager.Instance.HasPopup) return;
        WindowManager.Instance.ShowLoading(true);
        visitor.Client.Eyes.Type("lost 7");
        foreach (var key in (Key[])[Key.Enter, Key.Space, Key.Up, Key.Backspace, Key.Tab, Key.Enter, Key.Space]) visitor.Client.Eyes.Press(key);
        WindowManager.Instance.ShowLoading(false);
        visitor.Look(2);
    });

    private static void Interrupt(string wing, Action<Visitor> interruption)
    {
        using var visitor = new Visitor();
        var faults = new List<string>();
        foreach (var door in visitor.DoorsOf(wing))
        {
            // The house has closed that table.
            if (door.Name.EndsWith("at a tournament's end")) continue;
            // What was chosen behind the last door could keep this one shut.
            Player.onSelfGone();
            visitor.Enter(door);
            visitor.FillInEverything();
            faults.AddRange(visitor.ChangesBy(() => interruption(visitor)).Select(change => $"{door.Name}: {change}"));
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }
}
