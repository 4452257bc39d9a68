namespace core.net.cs_ext;

/// <summary>
/// What all transports share: the queues, the callbacks, and failures that are reported and never raised.
/// </summary>
public abstract class EngineSocket : ISocket
{
    public string id { get; set; } = "";

    public string host { get; private set; } = "";

    public int port { get; private set; }

    public bool connected { get; protected set; }

    public Queue<SocketMessage> messageQueue { get; } = [];

    public Queue<SocketErrorMessage> errorQueue { get; } = [];

    public Queue<SendBytesQueueData> sendBytesQueue { get; } = [];

    /// <summary>Called when something was put into a queue, on the thread that did.</summary>
    public Action? Arrived { get; set; }

    protected Action<ISocket, string>? onError { get; private set; }

    protected Action<ISocket>? onConnect { get; private set; }

    protected Action<ISocket>? onClose { get; private set; }

    public void connect(string host, int port, string _id, Action<ISocket, string>? f1, Action<ISocket>? f2,
        Action<ISocket>? f3)
    {
        (id, onError, onConnect, onClose) = (_id, f1, f2, f3);
        (this.host, this.port) = (host, port);
        Open();
    }

    public void close()
    {
        if (!connected)
        {
            GiveUp();
            return;
        }
        connected = false;
        try
        {
            Shut();
            onClose?.Invoke(this);
        }
        catch (Exception error)
        {
            CoreLog.Error("Exception at socket close", error);
        }
    }

    public void writeHx(byte[] data) => write(data);

    /// <summary>Writes at once, on the caller's thread; without a connection the bytes are dropped.</summary>
    public void write(byte[] data)
    {
        if (!connected) return;
        try
        {
            Send(data);
        }
        catch (Exception error)
        {
            close();
            onError?.Invoke(this, Describe("Error writing to socket", error.Message));
        }
    }

    public void SendBytesSafe(byte[] data)
    {
        lock (sendBytesQueue) sendBytesQueue.Enqueue(new(data));
    }

    protected abstract void Open();

    protected abstract void Send(byte[] data);

    protected abstract void Shut();

    /// <summary>Ends an attempt that is still under way; nobody is told.</summary>
    protected virtual void GiveUp() { }

    protected string Describe(string what, string why) =>
        FormattableString.Invariant($"{what}: {host}:{port} {why}");

    /// <summary>Tells the owner that bytes can flow.</summary>
    protected void Opened()
    {
        if (onConnect != null) onConnect(this);
        else CoreLog.Warning("onConnect==null! : " + host);
    }

    /// <summary>Forgets what an earlier connection left behind.</summary>
    protected void ClearQueues()
    {
        lock (messageQueue) messageQueue.Clear();
        lock (errorQueue) errorQueue.Clear();
        lock (sendBytesQueue) sendBytesQueue.Clear();
    }
}
