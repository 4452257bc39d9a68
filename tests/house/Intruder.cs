using System.Buffers.Binary;
using System.Net.Sockets;
using System.Text;
using core.net;
using core.state;
using house;

namespace tests.house;

/// <summary>Somebody at the game server's port who keeps to the rules only as long as a test wants it.</summary>
internal sealed class Intruder : IDisposable
{
    private readonly TcpClient line;
    private readonly PacketBuffer frames = new();

    public Intruder(House house)
    {
        Visitor.ReadConfiguration(house);
        Crypter = new Crypter(Global.gs_data!.key!);
        line = new TcpClient("127.0.0.1", house.GamePorts[1]) { ReceiveTimeout = 10_000 };
    }

    public Crypter Crypter { get; }

    public Intruder ShakeHands()
    {
        Write(Crypter.handshake_req().packed_data);
        Assert.True(Crypter.handshake_validate(Frame()!));
        return this;
    }

    public Intruder LogIn()
    {
        Assert.Contains("LOGIN_ACK", ShakeHands().Ask("@auth|CA_MSG_LOGIN|player|Player1|android|test"));
        return this;
    }

    /// <summary>Sends a text and gives back the next packet; null when the house has hung up instead.</summary>
    public string? Ask(string text)
    {
        Send(Encoding.UTF8.GetBytes(text + '\0'));
        return Read();
    }

    public void Send(byte[] payload, byte type = Packet.TYPE_DATA, ushort flags = Packet.FLAG_BIN, Func<byte[], byte[]>? spoil = null)
    {
        var packet = new Packet { data = payload, flags = flags };
        packet.pack(Crypter.send_seq, type);
        var frame = spoil?.Invoke(packet.packed_data) ?? packet.packed_data;
        Crypter.Encipher(frame);
        Write(frame);
    }

    /// <summary>A frame with so many bytes more at its end, and a header that says so.</summary>
    public static byte[] Lengthen(byte[] frame, int bytes)
    {
        Array.Resize(ref frame, frame.Length + bytes);
        var length = (uint)(frame.Length - PacketBuffer.MIN_LENGTH);
        BinaryPrimitives.WriteUInt32BigEndian(frame, length);
        BinaryPrimitives.WriteUInt32BigEndian(frame.AsSpan(4), length ^ Packet.LengthMask);
        return frame;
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
