using System.Text;
using core.state;
using tests.house;

namespace tests.client.social;

/// <summary>
/// Another person in the same house, who speaks to it on the wire while the game under test plays the first.
/// </summary>
internal sealed class SecondPlayer : WireClient
{
    public SecondPlayer(HeadlessGame game, string name = "guest", string password = "Guest1")
        : base(game.House.GamePorts[1], Global.gs_data!.key!)
    {
        Handshake();
        Id = Ask($"@auth|CA_MSG_LOGIN|{name}|{password}|android|test")!.Split('|')[2];
    }

    public string Id { get; }

    /// <summary>Sends a request; gives back all that has come up to its answer.</summary>
    public string Say(string request, string manager = "social")
    {
        Send(Encoding.UTF8.GetBytes($"@{manager}|CA_MSG_{request}\0"));
        return Listen();
    }

    /// <summary>All that has come since the last time.</summary>
    public string Listen()
    {
        var heard = Ask("@core|CA_MSG_PING|1")!;
        while (!heard.Contains("PING_ACK")) heard += Read() ?? throw new IOException("The house has hung up");
        return heard;
    }
}
