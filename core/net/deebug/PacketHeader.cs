namespace core.net.deebug;

/// <summary>What stands before a payload for the debug host, by its kind.</summary>
public abstract record PacketHeader(DeeType type)
{
    /// <summary>The header of the application's description, which has no fields.</summary>
    public static readonly PacketHeader PkAppInfo = new AppInfo();

    public sealed record PkTrace(uint sender_len, uint fmt, uint direction,
        uint color) : PacketHeader(DeeType.Trace);

    public sealed record PkScreenShot(uint width, uint height) : PacketHeader(DeeType.Screenshot);

    private sealed record AppInfo() : PacketHeader(DeeType.AppInfo);
}
