namespace core.net.socket;

/// <summary>What the core knows of a socket: the engine's side reports to it and writes for it.</summary>
public interface ISocket
{
    bool connected { get; }

    [Given] int bytes_in { get; }

    [Given] int bytes_out { get; }

    Action? onConnect { set; }

    Action? onClose { set; }

    Action<byte[]>? onData { set; }

    Action<SocketErrorEvent>? onError { set; }

    /// <summary>Puts bytes on the transport.</summary>
    Action<byte[]>? writeFunc { set; }

    void connect(string host, int port);

    void close();

    [Given] byte[]? read();

    void write(byte[] b);

    void loadPolicyFile(string path);

    [Given] void onIOError(string value);

    void onDataReceived(byte[] data);

    void onConnected();

    void onClosed();
}
