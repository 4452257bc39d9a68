using core.api;

namespace house.desks;

/// <summary>One request of a client, and the way to answer it.</summary>
public sealed class Request(Guest guest, string manager, string command, IReadOnlyList<string> arguments, RequestDefinition? definition)
{
    public Guest Guest => guest;

    /// <summary>Who asks.</summary>
    public Account Player => guest.Account;

    public string Manager => manager;

    /// <summary>The command without its prefix.</summary>
    public string Command => command;

    public RequestDefinition? Definition => definition;

    public IReadOnlyList<string> Arguments => arguments;

    /// <summary>An argument by its place; empty when it was left out.</summary>
    public string this[int at] => at < arguments.Count ? arguments[at] : "";

    /// <summary>An argument given as "keyword=value"; empty when it was left out.</summary>
    public string this[string keyword] =>
        arguments.FirstOrDefault(text => text.StartsWith(keyword + "=", StringComparison.Ordinal))?[(keyword.Length + 1)..] ?? "";

    public int Integer(int at) => Values.Integer(this[at]) ?? 0;

    /// <summary>The sequence number that an acknowledgement carries, if it has one.</summary>
    public int? Sequence => Values.Integer(this[0]);

    public decimal Amount(int at) => decimal.Parse(this[at], System.Globalization.CultureInfo.InvariantCulture);

    public bool Flag(int at) => this[at] == "1";

    public void Acknowledge(params ReadOnlySpan<object?> fields) => guest.Send(Wire.Pipe(manager, command + "_ACK", fields));

    public void Acknowledge(Record body) => guest.Send(Wire.Json(manager, command + "_ACK", body));

    /// <summary>Turns the request down; when it has no form for that, the core manager says it was not processed.</summary>
    public void Reject(params ReadOnlySpan<object?> fields)
    {
        // Two refusals of roulette have the reason in second place: one names the bet first.
        if (command == "SET_BET") fields = (object?[])[this[0], .. fields];
        else if (command == "CHOOSE_GAME_RANDOM_EXACT_MINBET") fields = (object?[])[0, .. fields];
        if (definition?.msg_rej is { } reply) guest.Send(Wire.Pipe(manager, reply, fields));
        else Unprocessed();
    }

    public void Unprocessed() => guest.Send(Wire.Pipe("core", "UNPROCESSED_COMMAND", Wire.Prefix + command));
}
