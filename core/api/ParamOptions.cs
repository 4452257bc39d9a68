using System.Text.RegularExpressions;

namespace core.api;

/// <summary>What a scalar parameter allows. An option left out plays no part.</summary>
public sealed class ParamOptions(string name)
{
    private Regex? pattern;

    public string name { get; } = name;

    /// <summary>The argument may be left out.</summary>
    public bool optional { get; init; }

    /// <summary>The smallest value, or for a text its shortest length. A count may always be 0 here, and the server judges it.</summary>
    public double? min { get; init; }

    /// <summary>The largest value, or for a text its greatest length.</summary>
    public double? max { get; init; }

    /// <summary>A pattern that must be found somewhere in the text.</summary>
    public string? regexp { get; init; }

    public bool ignore_case { get; init; }

    /// <summary>The allowed texts or numbers.</summary>
    public IReadOnlyList<object>? choices { get; init; }

    public bool base64encode { get; init; }

    /// <summary>Never to be seen in a log or a report.</summary>
    public bool secret { get; init; }

    // Made when first needed: most of the table's patterns never are.
    public Regex? Pattern => regexp == null ? null
        : pattern ??= new Regex(regexp, RegexOptions.CultureInvariant | (ignore_case ? RegexOptions.IgnoreCase : RegexOptions.None));
}
