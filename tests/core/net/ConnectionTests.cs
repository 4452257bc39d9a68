/*
 * Checks the layers of the game connection without a network: ciphers and checksums, packet
 * frames, pausing, port retries, the registry of connections, the socket and the decoding of
 * fields. The tests play the transport themselves, by calling onData, onError or onConnected and
 * looking at the events and state that follow. Connections are registered in static state under
 * their ids, so the constructor resets it before each test; otherwise "default" would still be
 * taken.
 */
using core.net;
using core.net.socket;
using core.runtime;
using core.runtime.utils;
using core.state;

namespace tests.core.net;

public class ConnectionTests
{
    public ConnectionTests() => CoreState.Reset();

    [Fact]
    public void Ciphers_and_sums_agree_with_what_is_published()
    {
        var text = "Plaintext"u8.ToArray();
        new Rc4("Key"u8).Apply(text);
        Assert.Equal(Convert.FromHexString("BBF316E8D940AF0AD3"), text);

        // The 32-byte key of RFC 6229, at the beginning and at offset 4096 of its stream.
        var stream = new byte[4112];
        // Enciphering zeros leaves the bare key stream in the buffer; 4112 bytes just hold the 16
        // that begin at offset 4096.
        new Rc4([.. Enumerable.Range(1, 32).Select(i => (byte)i)]).Apply(stream);
        Assert.Equal(Convert.FromHexString("EAA6BD25880BF93D3F5D1E4CA2611D91"), stream[..16]);
        Assert.Equal(Convert.FromHexString("F3E4C0A2E02D1D01F7F0A74618AF2B48"), stream[4096..]);

        Assert.Equal((1u, 0x11E60398u), (Adler32.Of([]), Adler32.Of("Wikipedia"u8)));
        // Hex ca1 is 3233, its colon being skipped, and hex 11 is 17; 65 to the power 17 modulo
        // 3233 is 2790, expected as the two bytes 10 and 230.
        Assert.Equal([2790 >> 8, 2790 & 255], new RawRsa("c:a1", "11").Apply([65]));
    }

    [Theory]
    [InlineData(0, 28)]
    [InlineData(1, 44)]
    [InlineData(15, 44)]
    [InlineData(16, 44)]
    [InlineData(17, 60)]
    public void Frames_are_filled_to_sixteen_bytes(int payload, int frame)
    {
        // A frame has 28 bytes before its payload, which is filled up to a multiple of 16: 16
        // bytes give 28 + 16 = 44, and 17 give 28 + 32 = 60.
        var packet = new Packet { data = new byte[payload] };
        packet.pack(5, Packet.TYPE_DATA);
        Assert.Equal(frame, packet.packed_data.Length);
        // 261 and 5 share their lowest byte, so this fails if only that byte of the sequence
        // number is compared.
        Assert.Equal(Packet.ERROR_SEQUENCE, Unpack(packet.packed_data, 5 + 256));
        Assert.Equal(Packet.ERROR_NONE, Unpack(packet.packed_data, 5));
    }

    [Fact]
    public void Messages_wait_while_the_frame_is_late_and_come_in_their_order()
    {
        var server = new InMemoryServer();
        server.Connect();
        var read = new List<string?>();
        Callback.subscribe(server.Connection, GameServerProtocolCallbacks.INBOUND_DATA, message => read.Add(((InboundMessage)message.data!).command));
        server.Connection.pauses = () => true;

        server.Say("@a|ONE", "@a|TWO");
        // Even while pauses returns true, each arrival of data lets one message through, the
        // oldest first.
        Assert.Equal(["ONE"], read);
        Assert.True(server.Connection.isPaused);
        server.Say("@a|THREE");
        Assert.Equal(["ONE", "TWO"], read);
        server.Connection.pauses = null;
        // Empty data brings nothing new, but makes the connection look again at what it kept back.
        server.Connection.onData([]);
        Assert.Equal(["ONE", "TWO", "THREE"], read);
        Assert.False(server.Connection.isPaused);
    }

