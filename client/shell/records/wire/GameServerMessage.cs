using core.net;

namespace client.shell.records.wire;

/// <summary>A delimited message of the game server, field by field.</summary>
[Given]
public sealed class GameServerMessage : QuorraObj
{
    public string uid = "", manager = "", command = "";
    public GSMData[] data = [];
    public DataFormats format;
}
