namespace core.net.cs_ext;

/// <summary>What went wrong with a socket, for the log and for whoever reconnects.</summary>
public sealed class SocketErrorMessage(string msg)
{
    public string msg { get; } = msg;
}
