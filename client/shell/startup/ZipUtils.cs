using System.IO.Compression;
using System.Text;

namespace client.shell.startup;

/// <summary>Texts packed as the server wants them.</summary>
public static class ZipUtils
{
    /// <summary>The text in UTF-8, as a zlib stream in Base64.</summary>
    public static string ZipBase64(string text) => Convert.ToBase64String(ZipEncode(text));

    /// <summary>The text in UTF-8, as a zlib stream.</summary>
    public static byte[] ZipEncode(string text)
    {
        using var packed = new MemoryStream();
        using (var zlib = new ZLibStream(packed, CompressionLevel.Optimal)) zlib.Write(Encoding.UTF8.GetBytes(text));
        return packed.ToArray();
    }
}
