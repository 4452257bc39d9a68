using System.Net;
using System.Net.Sockets;

namespace house.net;

/// <summary>The line to a client that has come through a game port.</summary>
public sealed class SocketLine(Socket socket) : ILine
{
    public string Address { get; } = (socket.RemoteEndPoint as IPEndPoint)?.Address.ToString() ?? "";

    public ValueTask<int> Receive(Memory<byte> buffer) => socket.ReceiveAsync(buffer);

    public async ValueTask Send(byte[] bytes) => await socket.SendAsync(bytes);

    public void HangUp() => socket.Shutdown(SocketShutdown.Send);

    public void Dispose() => socket.Dispose();
}
