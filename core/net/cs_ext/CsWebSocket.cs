namespace core.net.cs_ext;

/// <summary>
/// The transport over a web socket, for builds inside a web page. Somebody must
/// call <see cref="ConnectWS"/> once a frame.
/// </summary>
[Given]
public sealed class CsWebSocket : EngineSocket
{
    private WebSocketClient? conn;
    private bool announced;

    /// <summary>Announces the connection once it is open, then takes over at most one received message.</summary>
    public void ConnectWS()
    {
        if (conn is not { Tried: true } client) return;
        // A failed attempt is announced too; its error follows at once.
        if (!announced) onSocketConnected();
        if (client.Receive() is { } message)
            lock (messageQueue) messageQueue.Enqueue(new(message));
        if (client.Error is not { } error) return;
        lock (errorQueue) errorQueue.Enqueue(new(Describe("IO error at", error)));
        client.Dispose();
        conn = null;
    }

    /// <summary>The host is a whole address, whose port is replaced; one that is not raises an error.</summary>
    protected override void Open()
    {
        var client = new WebSocketClient(new UriBuilder(new Uri(host, UriKind.Absolute)) { Port = port }.Uri);
        conn?.Dispose();
        (conn, announced) = (client, false);
        ClearQueues();
    }

    protected override void Send(byte[] data) =>
        (conn ?? throw new InvalidOperationException("The connection has ended")).Send(data);

    protected override void Shut() => conn?.Dispose();

    private void onSocketConnected()
    {
        announced = connected = true;
        Opened();
    }
}
