using System.Buffers.Binary;
using System.IO.Compression;
using System.Runtime.InteropServices;
using core.runtime.utils;

namespace core.net;

/// <summary>One packet, sent or received: a numbered, checked payload, and the frame that carries it.</summary>
public sealed class Packet
{
    public const byte TYPE_DATA = 0, TYPE_HANDSHAKE_REQ = 1, TYPE_HANDSHAKE_ACK = 2;
    public const ushort FLAG_BIN = 0, FLAG_GZIP = 2;
    public const int PACKET_MAIN_HEADER_SIZE = 12, PADDING_SIZE = 16;
    public const int ERROR_NONE = 0, ERROR_LENGTH = 1, ERROR_ADLER = 2, ERROR_SEQUENCE = 3;

    /// <summary>The most bytes that a frame, or the payload inflated from one, may have.</summary>
    public const int MAX_LENGTH = 16 * 1024 * 1024;

    // Sequence, length, flags, type and a reserved byte.
    private const int InnerHeader = 12;

    public static IReadOnlyList<string> errors { get; } =
        ["None", "Packet length mismatch", "Packet Adler32 mismatch", "Packet sequence mismatch"];

    /// <summary>The most bytes that the payload may inflate to.</summary>
    public int largest { get; init; } = MAX_LENGTH;

    /// <summary>A frame's second word is its length under this mask. Both ends must agree on it.</summary>
    public static uint LengthMask { get; set; } = 0x6B1D35C7;

    public Random rnd { get; init; } = Random.Shared;

    /// <summary>The payload's length on the wire.</summary>
    public int length { get; private set; }

    public uint adler32 { get; private set; }

    public uint packet_seq { get; private set; }

    /// <summary>
    /// What was read; or, before packing, <see cref="FLAG_GZIP"/> to compress. The client never does.
    /// </summary>
    public ushort flags { get; set; }

    /// <summary>The type that was read. The client takes any; a server may be stricter.</summary>
    public byte type { get; private set; }

    /// <summary>
    /// Whether what was read behind the random word is filled up to whole blocks and
    /// no further. The client takes any padding.
    /// </summary>
    public bool IsPaddedExactly => packed_data.Length - 4 == Padded(4 + InnerHeader + length);

    /// <summary>The bytes on the wire.</summary>
    public byte[] packed_data { get; set; } = [];

    /// <summary>The payload.</summary>
    public ReadOnlyMemory<byte> data { get; set; }

    /// <summary>Whether to build a whole frame, or only what is in it: the handshake request goes bare.</summary>
    public bool useMainHeader { get; init; } = true;

    /// <summary>Builds the wire bytes from the payload.</summary>
    public void pack(uint send_seq, byte _type)
    {
        var payload = (flags == FLAG_GZIP ? Deflate(data.Span) : data).Span;
        var before = useMainHeader ? PACKET_MAIN_HEADER_SIZE : 0;
        var used = 4 + InnerHeader + payload.Length;
        var padded = useMainHeader ? Padded(used) : used;
        packed_data = new byte[before + padded];

        var inner = packed_data.AsSpan(before + 4, InnerHeader + payload.Length);
        BinaryPrimitives.WriteUInt32BigEndian(inner, send_seq);
        BinaryPrimitives.WriteInt32BigEndian(inner[4..], payload.Length);
        BinaryPrimitives.WriteUInt16BigEndian(inner[8..], flags);
        inner[10] = _type;
        payload.CopyTo(inner[InnerHeader..]);
        BinaryPrimitives.WriteUInt32BigEndian(packed_data.AsSpan(before), Adler32.Of(inner));
        if (!useMainHeader) return;

        BinaryPrimitives.WriteInt32BigEndian(packed_data, padded + 4);
        BinaryPrimitives.WriteUInt32BigEndian(packed_data.AsSpan(4), (uint)(padded + 4) ^ LengthMask);
        packed_data[11] = (byte)rnd.Next(256);
        rnd.NextBytes(packed_data.AsSpan(before + used));
        scramble(packed_data, PacketBuffer.MIN_LENGTH, padded + 4, (int)send_seq);
    }

    /// <summary>
    /// Reads a frame's body, from which the cipher has been taken; gives back an error's number, or 0 and
    /// then the payload in <see cref="data"/>.
    /// </summary>
    public int unpack(uint recv_seq, byte type = TYPE_DATA)
    {
        var body = packed_data.AsSpan();
        if (body.Length < 8 + InnerHeader) return ERROR_LENGTH;
        descramble(packed_data, 0, body.Length, (int)recv_seq);
        adler32 = BinaryPrimitives.ReadUInt32BigEndian(body[4..]);
        packet_seq = BinaryPrimitives.ReadUInt32BigEndian(body[8..]);
        length = BinaryPrimitives.ReadInt32BigEndian(body[12..]);
        flags = BinaryPrimitives.ReadUInt16BigEndian(body[16..]);
        this.type = body[18];
        if (length < 0 || length > body.Length - 8 - InnerHeader) return ERROR_LENGTH;
        if (Adler32.Of(body.Slice(8, InnerHeader + length)) != adler32) return ERROR_ADLER;
        if (packet_seq != recv_seq) return ERROR_SEQUENCE;
        try
        {
            // 4 bytes before the compressed data say nothing that counts.
            data = flags == FLAG_GZIP
                ? Zlib.Inflate(packed_data, 8 + InnerHeader + 4, length - 4, largest)
                : packed_data.AsMemory(8 + InnerHeader, length);
            return ERROR_NONE;
        }
        catch (InvalidDataException)
        {
            return ERROR_LENGTH;
        }
    }

    /// <summary>Exchanges the halves of each byte and mixes in the salt's low byte.</summary>
    public static void scramble(byte[] data, int off, int len, int salt)
    {
        if (len <= 0) return;
        var bytes = data.AsSpan(off, len);
        var wide = MemoryMarshal.Cast<byte, ulong>(bytes);
        var mask = (byte)salt * 0x0101010101010101UL;
        foreach (ref var eight in wide)
            eight = ((eight & 0x0F0F0F0F0F0F0F0FUL) << 4 | eight >> 4 & 0x0F0F0F0F0F0F0F0FUL) ^ mask;
        foreach (ref var one in bytes[(wide.Length * 8)..]) one = (byte)((one << 4 | one >> 4) ^ salt);
    }

    /// <summary>Undoes <see cref="scramble"/> with the same salt.</summary>
    // The halves of the salt change places when it is mixed in after the exchange instead of before.
    public static void descramble(byte[] data, int off, int len, int salt) =>
        scramble(data, off, len, (salt & 15) << 4 | salt >> 4 & 15);

    [Given]
    public static uint adler32_of(byte[] data, int start = 0, int len = 0) =>
        Adler32.Of(data.AsSpan(start, len));

    private static int Padded(int used) => (used + PADDING_SIZE - 1) / PADDING_SIZE * PADDING_SIZE;

    // A compressed payload begins with 4 bytes that nobody reads; they tell the length it had.
    private static ReadOnlyMemory<byte> Deflate(ReadOnlySpan<byte> payload)
    {
        var packed = new MemoryStream();
        Span<byte> size = stackalloc byte[4];
        BinaryPrimitives.WriteInt32BigEndian(size, payload.Length);
        packed.Write(size);
        using (var deflate = new ZLibStream(packed, CompressionLevel.Fastest, leaveOpen: true)) deflate.Write(payload);
        return packed.GetBuffer().AsMemory(0, (int)packed.Length);
    }
}
