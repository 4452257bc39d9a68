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

    /// <summary>The fields of a text as their sender had them. What was begun before an end is not a field.</summary>
    public static string[] decode(string s)
    {
        var fields = new List<string>(8);
        var field = new StringBuilder();
        for (var at = 0; at < s.Length; at++)
        {
            if (s[at] == END) return [.. fields];
            if (s[at] == SEPARATOR)
            {
                fields.Add(field.ToString());
                field.Clear();
                continue;
            }
            if (s[at] == ESCAPE && at + 1 < s.Length && s[at + 1] is ESCAPE or SEPARATOR) at++;
            field.Append(s[at]);
        }
        fields.Add(field.ToString());
        return [.. fields];
    }

    /// <summary>
    /// A text as it is told to everybody. Not every client undoes escapes, so what would need one is replaced by what looks like it.
    /// </summary>
    public static string withoutEscapes(string text) =>
        text.AsSpan().IndexOfAny("|\\\n\0") < 0
            ? text
            : text.Replace("\\n", " ").Replace('\n', ' ').Replace('|', '¦').Replace('\\', '/').Replace("\0", "");

    public static string removeControlChars(string s) => string.Concat(s.Where(c => c >= ' '));
}
