namespace core.net.cs_ext;

/// <summary>
/// The transport of a connection. What the main thread must see waits in three queues;
/// each is guarded by its own lock, the queue object itself.
/// </summary>
[Given]
public interface ISocket
{
    /// <summary>The name its owner gave it.</summary>
    string id { get; set; }

    /// <summary>Where the last connect went.</summary>
    string host { get; }

    int port { get; }

    bool connected { get; }

    /// <summary>Received chunks, oldest first.</summary>
    Queue<SocketMessage> messageQueue { get; }

    Queue<SocketErrorMessage> errorQueue { get; }

    /// <summary>Payloads waiting to be sent, oldest first. The socket never takes them out itself.</summary>
    Queue<SendBytesQueueData> sendBytesQueue { get; }

    /// <summary>
    /// Starts to connect. The callbacks for an error, the connection and its end may come on any thread.
    /// </summary>
    void connect(string host, int port, string _id, Action<ISocket, string>? f1, Action<ISocket>? f2,
        Action<ISocket>? f3);

    void close();

    void writeHx(byte[] data);

    void write(byte[] data);

    void SendBytesSafe(byte[] data);
}
