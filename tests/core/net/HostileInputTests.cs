using System.Buffers.Binary;
using System.Text;
using core.api;
using core.net;
using core.runtime;

namespace tests.core.net;

/// <summary>Whatever a broken or hostile server sends ends in a clean close, and the next connection works.</summary>
public sealed class HostileInputTests : IDisposable
{
    private const int Inputs = 100_000;

    private readonly Random random = new(20240229);
    private readonly Action<LogLevel, string, Exception?> log = CoreLog.Sink;
    private readonly GameServerProtocol connection;
    private readonly byte[] keys = new byte[64];
    private Crypter server = null!;
    private int closed, received;

    public HostileInputTests()
    {
        CoreLog.Sink = (_, _, _) => { };
        // The server knows the client's keys because the test makes its random bytes.
        connection = new GameServerProtocol(rnd: new KnownBytes(Endless()));
        Callback.subscribe(connection, GameServerProtocolCallbacks.CLOSE, _ => closed++);
        Callback.subscribe(connection, GameServerProtocolCallbacks.INBOUND_DATA, _ => received++);
        connection.CsSetupConnection("host", [1], Convert.ToHexString([.. Enumerable.Repeat((byte)0xF1, 75)]), _ => { });
    }

    public void Dispose() => CoreLog.Sink = log;

    [Fact]
    public void A_hundred_thousand_hostile_inputs_end_in_a_close_and_a_reconnect()
    {
        var before = GC.GetTotalMemory(forceFullCollection: true);
        for (var i = 0; i < Inputs; i++)
        {
            if (!connection.socket.connected) Connect();
            var closes = closed;
            var mustClose = Attack(out var input);
            for (var at = 0; at < input.Length;)
            {
                var n = random.Next(4) == 0 ? random.Next(1, 20) : input.Length;
                connection.socket.onDataReceived(input[at..Math.Min(input.Length, at += n)]);
            }
            if (mustClose) Assert.False(connection.socket.connected);
            Assert.Equal(connection.socket.connected, closed == closes);
        }

        if (!connection.socket.connected) Connect();
        received = 0;
        connection.onData(Frame("@core|STILL_HERE\0"u8));
        Assert.Equal(1, received);
        Assert.InRange(GC.GetTotalMemory(forceFullCollection: true) - before, long.MinValue, 8 << 20);
    }

    [Fact]
    public void An_endless_frame_and_a_bomb_are_given_up_at_sixteen_megabytes()
    {
        Connect();
        var body = new byte[Packet.MAX_LENGTH + 1];
        connection.onData(Header(body.Length));
        Assert.False(connection.socket.connected);

        Connect();
        connection.onData(Header(Packet.MAX_LENGTH));
        for (var at = 0; at < 2 * body.Length; at += 1 << 20) connection.onData(new byte[1 << 20]);
        Assert.False(connection.socket.connected);

        Connect();
        connection.onData(Frame(body, Packet.FLAG_GZIP));
        Assert.False(connection.socket.connected);
    }

