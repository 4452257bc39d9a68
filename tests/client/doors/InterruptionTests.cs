using core.models.players;
using core.net;
using static client.shell.connection.ConnectionManager;

namespace tests.client.doors;

/// <summary>Behind every door something is entered and chosen wherever that is possible. Then the connection breaks.</summary>
public sealed class InterruptionTests
{
    [Theory]
    [InlineData("Lobby"), InlineData("People"), InlineData("Shops"), InlineData("Tournaments")]
    public void After_a_lost_connection_everything_is_as_it_was(string wing)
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
            visitor.Look(3);
            var before = new Standing();
            visitor.Look(3);
            var moving = new Standing().Since(before).Select(change => change.Split(':')[0]).ToHashSet();
            visitor.Client.Wire!.Cut();
            visitor.Look(0.5);
            Assert.NotEqual(ReconnectStatus.Idle, ConnectionManager.Instance.Status);
            visitor.Look(6);
            Assert.Equal((ReconnectStatus.Idle, State.HANDSHAKE), (ConnectionManager.Instance.Status, ConnectionManager.Instance.Protocol.state));
            faults.AddRange(new Standing().Since(before).Where(change => !moving.Contains(change.Split(':')[0])).Select(change => $"{door.Name}: {change}"));
        }

        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }
}
