/*
 * Turns the definitions in the shared methods table into two kinds of text: the one-line
 * signatures of list and the page of help. Both call init first, so they work before any
 * connection has filled the table. list passes each definition's parameters through Signature,
 * while help takes its parameter lines from Describe and the arguments of its example from
 * Samples.
 */
namespace core.api;

// The table of requests as text, for developers.
public sealed partial class API
{
    /// <summary>One signature for each request, in alphabetical order.</summary>
    public static List<string> list()
    {
        init();
        return [.. methods.Values
            .Select(def => $"{def.name.getTag()}({string.Join(", ", def.@params.Select(Signature))})")
            .OrderBy(line => line.ToLowerInvariant(), StringComparer.CurrentCulture)];
    }

    /// <summary>A page about one request, ending with an example.</summary>
    public static string help(string method)
    {
        init();
        if (!methods.TryGetValue(method, out var def)) throw new ArgumentException("Invalid method");
        List<string> lines = [method + " [parameters]", ""];
        if (def.manager != null) lines.AddRange(["Manager", $"    {def.manager} [read-only]", ""]);
        lines.Add("Parameters");
        if (def.@params.Count == 0) lines.Add("    None");
        foreach (var type in def.@params) lines.AddRange(Describe(type));
        // Build prefers the manager in the definition, so the example passes null when there is
        // one and a sample name when the caller has to supply it.
        var manager = def.manager == null ? "\"sample_manager_iname\"" : "null";
        var samples = string.Join(", ", def.@params.SelectMany(Samples));
        lines.AddRange(["", "Example", $"    connection.api.call(\"{method}\", [{samples}], {manager}, on{method}Ack, on{method}Rej);"]);
        return string.Concat(lines.Select(line => line + "\n"));
    }

    /// <summary>
    /// An array carries its own flag; for the other kinds the flag sits in the options.
    /// </summary>
    private static bool IsOptional(ParamType type) =>
        type.kind == ParamKind.TArray ? type.optional : type.options.optional;

    // "TString" is called String here.
    private static string Word(ParamType type) => type.getTag()[1..];

    /// <summary>
    /// An optional TString named note comes out as ?note:String.
    /// </summary>
    private static string Signature(ParamType type) =>
        (IsOptional(type) ? "?" : "") + type.options.name + ":" + Word(type) + (type.element == null ? "" : $"<{Word(type.element)}>");

    private static IEnumerable<string> Describe(ParamType type)
    {
        var element = type.element == null ? "" : $"<{Word(type.element)}>";
        yield return $"    {type.options.name}({Word(type)}{element}) {(IsOptional(type) ? "(optional)" : "[required]")}";
        // For these two kinds the entry ends with its heading, without limits or choices.
        if (type.kind is ParamKind.TMoney or ParamKind.TBool) yield break;
        // For an array these limits count elements, for a String they bound its length, and for
        // numbers the value itself.
        var (min, max) = type.element == null ? (type.options.min, type.options.max) : (type.min, type.max);
        if (min != null) yield return "        min: " + Values.Text(min);
        if (max != null) yield return "        max: " + Values.Text(max);
        if (type.options.choices is { } choices)
            yield return $"        choices: ({string.Join(",", choices.Select(Values.Text))})";
        if (type.element == null && type.options.regexp is { } pattern)
            yield return "        regexp pattern: " + pattern;
    }

    /// <summary>
    /// The parameter's index, from 0, keeps the samples apart: a String in second place shows
    /// "sample1", an integer there shows 1.
    /// </summary>
    private static IEnumerable<string> Samples(ParamType type, int at) => type.kind switch
    {
        ParamKind.TString => [$"\"sample{at}\""],
        ParamKind.TMoney => ["123.1234"],
        ParamKind.TFloat => ["123.12345678"],
        ParamKind.TBool => ["true"],
        ParamKind.TArray => ["1", "2", "3.."],
        _ => [Values.Text(at)!],
    };
}
