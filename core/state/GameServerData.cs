namespace core.state;

/// <summary>Where the game server listens, and its public key.</summary>
public sealed class GameServerData(string? host, List<int> ports, string? key, int cross_port, string? ws_url,
    int ws_port) : CoreObject
{
    public string? host = host;
    public List<int> ports = ports;
    public string? key = key;
    public int cross_port = cross_port;
    public string? ws_url = ws_url;
    public int ws_port = ws_port;
}
