using System.Buffers.Binary;
using System.IO.Compression;

namespace core.runtime.utils;

/// <summary>Compressed data (RFC 1950) that somebody else made.</summary>
public static class Zlib
{
    /// <summary>
    /// The whole content of a stream; an <see cref="InvalidDataException"/> when it
    /// is damaged, cut short or larger than allowed.
    /// </summary>
    public static ReadOnlyMemory<byte> Inflate(byte[] data, int start, int length, int limit)
    {
        // Its header, at least 2 bytes, its checksum.
        if (length < 8) throw new InvalidDataException("There is no compressed data");
        using var inflate = new ZLibStream(new MemoryStream(data, start, length), CompressionMode.Decompress);
        // A small stream can unpack to anything, so the room grows with what really comes.
        var room = new byte[Math.Clamp(length * 4L, 256, limit)];
        var used = 0;
        try
        {
            for (int n; (n = inflate.Read(room, used, room.Length - used)) > 0;)
            {
                used += n;
                if (used < room.Length) continue;
                if (used == limit) throw new InvalidDataException("The compressed data is too large");
                Array.Resize(ref room, (int)Math.Min(used * 2L, limit));
            }
        }
        catch (IOException error)
        {
            throw new InvalidDataException(error.Message, error);
        }
        // A stream that was cut short ends without an error; only its checksum tells.
        if (BinaryPrimitives.ReadUInt32BigEndian(data.AsSpan(start + length - 4)) != Adler32.Of(room.AsSpan(0, used)))
            throw new InvalidDataException("The compressed data is cut short");
        return room.AsMemory(0, used);
    }
}
