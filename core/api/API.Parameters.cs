/*
 * Turns a method name and a loose list of arguments into a Request: the texts to send plus the
 * replies to wait for. Build drives it: paramCount limits the number of arguments, Argument picks
 * the value that validate checks, and Scalar or Element then writes it. A parameter is found by
 * its position or, if its type has a keyword, by searching the arguments for "keyword=value".
 * Errors from validate are returned as records, and Build raises them as ArgumentException before
 * anything is registered or sent.
 */
using System.Collections;
using System.Text.RegularExpressions;
using core.runtime.utils;

namespace core.api;

// Building a request: its arguments are counted, checked against their types and written as texts.
public sealed partial class API
{
    /// <summary>How many arguments a request needs, and how many more it takes.</summary>
    public (int required, int optional) paramCount(RequestDefinition def)
    {
        int required = 0, optional = 0;
        foreach (var type in def.@params)
        {
            // An array stands for several arguments. With min 2 and max 5 it adds 2 required and 3
            // optional; without a max, or with 0, it adds 10 optional on top of min.
            if (type.kind == ParamKind.TArray)
            {
                required += type.min ?? 0;
                optional += type.max is null or 0 ? 10 : type.max.Value - (type.min ?? 0);
            }
            else if (type.options.optional) optional++;
            else required++;
        }
        return (required, optional);
    }

    /// <summary>The place of the first argument of the form "keyword=value"; -1 without one.</summary>
    public int lookup_keyword_index(IReadOnlyList<object?> @params, string keyword)
    {
        // The first match wins, and case counts. The whole list is searched, whatever the position
        // of the parameter.
        for (var i = 0; i < @params.Count; i++)
            if (Values.Text(@params[i])?.StartsWith(keyword + "=", StringComparison.Ordinal) == true) return i;
        return -1;
    }

    /// <summary>
    /// Cuts off the keyword and its first "=" alone: for keyword a, "a=b=c" gives "b=c" and "a="
    /// gives an empty text, not null.
    /// </summary>
    public string? lookup_keyword_param(IReadOnlyList<object?> @params, string keyword) =>
        lookup_keyword_index(@params, keyword) is >= 0 and var at ? Values.Text(@params[at])![(keyword.Length + 1)..] : null;

    public string? get_param_or_kwparam_str(IReadOnlyList<object?> @params, string? keyword, int idx) =>
        Field(@params, keyword, idx, static value => value, static value => Values.Text(value)!);

    /// <summary>
    /// Two decimals here, while Element writes the numbers of an array with four.
    /// </summary>
    public string? get_param_or_kwparam_float(IReadOnlyList<object?> @params, string? keyword, int idx) =>
        Field(@params, keyword, idx, static value => Decimal(value, 2), static value => Decimal(value, 2));

    public string? get_param_or_kwparam_int(IReadOnlyList<object?> @params, string? keyword, int idx) =>
        Field(@params, keyword, idx, static value => Whole(value), static value => Whole(value));

    /// <summary>
    /// Text after a keyword goes out as it was given; a value found by position becomes "1" for
    /// true and "0" for anything else.
    /// </summary>
    public string? get_param_or_kwparam_bool(IReadOnlyList<object?> @params, string? keyword, int idx) =>
        Field(@params, keyword, idx, static value => value, static value => value is true ? "1" : "0");

    /// <summary>Null when the value suits the type; otherwise what is wrong with it: an error, and what was expected and found.</summary>
    public Record? validate(object? value, ParamType type)
    {
        var options = type.options;
        // Elements are checked in turn up to the first error. How many there are is not checked
        // here but by the argument count in Build.
        if (type.kind == ParamKind.TArray)
            return ((IEnumerable)value!).Cast<object?>().Select(item => validate(item, type.element!)).FirstOrDefault(error => error != null);
        // Null passes for any optional parameter, an empty text just for an optional String. A
        // required String, integer or Bool that is null fails its type check below.
        if (options.optional && (value == null || type.kind == ParamKind.TString && value is "")) return null;
        switch (type.kind)
        {
            case ParamKind.TString:
                if (value is not string text) return WrongType(options, "String", " is not a String.", value);
                // The limits apply to the text's length: with min 3, "ab" fails with expected 3
                // and got 2. Choices and pattern are looked at after that, and the first error is
                // returned.
                return Range(options, text.Length, options.min)
                    ?? (options.choices == null ? null : validateChoices(options.name, text, options.choices))
                    ?? (options.Pattern == null ? null : validateRegexp(options.name, text, options.Pattern));
            case ParamKind.TInt or ParamKind.TUInt:
                // For TUInt the lower limit is 0 and options.min is not consulted; TInt uses
                // options.min.
                if (AsInteger(value) is not { } integer)
                    return WrongType(options, "Int", type.kind == ParamKind.TInt ? " is not an Int." : " is not an Int (Brix UInt->Int).", value);
                // A count may be none at all. Whether that makes sense is for the server to say.
                return Range(options, integer, type.kind == ParamKind.TUInt ? 0 : options.min) ?? (options.choices == null ? null : validateChoices(options.name, integer, options.choices));
            case ParamKind.TBool:
                return value is bool ? null : WrongType(options, "Bool", " is not a Bool.", value);
            default:
                // Texts and booleans are refused before any conversion, then NaN and the
                // infinities. TMoney, like TUInt, has 0 as its lower limit in place of
                // options.min.
                if (value is string or bool || !double.IsFinite(Values.Number(value))) return WrongType(options, "Float", " is not a Float.", value);
                var number = Values.Number(value);
                return Range(options, number, type.kind == ParamKind.TMoney ? 0 : options.min) ?? (options.choices == null ? null : validateChoices(options.name, value, options.choices));
        }
    }

