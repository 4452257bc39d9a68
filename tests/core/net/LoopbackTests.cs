/*
 * Runs the client against a real server on loopback, both on the test's thread. The pump moves the
 * client on by frames, while the server's calls block, so a test must pump until a request has
 * left before it calls Receive; no frame could run while it waits. The private Connect does the
 * handshake that most tests begin with, and the commands that reach the client gather in received.
 */
using System.Net;
using System.Net.Sockets;
using core.api;
using core.net;
using core.runtime;

namespace tests.core.net;

/// <summary>Whole conversations over a real connection.</summary>
public sealed class LoopbackTests : IDisposable
{
    private readonly LoopbackServer server = new();
    private readonly FramePump pump = new();
    private readonly List<string?> received = [];

    public LoopbackTests() =>
        Callback.subscribe(pump.Connection, GameServerProtocolCallbacks.INBOUND_DATA, message =>
            received.Add(((InboundMessage)message.data!).command));

    private API Api => pump.Connection.api;

    public void Dispose()
    {
        pump.Dispose();
        server.Dispose();
    }

    [Fact]
    public void Requests_and_replies_travel_past_the_last_sequence_number()
    {
        // Adding 3 to 4294967294 passes the end of a uint and gives 1, so the four rounds carry
        // the numbers 4294967294, 1, 4 and 7.
        Connect(first: uint.MaxValue - 1, step: 3);
        var balances = 0;
        for (var i = 0; i < 4; i++)
        {
            Api.callM(MethodName.GetBalance, cb_ack: _ => balances++);
            // The request stays in the queue after it has been sent, until its reply comes.
            pump.Until(() => Api.event_fifo_length == 1 && Sent());
            Assert.Equal(["@cashier|CA_MSG_GET_BALANCE"], server.Receive());
            server.Send("@cashier|CA_MSG_GET_BALANCE_ACK|100");
            pump.Until(() => balances == i + 1);
        }
    }

    [Fact]
    public void Packets_cut_into_single_bytes_and_several_at_once_are_put_together_again()
    {
        Connect();
        // The XML text yields no command, so these four texts add only A, B and C.
        foreach (var one in server.Pack(Packet.FLAG_GZIP, "@core|A", """{"__mod":"core","__cmd":"B"}""", "<xml/>", "@core|C"))
            server.Write([one]);
        // Three packets in one write: a plain one, a compressed one and one without any text. The
        // last must not count as a message.
        server.Write(
            [.. server.Pack(Packet.FLAG_BIN, "D"), .. server.Pack(Packet.FLAG_GZIP, "E|" + new string('x', 5000)), .. server.Pack(Packet.FLAG_BIN)]);
        pump.Until(() => received.Count == 5);
        Assert.Equal(["A", "B", "C", "D", "E"], received);
    }

    [Fact]
    public void A_reconnect_in_the_middle_of_a_batch_starts_clean()
    {
        Connect();
        // No frame runs after this, so the batch is still queued when the connection is replaced.
        // Its callback fails the test if a later reply is matched to it.
        Api.callMBatch([[MethodName.GetBalance, null, null, (Message _) => Assert.Fail("Asked on the old connection")], [MethodName.ListAds]]);
        // The whole frame is 28 + 32 = 60 bytes for its 20 bytes of text, so 30 bytes leave the
        // client in the middle of a packet.
        var half = server.Pack(Packet.FLAG_BIN, "@core|A", "@core|NEVER")[..30];
        server.Write(half);

        // What the game had queued and what had come of the old connection must not reach the new one.
        Connect(first: 7);
        Assert.Equal(0, Api.event_fifo_length);
        Api.callMBatch([[MethodName.ListAds], [MethodName.Ping, new[] { 5 }]]);
        pump.Until(Sent);
        // Both calls of the batch arrive in one packet, with nothing of the old batch before them.
        Assert.Equal(["@ads|CA_MSG_LIST_ADS", "@core|CA_MSG_PING|5"], server.Receive());
        server.Send("@core|B");
        pump.Until(() => received.Count == 1);
        Assert.Equal(["B"], received);
        Assert.Empty(pump.Errors);
    }

