using System.Net;
using System.Net.Sockets;

namespace house.net;

/// <summary>Listens on the game ports, on loopback only, and hands each client over.</summary>
public sealed class GameServer : IDisposable
{
    // More than the house keeps: those it turns away have a moment to read why. The others wait at the door.
    private const int MostConnections = 64;
    private const int MillisecondsToRecover = 100;

    private readonly SemaphoreSlim room = new(MostConnections);
    private readonly List<TcpListener> listeners = [];
    private volatile bool closed;

    /// <param name="serve">Serves a client until its connection has ended.</param>
    public GameServer(IEnumerable<int> ports, Func<ILine, Task> serve)
    {
        foreach (var port in ports)
        {
            var listener = new TcpListener(IPAddress.Loopback, port);
            listeners.Add(listener);
            try
            {
                listener.Start();
            }
            catch (SocketException e)
            {
                Dispose();
                throw new IOException($"port {port}: {e.Message}", e);
            }
            _ = Accept(listener, serve);
        }
    }

    public IReadOnlyList<int> Ports =>
        [.. listeners.Select(listener => ((IPEndPoint)listener.LocalEndpoint).Port)];

    public void Dispose()
    {
        closed = true;
        foreach (var listener in listeners) listener.Dispose();
    }

    private async Task Accept(TcpListener listener, Func<ILine, Task> serve)
    {
        while (!closed)
        {
            await room.WaitAsync();
            Socket? socket = null;
            try
            {
                socket = await listener.AcceptSocketAsync();
                socket.NoDelay = true;
                _ = serve(new SocketLine(socket)).ContinueWith(_ => room.Release(), TaskScheduler.Default);
            }
            catch (Exception e) when (e is SocketException or ObjectDisposedException)
            {
                // The client has gone already, or this process has as many files open as it may: others will close theirs.
                socket?.Dispose();
                room.Release();
                if (!closed) await Task.Delay(MillisecondsToRecover);
            }
        }
    }
}
