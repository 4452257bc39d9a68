/*
 * Feeds broken input to a client connection and checks that it either stays usable or closes with
 * an event, and that a new connection works afterwards. Attack makes one input and says whether it
 * must end in a close; the main test delivers it, often in pieces, and reconnects when needed.
 * Most inputs come from the in-memory server, whose cipher and sequence number must keep step with
 * the client's, so frames have to be delivered in the order they are made. The damaged ones break
 * that step on purpose.
 */
using System.Buffers.Binary;
using System.Text;
using core.net;
using core.runtime;
using core.runtime.utils;

namespace tests.core.net;

/// <summary>Whatever a broken or hostile server sends ends in a clean close, and the next connection works.</summary>
public sealed class HostileInputTests : IDisposable
{
    private const int Inputs = 100_000;

    /// <summary>
    /// The fixed seed makes every run use the same inputs, so a failure can be repeated.
    /// </summary>
    private readonly Random random = new(20240229);
    /// <summary>
    /// Field initialisers run before the constructor's body, so this holds the sink from before it
    /// is silenced. The sink is static and has to be put back for other tests.
    /// </summary>
    private readonly Action<LogLevel, string, Exception?> log = CoreLog.Sink;
    private readonly InMemoryServer server = new();
    private readonly GameServerProtocol connection;
    private int closed, received;

    public HostileInputTests()
    {
        CoreLog.Sink = (_, _, _) => { };
        connection = server.Connection;
        Callback.subscribe(connection, GameServerProtocolCallbacks.CLOSE, _ => closed++);
        Callback.subscribe(connection, GameServerProtocolCallbacks.INBOUND_DATA, _ => received++);
    }

    public void Dispose() => CoreLog.Sink = log;

    [Fact]
    public void A_hundred_thousand_hostile_inputs_end_in_a_close_and_a_reconnect()
    {
        var before = GC.GetTotalMemory(forceFullCollection: true);
        for (var i = 0; i < Inputs; i++)
        {
            if (!connection.socket.connected) server.Connect();
            // Taken before the attack, so that the comparison below sees just the closes this
            // input caused.
            var closes = closed;
            var mustClose = Attack(out var input);
            for (var at = 0; at < input.Length;)
            {
                // One time in four a piece of 1 to 19 bytes is cut off, otherwise all the rest
                // goes at once. This tries headers and bodies that arrive split.
                var n = random.Next(4) == 0 ? random.Next(1, 20) : input.Length;
                // The start of the range is read before at moves on: with at = 0 and n = 7 this
                // passes bytes 0 to 6 and leaves at = 7. Pieces go on arriving after a close in
                // mid-input.
                connection.socket.onDataReceived(input[at..Math.Min(input.Length, at += n)]);
            }
            if (mustClose) Assert.False(connection.socket.connected);
            // Holds in both directions: a close without its event fails, and so does an event
            // while the connection is still open.
            Assert.Equal(connection.socket.connected, closed == closes);
        }

        if (!connection.socket.connected) server.Connect();
        received = 0;
        connection.onData(server.Frame("@core|STILL_HERE\0"u8));
        Assert.Equal(1, received);
        // At most 8 MiB may remain after a full collection. There is no lower bound, because the
        // heap may also have shrunk.
        Assert.InRange(GC.GetTotalMemory(forceFullCollection: true) - before, long.MinValue, 8 << 20);
    }

    [Fact]
    public void An_endless_frame_and_a_bomb_are_given_up_at_sixteen_megabytes()
    {
        server.Connect();
        var body = new byte[Packet.MAX_LENGTH + 1];
        // One byte over the limit is refused on the header alone, before any of the body arrives.
        connection.onData(Header(body.Length));
        Assert.False(connection.socket.connected);

        server.Connect();
        // This length is just within the limit, so the bytes that follow have to bring about the
        // close.
        connection.onData(Header(Packet.MAX_LENGTH));
        for (var at = 0; at < 2 * body.Length; at += 1 << 20) connection.onData(new byte[1 << 20]);
        Assert.False(connection.socket.connected);

        server.Connect();
        // The zeros compress to a small frame, so the limit has to act on the unpacked size.
        connection.onData(server.Frame(body, Packet.FLAG_GZIP));
        Assert.False(connection.socket.connected);
    }

