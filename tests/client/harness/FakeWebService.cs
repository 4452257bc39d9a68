using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace tests.client.harness;

/// <summary>
/// A web service that answers as a test wants it: also with an error, or with half of what it promised.
/// </summary>
internal sealed class FakeWebService : IDisposable
{
    private readonly TcpListener listener = new(IPAddress.Loopback, 0);

    public FakeWebService()
    {
        listener.Start();
        _ = Serve();
    }

    /// <summary>
    /// Path and query to what is answered; a path without its query will do. Everything else is not found.
    /// </summary>
    public ConcurrentDictionary<string, byte[]> Answers { get; } = new();

    /// <summary>What was asked for, in order.</summary>
    public ConcurrentQueue<string> Asked { get; } = new();

    /// <summary>Hangs up in the middle of each answer.</summary>
    public bool BreaksOff { get; set; }

    /// <summary>How long each answer takes, in real time.</summary>
    public TimeSpan Slowness { get; set; }

    /// <summary>Keeps its answers back.</summary>
    public bool Hesitates { get; set; }

    public string Address => $"http://127.0.0.1:{((IPEndPoint)listener.LocalEndpoint).Port}/";

    public void Dispose() => listener.Dispose();

    private async Task Serve()
    {
        try
        {
            while (true) _ = Answer(await listener.AcceptTcpClientAsync());
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException)
        {
            // The test is over.
        }
    }

    private async Task Answer(TcpClient client)
    {
        using (client)
        {
            using var reader = new StreamReader(client.GetStream(), leaveOpen: true);
            var path = (await reader.ReadLineAsync())?.Split(' ')[1] ?? "/";
            while (await reader.ReadLineAsync() is { Length: > 0 }) { }
            Asked.Enqueue(path);
            await Task.Delay(Slowness);
            while (Hesitates) await Task.Delay(1);
            var found = Answers.TryGetValue(path, out var body)
                || Answers.TryGetValue(path.Split('?')[0], out body);
            body ??= [];
            var head = $"HTTP/1.1 {(found ? "200 OK" : "404 Not Found")}\r\nContent-Length: {body.Length}\r\nConnection: close\r\n\r\n";
            await client.GetStream().WriteAsync(Encoding.ASCII.GetBytes(head));
            await client.GetStream().WriteAsync(BreaksOff ? body.AsMemory(0, body.Length / 2) : body);
        }
    }
}
