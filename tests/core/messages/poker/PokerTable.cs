using core.api;
using core.models.players;
using core.models.poker;
using core.runtime;
using core.state;

namespace tests.core.messages.poker;

/// <summary>A table that the server has opened for us, told about in the server's own words.</summary>
internal sealed class PokerTable
{
    public const string Manager = "tpoker_holdem_nl_jp", Name = Manager + "-17";
    public const string Me = "0123456789abcdefghijklmnopqrstuv", Wren = "wrenwrenwrenwrenwrenwrenwrenwren",
        Pebble = "pebblepebblepebblepebblepebblepe";

    public readonly Connected Server = new();
    public readonly List<string> Logged = [];

    private readonly string name;

    public PokerTable(string name = Name, string manager = Manager)
    {
        this.name = name;
        CoreLog.Sink = (_, text, error) => Logged.Add(error == null ? text : $"{text}: {error.Message}");
        Player.self.id = Me;
        Server.Says($"@{manager}|CA_MSG_CHOOSE_GAME_ACK|iname={name}|ename=#17|limit=N|privacy_level=public|seats=6|sb=5|bb=10|bimin=200|bimax=1000"
            + "|eff_bimin=200|eff_bimax=1000|rake=0|ante=0|minbet=10|normT=16|poolT=30");
    }

    public TexasHoldem Table => (TexasHoldem)GameManager.getGameCoreByIname(name)!;

    public ControlPanelState Panel => Table.controlpanel.state;

    public Player Self => Table.self!;

    /// <summary>What we have asked since the last look, without the table's name.</summary>
    public string[] Sent => [.. Server.Sent.Select(text => text.Replace("@" + name + "|", ""))];

    /// <summary>The lines of the game log from the hand's blinds on, as "KEY value value".</summary>
    public IEnumerable<string> Log =>
        Table.game_log.Select(entry => string.Join(' ', [entry.text, .. entry.values]));

    /// <summary>Messages of this table as pipe text, without their beginning.</summary>
    public void Says(params string[] lines)
    {
        foreach (var line in lines) Server.Says($"@{name}|CA_MSG_{line}");
    }

    /// <summary>A message of this table as JSON.</summary>
    public void Json(string command, string json)
    {
        var message = Record.Parse(json);
        message["__mod"] = name;
        message["__cmd"] = API.MSG_PREFIX + command;
        Server.Says(message.ToJson());
    }

    /// <summary>
    /// Three players between two hands: Wren on chair 1 with 800, we on 2 with 500, Pebble on 4 with 640.
    /// </summary>
    public PokerTable Seated()
    {
        Json("GAME_STATE", $$"""
            {"acting_player_idx":-1,"dealer":-1,"state":0,"round_id":"","cards":[],"pots":[],"players":[
              {"hashed_id":"{{Wren}}","display_name":"Wren","chair":1,"chips":800,"current_bet":0,"fold":"0","state":3,"hand":[]},
              {"hashed_id":"{{Me}}","display_name":"You","chair":2,"chips":500,"current_bet":0,"fold":"0","state":3,"hand":[]},
              {"hashed_id":"{{Pebble}}","display_name":"Pebble","chair":4,"chips":640,"current_bet":0,"fold":"0","state":3,"hand":[]}]}
            """);
        _ = Sent;
        return this;
    }

    /// <summary>The hand up to the point where we are asked to call 5.</summary>
    public PokerTable Dealt()
    {
        Seated();
        Says("START_ROUND|0|100045", "SET_DEALER|1|Wren", "ADVANCE_STATE|1|0|41", "BIG_BLIND_Q|4|0|10|10", "BIG_BLIND_A|Y|4|0|10|630",
            "ADVANCE_STATE|2|0|42", "SMALL_BLIND_Q|2|0|5|10", "SMALL_BLIND_A|Y|2|0|5|495", "ADVANCE_STATE|4|0|43");
        Json("PLAYERS_CARDS", """{"players":[{"chair":2,"cards":["2e","1e"]},{"chair":1,"cards":["0","0"]},{"chair":4,"cards":["0","0"]}]}""");
        Json("HAND_RANK", """{"best_hand_rank":"1e0000"}""");
        Says("ADVANCE_STATE|5|0|44", "ACTING_PLAYER|1|0|10|20|800|16|30", "BET_ACK|1|0|CALL|10|10|790");
        return this;
    }
}
