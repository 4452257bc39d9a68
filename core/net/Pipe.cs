using System.Text;

namespace core.net;

/// <summary>Texts of fields joined by bars; a backslash keeps a bar inside a field.</summary>
public static class Pipe
{
    public const char MODULE_PREFIX = '@', ESCAPE = '\\', SEPARATOR = '|', END = '\0';

    /// <summary>
    /// The bytes of a message, closed by a 0 byte. The escaped fields are written back into the array.
    /// </summary>
    public static byte[] encode(string[] data)
    {
        for (var i = 0; i < data.Length; i++) data[i] = data[i].Replace("\\", "\\\\").Replace("|", "\\|");
        return Encoding.UTF8.GetBytes(string.Join(SEPARATOR, data) + END);
    }

    /// <summary>
    /// The fields of a text, with their escapes as they are: a bar right after a
    /// backslash belongs to its field.
    /// </summary>
    public static string[] decode(string s)
    {
        if (s.IndexOf(END) is >= 0 and var end)
        {
            // What was begun before the end is not a field.
            var whole = decode(s[..end]);
            return whole[..^1];
        }
        var fields = new List<string>(8);
        var start = 0;
        for (var at = s.IndexOf(SEPARATOR); at >= 0; at = s.IndexOf(SEPARATOR, at + 1))
        {
            if (at > 0 && s[at - 1] == ESCAPE) continue;
            fields.Add(s[start..at]);
            start = at + 1;
        }
        fields.Add(s[start..]);
        return [.. fields];
    }

    public static string removeControlChars(string s) => string.Concat(s.Where(c => c >= ' '));
}
