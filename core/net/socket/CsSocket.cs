namespace core.net.socket;

/// <summary>
/// The core's end of a socket that somebody else moves the bytes for: it passes on
/// what is reported, and counts.
/// </summary>
public sealed class CsSocket : SocketBase
{
    private readonly SocketBuf buf = new();

    public string? host { get; private set; }

    public int port { get; private set; }

    /// <summary>Notes where to connect to; the connection itself is opened by the engine's side.</summary>
    public override void connect(string host, int port) => (this.host, this.port) = (host, port);

    public override void close()
    {
        if (!connected) return;
        bytes_in = bytes_out = 0;
        Closed();
    }

    /// <summary>What came while nobody listened.</summary>
    public override byte[]? read() => buf.read() is { Length: > 0 } bytes ? bytes : null;

    public override void write(byte[] b)
    {
        if (!connected) return;
        try
        {
            (writeFunc ?? throw new InvalidOperationException("Nothing to write with"))(b);
            bytes_out += b.Length;
        }
        catch (Exception)
        {
            close();
            onError?.Invoke(SocketErrorEvent.IO("Socket write error"));
        }
    }

    public override void onConnected() => Opened();

    public override void onClosed() => close();

    public override void onIOError(string value)
    {
        base.onIOError(value);
        Closed();
    }

    public override void onDataReceived(byte[] data)
    {
        if (onData != null) onData(data);
        else buf.append(data);
        bytes_in += data.Length;
    }
}
