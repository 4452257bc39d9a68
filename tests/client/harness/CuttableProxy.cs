using System.Net;
using System.Net.Sockets;

namespace tests.client.harness;

/// <summary>
/// A proxy between the game and the house's game server. It can be cut, also after
/// so many more bytes, and go dead without a sign.
/// </summary>
internal sealed class CuttableProxy : IDisposable
{
    private TcpListener listener = new(IPAddress.Loopback, 0);
    private readonly int to;
    private readonly Lock access = new();
    private readonly List<Socket> ends = [];
    private long left = long.MaxValue;

    public CuttableProxy(int to)
    {
        this.to = to;
        listener.Start();
        Port = ((IPEndPoint)listener.LocalEndpoint).Port;
        _ = Accept();
    }

    public int Port { get; }

    /// <summary>Nobody listens: a new connection can't be made.</summary>
    public bool Refuses
    {
        set
        {
            listener.Dispose();
            if (value) return;
            listener = new(IPAddress.Loopback, Port);
            listener.Start();
            _ = Accept();
        }
    }

    /// <summary>Nothing comes through any more, and nobody is told.</summary>
    public bool IsDead { get; set; }

    /// <summary>The house hears the game, and its answers are lost.</summary>
    public bool LosesAnswers { get; set; }

    /// <summary>The game hears the house, which hears nothing.</summary>
    public bool LosesRequests { get; set; }

    /// <summary>How often it has been cut.</summary>
    public int Cuts { get; private set; }

    public void Cut()
    {
        lock (access)
        {
            left = long.MaxValue;
            if (ends.Count == 0) return;
            Cuts++;
            foreach (var end in ends) end.Dispose();
            ends.Clear();
        }
    }

    /// <summary>Cuts in the middle of whatever is said then, in whichever direction.</summary>
    public void CutAfter(long bytes)
    {
        lock (access) left = bytes;
    }

    public void Dispose()
    {
        listener.Dispose();
        Cut();
    }

    private async Task Accept()
    {
        try
        {
            while (true)
            {
                var game = await listener.AcceptSocketAsync();
                var house = new Socket(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
                game.NoDelay = true;
                await house.ConnectAsync(IPAddress.Loopback, to);
                lock (access) ends.AddRange([game, house]);
                _ = Carry(game, house, () => IsDead || LosesRequests);
                _ = Carry(house, game, () => IsDead || LosesAnswers);
            }
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException)
        {
            // The line has been taken down.
        }
    }

    private async Task Carry(Socket from, Socket into, Func<bool> isDead)
    {
        var buffer = new byte[4096];
        try
        {
            while (await from.ReceiveAsync(buffer) is > 0 and var count)
            {
                if (isDead()) continue;
                long share;
                lock (access)
                {
                    share = Math.Min(count, left);
                    if (left != long.MaxValue) left -= share;
                }
                await into.SendAsync(buffer.AsMemory(0, (int)share));
                if (share < count) Cut();
            }
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException)
        {
            // It was cut, or one end hung up before it had read everything.
        }
        try
        {
            into.Shutdown(SocketShutdown.Send);
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException)
        {
            // The other end has gone, too.
        }
    }
}
