using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text;
using System.Threading.Channels;
using core.net;

namespace house.net;

/// <summary>One client's line: the handshake, then packets of texts in both directions.</summary>
public sealed class Connection(ILine line, HandshakeAcceptor acceptor, TimeProvider clock)
{
    private const int LargestFrame = 64 * 1024, Compressed = 512;

    private static readonly TimeSpan Farewell = TimeSpan.FromSeconds(2);

    // Twenty times what eight busy tables say until a silent client is given up.
    private const int MostUnread = 4 * 1024 * 1024;

    private static readonly UTF8Encoding Strict = new(false, throwOnInvalidBytes: true);

    // Sending never blocks, so whoever has a packet hands it to the line right away.
    private readonly Channel<(byte[] Bytes, Task Due)> outgoing = Channel.CreateUnbounded<(byte[], Task)>(new() { SingleReader = true, AllowSynchronousContinuations = true });
    private Crypter? crypter;
    private long unread;
    private Task? lastDue;

    public string Address => line.Address;

    /// <summary>Whether the handshake is done.</summary>
    public bool IsReady => crypter != null;

    /// <summary>The next packet gets a wrong checksum.</summary>
    public bool Garbles { get; set; }

    /// <summary>Reads until the client goes, or sends what no client should.</summary>
    /// <param name="received">Takes the texts of one packet. Nothing more is read until it has ended.</param>
    /// <returns>Why the connection has ended; null when the client closed it.</returns>
    public async Task<string?> Run(Func<List<string>, Task> received)
    {
        var writing = Write();
        try
        {
            var buffer = new byte[16 * 1024];
            var (used, read) = await ShakeHands(buffer);
            var frames = new PacketBuffer(LargestFrame);
            frames.fill(buffer.AsSpan(read..used));
            while (true)
            {
                while (frames.feed() is { } frame) await received(Open(frame));
                if (frames.Broken) return "a frame that is too large or has a wrong length check";
                var count = await line.Receive(buffer);
                if (count == 0) return null;
                frames.fill(buffer.AsSpan(0, count));
            }
        }
        catch (InvalidDataException e)
        {
            return e.Message;
        }
        catch (DecoderFallbackException)
        {
            return "a text that is not UTF-8";
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException)
        {
            return ReadsNothing ? "answers that nobody reads" : null;
        }
        finally
        {
            Close();
            await writing;
            line.Dispose();
        }
    }

    /// <summary>
    /// Sends texts in one packet. Only the house's own thread calls it, so packets are numbered in order.
    /// </summary>
    /// <param name="due">The packet waits until this has ended.</param>
    public void Send(IEnumerable<string> texts, Task due)
    {
        if (crypter == null) return;
        // However large an answer is, it goes out to whoever has read the ones before.
        if (ReadsNothing)
        {
            line.Dispose();
            return;
        }
        var payload = Encoding.UTF8.GetBytes(string.Concat(texts.Select(text => text + '\0')));
        var packet = new Packet { data = payload, flags = payload.Length >= Compressed ? Packet.FLAG_GZIP : Packet.FLAG_BIN };
        crypter.encrypt(packet);
        // The checksum lies behind the frame's header and the random word.
        if (Garbles) packet.packed_data[13] ^= 0x55;
        Garbles = false;
        Interlocked.Add(ref unread, packet.packed_data.Length);
        lastDue = due;
        outgoing.Writer.TryWrite((packet.packed_data, due));
    }

    /// <summary>Closes once everything sent so far is on its way.</summary>
    public void Close()
    {
        if (!outgoing.Writer.TryComplete()) return;
        // Whoever has been told nothing has nothing to read, and keeps no place from others.
        if (lastDue == null) line.Dispose();
        else _ = Part(lastDue);
    }

    // The client hangs up when it has read everything. Who does not is not waited for, once the last packet could go.
    private async Task Part(Task due)
    {
        await due;
        await Task.Delay(Farewell, clock);
        line.Dispose();
    }

    private bool ReadsNothing => Interlocked.Read(ref unread) > MostUnread;

    private async Task<(int Used, int Read)> ShakeHands(byte[] buffer)
    {
        var used = 0;
        int? length;
        while ((length = acceptor.LengthOf(buffer.AsSpan(0, used))) == null || used < length)
        {
            if (length == 0) break;
            var count = await line.Receive(buffer.AsMemory(used));
            if (count == 0) throw new SocketException((int)SocketError.ConnectionReset);
            used += count;
        }
        // All four numbers are random, so that nobody comes to rely on them.
        if (length == 0 || acceptor.Accept(buffer.AsSpan(0, length.Value), Any(), Step(), Any(), Step()) is not { } hands)
            throw new InvalidDataException("no sound handshake");
        outgoing.Writer.TryWrite((hands.Answer, Task.CompletedTask));
        crypter = hands.Crypter;
        return (used, length.Value);

        static uint Any() => BitConverter.ToUInt32(RandomNumberGenerator.GetBytes(4));
        static uint Step() => (uint)RandomNumberGenerator.GetInt32(2, 1000);
    }

    private List<string> Open(byte[] frame)
    {
        var packet = new Packet { packed_data = frame, largest = LargestFrame };
        var error = crypter!.decrypt(packet);
        if (error != Packet.ERROR_NONE) throw new InvalidDataException(Packet.errors[error]);
        if (packet.type != Packet.TYPE_DATA) throw new InvalidDataException("a packet of a wrong type");
        if (!packet.IsPaddedExactly) throw new InvalidDataException("a packet with wrong padding");
        var texts = new List<string>();
        var rest = packet.data.Span;
        while (ZeroSplit.Next(ref rest, out var text)) texts.Add(Strict.GetString(text));
        return rest.IsEmpty ? texts : throw new InvalidDataException("a text without an end");
    }

    private async Task Write()
    {
        try
        {
            await foreach (var (bytes, due) in outgoing.Reader.ReadAllAsync())
            {
                await due;
                await line.Send(bytes);
                Interlocked.Add(ref unread, -bytes.Length);
            }
            line.HangUp();
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException)
        {
            line.Dispose();
        }
    }
}
