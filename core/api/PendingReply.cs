namespace core.api;

/// <summary>One reply that a request waits for.</summary>
public sealed class PendingReply(Response type, Action<Message> cback)
{
    public Response type { get; } = type;

    public Action<Message> cback { get; } = cback;

    /// <summary>Ends the waiting; null without a time-out.</summary>
    public ITimer? timer { get; internal set; }

    /// <summary>The opposite reply of the same request.</summary>
    internal PendingReply? Partner { get; set; }

    /// <summary>The table or lobby that was asked, and the table that it was to open; none for what the server answers as a whole.</summary>
    internal IReadOnlyList<string> Places { get; init; } = [];

    /// <summary>Other commands that answer the request just as well.</summary>
    internal IReadOnlyList<string> Also { get; init; } = [];

    internal bool AcceptBoth { get; init; }

    /// <summary>Tells the own answer from others of the same command; null takes the first one.</summary>
    internal Func<InboundMessage, bool>? IsOwn { get; init; }

    internal bool Awaits(string? command) => type.msg == command || Also.Contains(command);

    // Who sends it proves nothing: a manager may answer for its table, and a table for its manager. Only another table's name does.
    internal bool IsAnsweredBy(InboundMessage msg) =>
        (Places.Count == 0 || !GameManager.isGame(msg.manager) || Places.Any(place => GameManager.belongTogether(msg.manager, place)))
        && IsOwn?.Invoke(msg) != false;
}
