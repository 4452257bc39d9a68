using System.IO.Compression;

namespace core.runtime.assets;

/// <summary>Reads ZIP archives.</summary>
public static class Zip
{
    /// <summary>Nothing is fetched from here: archives come as bytes.</summary>
    public static void readUrl(string url, Action<byte[]>? onData, Action<string>? onError) { }

    public static IReadOnlyList<ZipArchiveEntry> getEntries(byte[] data) =>
        new ZipArchive(new MemoryStream(data)).Entries;

    public static byte[] unpack(ZipArchiveEntry e)
    {
        using var content = e.Open();
        using var bytes = new MemoryStream();
        content.CopyTo(bytes);
        return bytes.ToArray();
    }
}
