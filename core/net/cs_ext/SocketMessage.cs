namespace core.net.cs_ext;

/// <summary>One received chunk; where it was cut means nothing.</summary>
public sealed class SocketMessage(byte[] data)
{
    public byte[] data { get; } = data;
}
