using System.Text;

namespace engine.text;

/// <summary>
/// Texts that colour their parts: "&lt;color=#f80&gt;like this&lt;/color&gt;", also one inside another.
/// </summary>
public static class Markup
{
    private const string Open = "<color=", Close = "</color>";

    // Not seen, and keeps a sign from being read as the begin of a mark.
    private const char Joiner = '\u2060';

    /// <summary>Makes a player's own text harmless: it is shown letter for letter.</summary>
    public static string Plain(string? text) => text?.Replace("<", "<" + Joiner) ?? "";

    /// <summary>Parts the marks from the text. Each colour holds from its index on; null is the text's own.</summary>
    internal static string Read(string text, List<(int From, Color? Color)> colours)
    {
        colours.Clear();
        if (!text.Contains('<')) return text;

        var plain = new StringBuilder(text.Length);
        var open = new Stack<Color?>();
        for (var i = 0; i < text.Length;)
        {
            var rest = text.AsSpan(i);
            if (rest.StartsWith(Open, StringComparison.OrdinalIgnoreCase)
                && rest.IndexOf('>') is var end and > 0
                && TryColor(rest[Open.Length..end], out var color))
            {
                open.Push(color);
                colours.Add((plain.Length, color));
                i += end + 1;
            }
            else if (open.Count > 0 && rest.StartsWith(Close, StringComparison.OrdinalIgnoreCase))
            {
                open.Pop();
                colours.Add((plain.Length, open.TryPeek(out var outer) ? outer : null));
                i += Close.Length;
            }
            else plain.Append(text[i++]);
        }
        return plain.ToString();
    }

    private static bool TryColor(ReadOnlySpan<char> text, out Color color)
    {
        text = text.Trim().Trim('"');
        if (text.StartsWith('#')) return Color.TryHex(text, out color);
        var named = System.Drawing.Color.FromName(text.ToString());
        color = new Color(named.R / 255f, named.G / 255f, named.B / 255f);
        return named.IsKnownColor && !named.IsSystemColor;
    }
}
