using System.Text.RegularExpressions;

namespace tests.client.restless.witness;

/// <summary>Reads a sentence of the game back: what was filled into it.</summary>
internal static partial class Sentence
{
    /// <summary>The values by their names; null when it is another sentence.</summary>
    public static Dictionary<string, string>? Read(string text, string module, string key)
    {
        var pattern = Placeholder().Replace(Regex.Escape(Localized.Get(module, key)), "(?<$1>.+)");
        var match = Regex.Match(text, $"^{pattern}$", RegexOptions.Singleline);
        return match.Success ? match.Groups.Values.Skip(1).ToDictionary(group => group.Name, group => group.Value) : null;
    }

    /// <summary>One value of it; nothing when it is another sentence.</summary>
    public static string Read(string text, string module, string key, string value) => Read(text, module, key)?[value] ?? "";

    /// <summary>A sum as the game writes it in full and without its fraction.</summary>
    public static string Whole(this decimal chips) => Amount(chips).WholeChips();

    /// <summary>In full.</summary>
    public static string Full(this decimal chips) => Amount(chips).MoneyFormat(false);

    /// <summary>Shortened where it is long.</summary>
    public static string Short(this decimal chips) => Amount(chips).MoneyFormat();

    // The house may know a "-0".
    private static double Amount(decimal chips) => chips == 0 ? 0 : (double)chips;

    [GeneratedRegex(@"%\\\((\w+)\\?\)")]
    private static partial Regex Placeholder();
}
