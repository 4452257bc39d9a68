using System.Net;
using System.Net.Sockets;
using core.net;

namespace house.net;

/// <summary>Listens on the game ports, on loopback only, and hands each client over.</summary>
public sealed class GameServer : IDisposable
{
    private readonly List<TcpListener> listeners = [];

    public GameServer(IEnumerable<int> ports, Action<ILine> accepted)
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
            _ = Accept(listener, accepted);
        }
    }

    public IReadOnlyList<int> Ports =>
        [.. listeners.Select(listener => ((IPEndPoint)listener.LocalEndpoint).Port)];

    public void Dispose()
    {
        foreach (var listener in listeners) listener.Dispose();
    }

    private static async Task Accept(TcpListener listener, Action<ILine> accepted)
    {
        try
        {
            while (true)
            {
                var socket = await listener.AcceptSocketAsync();
                socket.NoDelay = true;
                accepted(new SocketLine(socket));
            }
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException)
        {
            // The house has closed.
        }
    }
}
