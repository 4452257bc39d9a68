namespace core.net.socket;

/// <summary>Keeps received bytes until somebody reads them.</summary>
public sealed class SocketBuf
{
    private readonly List<byte> outbuf = [];

    public void append(byte[] b) => outbuf.AddRange(b);

    /// <summary>Everything since the last reading.</summary>
    public byte[] read()
    {
        byte[] all = [.. outbuf];
        outbuf.Clear();
        return all;
    }
}