    // One input; true when nothing but a close can answer it.
    private bool Attack(out byte[] input)
    {
        switch (random.Next(10))
        {
            case 0: // Noise in the place of a header.
                // At least 8 bytes, because fewer would leave the connection waiting for the rest
                // of a header instead of closing.
                input = Noise(8, 200);
                return true;
            case 1: // A sound header before noise.
                var noise = Noise(0, 100);
                input = [.. Header(noise.Length), .. noise];
                // The noise may be empty, and then there is no false body that would demand a
                // close.
                return noise.Length > 0;
            case 2: // One damaged bit anywhere behind the frame's random word, fill excepted.
                input = server.Frame(Encoding.UTF8.GetBytes("@core|CA_MSG_DAMAGED\0"));
                // The text has 21 bytes behind the 28 before it, so offsets 12 to 48 are hit. The
                // checksum doesn't cover the fill from 49 on.
                input[random.Next(12, 28 + 21)] ^= (byte)(1 << random.Next(8));
                return true;
            case 3: // A packet that was left out.
                // Making this frame moves the server's sequence number and cipher on, while the
                // client never sees it.
                server.Frame("@core|LOST\0"u8);
                input = server.Frame("@core|NEXT\0"u8);
                return true;
            case 4: // A payload that says it is compressed.
                var packed = Noise(0, 60);
                // The length is true here and only the flag lies, so unpacking is what has to
                // fail.
                input = Lie(packed, Packet.FLAG_GZIP, packed.Length);
                return true;
            case 5: // A length inside that the frame doesn't have.
                // The 11 bytes of text are filled to 16, so a length from 40 up reaches past the
                // frame; the other half of the lengths are negative.
                input = Lie("@core|LONG\0"u8, Packet.FLAG_BIN, random.Next(2) == 0 ? random.Next(40, int.MaxValue) : -random.Next(1, int.MaxValue));
                return true;
            case 6: // Texts that aren't JSON, or too deep.
                input = server.Frame(
                    Encoding.UTF8.GetBytes(new string('{', random.Next(1, 9)) + "\"a\":" + new string('[', random.Next(2000)) + "\0"));
                return false;
            case 7: // Any bytes as texts.
                // The zero at the end closes the last text, so that it is handled now and not held
                // as unfinished.
                input = server.Frame([.. Noise(0, 300), 0], random.Next(2) == 0 ? Packet.FLAG_GZIP : Packet.FLAG_BIN);
                return false;
            case 8: // JSON with members of the wrong kind.
                input = server.Frame("""{"__cmd":{"a":[1,2]},"__mod":7e300}"""u8);
                return false;
            default:
                input = server.Frame("||||\\|@@\0\0\0@\0@|\0"u8);
                return false;
        }
    }

    private byte[] Noise(int least, int most)
    {
        var bytes = new byte[random.Next(least, most)];
        random.NextBytes(bytes);
        return bytes;
    }

    // A packet whose header lies about what follows it. The fields are changed where
    // they are plain, and summed up again.
    private byte[] Lie(ReadOnlySpan<byte> payload, ushort flags, int length)
    {
        var cipher = server.Crypter;
        var seq = (int)cipher.send_seq;
        var packet = new Packet { data = payload.ToArray() };
        packet.pack(cipher.send_seq, Packet.TYPE_DATA);
        var frame = packet.packed_data;
        var body = frame.Length - PacketBuffer.MIN_LENGTH;
        // The fields can be changed only between descrambling and scrambling, and both need the
        // sequence number the packet was packed with. Enciphering comes last, as it does for a
        // sound frame.
        Packet.descramble(frame, PacketBuffer.MIN_LENGTH, body, seq);
        // The 16 bytes skipped are the header, the random word and the checksum. Inside, the
        // length is at 4 and the flags at 8, with the payload behind these 12 bytes.
        var inner = frame.AsSpan(16, 12 + payload.Length);
        BinaryPrimitives.WriteInt32BigEndian(inner[4..], length);
        BinaryPrimitives.WriteUInt16BigEndian(inner[8..], flags);
        // Without a new sum the packet would be refused for its checksum, and the lie itself would
        // go untested.
        BinaryPrimitives.WriteUInt32BigEndian(frame.AsSpan(12), Adler32.Of(inner));
        Packet.scramble(frame, PacketBuffer.MIN_LENGTH, body, seq);
        cipher.Encipher(frame);
        return frame;
    }

    private static byte[] Header(int length)
    {
        var header = new byte[8];
        BinaryPrimitives.WriteInt32BigEndian(header, length);
        // The second word repeats the length under a mask, which is how a receiver tells a header
        // from noise.
        BinaryPrimitives.WriteUInt32BigEndian(header.AsSpan(4), (uint)length ^ Packet.LengthMask);
        return header;
    }
}
