using core.net;

namespace client.shell.records.wire;

/// <summary>A message of the game server, with its body as it came.</summary>
[Given]
public sealed class GameServerMessageObj : QuorraObj
{
    public string uid = "", manager = "", command = "";
    public object? data;
    public DataFormats format;
}
