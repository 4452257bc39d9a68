using System.Globalization;
using System.Text;

namespace core.runtime.utils;

/// <summary>Bytes as hexadecimal text in groups of four.</summary>
[Given]
public static class HexDump
{
    public static string zeropad(string s) => s.Length == 1 ? "0" + s : s;

    /// <summary>All bytes, or with a limit that many and one more, followed by a note.</summary>
    public static string dump(byte[] ba, int maxLength = 0)
    {
        var text = new StringBuilder();
        for (var i = 0; i < ba.Length; i++)
        {
            text.Append(CultureInfo.InvariantCulture, $"{ba[i]:X2}{((i & 3) == 3 ? " " : "")}");
            if (maxLength > 0 && i == maxLength)
                return text.Append(CultureInfo.InvariantCulture, $"... cut at {maxLength} bytes").ToString();
        }
        return text.ToString();
    }
}
