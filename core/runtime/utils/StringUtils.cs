using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace core.runtime.utils;

/// <summary>The core's text routines: placeholders, chat texts, colours and cards, compressed texts.</summary>
[Given]
public static partial class StringUtils
{
    // Far above any configuration or round log, far below what hurts.
    private const int MaxInflated = 64 * 1024 * 1024;

    /// <summary>Puts the parameters in the places of "{0}", "{1}" and so on, one after another.</summary>
    public static string substitute(string s, IReadOnlyList<object?> @params)
    {
        for (var i = 0; i < @params.Count; i++)
            s = s.Replace("{" + Values.Text(i) + "}", Values.Text(@params[i]));
        return s;
    }

    /// <summary>Puts each value in the place of "%(key)".</summary>
    public static string keyw_subst(string s, IReadOnlyList<string> keys, IReadOnlyList<object?> values)
    {
        for (var i = 0; i < keys.Count; i++) s = s.Replace("%(" + keys[i] + ")", Values.Text(values[i]));
        return s;
    }

    public static string replace(string s, string sub, string by) => s.Replace(sub, by);

    /// <summary>
    /// Removes the first run of white space and the first control character, and
    /// shortens the first long run of one character.
    /// </summary>
    public static string chatMessage(string s) =>
        Run().Replace(Control().Replace(White().Replace(s, "", 1), "", 1), "$1", 1);

    public static string hexColor(int color) => color.ToString("X6", CultureInfo.InvariantCulture);

    /// <summary>A card as two hexadecimal digits, the name of its picture.</summary>
    public static string cardToHex(int value) => value.ToString("x2", CultureInfo.InvariantCulture);

    public static string cardsToStr(IEnumerable<int> cards) =>
        string.Join(", ", cards.Select(HandRank.getColorValue));

    /// <summary>
    /// The text in Base64 of a zlib stream, with or without 4 bytes before it;
    /// raises an error when it isn't one.
    /// </summary>
    public static string zlibBase64DecodeStr(string s, bool skip_checksum)
    {
        var bytes = Base64.decodeBytes(s) ?? [];
        var skipped = skip_checksum ? 4 : 0;
        return Encoding.UTF8.GetString(Zlib.Inflate(bytes, skipped, bytes.Length - skipped, MaxInflated).Span);
    }

    [GeneratedRegex(@"\s+")]
    private static partial Regex White();

    [GeneratedRegex(@"[\x00-\x1f]")]
    private static partial Regex Control();

    [GeneratedRegex(@"(.)\1{3,}")]
    private static partial Regex Run();
}
