namespace core.net.deebug;

/// <summary>One thing to tell the debug host.</summary>
public sealed record DeeCommand(PacketHeader hdr, byte[] data);
