using System.Text;

namespace core.runtime.utils;

/// <summary>Standard Base64, read leniently: white space and padding anywhere are passed over.</summary>
public static class Base64
{
    public static string encode(string s) => encodeBytes(Encoding.UTF8.GetBytes(s));

    public static string encodeBytes(byte[] b) => Convert.ToBase64String(b);

    /// <summary>The text behind a Base64 text; empty when it isn't one.</summary>
    public static string decode(string s) =>
        decodeBytes(s) is { } bytes ? Encoding.UTF8.GetString(bytes) : "";

    /// <summary>The bytes behind a Base64 text; null when it holds a character that doesn't belong there.</summary>
    public static byte[]? decodeBytes(string s)
    {
        var text = stripWhite(s).Replace("=", "");
        // A last character alone carries no whole byte.
        if (text.Length % 4 == 1) text = IsDigit(text[^1]) ? text[..^1] : "*";
        var bytes = new byte[text.Length * 6 / 8];
        return Convert.TryFromBase64String(text.PadRight((text.Length + 3) / 4 * 4, '='), bytes, out _)
            ? bytes
            : null;
    }

    public static string stripWhite(string s) => string.Concat(s.Where(c => !IsSpace(c)));

    [Given] public static bool isSpace(string s, int pos) => IsSpace(s[pos]);

    private static bool IsSpace(char c) => c is >= '\t' and <= '\r' or ' ';

    private static bool IsDigit(char c) => char.IsAsciiLetterOrDigit(c) || c is '+' or '/';
}
