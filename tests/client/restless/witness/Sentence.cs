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

    [GeneratedRegex(@"%\\\((\w+)\\?\)")]
    private static partial Regex Placeholder();
}
