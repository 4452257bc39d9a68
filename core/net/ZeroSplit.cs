using System.Text;

namespace core.net;

/// <summary>Cuts a payload into its texts, each of which ends in a 0 byte.</summary>
public static class ZeroSplit
{
    public const byte SEPARATOR = 0;

    /// <summary>All texts of a payload; what stands behind the last 0 byte is not one.</summary>
    [Given]
    public static string[] split(byte[] data)
    {
        var texts = new List<string>();
        ReadOnlySpan<byte> rest = data;
        while (Next(ref rest, out var text)) texts.Add(Encoding.UTF8.GetString(text));
        return [.. texts];
    }

    /// <summary>Takes the next text's bytes from the front of a payload.</summary>
    public static bool Next(ref ReadOnlySpan<byte> rest, out ReadOnlySpan<byte> text)
    {
        var end = rest.IndexOf(SEPARATOR);
        text = end < 0 ? default : rest[..end];
        if (end >= 0) rest = rest[(end + 1)..];
        return end >= 0;
    }
}
