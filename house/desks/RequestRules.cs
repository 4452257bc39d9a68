using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;
using core.api;

namespace house.desks;

/// <summary>
/// The known requests, and whether what a client sent keeps to their limits. Nobody
/// has to be honest on the other end.
/// </summary>
public sealed partial class RequestRules
{
    private readonly ILookup<string, RequestDefinition> definitions;

    public RequestRules()
    {
        API.init(null);
        definitions = API.methods.Values.ToLookup(definition => definition.msg);
    }

    /// <summary>The definition of a command as a manager knows it.</summary>
    public RequestDefinition? Find(string manager, string command) =>
        definitions[command].FirstOrDefault(definition => definition.manager == null || definition.manager == manager);

    public static bool Allows(RequestDefinition definition, IReadOnlyList<string> arguments)
    {
        var at = 0;
        foreach (var type in definition.@params)
        {
            if (type.element is { } element)
            {
                var rest = arguments.Skip(at).ToList();
                return rest.Count >= (type.min ?? 0) && (type.max is null or 0 || rest.Count <= type.max)
                    && rest.All(text => Suits(text, element));
            }
            if (type.keyword is { } keyword)
            {
                // Keywords come in their order, and those left out leave no gap.
                var given = at < arguments.Count
                    && arguments[at].StartsWith(keyword + "=", StringComparison.Ordinal);
                if (given ? !Suits(arguments[at][(keyword.Length + 1)..], type) : !type.options.optional)
                    return false;
                if (given) at++;
                continue;
            }
            if (at == arguments.Count)
            {
                if (!type.options.optional) return false;
                continue;
            }
            if (!Suits(arguments[at++], type)) return false;
        }
        return at == arguments.Count;
    }

    private static bool Suits(string text, ParamType type)
    {
        var options = type.options;
        if (options.optional && text == "") return true;
        switch (type.kind)
        {
            case ParamKind.TBool:
                return text is "0" or "1";
            case ParamKind.TString:
                if (options.base64encode && !Decode(ref text)) return false;
                return text.Length >= (options.min ?? 0) && text.Length <= (options.max ?? int.MaxValue)
                    && (options.choices == null || options.choices.Contains(text))
                    && options.Pattern?.IsMatch(text) != false;
            case ParamKind.TMoney:
                return Money().IsMatch(text) && InRange(text, options);
            case ParamKind.TFloat:
                return Number().IsMatch(text) && InRange(text, options);
            default:
                return Whole().IsMatch(text) && (type.kind == ParamKind.TInt || text[0] != '-')
                    && InRange(text, options)
                    && (options.choices == null || options.choices.Any(choice => Values.Integer(choice) == Values.Integer(text)));
        }
    }

    private static bool InRange(string text, ParamOptions options) =>
        double.Parse(text, CultureInfo.InvariantCulture) is var number && number >= (options.min ?? double.MinValue)
            && number <= (options.max ?? double.MaxValue);

    private static bool Decode(ref string text)
    {
        var bytes = new byte[text.Length];
        if (!Convert.TryFromBase64String(text, bytes, out var length)) return false;
        text = Encoding.UTF8.GetString(bytes, 0, length);
        return true;
    }

    [GeneratedRegex(@"^[0-9]{1,15}(\.[0-9]{1,2})?\z")]
    private static partial Regex Money();

    [GeneratedRegex(@"^-?[0-9]{1,15}(\.[0-9]{1,4})?\z")]
    private static partial Regex Number();

    [GeneratedRegex(@"^-?[0-9]{1,9}\z")]
    private static partial Regex Whole();
}
