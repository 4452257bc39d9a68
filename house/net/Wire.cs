using System.Globalization;
using System.Text;
using core.api;
using static core.net.Pipe;

namespace house.net;

/// <summary>Writes the house's messages: pipe texts and JSON objects, each from one manager.</summary>
public static class Wire
{
    public const string Prefix = API.MSG_PREFIX;

    public static string Pipe(string manager, string command, params ReadOnlySpan<object?> fields)
    {
        var text = new StringBuilder("@").Append(manager).Append('|').Append(Prefix).Append(command);
        foreach (var field in fields) text.Append('|').Append(withoutEscapes(Text(field)));
        return text.ToString();
    }

    public static string Json(string manager, string command, Record? body = null)
    {
        var message = new Record { ["__mod"] = manager, ["__cmd"] = Prefix + command };
        foreach (var (name, value) in body ?? []) message[name] = value;
        return message.ToJson();
    }

    /// <summary>A value as it travels: plain digits with a point, flags as "1" and "0".</summary>
    public static string Text(object? value) => value switch
    {
        null => "",
        bool flag => flag ? "1" : "0",
        decimal amount => amount.ToString("0.##", CultureInfo.InvariantCulture),
        DateTimeOffset date => date.UtcDateTime.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture),
        _ => Values.Text(value)!,
    };
}
