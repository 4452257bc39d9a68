using core.runtime.utils;

namespace core.messages;

/// <summary>
/// Reads what a message must have. What is missing ends the handling of the message with an error,
/// so operations read everything first and change the models afterwards.
/// </summary>
internal static class Reading
{
    // The manager and the command go before it.
    private const int FirstValue = 2;

    /// <summary>A field of a delimited message; empty behind the last.</summary>
    public static string Text(this InboundMessage msg, int at) => msg.Field(at) ?? "";

    /// <summary>0 when the field holds no integer.</summary>
    public static int Integer(this InboundMessage msg, int at) => Values.Integer(msg.Field(at)) ?? 0;

    public static bool Flag(this InboundMessage msg, int at) => msg.Field(at) == "1";

    /// <summary>An amount of chips.</summary>
    public static double Amount(this InboundMessage msg, int at) =>
        Values.Number(msg.Field(at)) is var amount && double.IsFinite(amount) ? amount : throw Missing("field " + Values.Text(at));

    /// <summary>An amount of chips.</summary>
    public static double Amount(this Record json, string name) =>
        json.Number(name) is var amount && double.IsFinite(amount) ? amount : throw Missing(name);

    /// <summary>
    /// What an alert says of a refusal: the reason in the first field, and the
    /// following fields by the given names.
    /// </summary>
    public static Record Reasons(this InboundMessage msg, params ReadOnlySpan<string> names)
    {
        var values = new Record { ["reason"] = msg.Text(FirstValue) };
        for (var i = 0; i < names.Length; i++) values[names[i]] = msg.Text(FirstValue + 1 + i);
        return values;
    }

    public static Record Object(this Record json, string name) => json.Nested(name) ?? throw Missing(name);

    public static IReadOnlyList<object?> Array(this Record json, string name) =>
        json[name] as IReadOnlyList<object?> ?? throw Missing(name);

    /// <summary>The lists of a list: its rows.</summary>
    public static IEnumerable<IReadOnlyList<object?>> Rows(this Record json, string name) =>
        Values.Only<IReadOnlyList<object?>>(json.Array(name), name);

    /// <summary>The records of a list.</summary>
    public static IEnumerable<Record> Entries(this Record json, string name) =>
        Values.Only<Record>(json.Array(name), name);

    /// <summary>A cell of a row as text; empty behind the last.</summary>
    public static string Cell(this IReadOnlyList<object?> row, int at) =>
        Values.Text(row.ElementAtOrDefault(at)) ?? "";

    /// <summary>A date of the server in the device's local time.</summary>
    public static DateTime Date(this Record json, string name) =>
        DateUtils.fromStringLocal(json.Text(name) ?? throw Missing(name));

    /// <summary>Cards and hand ranks travel as bare hexadecimal digits; "0" is a card that lies face down.</summary>
    public static int Hex(object? text) => Values.Integer("0x" + Values.Text(text)) ?? 0;

    public static IEnumerable<int> Cards(this Record json, string name) => json.List(name).Select(Hex);

    private static FormatException Missing(string what) => new($"The message lacks its {what}");
}
