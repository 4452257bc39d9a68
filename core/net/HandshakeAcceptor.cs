using System.Buffers.Binary;
using core.runtime.utils;

namespace core.net;

/// <summary>The server's end of the handshake: opens a client's request with the private key and answers it.</summary>
public sealed class HandshakeAcceptor(string modulus, string privateExponent)
{
    // Checksum, sequence, length, flags, type and a reserved byte: the request has no frame around it.
    private const int Header = 16;

    private readonly RawRsa rsa = new(modulus, privateExponent);

    /// <summary>The length of the whole request, as soon as its header is there; 0 when this can't be one.</summary>
    public int? LengthOf(ReadOnlySpan<byte> received)
    {
        if (received.Length < Header) return null;
        var length = BinaryPrimitives.ReadInt32BigEndian(received[8..]);
        return length > 0 && length <= rsa.Size && received[14] == Packet.TYPE_HANDSHAKE_REQ
            ? Header + length
            : 0;
    }

    /// <summary>
    /// The cipher for talking to that client and the answer to send it first; null
    /// when the request is not sound.
    /// </summary>
    public (Crypter Crypter, byte[] Answer)? Accept(ReadOnlySpan<byte> request, uint serverFirst = 1,
        uint serverStep = 1, uint clientFirst = 1, uint clientStep = 1)
    {
        if (LengthOf(request) != request.Length
            || BinaryPrimitives.ReadUInt32BigEndian(request) != Adler32.Of(request[4..]))
            return null;
        Span<byte> block = new byte[rsa.Size];
        var plain = rsa.Apply(request[Header..]);
        plain.CopyTo(block[^plain.Length..]);
        var clientSends = block.Slice(9, Crypter.RC4_KEYSIZE);
        var clientReceives = block.Slice(9 + Crypter.RC4_KEYSIZE, Crypter.RC4_KEYSIZE);
        if (BinaryPrimitives.ReadUInt32BigEndian(block[1..]) != Adler32.Of(clientSends)
            || BinaryPrimitives.ReadUInt32BigEndian(block[5..]) != Adler32.Of(clientReceives)
            || BinaryPrimitives.ReadUInt16BigEndian(block[^2..]) != Crypter.KeyBytes) return null;

        var crypter = new Crypter(clientReceives, clientSends);
        var values = new byte[Crypter.HANDSHAKE_ACK_SIZE];
        BinaryPrimitives.WriteUInt32BigEndian(values, serverFirst);
        BinaryPrimitives.WriteUInt32BigEndian(values.AsSpan(4), serverStep);
        BinaryPrimitives.WriteUInt32BigEndian(values.AsSpan(8), clientFirst);
        BinaryPrimitives.WriteUInt32BigEndian(values.AsSpan(12), clientStep);
        var answer = new Packet { data = values };
        crypter.encrypt(answer, Packet.TYPE_HANDSHAKE_ACK);
        (crypter.send_seq, crypter.send_seq_add, crypter.recv_seq, crypter.recv_seq_add) = (serverFirst, serverStep, clientFirst, clientStep);
        return (crypter, answer.packed_data);
    }
}
