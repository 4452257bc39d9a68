using core.models;
using core.models.casino;
using core.models.players;
using static core.net.DataFormats;

namespace core.messages.casino;

/// <summary>Follows what the server says about slot machines: their lines, the bets chosen, the spins and what they win.</summary>
internal sealed class MsgSlot() : CasinoMessages<Slot, SlotServerState, SlotClientState>(new()
{
    { "CA_MSG_GET_PARAMS_ACK", JSON, Parameters },
    { "CA_MSG_SLOT_SET_LINEBET_IDX_ACK", DELIMITED, BetPlayed },
    { "CA_MSG_SLOT_SET_BETLINES_N_ACK", DELIMITED, LinesPlayed },
    { "CA_MSG_SLOT_SPIN_ACK", JSON, Spin },
    { "CA_MSG_WINNINGS", JSON, Winnings },
}, SlotClientState.VIEW_STATE_BUYIN, SlotClientState.VIEW_STATE_BET, SlotClientState.VIEW_STATE_REBUY)
{
    private static readonly MsgSlot Handler = new();

    public static void process(API api, InboundMessage msg, string mgr) => Handler.Run(api, msg, mgr);

    protected override void Describe(Slot table, IReadOnlyDictionary<string, string> items)
    {
        table.name = items.GetValueOrDefault("ename");
        table.localized_name_key = "SLOT";
    }

    protected override void ShowState(Slot table)
    {
        if (table.state == SlotServerState.STATE_IDLE) table.view_state = SlotClientState.VIEW_STATE_BUYIN;
        else if (table.state == SlotServerState.STATE_BET) table.view_state = SlotClientState.VIEW_STATE_BET;
    }

    protected override void EnterState(Slot table)
    {
        ShowState(table);
        // The spin itself is announced with its symbols.
        if (table.state == SlotServerState.STATE_ANIM) table.view_state = SlotClientState.VIEW_STATE_SPIN;
        else table.onViewStateChange();
    }

    protected override void SatOut(API api, InboundMessage msg, Slot table)
    {
        // Who comes back with new chips begins with a modest bet again; who only adds some keeps the chosen one.
        if (!table.quit_requested && table.self_chips < table.SmallestBet) table.lines_inited = table.rejoined = false;
        table.asked = default;
        base.SatOut(api, msg, table);
    }

    protected override void ReadState(Slot table, Record state)
    {
        if (!table.lines_inited) table.selected_bet_idx = state.Integer("linebet_idx", 0);
        // What was asked for before may never have come through, so the lines that follow are no answer to it.
        table.asked = default;
        table.width = (uint)state.Integer("xs", 0);
        table.height = (uint)state.Integer("ys", 0);
        table.symbols = Symbols(state);
    }

    // During a spin the bet still counts among the chips: the window takes it off by itself.
    protected override void ReadSeat(Slot table, Player player, Record seat) => player.chips += seat.Number("bet_total", 0);

    private static void Parameters(API api, InboundMessage msg, Slot table)
    {
        var bets = msg.Json.Array("linebets").Select(Values.Number).ToList();
        var lines = msg.Json.Rows("betlines").Select(line => line.Select(cell => (uint)(Values.Integer(cell) ?? 0)).ToList()).ToList();
        table.reels = (uint)msg.Json.Integer("discs_n", 0);
        table.bet_lines_n = (uint)msg.Json.Integer("betlines_n", 0);
        table.bets = bets;
        table.bet_line_pos_matrix = lines;
        Ask(api, table, MethodName.AttachView);
    }

    // The server's word on a choice holds, unless the player has made another one since.
    private static void BetPlayed(InboundMessage msg, Slot table)
    {
        if (!table.lines_inited || table.selected_bet_idx != table.asked.Bet || table.asked.Bet == msg.Integer(2)) return;
        table.asked.Bet = table.selected_bet_idx = msg.Integer(2);
        table.onBetChange();
    }

    private static void LinesPlayed(InboundMessage msg, Slot table)
    {
        if (table.lines_inited)
        {
            var lines = Math.Min(table.bet_lines_n, (uint)msg.Integer(2));
            if (table.selected_line != table.asked.Lines || table.asked.Lines == lines) return;
            table.asked.Lines = table.selected_line = lines;
            table.onLineChange();
            return;
        }
        if (table.bets.Count == 0 || table.self_chips < table.SmallestBet) return;
        if (table.rejoined) table.resumeLines(msg.Integer(2));
        else table.initLines();
    }

    private static void Spin(InboundMessage msg, Slot table)
    {
        table.symbols = Symbols(msg.Json);
        table.view_state = SlotClientState.VIEW_STATE_SPIN;
        table.clearWinnings();
        table.onViewStateChange();
    }

    private static void Winnings(InboundMessage msg, Slot table)
    {
        var lines = msg.Json.Entries("winning_betlines").Select(line => WinLine(table, line)).ToList();
        table.won = msg.Json.Amount("won");
        table.win_lines = lines;
        table.view_state = SlotClientState.VIEW_STATE_WINNINGS;
        table.onViewStateChange();
        table.onWinnings();
    }

    private static WinLine WinLine(Slot table, Record line)
    {
        var idx = line.Integer("betline", 0);
        var cells = table.getBetLineCoords(idx);
        var matched = new List<Point>();
        uint flags = 0;
        foreach (var (reel, flag) in line.Array("match_flags").Index())
        {
            if (!Values.Flag(flag) || reel >= cells.Count) continue;
            flags |= 1u << reel;
            matched.Add(cells[reel]);
        }
        return new WinLine((uint)idx, (uint)line.Integer("pattern", 0), line.Amount("won"), flags, matched);
    }

    private static List<List<string>> Symbols(Record json) =>
        [.. json.Rows("figures").Select(row => row.Select(symbol => Values.Text(symbol) ?? "").ToList())];
}
