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

    /// <summary>The table or lobby that was asked, and that alone answers; none for what the server answers as a whole.</summary>
    internal string? Manager { get; init; }

    internal bool AcceptBoth { get; init; }

    /// <summary>Tells the own answer from others of the same command; null takes the first one.</summary>
    internal Func<InboundMessage, bool>? IsOwn { get; init; }
}