    /// <summary>
    /// The limit itself is allowed, here and in validateMax. NaN fails both, as its comparisons are
    /// false.
    /// </summary>
    public Record? validateMin(string name, double actual, double min) =>
        actual >= min ? null : new Record { ["error"] = name + " is less than minimum.", ["expected"] = min, ["got"] = actual };

    public Record? validateMax(string name, double actual, double max) =>
        actual <= max ? null : new Record { ["error"] = name + " is above maximum.", ["expected"] = max, ["got"] = actual };

    /// <summary>
    /// IsMatch accepts a match anywhere in the text, so a pattern must be anchored to govern all of
    /// it. The error has no expected or got, and Explain leaves those parts out.
    /// </summary>
    public Record? validateRegexp(string name, string value, Regex r) =>
        r.IsMatch(value) ? null : new Record { ["error"] = name + " doesn't match regexp." };

    /// <summary>
    /// A text choice needs an exactly equal text; other choices are compared as numbers, so the
    /// choice 2 accepts 2.0 as well.
    /// </summary>
    public Record? validateChoices(string name, object? value, IReadOnlyList<object> choices) =>
        choices.Any(choice => choice is string ? choice.Equals(value) : Values.Number(choice).Equals(Values.Number(value))) ? null
            : new Record { ["error"] = name + " is not in the given choices.", ["expected"] = Values.Text(choices), ["got"] = Values.Text(value) };

    /// <summary>
    /// Touches neither the connection nor the waiting list, so a throw here leaves nothing to undo;
    /// Send registers the replies later.
    /// </summary>
    private Request Build(string method, IReadOnlyList<object?>? arguments, string? manager, Action<Message>? cb_ack,
        Action<Message>? cb_rej, uint timeout)
    {
        if (!methods.TryGetValue(method, out var def)) throw new ArgumentException("Invalid method");
        arguments ??= [];
        var (required, optional) = paramCount(def);
        if (arguments.Count < required || arguments.Count > required + optional)
            throw new ArgumentException($"Parameter count mismatch. Got {arguments.Count} required: {required}, optional: {optional}");
        // The definition's manager wins over the one passed in. Just null counts as missing.
        manager = def.manager ?? manager
            ?? throw new ArgumentException(
                $"Missing manager from both the method definition and the api call. Please provide at least one. ({method})");

        // Manager first, command second, then the fields in the order of the definition.
        var fields = new List<string> { MGR_PREFIX + manager, MSG_PREFIX + def.msg };
        for (var i = 0; i < def.@params.Count; i++)
        {
            var type = def.@params[i];
            // The number in the error is the parameter's place, so a bad array element is reported
            // at the place where the array starts.
            if (validate(Argument(arguments, type, i), type) is { } error) throw new ArgumentException(Explain(method, i, error));
            // An array takes every argument from its index to the end, so it belongs last in a
            // definition. A scalar that is null adds no field: "a", null, 3 sends "a" and "3".
            if (type.kind == ParamKind.TArray) fields.AddRange(arguments.Skip(i).Select(value => Element(value, type.element!)));
            else if (Scalar(arguments, type, i) is { } field) fields.Add(field);
        }

        // When the caller chose the manager, that name and the text arguments are noted, and
        // getEvent prefers an entry whose places include the sender of the reply. With a fixed
        // manager the list stays empty.
        string[] places = def.manager == null ? [manager, .. arguments.OfType<string>()] : [];
        // Without a callback, or without a reply text in the definition, nothing is awaited on
        // this side.
        var ack = cb_ack == null || def.msg_ack == null ? null : new PendingReply(Response.ACK(MSG_PREFIX + def.msg_ack), cb_ack)
        {
            Places = places,
            AcceptBoth = def.accept_both,
            Also = [.. def.also.Select(other => MSG_PREFIX + other)],
            IsOwn = def.own?.Invoke(arguments, manager),
        };
        var rej = cb_rej == null || def.msg_rej == null ? null : new PendingReply(Response.REJ(MSG_PREFIX + def.msg_rej), cb_rej)
        {
            Places = places,
            AcceptBoth = def.accept_both,
            Partner = ack,
        };
        // Each needs the other as partner, but rej is created second, so this half of the link is
        // set afterwards. onReceive follows it to retire the entry that was not answered.
        ack?.Partner = rej;
        return new([.. fields], ack, rej, timeout);
    }

