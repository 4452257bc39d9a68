/*
 * Measures how long packets take to open through PacketBuffer, Crypter and InboundMessage, against
 * bare RC4, Adler-32, inflation and JSON parsing of the same content. Run supplies three payloads;
 * for each, Measure seals 50 frames beforehand and yields a time ratio and the bytes allocated for
 * a message. Its local functions work on these prepared frames over and over, and each pass starts
 * a new cipher, because RC4 carries its state from one packet to the next.
 */
using System.IO.Compression;
using System.Text;
using core.net;
using core.runtime;
using core.runtime.utils;

namespace bench.net;

/// <summary>
/// What it costs to open a packet and read its messages, beside the cipher, checksum, inflation and JSON
/// reading that nobody can avoid, done barely on the same bytes.
/// </summary>
public static class PacketBench
{
    private const int Rounds = 200, Packets = 50;
    private const double Limit = 1.33;

    /// <summary>
    /// The bytes count up from 1. Both directions use this one key, so a second Crypter can open
    /// what the first has sealed.
    /// </summary>
    private static readonly byte[] Key = [.. Enumerable.Range(1, Crypter.RC4_KEYSIZE).Select(i => (byte)i)];

    public static IEnumerable<Row> Run()
    {
        var turn = """
            {"__mod":"tpoker_holdem_nl-17","__cmd":"CA_MSG_TURN","chair":"3","timeout":"15","actions":["FOLD","CALL","RAISE"],"call":"200",
            "min":"400","max":"18250.5","pot":"1150","state_sequence":"8812"}
            """;
        var table = """["tpoker_holdem_nl-17","Wren's corner","5","9","100","200","15","public",null,12,1234.5]""";
        var list = $$"""
            {"__mod":"tpoker_holdem_nl","__cmd":"CA_MSG_SUBSCRIBE_GAME_LIST_ACK","values":[{{string.Join(',', Enumerable.Repeat(table, 300))}}]}
            """;
        // The spreads are read while the collection is built, so all six rows are measured before
        // Run returns.
        return
        [
            .. Measure("One turn at a table", Packet.FLAG_BIN, turn),
            .. Measure("Ten messages at once", Packet.FLAG_BIN, [.. Enumerable.Repeat(turn, 10)]),
            .. Measure("A lobby list, compressed", Packet.FLAG_GZIP, list),
        ];
    }

    private static IEnumerable<Row> Measure(string name, ushort flags, params string[] texts)
    {
        var payload = Encoding.UTF8.GetBytes(string.Concat(texts.Select(text => text + "\0")));
        var messages = texts.Select(Encoding.UTF8.GetBytes).ToArray();
        // One Crypter seals all the frames in turn, so Open has to read them in the same order.
        var server = new Crypter(Key, Key);
        var frames = new byte[Packets][];
        for (var i = 0; i < Packets; i++)
        {
            var packet = new Packet { data = payload, flags = flags };
            server.encrypt(packet);
            frames[i] = packet.packed_data;
        }
        var compressed = new MemoryStream();
        using (var deflate = new ZLibStream(compressed, CompressionLevel.Fastest, leaveOpen: true)) deflate.Write(payload);

        void Open()
        {
            var crypter = new Crypter(Key, Key);
            var buffer = new PacketBuffer();
            foreach (var frame in frames)
            {
                buffer.fill(frame);
                var packet = new Packet { packed_data = buffer.feed()! };
                if (crypter.decrypt(packet) != Packet.ERROR_NONE) throw new InvalidOperationException();
                var rest = packet.data.Span;
                while (ZeroSplit.Next(ref rest, out var text)) InboundMessage.Read("default", text);
            }
        }

        // A range of an array is a copy, so Barely has bodies of its own and leaves the frames
        // that Open reads untouched.
        var copies = frames.Select(frame => frame[8..]).ToArray();
        var inflated = new byte[payload.Length];
        void Barely()
        {
            var cipher = new Rc4(Key);
            foreach (var body in copies)
            {
                cipher.Apply(body);
                Adler32.Of(body);
                if (flags == Packet.FLAG_GZIP)
                {
                    // GetBuffer hands out the whole inner array, which can be longer than what was
                    // written, hence the explicit length.
                    using var inflate = new ZLibStream(new MemoryStream(compressed.GetBuffer(), 0, (int)compressed.Length),
                        CompressionMode.Decompress);
                    inflate.ReadExactly(inflated);
                }
                ReadJson();
            }
        }

        void ReadJson()
        {
            foreach (var message in messages) Record.Parse(message);
        }

        yield return Row.Ratio(name, PairedTiming.Run(Rounds, () => PairedTiming.Time(Open), () => PairedTiming.Time(Barely)), Limit);
        // Open handles 50 packets and ReadJson one set of messages: with ten messages the first
        // sum is divided by 500, the second by 10.
        var (ours, json) = (Allocated(Open) / Packets / texts.Length, Allocated(ReadJson) / texts.Length);
        yield return new Row("  bytes allocated for a message", $"{ours:0}", $"{json:0}", ours / json, 2);
    }

    private static double Allocated(Action act)
    {
        // The first call takes the allocations that happen just once, so that they stay out of the
        // count.
        act();
        var before = GC.GetAllocatedBytesForCurrentThread();
        act();
        return GC.GetAllocatedBytesForCurrentThread() - before;
    }
}
