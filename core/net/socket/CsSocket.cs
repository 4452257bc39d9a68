namespace core.net.socket;

/// <summary>The core's end of a socket that somebody else moves the bytes for: it passes on what is reported, and counts.</summary>
public sealed class CsSocket : ISocket
{
    private readonly SocketBuf buf = new();

    public bool connected { get; private set; }

    public int bytes_in { get; private set; }

    public int bytes_out { get; private set; }

    public Action? onConnect { private get; set; }

    public Action? onClose { private get; set; }

    public Action<byte[]>? onData { private get; set; }

    public Action<SocketErrorEvent>? onError { private get; set; }

    public Action<byte[]>? writeFunc { private get; set; }

    public string? host { get; private set; }

    public int port { get; private set; }

    /// <summary>Notes where to connect to; the connection itself is opened by the engine's side.</summary>
    public void connect(string host, int port) => (this.host, this.port) = (host, port);

    public void close()
    {
        if (!connected) return;
        bytes_in = bytes_out = 0;
        Closed();
    }

    /// <summary>What came while nobody listened.</summary>
    public byte[]? read() => buf.read() is { Length: > 0 } bytes ? bytes : null;

    public void write(byte[] b)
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

    public void loadPolicyFile(string path) { }

    public void onConnected()
    {
        connected = true;
        onConnect?.Invoke();
    }

    public void onClosed() => close();

    public void onIOError(string value)
    {
        onError?.Invoke(SocketErrorEvent.IO(value));
        Closed();
    }

    public void onDataReceived(byte[] data)
    {
        if (onData != null) onData(data);
        else buf.append(data);
        bytes_in += data.Length;
    }

    private void Closed()
    {
        connected = false;
        onClose?.Invoke();
    }
}