    private static string Explain(string method, int position, Record error) =>
        $"Validation error [{method}]({position + 1}): {error.Text("error")}"
        + (error["expected"] == null ? "" : ", expected:" + error.Text("expected"))
        + (error["got"] == null ? "" : " got:" + error.Text("got"));

    // What is checked. A keyword's value is a text; one that holds no number stays a text, and so fails.
    private object? Argument(IReadOnlyList<object?> arguments, ParamType type, int at)
    {
        // Past the end of the arguments this is an empty sequence, which validates without error.
        if (type.kind == ParamKind.TArray) return arguments.Skip(at);
        // A missing argument reads as null, and validate decides whether that is allowed.
        if (type.keyword == null) return at < arguments.Count ? arguments[at] : null;
        var value = lookup_keyword_param(arguments, type.keyword);
        return type.kind switch
        {
            _ when value == null => null,
            ParamKind.TString => value,
            ParamKind.TBool => value == "1",
            ParamKind.TInt or ParamKind.TUInt => Values.Integer(value) ?? (object)value,
            _ => Values.Number(value),
        };
    }

    /// <summary>
    /// Null means that no field is sent. Encoding comes last, so it covers the keyword and "=" too.
    /// </summary>
    private string? Scalar(IReadOnlyList<object?> arguments, ParamType type, int at)
    {
        var field = type.kind switch
        {
            ParamKind.TString => get_param_or_kwparam_str(arguments, type.keyword, at),
            ParamKind.TBool => get_param_or_kwparam_bool(arguments, type.keyword, at),
            ParamKind.TInt or ParamKind.TUInt => get_param_or_kwparam_int(arguments, type.keyword, at),
            _ => get_param_or_kwparam_float(arguments, type.keyword, at),
        };
        return field != null && type.options.base64encode ? Base64.encode(field) : field;
    }

    private static string Element(object? value, ParamType type) => type.kind switch
    {
        ParamKind.TBool => value is true ? "1" : "0",
        ParamKind.TInt or ParamKind.TUInt => Whole(value),
        ParamKind.TMoney or ParamKind.TFloat => Decimal(value, 4),
        _ => Values.Text(value) ?? "",
    };

    /// <summary>
    /// With a keyword the position is ignored, and the text found goes through given and gets its
    /// "keyword=" back. Without one, the argument at that position goes through placed. Either way
    /// null means absent.
    /// </summary>
    private string? Field(IReadOnlyList<object?> arguments, string? keyword, int at, Func<string, string> given, Func<object, string> placed)
    {
        if (keyword == null) return at < arguments.Count && arguments[at] is { } value ? placed(value) : null;
        return lookup_keyword_param(arguments, keyword) is { } text ? keyword + "=" + given(text) : null;
    }

    private static string Whole(object? value) => Values.Text(Values.Integer(value) ?? 0)!;

    private static string Decimal(object? value, int decimals) => FloatUtils.toFixed(Values.Number(value), decimals);

    /// <summary>
    /// A limit that is null is skipped, and the minimum is reported before the maximum. A max of 0
    /// is a real limit here, unlike in paramCount.
    /// </summary>
    private Record? Range(ParamOptions options, double actual, double? least) =>
        (least is { } min ? validateMin(options.name, actual, min) : null)
            ?? (options.max is { } max ? validateMax(options.name, actual, max) : null);

    private static Record WrongType(ParamOptions options, string expected, string text, object? value) =>
        new() { ["error"] = options.name + text, ["expected"] = expected, ["got"] = value?.GetType().Name ?? "nothing" };

    /// <summary>
    /// Accepts whole numbers that fit an int: 5.0 gives 5, while 5.5, NaN, texts and booleans give
    /// null. A uint keeps its bits, so 3000000000 becomes -1294967296, which the lower limit of a
    /// TUInt then refuses.
    /// </summary>
    private static int? AsInteger(object? value) => value switch
    {
        int number => number,
        uint number => unchecked((int)number),
        long number and >= int.MinValue and <= int.MaxValue => (int)number,
        short or ushort or byte or sbyte => Convert.ToInt32(value, null),
        float number => AsInteger((double)number),
        double number and >= int.MinValue and <= int.MaxValue when Math.Floor(number) == number => (int)number,
        _ => null,
    };

    /// <summary>
    /// Ack and Rej are null where nobody waits. Timeout is in seconds, and Send applies it to both.
    /// </summary>
    private sealed record Request(string[] Message, PendingReply? Ack, PendingReply? Rej, uint Timeout);
}