    // One input; true when nothing but a close can answer it.
    private bool Attack(out byte[] input)
    {
        switch (random.Next(10))
        {
            case 0: // Noise in the place of a header.
                input = Noise(8, 200);
                return true;
            case 1: // A sound header before noise.
                var noise = Noise(0, 100);
                input = [.. Header(noise.Length), .. noise];
                return noise.Length > 0;
            case 2: // One damaged bit anywhere behind the frame's random word, fill excepted.
                input = Frame(Encoding.UTF8.GetBytes("@core|CA_MSG_DAMAGED\0"));
                input[random.Next(12, 28 + 21)] ^= (byte)(1 << random.Next(8));
                return true;
            case 3: // A packet that was left out.
                Frame("@core|LOST\0"u8);
                input = Frame("@core|NEXT\0"u8);
                return true;
            case 4: // A payload that says it is compressed.
                input = Frame(Noise(0, 60), claim: Packet.FLAG_GZIP);
                return true;
            case 5: // A length inside that the frame doesn't have.
                input = Frame("@core|LONG\0"u8, length: random.Next(2) == 0 ? random.Next(40, int.MaxValue) : -random.Next(1, int.MaxValue));
                return true;
            case 6: // Texts that aren't JSON, or too deep.
                input = Frame(Encoding.UTF8.GetBytes(new string('{', random.Next(1, 9)) + "\"a\":" + new string('[', random.Next(2000)) + "\0"));
                return false;
            case 7: // Any bytes as texts.
                input = Frame([.. Noise(0, 300), 0], random.Next(2) == 0 ? Packet.FLAG_GZIP : Packet.FLAG_BIN);
                return false;
            case 8: // JSON with members of the wrong kind.
                input = Frame("""{"__cmd":{"a":[1,2]},"__mod":7e300}"""u8);
                return false;
            default:
                input = Frame("||||\\|@@\0\0\0@\0@|\0"u8);
                return false;
        }
    }

    private byte[] Noise(int least, int most)
    {
        var bytes = new byte[random.Next(least, most)];
        random.NextBytes(bytes);
        return bytes;
    }

    private void Connect()
    {
        random.NextBytes(keys);
        connection.socket.onConnected();
        server = new Crypter(keys.AsSpan(32), keys.AsSpan(0, 32));
        connection.onData(Frame([0, 0, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 0, 0, 1]));
        Assert.True(connection.handshake_recvd);
        server.send_seq = 0;
    }

    private byte[] Frame(ReadOnlySpan<byte> payload, ushort flags = Packet.FLAG_BIN, ushort claim = 0, int? length = null)
    {
        var packet = new Packet { data = payload.ToArray(), flags = flags, rnd = random };
        if (claim != 0 || length != null)
        {
            // The header is changed where it is still plain, and summed up again.
            packet.pack(server.send_seq, 0);
            var seq = (int)server.send_seq;
            Packet.descramble(packet.packed_data, 8, packet.packed_data.Length - 8, seq);
            var inner = packet.packed_data.AsSpan(16);
            BinaryPrimitives.WriteInt32BigEndian(inner[4..], length ?? payload.Length);
            BinaryPrimitives.WriteUInt16BigEndian(inner[8..], claim);
            BinaryPrimitives.WriteUInt32BigEndian(packet.packed_data.AsSpan(12), Adler32.Of(inner[..(12 + payload.Length)]));
            Packet.scramble(packet.packed_data, 8, packet.packed_data.Length - 8, seq);
            var cipher = new Packet { packed_data = packet.packed_data[8..] };
            return [.. packet.packed_data[..8], .. Encipher(cipher.packed_data)];
        }
        server.encrypt(packet);
        return packet.packed_data;
    }

    // The server's key stream from where it stands: what a packet of zeros of the same size is turned into, less that packet.
    private byte[] Encipher(byte[] body)
    {
        var plain = new Packet { data = new byte[body.Length - 20], rnd = new KnownRandom(new byte[16]) };
        var seq = server.send_seq;
        plain.pack(seq, 0);
        var enciphered = new Packet { data = new byte[body.Length - 20], rnd = new KnownRandom(new byte[16]) };
        server.encrypt(enciphered);
        return [.. body.Select((one, i) => (byte)(one ^ plain.packed_data[8 + i] ^ enciphered.packed_data[8 + i]))];
    }

    private static byte[] Header(int length)
    {
        var header = new byte[8];
        BinaryPrimitives.WriteInt32BigEndian(header, length);
        BinaryPrimitives.WriteUInt32BigEndian(header.AsSpan(4), (uint)length ^ Packet.LengthMask);
        return header;
    }

    // The two keys, and then zeros until the next handshake.
    private IEnumerable<byte> Endless()
    {
        while (true)
            foreach (var one in keys) yield return one;
    }
}
