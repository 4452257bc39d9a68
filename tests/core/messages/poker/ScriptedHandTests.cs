/*
 * Plays one evening at a table from a script, over a socket between the real client connection and
 * a local server. The test walks through the script line by line: Say sends a server line and
 * waits until the client has taken it in, Ask presses the button that belongs to a client line and
 * returns the next request the server got, and lines with = compare panel and chips. The client
 * must therefore send its requests in the order of the script.
 */
using core.api;
using core.models.players;
using core.models.poker;
using core.net;
using core.runtime;
using core.state;
using tests.core.net;

namespace tests.core.messages.poker;

/// <summary>
/// Joining a table, a hand from the blinds to the pay-out, and leaving: every message over a real connection.
/// </summary>
public sealed class ScriptedHandTests : IDisposable
{
    // S the server says, C we send: by a button where a person decides, otherwise by ourselves. = the panel's
    // state and our chips. An indented line goes on from the one above.
    private const string Evening = """
        C @tpoker_holdem_nl_jp|CHOOSE_GAME|TABLE
        S @tpoker_holdem_nl_jp|CHOOSE_GAME_ACK|iname=TABLE|ename=#17|limit=N|seats=6|sb=5|bb=10|bimin=200|bimax=1000
            |eff_bimin=200|eff_bimax=1000|normT=16|poolT=30
        C @TABLE|ATTACH_VIEW
        C @TABLE|CHAT_ENABLE|1
        S {"__mod":"TABLE","__cmd":"GAME_STATE","round_id":"","acting_player_idx":-1,"dealer":1,"state":0,"cards":[],"pots":[],"players":[
            {"hashed_id":"wren","display_name":"Wren","chair":1,"chips":800,"current_bet":0,"fold":"0","state":3,"hand":[]},
            {"hashed_id":"pebble","display_name":"Pebble","chair":4,"chips":640,"current_bet":0,"fold":"0","state":3,"hand":[]}]}
        S @TABLE|CHAT_ENABLE_ACK|1
        S @TABLE|CHOOSE_CHAIR_ACK|OURSELVES|2|You|avatar|0|0|60
        S @TABLE|BUY_IN_RANGE|0|200|1000
        C @gifts|GET_ACTIVE_GIFT|TABLE
        S @TABLE|BUY_IN_ACK|2|You|500|500
        C @TABLE|SIT_IN
        S @TABLE|SIT_IN_ACK|2
        = ST_WAITING 500
        S @TABLE|START_ROUND|0|100045
        S @TABLE|SET_DEALER|1|Wren
        S @TABLE|ADVANCE_STATE|1|0|41
        S @TABLE|BIG_BLIND_Q|4|0|10|10
        S @TABLE|BIG_BLIND_A|Y|4|0|10|630
        S @TABLE|ADVANCE_STATE|2|0|42
        S @TABLE|SMALL_BLIND_Q|2|0|5|10
        C @TABLE|SMALL_BLIND_A|Y
        S @TABLE|SMALL_BLIND_A|Y|2|0|5|495
        S @TABLE|ADVANCE_STATE|4|0|43
        S {"__mod":"TABLE","__cmd":"PLAYERS_CARDS",
            "players":[{"chair":2,"cards":["2e","1e"]},{"chair":1,"cards":["0","0"]},{"chair":4,"cards":["0","0"]}]}
        S {"__mod":"TABLE","__cmd":"HAND_RANK","best_hand_rank":"1e0000"}
        S @TABLE|ADVANCE_STATE|5|0|44
        S @TABLE|ACTING_PLAYER|1|0|10|20|800|16|30
        = ST_PRE_ACTION 495
        S @TABLE|BET_ACK|1|0|CALL|10|10|790
        S @TABLE|ACTING_PLAYER|2|0|5|15|495|16|30
        = ST_ACTION 495
        C @TABLE|BET|5
        S @TABLE|BET_ACK|2|0|CALL|5|10|490
        S @TABLE|POTS_SUM|30|0
        S @TABLE|ACTING_PLAYER|4|0|0|10|630|16|30
        = ST_PRE_ACTION 490
        S @TABLE|BET_ACK|4|0|CHECK|0|10|630
        S {"__mod":"TABLE","__cmd":"POTS","pots":[{"amount":30,"rake":0}]}
        S @TABLE|ADVANCE_STATE|6|0|45
        S @TABLE|DEAL_FLOP|0|0a|17|24
        S @TABLE|ADVANCE_STATE|7|0|46
        S @TABLE|ACTING_PLAYER|2|0|0|10|490|16|30
        C @TABLE|BET|20
        S @TABLE|BET_ACK|2|0|BET|20|20|470
        S @TABLE|ACTING_PLAYER|4|0|20|40|630|16|30
        S @TABLE|FOLD_ACK|4|Pebble
        S @TABLE|ACTING_PLAYER|1|0|20|40|790|16|30
        S @TABLE|BET_ACK|1|0|CALL|20|20|770
        S {"__mod":"TABLE","__cmd":"POTS","pots":[{"amount":70,"rake":0}]}
        S @TABLE|ADVANCE_STATE|10|0|49
        S @TABLE|DEAL_TURN|0|3c
        S @TABLE|DEAL_RIVER|0|02
        S @TABLE|ADVANCE_STATE|13|0|51
        S @TABLE|SHOW_Q|2|0|5|1
        C @TABLE|SHOW_A|Y
        S {"__mod":"TABLE","__cmd":"SHOW_A","chair":2,"status":"Y","cards":["2e","1e"],
            "best_hand":["2e","1e","3c","0a","17"],"best_hand_rank":"1eca70"}
        S {"__mod":"TABLE","__cmd":"SHOW_A","chair":1,"status":"N","cards":[],"best_hand":[],"best_hand_rank":"0"}
        S @TABLE|ADVANCE_STATE|14|0|52
        S {"__mod":"TABLE","__cmd":"WINNINGS","pots":[{"rake":0,"winners":[{"chair":2,"amount":70}]}]}
        S {"__mod":"TABLE","__cmd":"SET_CHIPS","players":[{"chair":2,"chips":540}]}
        = ST_EMPTY 540
        S @TABLE|START_ROUND|0|100046
        = ST_WAITING 540
        C @TABLE|SIT_OUT
        S @TABLE|SIT_OUT_ACK|2|0|300
        C @TABLE|LEAVE_CHAIR
        S @TABLE|LEAVE_CHAIR_ACK|2
        C @TABLE|QUIT_GAME
        S @TABLE|QUIT_GAME_ACK
        """;