    [Fact]
    public void Ports_are_tried_in_turn_until_they_had_their_chances()
    {
        var connection = new GameServerProtocol("default");
        var events = new Events(connection);
        connection.connect("host", [1, 2], TestKey.Modulus);
        // The first attempt is on port 1, so the first error moves on to port 2. ToArray runs all
        // ten errors here; a lazy query would leave them until after the check for events.
        var ports = Enumerable.Range(0, 10).Select(_ =>
        {
            connection.onError(new("", "gone", "IO_ERROR"));
            return connection._port;
        }).ToArray();
        Assert.Equal([2, 1, 2, 1, 2, 1, 2, 1, 2, 1], ports);
        Assert.Empty(events);
        // Ten errors were answered by another attempt in silence; the eleventh is the first to be
        // announced.
        connection.onError(new("7", "gone", "IO_ERROR"));
        Assert.Equal("""{"uid":"default","text":"gone","type":"IO_ERROR","error_id":"7"}""", events.Data!.ToJson());
    }

    [Fact]
    public void Connections_are_known_by_their_ids_until_a_reset()
    {
        var connection = new GameServerProtocol("default");
        // A connection made without an id gets a number, which starts at 1 after the reset of the
        // state.
        Assert.Equal("1", new GameServerProtocol().id);
        Assert.Same(connection, GameServerProtocol.getConnection("default"));
        Assert.Throws<ArgumentException>(() => new GameServerProtocol("default"));
        connection.reset();
        Assert.Equal("No connection with that id.", Assert.Throws<ArgumentException>(() => GameServerProtocol.getConnection("default")).Message);
        // 148 hex digits are 74 bytes, one too few for the 75 that the keys need.
        Assert.Contains("needs 75",
            Assert.Throws<ArgumentException>(() => connection.CsSetupConnection("h", [1], TestKey.Modulus[..148], _ => { })).Message);
    }

    [Fact]
    public void A_socket_that_cannot_write_closes_and_says_so()
    {
        var events = new List<string>();
        var socket = new CsSocket { onClose = () => events.Add("closed"), onError = error => events.Add(error.text) };
        socket.write([1]);
        socket.close();
        socket.onDataReceived([1, 2]);
        socket.onConnected();
        socket.write([1]);
        // No way to send was set on this socket. Both callbacks write to one list, so it also
        // fixes their order: the close comes before the error.
        Assert.Equal(["closed", "Socket write error"], events);
        Assert.Equal((0, 0, false), (socket.bytes_in, socket.bytes_out, socket.connected));
        // What was received stays readable after the close, although the counters stand at 0.
        Assert.Equal([1, 2], socket.read());
    }

    /// <summary>
    /// A backslash protects a bar or another backslash; before any other character, or at the end,
    /// it stays as it is. A zero ends the text, and the field it cuts short is dropped, which is
    /// why b is missing from the last case.
    /// </summary>
    [Theory]
    [InlineData(@"a\|b|c", new[] { "a|b", "c" })]
    [InlineData(@"a\\|b", new[] { @"a\", "b" })]
    [InlineData(@"a\\\|b|\n\", new[] { @"a\|b", @"\n\" })]
    [InlineData("a|", new[] { "a", "" })]
    [InlineData("", new[] { "" })]
    [InlineData("a|b\0c|d", new[] { "a" })]
    public void Fields_arrive_as_they_were_sent(string text, string[] fields) => Assert.Equal(fields, Pipe.decode(text));

    /// <summary>
    /// Cuts off the 8 header bytes, since unpack wants only what follows them. The range copies the
    /// array, so one frame can be unpacked twice.
    /// </summary>
    private static int Unpack(byte[] frame, uint sequence) =>
        new Packet { packed_data = frame[8..] }.unpack(sequence);
}
