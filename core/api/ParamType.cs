namespace core.api;

/// <summary>
/// One parameter of a request: a scalar with its options, or a list that takes all remaining arguments.
/// A scalar with a keyword is given as "keyword=value" at any place among the arguments.
/// </summary>
public sealed class ParamType
{
    private ParamType(ParamKind kind, ParamOptions options) => (this.kind, this.options) = (kind, options);

    public ParamKind kind { get; }

    /// <summary>The scalar's options; for a list those of its elements.</summary>
    public ParamOptions options { get; }

    public string? keyword { get; private init; }

    /// <summary>What a list holds; null for a scalar.</summary>
    public ParamType? element { get; private init; }

    /// <summary>The least number of a list's elements.</summary>
    public int? min { get; private init; }

    /// <summary>The greatest number of a list's elements.</summary>
    public int? max { get; private init; }

    public bool optional { get; private init; }

    public string getTag() => kind.getTag();

    public static ParamType TString(string name, bool optional = false, double? min = null,
        double? max = null, string? regexp = null,
        bool ignore_case = false, IReadOnlyList<object>? choices = null, bool base64encode = false, string? keyword = null, bool secret = false) =>
        new(ParamKind.TString, new(name)
        {
            optional = optional,
            min = min,
            max = max,
            regexp = regexp,
            ignore_case = ignore_case,
            choices = choices,
            base64encode = base64encode,
            secret = secret,
        })
        { keyword = keyword };

    public static ParamType TInt(string name, bool optional = false, double? min = null, double? max = null,
        IReadOnlyList<object>? choices = null, string? keyword = null) =>
        Number(ParamKind.TInt, name, optional, min, max, choices, keyword);

    public static ParamType TUInt(string name, bool optional = false, double? min = null, double? max = null,
        IReadOnlyList<object>? choices = null, string? keyword = null) =>
        Number(ParamKind.TUInt, name, optional, min, max, choices, keyword);

    public static ParamType TMoney(string name, bool optional = false, double? max = null,
        string? keyword = null) =>
        Number(ParamKind.TMoney, name, optional, null, max, null, keyword);

    [Given]
    public static ParamType TFloat(string name, bool optional = false, double? min = null, double? max = null,
        IReadOnlyList<object>? choices = null, string? keyword = null) =>
        Number(ParamKind.TFloat, name, optional, min, max, choices, keyword);

    public static ParamType TBool(string name, bool optional = false, string? keyword = null) =>
        Number(ParamKind.TBool, name, optional, null, null, null, keyword);

    public static ParamType TArray(ParamType element, int? min = null, int? max = null,
        bool optional = false) =>
        new(ParamKind.TArray, element.options) { element = element, min = min, max = max, optional = optional };

    private static ParamType Number(ParamKind kind, string name, bool optional, double? min, double? max,
        IReadOnlyList<object>? choices, string? keyword) =>
        new(kind, new(name) { optional = optional, min = min, max = max, choices = choices }) { keyword = keyword };
}
