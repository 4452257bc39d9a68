namespace core.net.socket;

/// <summary>An error as a socket reports it to its owner.</summary>
public sealed class SocketErrorEvent(string id, string text, string type) : CoreObject
{
    /// <summary>As the reporting side gives it; empty for errors of the socket itself.</summary>
    public string id { get; } = id;

    public string text { get; } = text;

    /// <summary>A name of <see cref="ErrorType"/>.</summary>
    public string type { get; } = type;

    internal static SocketErrorEvent IO(string text) => new("", text, ErrorType.IO_ERROR.getTag());
}
