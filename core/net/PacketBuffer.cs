using System.Buffers.Binary;

namespace core.net;

/// <summary>Cuts the received stream of bytes into frames.</summary>
/// <param name="largest">The most bytes that a frame's body may have.</param>
public sealed class PacketBuffer(int largest = Packet.MAX_LENGTH)
{
    /// <summary>The size of a frame's header: its length and the check word.</summary>
    public const int MIN_LENGTH = 8;

    // What a buffer may keep once it is empty.
    private const int Kept = 64 * 1024;

    private byte[] outbuf = [];
    private int start;
    private int desiredLength;
    private bool minReached;

    /// <summary>How many received bytes have not been handed out.</summary>
    public int outbuf_length { get; private set; }

    /// <summary>A header that can't be one was found: the stream is lost and yields nothing more.</summary>
    public bool Broken { get; private set; }

    /// <summary>What is still to be read of the packet that was opened last.</summary>
    public ReadOnlyMemory<byte> Opened { get; set; }

    public void fill(ReadOnlySpan<byte> data)
    {
        if (Broken) return;
        if (start + outbuf_length + data.Length > outbuf.Length)
        {
            var room = outbuf_length + data.Length <= outbuf.Length
                ? outbuf
                : new byte[Math.Max(outbuf_length + data.Length, outbuf.Length * 2)];
            outbuf.AsSpan(start, outbuf_length).CopyTo(room);
            (outbuf, start) = (room, 0);
        }
        data.CopyTo(outbuf.AsSpan(start + outbuf_length));
        outbuf_length += data.Length;
    }

    /// <summary>The body of the next complete frame; null while there is none.</summary>
    public byte[]? feed()
    {
        if (!minReached)
        {
            if (outbuf_length < MIN_LENGTH) return null;
            var header = Take(MIN_LENGTH);
            desiredLength = BinaryPrimitives.ReadInt32BigEndian(header);
            Broken = desiredLength < 0 || desiredLength > largest
                || BinaryPrimitives.ReadUInt32BigEndian(header[4..]) != ((uint)desiredLength ^ Packet.LengthMask);
            minReached = true;
        }
        if (Broken || outbuf_length < desiredLength) return null;
        minReached = false;
        return Take(desiredLength).ToArray();
    }

    private ReadOnlySpan<byte> Take(int length)
    {
        var taken = outbuf.AsSpan(start, length);
        start += length;
        outbuf_length -= length;
        if (outbuf_length > 0) return taken;
        start = 0;
        if (outbuf.Length > Kept) outbuf = [];
        return taken;
    }
}
