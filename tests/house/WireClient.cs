using System.Net.Sockets;
using System.Text;
using core.net;

namespace tests.house;

/// <summary>A bare connection to the game server: packets and ciphers, and none of the core's state.</summary>
internal abstract class WireClient(int port, string key) : IDisposable
{
    private readonly TcpClient line = new("127.0.0.1", port) { ReceiveTimeout = 10_000 };
    private readonly PacketBuffer frames = new();

    public Crypter Crypter { get; } = new(key);

    /// <summary>Sends a text and gives back the next packet; null when the house has hung up instead.</summary>
    public string? Ask(string text)
    {
        Send(Encoding.UTF8.GetBytes(text + '\0'));
        return Read();
    }

    public void Send(byte[] payload, byte type = Packet.TYPE_DATA, ushort flags = Packet.FLAG_BIN,
        Func<byte[], byte[]>? spoil = null)
    {
        var packet = new Packet { data = payload, flags = flags };
        packet.pack(Crypter.send_seq, type);
        var frame = spoil?.Invoke(packet.packed_data) ?? packet.packed_data;
        Crypter.Encipher(frame);
        Write(frame);
    }

    public void Write(byte[] bytes) => line.Client.Send(bytes);

    public string? Read()
    {
        if (Frame() is not { } frame) return null;
        var packet = new Packet { packed_data = frame };
        Assert.Equal(Packet.ERROR_NONE, Crypter.decrypt(packet));
        return Encoding.UTF8.GetString(packet.data.Span).TrimEnd('\0');
    }

    public void Dispose() => line.Dispose();

    protected void Handshake()
    {
        Write(Crypter.handshake_req().packed_data);
        Assert.True(Crypter.handshake_validate(Frame()!));
    }

    private byte[]? Frame()
    {
        var buffer = new byte[4096];
        while (true)
        {
            if (frames.feed() is { } frame) return frame;
            var count = line.Client.Receive(buffer, SocketFlags.None, out var error);
            Assert.NotEqual(SocketError.TimedOut, error);
            if (count == 0) return null;
            frames.fill(buffer.AsSpan(0, count));
        }
    }
}