    private readonly LoopbackServer server = new();
    private readonly FramePump pump = new();
    /// <summary>
    /// Requests that have reached the server but are not yet matched with a C line; one read may
    /// bring several.
    /// </summary>
    private readonly Queue<string> asked = [];
    /// <summary>
    /// Frames sent by the server and frames the client has reported. They must be equal before the
    /// script goes on.
    /// </summary>
    private int said, heard;

    private API Api => pump.Connection.api;

    /// <summary>
    /// Looked up at each use, because the table exists only between CHOOSE_GAME_ACK and
    /// QUIT_GAME_ACK; outside that span there is nothing to read.
    /// </summary>
    private TexasHoldem Table => (TexasHoldem)GameManager.getGameCoreByIname(PokerTable.Name)!;

    [Fact]
    public void An_evening_at_the_table()
    {
        // Open games and the own player are static, so what earlier tests left there has to go
        // first.
        CoreState.Reset();
        Player.self.id = PokerTable.Me;
        // Subscribed before connecting, so that heard starts at 0 together with said and misses no
        // frame.
        Callback.subscribe(pump.Connection, GameServerProtocolCallbacks.INBOUND_DATA, _ => heard++);
        pump.Connect(server.Port);
        server.Accept();
        pump.Until(() => pump.Connection.handshake_recvd);

        // The raw string has lost its common indentation, so a line that goes on still begins with
        // four spaces, and removing the break with them joins it to the line above. The names are
        // filled in after that; TABLE is replaced wherever it stands, so no other text in the
        // script may contain it.
        foreach (var line in Evening.Replace("\n    ", "").Replace("TABLE", PokerTable.Name).Replace("OURSELVES", PokerTable.Me).Split('\n'))
        {
            var text = line[2..];
            switch (line[0])
            {
                case 'S': Say(text); break;
                case 'C': Assert.Equal(text, Ask(text.Split('|'))); break;
                // The chips can be followed by hand: 500 - 5 for the blind = 495, - 5 for the call
                // = 490, - 20 for the bet = 470, and + 70 from the pot = 540.
                default: Assert.Equal(text, $"{Table.controlpanel.state} {Table.self_chips}"); break;
            }
        }
        Assert.Empty(GameManager.open_games);
        // Catches requests that were received along with an expected one but that the script does
        // not know.
        Assert.Empty(asked);
    }

    public void Dispose()
    {
        pump.Dispose();
        server.Dispose();
    }

    private void Say(string text)
    {
        // The script leaves out the prefix CA_MSG_. It goes before the command, which stands in
        // __cmd in a JSON message and after the first bar in a line.
        server.Send(text.StartsWith('{') ? text.Replace("\"__cmd\":\"", "\"__cmd\":\"CA_MSG_") : text.Insert(text.IndexOf('|') + 1, "CA_MSG_"));
        said++;
        pump.Until(() => heard == said);
    }

    // Presses the button that a player would, and takes what has arrived at the server.
    private string Ask(string[] request)
    {
        // For CHOOSE_GAME no table is open yet, so asking it for buttons would fail.
        var buttons = GameManager.open_games.Count == 0 ? [] : Table.controlpanel.action_buttons;
        // Requests without a case here, such as SIT_IN or SHOW_A, are not caused by a button: the
        // client has to send them by itself in answer to what the server said.
        switch (request[1])
        {
            case "CHOOSE_GAME": GameManager.joinGame(Api, request[2], request[0][1..]); break;
            // 5 is just what is missing to the big blind of 10 after the small blind, so this is a
            // call with the second button. Any other amount is set as the raise first and sent
            // with the third.
            case "BET" when request[2] == "5": buttons[1].click(Api); break;
            case "BET":
                Table.updateControlPanelRaiseValue(Values.Number(request[2]));
                buttons[2].click(Api);
                break;
            case "SIT_OUT": GameManager.quitGame(Api, Table); break;
        }
        // Goes to the socket only when nothing is left from the last read, which keeps the order
        // of arrival. If no request came at all, Dequeue throws and the test fails at that line.
        if (asked.Count == 0)
        {
            pump.Until(() => pump.Idle);
            foreach (var text in server.Receive()) asked.Enqueue(text.Replace("CA_MSG_", ""));
        }
        return asked.Dequeue();
    }
}
