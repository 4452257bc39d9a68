namespace core.api;

/// <summary>
/// What a log or a report may see of the traffic: everything but passwords, tokens, session ids and receipts.
/// </summary>
public static class Secrets
{
    private const string Hidden = "***";

    // With what the server says to a login, anybody could go on in the player's name.
    private static readonly string[] LoginReplies = [API.MSG_PREFIX + "LOGIN_ACK", API.MSG_PREFIX + "RECONNECT_ACK"];

    /// <summary>
    /// The text form of what a connection's SEND and INBOUND_DATA events carry. The
    /// event itself stays as it is.
    /// </summary>
    public static string Text(object? payload) => payload switch
    {
        InboundMessage msg =>
            $"{{uid : {msg.uid}, command : {msg.command ?? "null"}, manager : {msg.manager ?? "null"}, "
            + $"data : {Values.Text(Received(msg)) ?? "null"}, format : {msg.format.getTag()}}}",
        string[] msg => Values.Text(Sent(msg))!,
        _ => Values.Text(payload) ?? "null",
    };

    private static object? Received(InboundMessage msg)
    {
        if (!LoginReplies.Contains(msg.command)) return msg.data;
        return msg.data is string[] fields ? fields.Select((field, i) => i < 2 ? field : Hidden) : Hidden;
    }

    private static IEnumerable<string> Sent(string[] msg)
    {
        if (msg.Length < 2 || !API.methods_by_msg.TryGetValue(msg[1], out var def)) return msg;
        return msg.Select((field, i) => i < 2 ? field : Argument(def, field, i - 2));
    }

    private static string Argument(RequestDefinition def, string field, int at)
    {
        var type = def.@params.FirstOrDefault(type => type.keyword != null && field.StartsWith(type.keyword + "=", StringComparison.Ordinal))
            ?? def.@params.ElementAtOrDefault(at);
        if (type?.options.secret != true) return field;
        return type.keyword == null ? Hidden : type.keyword + "=" + Hidden;
    }
}
