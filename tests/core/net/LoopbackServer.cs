/*
 * Plays the server over real TCP, with calls that block the test's thread until they are done.
 * Accept takes a client, answers its handshake and sets up the cipher; Receive, Send and Pack work
 * only after it. Packets are enciphered when they are packed, so they must be written in that
 * order.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;
using core.net;

namespace tests.core.net;

/// <summary>
/// The other end of a real connection, on loopback: one client at a time,
/// everything done when the test says so.
/// </summary>
internal sealed class LoopbackServer : IDisposable
{
    /// <summary>
    /// Port 0 lets the system choose a free port, which Port then reports.
    /// </summary>
    private readonly TcpListener listener = new(IPAddress.Loopback, 0);
    private readonly HandshakeAcceptor acceptor = new(TestKey.Modulus, TestKey.PrivateExponent);
    private TcpClient? client;
    private PacketBuffer buffer = new();
    private Crypter? crypter;

    public LoopbackServer() => listener.Start();

    public int Port => ((IPEndPoint)listener.LocalEndpoint).Port;

    /// <summary>Takes the next client and shakes hands with it; its packets will carry these numbers.</summary>
    public void Accept(uint first = 1, uint step = 1)
    {
        client?.Dispose();
        client = listener.AcceptTcpClient();
        client.NoDelay = true;
        // A new buffer keeps leftover bytes of the last client out of this conversation.
        buffer = new PacketBuffer();
        var request = new List<byte>();
        // LengthOf gives null until enough bytes are in to know the length. Reading single bytes
        // stops exactly at the end of the request, so nothing behind it is lost to the packet
        // buffer.
        while (acceptor.LengthOf([.. request]) is not { } length || request.Count < length)
            request.Add((byte)client.GetStream().ReadByte());
        (crypter, var answer) = acceptor.Accept([.. request], first, step, first, step)!.Value;
        Write(answer);
    }

    /// <summary>The texts of the client's next packet.</summary>
    public string[] Receive()
    {
        byte[]? body;
        var chunk = new byte[4096];
        // The buffer is asked before the stream, because an earlier read may have brought more
        // than one packet; reading first could then block for nothing.
        while ((body = buffer.feed()) == null)
        {
            var n = client!.GetStream().Read(chunk);
            // A read of 0 bytes means that the other side has closed.
            if (n == 0) throw new EndOfStreamException("The client hung up");
            buffer.fill(chunk.AsSpan(0, n));
        }
        var packet = new Packet { packed_data = body };
        Assert.Equal(Packet.ERROR_NONE, crypter!.decrypt(packet));
        Assert.Equal(Packet.TYPE_DATA, packet.type);
        return ZeroSplit.split(packet.data.ToArray());
    }

    public void Send(params string[] texts) => Write(Pack(Packet.FLAG_BIN, texts));

    /// <summary>
    /// Uses up a sequence number even if the bytes are never written, or written only in part.
    /// </summary>
    public byte[] Pack(ushort flags, params string[] texts)
    {
        var packet = new Packet { data = Encoding.UTF8.GetBytes(string.Concat(texts.Select(text => text + "\0"))), flags = flags };
        crypter!.encrypt(packet);
        return packet.packed_data;
    }

    public void Write(byte[] bytes) => client!.GetStream().Write(bytes);

    public void HangUp() => client!.Dispose();

    public void Dispose()
    {
        client?.Dispose();
        listener.Dispose();
    }
}
