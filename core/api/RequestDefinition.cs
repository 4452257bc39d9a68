namespace core.api;

/// <summary>
/// How one request is sent: its command, who receives it, the replies to wait for
/// and its parameters in wire order.
/// </summary>
public sealed class RequestDefinition(MethodName name, string msg, string? manager, string? msg_ack,
    string? msg_rej, params ParamType[] @params)
    : CoreObject
{
    /// <summary>In the place of a manager: the caller names it, for a table that is the table itself.</summary>
    internal const string? FromCall = null;

    public MethodName name { get; } = name;

    public string msg { get; } = msg;

    public string? manager { get; } = manager;

    public string? msg_ack { get; } = msg_ack;

    public string? msg_rej { get; } = msg_rej;

    /// <summary>Both replies may come, one after the other.</summary>
    public bool accept_both { get; init; }

    /// <summary>Other acknowledges that may come instead.</summary>
    internal IReadOnlyList<string> also { get; init; } = [];

    /// <summary>None where nobody else gets such an acknowledge, and one request is as good as the next.</summary>
    internal OwnReply? own { get; init; }

    public IReadOnlyList<ParamType> @params { get; } = @params;
}
