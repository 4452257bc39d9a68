using System.Diagnostics;
using System.Runtime.CompilerServices;
using core.net;
using core.net.cs_ext;

namespace tests.core.net;

/// <summary>A connection over TCP, pumped as the game does it: one record of each queue a frame.</summary>
internal sealed class FramePump : IDisposable
{
    private readonly CsSocket transport = new();

    public FramePump()
    {
        Connection.sendBytesWrap = transport.SendBytesSafe;
        transport.id = "Game server";
    }

    public GameServerProtocol Connection { get; } = new();

    public List<string> Errors { get; } = [];

    /// <summary>Whether everything queued has been sent.</summary>
    public bool Idle
    {
        get { lock (transport.sendBytesQueue) return transport.sendBytesQueue.Count == 0; }
    }

    public void Connect(int port, string host = "127.0.0.1", string key = TestKey.Modulus)
    {
        Connection.CsSetupConnection(host, [port], key, transport.writeHx);
        transport.connect(Connection._host, Connection._port, transport.id, (_, error) => Errors.Add(error),
            _ => Connection.socket.onConnected(), _ => Connection.socket.onClosed());
    }

    public void Close() => transport.close();

    /// <summary>Runs frames until the game has come so far; a test that waits in vain fails.</summary>
    public void Until(Func<bool> done, [CallerArgumentExpression(nameof(done))] string awaited = "")
    {
        for (var watch = Stopwatch.StartNew(); !done(); Thread.Yield())
        {
            Assert.True(watch.ElapsedMilliseconds < 10_000, $"Not in 10 s: {awaited}. Errors: {string.Join("; ", Errors)}");
            Frame();
        }
    }

    private void Frame()
    {
        if (Take(transport.messageQueue) is { } chunk) Connection.socket.onDataReceived(chunk.data);
        if (Take(transport.errorQueue) is { } error) Errors.Add(error.msg);
        if (Take(transport.sendBytesQueue) is { } payload) Connection.sendBytes(payload.data);
    }

    public void Dispose() => transport.close();

    private static T? Take<T>(Queue<T> queue) where T : class
    {
        lock (queue) return queue.TryDequeue(out var record) ? record : null;
    }
}
