namespace core.net.socket;

/// <summary>
/// What every core socket has: a state, two counters, and the callbacks of its
/// owner. Its operations do nothing of themselves.
/// </summary>
public abstract class SocketBase : ISocket
{
    public bool connected { get; protected set; }

    public int bytes_in { get; protected set; }

    public int bytes_out { get; protected set; }

    public Action? onConnect { protected get; set; }

    public Action? onClose { protected get; set; }

    public Action<byte[]>? onData { protected get; set; }

    public Action<SocketErrorEvent>? onError { protected get; set; }

    public Action<byte[]>? writeFunc { protected get; set; }

    public virtual void connect(string host, int port) { }

    public virtual void close() { }

    public virtual byte[]? read() => null;

    public virtual void write(byte[] b) { }

    public virtual void loadPolicyFile(string path) { }

    public virtual void onIOError(string value) => onError?.Invoke(SocketErrorEvent.IO(value));

    public virtual void onDataReceived(byte[] data) { }

    public virtual void onConnected() { }

    public virtual void onClosed() { }

    protected void Opened()
    {
        connected = true;
        onConnect?.Invoke();
    }

    protected void Closed()
    {
        connected = false;
        onClose?.Invoke();
    }
}
