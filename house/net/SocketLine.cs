using System.Net;
using System.Net.Sockets;

namespace house.net;

/// <summary>The line to a client that has come through a game port.</summary>
public sealed class SocketLine(Socket socket) : ILine
{
    private const int FarewellMilliseconds = 2000;

    public string Address { get; } = (socket.RemoteEndPoint as IPEndPoint)?.Address.ToString() ?? "";

    public ValueTask<int> Receive(Memory<byte> buffer) => socket.ReceiveAsync(buffer);

    public async ValueTask Send(byte[] bytes) => await socket.SendAsync(bytes);

    public void HangUp()
    {
        socket.Shutdown(SocketShutdown.Send);
        // The client hangs up when it has read everything; who does not is not waited for.
        _ = Task.Delay(FarewellMilliseconds).ContinueWith(_ => socket.Dispose(), TaskScheduler.Default);
    }

    public void Dispose() => socket.Dispose();
}
