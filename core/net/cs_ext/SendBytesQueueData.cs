namespace core.net.cs_ext;

/// <summary>A payload waiting for its turn to become a packet.</summary>
public sealed class SendBytesQueueData(byte[] data)
{
    public byte[] data { get; } = data;
}
