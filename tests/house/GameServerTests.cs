/*
 * Checks the game server's connections: a closing one still delivers its last message, and the
 * accepting loop survives a failed handler and limits how many are served at once.
 */
using System.Net.Sockets;

namespace tests.house;

public sealed class GameServerTests : HouseTest
{
    [Fact]
    public void The_last_words_reach_a_player_however_slow_the_disk_is()
    {
        using var player = new Intruder(House).LogIn();
        var saved = new TaskCompletionSource();
        House.Ask(casino =>
        {
            var connection = casino.Guests.Single().Connection;
            // The message is held until the task completes, and Close comes while it is still
            // held.
            connection.Send(["bye"], saved.Task);
            connection.Close();
            return true;
        });
        Pass(10);
        saved.SetResult();
        Assert.Equal("bye", player.Read());
        Assert.Null(player.Read());
    }

    [Fact]
    public async Task The_door_stays_open_after_a_failure_and_lets_in_only_as_many_as_there_is_room_for()
    {
        var served = 0;
        // Handlers that return this task keep their places until the test completes it.
        var leave = new TaskCompletionSource();
        using var server = new GameServer([0], line =>
        {
            if (Interlocked.Increment(ref served) == 1) throw new SocketException((int)SocketError.TooManyOpenSockets);
            return leave.Task;
        });
        var crowd = Enumerable.Range(0, 100).Select(_ => new TcpClient("127.0.0.1", server.Ports[0])).ToList();

        // The first has failed and freed its place.
        Assert.True(SpinWait.SpinUntil(() => served == 65, 10_000));
        // Gives a surplus connection time to slip in before the count is checked again.
        await Task.Delay(200);
        Assert.Equal(65, served);

        leave.SetResult();
        // The freed places let in the other 35.
        Assert.True(SpinWait.SpinUntil(() => served == 100, 10_000));
        crowd.ForEach(client => client.Dispose());
    }
}
