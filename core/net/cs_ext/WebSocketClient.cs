using System.Collections.Concurrent;
using System.Net.WebSockets;

namespace core.net.cs_ext;

/// <summary>
/// A web socket that connects and receives in the background and is asked now and then what has come.
/// </summary>
internal sealed class WebSocketClient : IDisposable
{
    // The largest part that a message is sent in.
    private const int Fragment = 262144;

    private readonly ClientWebSocket socket = new();
    private readonly ConcurrentQueue<byte[]> received = new();
    private volatile string? error;
    private volatile bool tried;

    public WebSocketClient(Uri address)
    {
        if (address.Scheme is not ("ws" or "wss"))
            throw new ArgumentException("Not the address of a web socket: " + address.Scheme);
        _ = Task.Run(() => Run(address));
    }

    /// <summary>Whether the connection is open, or has failed to.</summary>
    public bool Tried => tried;

    public string? Error => error;

    public byte[]? Receive() => received.TryDequeue(out var message) ? message : null;

    public void Send(byte[] data)
    {
        var at = 0;
        do
        {
            var part = Math.Min(Fragment, data.Length - at);
            socket.SendAsync(data.AsMemory(at, part), WebSocketMessageType.Binary, at + part == data.Length, default).AsTask()
                .GetAwaiter().GetResult();
            at += part;
        }
        while (at < data.Length);
    }

    public void Dispose() => socket.Dispose();

    private async Task Run(Uri address)
    {
        try
        {
            await socket.ConnectAsync(address, default).ConfigureAwait(false);
            tried = true;
            var buffer = new byte[8192];
            var message = new MemoryStream();
            while (true)
            {
                var part = await socket.ReceiveAsync(buffer.AsMemory(), default).ConfigureAwait(false);
                if (part.MessageType == WebSocketMessageType.Close)
                    throw new WebSocketException("The server closed the connection");
                if (message.Length + part.Count > Packet.MAX_LENGTH)
                    throw new WebSocketException("A message is too large");
                message.Write(buffer, 0, part.Count);
                if (!part.EndOfMessage) continue;
                received.Enqueue(message.ToArray());
                message.SetLength(0);
            }
        }
        catch (Exception failure)
        {
            error = failure.Message;
            tried = true;
        }
    }
}
