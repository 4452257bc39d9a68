using core.models;
using core.models.players;
using core.state;

namespace tests.core.messages.casino;

/// <summary>
/// A casino game joined over a connection: the test is the server, and the player may be looking or not.
/// </summary>
internal sealed class CasinoTable<TGame> where TGame : GameCore
{
    private const string Me = "0123456789abcdef0123456789abcdef";

    private readonly Connected server = new();
    private readonly string iname;

    public CasinoTable(string manager, params string[] items)
    {
        Player.self.id = Me;
        iname = manager + "-1";
        server.Says($"@{manager}|CA_MSG_CHOOSE_GAME_ACK|iname={iname}|{string.Join('|', items)}");
        Game = Assert.IsType<TGame>(GameManager.getGameCoreByIname(iname));
        Events = new Events(Game);
    }

    public TGame Game { get; }

    public Events Events { get; }

    /// <summary>What was asked at the table since the last look.</summary>
    public string[] Asked => [.. server.Sent.Select(request => request.Replace($"@{iname}|", ""))];

    /// <summary>A command with its values, as pipe text.</summary>
    public void Says(string text) => server.Says($"@{iname}|CA_MSG_{text}");

    public void Says(string command, Record json)
    {
        json["__mod"] = iname;
        json["__cmd"] = "CA_MSG_" + command;
        server.Says(json.ToJson());
    }

    /// <summary>The whole state, with the player on chair 2 among others.</summary>
    public void Describes(int state, Record more, double chips = 1000,
        PlayerState seated = PlayerState.PLAYING, params object?[] hand)
    {
        more["state"] = state;
        more["players"] = new List<object?>
        {
            new Record { ["hashed_id"] = Me, ["chair"] = 2, ["chips"] = chips, ["state"] = (int)seated, ["bet_total"] = 0, ["hand"] = hand },
            new Record { ["hashed_id"] = "other", ["chair"] = 1, ["chips"] = "50", ["state"] = "4", ["bet_total"] = "30" },
        };
        Says("GAME_STATE", more);
        Events.Clear();
        _ = server.Sent;
    }

    public void Leaves() => GameManager.quitGame(server.Api, Game);
}