    [Fact]
    public void Nothing_leaves_before_the_handshake_is_done_and_its_listeners_may_send_first()
    {
        // The listener runs as part of the handshake, so its call is the first that may go out.
        Callback.subscribe(pump.Connection, GameServerProtocolCallbacks.HANDSHAKE, _ => Api.callM(MethodName.Logout));
        pump.Connect(server.Port);
        // The system completes the TCP connection before the server accepts it, so the socket is
        // connected here while no handshake has been answered.
        pump.Until(() => pump.Connection.socket.connected);
        Api.callM(MethodName.ListAds);
        pump.Connection.sendBytes([65, 0]);
        server.Accept();
        pump.Until(() => pump.Connection.state == State.HANDSHAKE && Sent());
        // Receive returns a whole packet, so this also shows that neither the early call nor the
        // raw bytes were sent along with the logout.
        Assert.Equal(["@auth|CA_MSG_LOGOUT"], server.Receive());
    }

    [Fact]
    public void What_the_server_says_before_it_hangs_up_is_still_heard()
    {
        var closed = 0;
        // The close is announced without a frame being run, from another thread than the test's,
        // hence the interlocked count.
        Callback.subscribe(pump.Connection, GameServerProtocolCallbacks.CLOSE, _ => Interlocked.Increment(ref closed));
        Connect();
        server.Send("@core|SHUTDOWN");
        server.HangUp();
        // Waits without pumping, so that the message is still queued when the close comes; the
        // frames after it must deliver it all the same.
        SpinWait.SpinUntil(() => closed > 0, 5000);
        pump.Until(() => received.Count == 1);
        Assert.Equal(State.DISCONNECTED, pump.Connection.state);
        Assert.Equal(1, closed);
    }

    [Fact]
    public void A_server_that_sends_more_than_the_game_reads_is_left()
    {
        Connect();
        var piece = new byte[1024 * 1024];
        Assert.Throws<IOException>(() =>
        {
            // No frame runs in this loop, so nothing empties the client's queue. Once the client
            // hangs up, a write fails; 100 MiB is just the bound after which the test gives up.
            for (var megabytes = 0; megabytes < 100; megabytes++) server.Write(piece);
        });
        pump.Until(() => pump.Errors.Count > 0);
        Assert.Equal($"IO error at: 127.0.0.1:{server.Port} the server sends more than the game can read", pump.Errors[0]);
    }

    [Fact]
    public void A_server_that_is_not_there_is_reported()
    {
        // Read before the listener stops, since afterwards it no longer reports the port it was
        // given.
        var port = server.Port;
        server.Dispose();
        pump.Connect(port);
        pump.Until(() => pump.Errors.Count > 0);
        Assert.StartsWith($"Error connecting to host: 127.0.0.1:{port} ", pump.Errors[0]);
    }

    [Fact]
    public void A_deliberate_close_is_announced_once_and_ends_its_read()
    {
        var closed = 0;
        Callback.subscribe(pump.Connection, GameServerProtocolCallbacks.CLOSE, _ => closed++);
        Connect();
        pump.Close();
        pump.Until(() => pump.Errors.Count > 0);
        // The read that was pending ends with this one error, which reaches the list through a
        // frame; the close itself adds no other.
        Assert.Equal([$"IO error at: 127.0.0.1:{server.Port} won't read from socket as it is closed"], pump.Errors);
        Assert.Equal(1, closed);
    }

    [Fact]
    public void A_connection_that_is_given_up_while_it_is_made_does_not_stay_open()
    {
        using var door = new TcpListener(IPAddress.Loopback, 0);
        door.Start();
        var socket = new global::core.net.cs_ext.CsSocket();
        // Closing follows at once, so the attempt may be cut off before or after the connection is
        // made.
        socket.connect("127.0.0.1", ((IPEndPoint)door.LocalEndpoint).Port, "", null, null, null);
        socket.close();
        // It may never have come this far.
        if (!door.Server.Poll(500_000, SelectMode.SelectRead)) return;
        using var visitor = door.AcceptSocket();
        Assert.True(visitor.Poll(2_000_000, SelectMode.SelectRead));
        // Readable with 0 bytes available means that the other side has closed, not that data has
        // come.
        Assert.Equal(0, visitor.Available);
    }

    private void Connect(uint first = 1, uint step = 1)
    {
        pump.Connect(server.Port);
        // Accept blocks until the client's request is in, which the client sends without a frame.
        // The answer does need frames, so pumping comes after it.
        server.Accept(first, step);
        pump.Until(() => pump.Connection.state == State.HANDSHAKE);
    }

    // A queued payload goes out in the next frame; the loopback server then reads it, waiting if it must.
    private bool Sent() => pump.Idle;
}
