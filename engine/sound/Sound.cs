using System.Buffers.Binary;

namespace engine.sound;

/// <summary>A sound that can be played: a WAV or OGG file. Its length is known without a sound device.</summary>
public sealed class Sound
{
    private const int MostTakes = 9;

    private Sound(string path, float length)
    {
        Name = System.IO.Path.GetFileNameWithoutExtension(path);
        Path = path;
        Length = length;
        Takes = [path, .. Enumerable.Range(2, MostTakes - 1).Select(TakeOf).TakeWhile(File.Exists)];
    }

    public string Name { get; }
    public string Path { get; }

    /// <summary>
    /// Its recordings, which take turns: what is heard often has "deal-2.ogg" and
    /// "deal-3.ogg" beside its "deal.ogg".
    /// </summary>
    public IReadOnlyList<string> Takes { get; }

    /// <summary>In seconds.</summary>
    public float Length { get; }

    /// <summary>
    /// Reads the file's length. Throws an <see cref="InvalidDataException"/> when it is neither WAV nor OGG.
    /// </summary>
    public static Sound Load(string path)
    {
        var bytes = File.ReadAllBytes(path);
        var length = bytes.AsSpan() switch
        {
            [(byte)'R', (byte)'I', (byte)'F', (byte)'F', ..] => WavLength(bytes),
            [(byte)'O', (byte)'g', (byte)'g', (byte)'S', ..] => OggLength(bytes),
            _ => 0,
        };
        return length > 0
            ? new Sound(path, length)
            : throw new InvalidDataException($"'{path}' is no WAV or OGG sound.");
    }

    public override string ToString() => Name;

    private string TakeOf(int number) =>
        System.IO.Path.Combine(System.IO.Path.GetDirectoryName(Path)!, $"{Name}-{number}{System.IO.Path.GetExtension(Path)}");

    /// <summary>Walks the chunks: "fmt " tells the bytes a second, "data" how many there are.</summary>
    private static float WavLength(ReadOnlySpan<byte> file)
    {
        var rate = 0;
        for (var at = 12; at + 8 <= file.Length;)
        {
            var size = BinaryPrimitives.ReadInt32LittleEndian(file[(at + 4)..]);
            if (file.Slice(at, 4).SequenceEqual("data"u8))
                return rate > 0 ? (float)Math.Min((uint)size, (uint)(file.Length - at - 8)) / rate : 0;
            if (size < 0)
                return 0;
            if (file.Slice(at, 4).SequenceEqual("fmt "u8) && at + 20 <= file.Length)
                rate = BinaryPrimitives.ReadInt32LittleEndian(file[(at + 16)..]);
            at += 8 + size + (size & 1);
        }
        return 0;
    }

    /// <summary>The first page holds the sample rate, the last one the number of samples up to its end.</summary>
    private static float OggLength(ReadOnlySpan<byte> file)
    {
        var head = file.IndexOf("\x01vorbis"u8);
        var last = file.LastIndexOf("OggS"u8);
        if (head < 0 || head + 16 > file.Length || last + 14 > file.Length)
            return 0;
        var rate = BinaryPrimitives.ReadInt32LittleEndian(file[(head + 12)..]);
        var samples = BinaryPrimitives.ReadInt64LittleEndian(file[(last + 6)..]);
        return rate > 0 && samples > 0 ? (float)((double)samples / rate) : 0;
    }
}
