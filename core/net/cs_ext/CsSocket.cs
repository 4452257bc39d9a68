using System.Net.Sockets;

namespace core.net.cs_ext;

/// <summary>
/// The TCP transport. Connecting and reading go on in the background; a new connect replaces what was before.
/// </summary>
public sealed class CsSocket : EngineSocket
{
    public const int BUF_SIZE = 1024;

    // A server that stops reading must not hold the game for ever.
    private const int SendTimeoutMs = 10_000;

    // Twice the largest frame, in pieces of up to a kilobyte.
    private const int MostWaiting = 2 * Packet.MAX_LENGTH / BUF_SIZE;

    private TcpClient? conn;

    protected override void Open()
    {
        CoreLog.Info("connect to : " + host);
        connected = false;
        conn?.Dispose();
        var client = conn = new TcpClient { NoDelay = true, SendTimeout = SendTimeoutMs };
        ClearQueues();
        try
        {
            var connecting = client.ConnectAsync(host, port);
            _ = Task.Run(() => Run(client, connecting));
        }
        catch (Exception error)
        {
            onError?.Invoke(this, Describe("Error connecting to host", error.Message));
        }
    }

    protected override void Send(byte[] data) => conn!.GetStream().Write(data);

    protected override void Shut() => conn?.Dispose();

    protected override void GiveUp()
    {
        var client = conn;
        conn = null;
        client?.Dispose();
    }

    private async Task Run(TcpClient client, Task connecting)
    {
        try
        {
            await connecting.ConfigureAwait(false);
        }
        catch (Exception error)
        {
            Put(client, errorQueue, new(Describe("Error connecting to host", error.Message)));
            return;
        }
        if (client != conn) return;
        connected = true;
        var reading = Read(client);
        try
        {
            Opened();
        }
        catch (Exception error)
        {
            CoreLog.Error("A new connection could not be used", error);
            if (client == conn) close();
        }
        await reading.ConfigureAwait(false);
    }

    private async Task Read(TcpClient client)
    {
        var buffer = new byte[BUF_SIZE];
        try
        {
            var stream = client.GetStream();
            while (true)
            {
                var n = await stream.ReadAsync(buffer).ConfigureAwait(false);
                if (client != conn || !connected) break;
                if (n <= 0)
                {
                    onClose?.Invoke(this);
                    return;
                }
                if (messageQueue.Count < MostWaiting) Put(client, messageQueue, new(buffer[..n]));
                else
                {
                    GiveUpFlood(client);
                    return;
                }
            }
        }
        catch (Exception error) when (client == conn && connected)
        {
            close();
            Put(client, errorQueue, new(Describe("IO error at", error.Message)));
            return;
        }
        catch (Exception)
        {
            // The connection was closed under the read, which is how a read ends.
        }
        Put(client, errorQueue, new(Describe("IO error at", "won't read from socket as it is closed")));
    }

    // What waits is dropped, or the game would be busy with it for minutes before it noticed the end.
    private void GiveUpFlood(TcpClient client)
    {
        Put(client, errorQueue, new(Describe("IO error at", "the server sends more than the game can read")));
        close();
        lock (messageQueue)
        {
            if (client == conn) messageQueue.Clear();
        }
    }

    // What comes late, from a connection that has been replaced, belongs to nobody.
    private void Put<T>(TcpClient client, Queue<T> queue, T record)
    {
        lock (queue)
        {
            if (client == conn) queue.Enqueue(record);
        }
        Arrived?.Invoke();
    }
}
