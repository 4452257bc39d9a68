using System.Buffers.Binary;
using System.Security.Cryptography;
using core.runtime.utils;

namespace core.net;

/// <summary>The keys and sequence numbers of one connection attempt, and the handshake that agrees on them.</summary>
public sealed class Crypter
{
    public const int RC4_KEYSIZE = 32;

    /// <summary>The payload of a handshake's answer: four sequence values.</summary>
    public const int HANDSHAKE_ACK_SIZE = 16;

    public const int HEADER_FLAG_TXT = 1, HEADER_FLAG_ZLIB = Packet.FLAG_GZIP;

    // A zero byte, two checksums and two keys; the number of key bytes closes the block.
    internal const int KeyBytes = 2 * (4 + RC4_KEYSIZE);

    private const int FillStart = 1 + KeyBytes, SmallestBlock = FillStart + 2;

    // The random word, the checksum and the packet's header come before the payload in a frame's body.
    private const int AnswerBody = 20 + HANDSHAKE_ACK_SIZE;

    private readonly RawRsa? rsa;
    private readonly RandomNumberGenerator rnd;
    private Rc4? send_rc4, recv_rc4;

    /// <summary>
    /// The client's end, before the handshake. The key is the server's public modulus as hexadecimal text.
    /// </summary>
    public Crypter(string key, RandomNumberGenerator? rnd = null)
    {
        this.rnd = rnd ?? RandomNumberGenerator.Create();
        rsa = new RawRsa(key);
        if (rsa.Size < SmallestBlock)
            throw new ArgumentException($"The server's key has {rsa.Size} bytes; the handshake needs {SmallestBlock}");
    }

    /// <summary>Either end, when its keys are known.</summary>
    public Crypter(ReadOnlySpan<byte> sendKey, ReadOnlySpan<byte> receiveKey)
    {
        rnd = RandomNumberGenerator.Create();
        (send_rc4, recv_rc4) = (new Rc4(sendKey), new Rc4(receiveKey));
        Ready = true;
    }

    /// <summary>Whether the handshake is done, and packets can follow.</summary>
    public bool Ready { get; private set; }

    /// <summary>The number that the next received packet must carry.</summary>
    public uint recv_seq { get; set; }

    /// <summary>The number of the next packet sent.</summary>
    public uint send_seq { get; set; }

    public uint recv_seq_add { get; set; } = 1;

    public uint send_seq_add { get; set; } = 1;

    [Given] public static uint Adler32FromByteArray(byte[] ba) => Adler32.Of(ba);

    /// <summary>Makes new keys and the request that brings them to the server, readable by it alone.</summary>
    public Packet handshake_req()
    {
        if (rsa == null) throw new InvalidOperationException("Only the client asks for a handshake");
        Span<byte> block = new byte[rsa.Size];
        send_rc4 = add_rc4_key(block.Slice(9, RC4_KEYSIZE), block[1..]);
        recv_rc4 = add_rc4_key(block.Slice(9 + RC4_KEYSIZE, RC4_KEYSIZE), block[5..]);

        // Random bytes fill the block, each the last of a group of four while whole groups fit.
        var fill = block[FillStart..^2];
        for (var at = 0; at < fill.Length;)
        {
            at += at + 4 <= fill.Length ? 4 : 1;
            rnd.GetBytes(fill.Slice(at - 1, 1));
        }
        BinaryPrimitives.WriteUInt16BigEndian(block[^2..], KeyBytes);

        var request = new Packet { useMainHeader = false, data = rsa.Apply(block) };
        block.Clear();
        request.pack(send_seq, Packet.TYPE_HANDSHAKE_REQ);
        send_seq += send_seq_add;
        return request;
    }

    /// <summary>
    /// Whether the first frame's body is the server's answer; it brings the sequence values of both sides.
    /// </summary>
    public bool handshake_validate(byte[] data)
    {
        if (data.Length != AnswerBody) return false;
        var packet = new Packet { packed_data = data };
        if (decrypt(packet, Packet.TYPE_HANDSHAKE_ACK) != Packet.ERROR_NONE
            || packet.length != HANDSHAKE_ACK_SIZE
            || packet.data.Length != HANDSHAKE_ACK_SIZE) return false;
        var values = packet.data.Span;
        recv_seq = BinaryPrimitives.ReadUInt32BigEndian(values);
        recv_seq_add = BinaryPrimitives.ReadUInt32BigEndian(values[4..]);
        send_seq = BinaryPrimitives.ReadUInt32BigEndian(values[8..]);
        send_seq_add = BinaryPrimitives.ReadUInt32BigEndian(values[12..]);
        return Ready = true;
    }

    /// <summary>
    /// Makes a packet's payload into the frame to write. Frames must leave in the order of these calls.
    /// </summary>
    public void encrypt(Packet p, byte type = Packet.TYPE_DATA)
    {
        p.pack(send_seq, type);
        Encipher(p.packed_data);
    }

    /// <summary>Enciphers a frame that was packed with the next number. Its header stays readable.</summary>
    public void Encipher(byte[] frame)
    {
        send_rc4!.Apply(frame.AsSpan(PacketBuffer.MIN_LENGTH));
        send_seq += send_seq_add;
    }

    /// <summary>
    /// Opens a received frame's body; gives back an error's number (see <see cref="Packet.errors"/>), after
    /// which nothing that follows can be read.
    /// </summary>
    public int decrypt(Packet p, byte type = Packet.TYPE_DATA)
    {
        recv_rc4!.Apply(p.packed_data);
        var result = p.unpack(recv_seq, type);
        recv_seq += recv_seq_add;
        return result;
    }

    // Draws a new key into its place in the block, and writes its checksum into another.
    private Rc4 add_rc4_key(Span<byte> key, Span<byte> checksum)
    {
        rnd.GetBytes(key);
        BinaryPrimitives.WriteUInt32BigEndian(checksum, Adler32.Of(key));
        return new Rc4(key);
    }
}
