using System.Text;
using System.Text.RegularExpressions;

namespace core.net;

/// <summary>Makes the fields of a request into the bytes of a message.</summary>
public static partial class Message
{
    private static readonly UTF8Encoding Strict = new(false, throwOnInvalidBytes: true);

    /// <summary>
    /// What every outgoing field passes through. Without it a field could end its message and begin another.
    /// </summary>
    public static Func<string, string>? toUtf8 { get; set; } = Clean;

    /// <summary>The bytes of one message. The array then holds the texts as they went out.</summary>
    public static byte[] build(string[] msg)
    {
        if (toUtf8 is { } hook)
            for (var i = 0; i < msg.Length; i++) msg[i] = hook(msg[i]);
        return Pipe.encode(msg);
    }

    /// <summary>The bytes of several messages, one after another.</summary>
    public static byte[] buildBatch(IEnumerable<string[]> batch) => [.. batch.SelectMany(build)];

    /// <summary>
    /// Line breaks become a backslash and "n", other control characters go; a text
    /// that UTF-8 can't hold raises an error.
    /// </summary>
    public static string Clean(string text)
    {
        Strict.GetByteCount(text);
        return text.AsSpan().IndexOfAnyInRange('\0', '\x1f') < 0
            ? text
            : Pipe.removeControlChars(LineBreak().Replace(text, "\\n"));
    }

    internal static void resetAll() => toUtf8 = Clean;

    [GeneratedRegex(@"\r\n?|\n")]
    private static partial Regex LineBreak();
}
