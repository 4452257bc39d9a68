using core.models.casino;
using core.models.players;
using static core.net.DataFormats;

namespace core.messages.casino;

// Bets, spins and payments. While nobody looks at the table, or its player is leaving, the server's questions about the end
// of an animation are answered here.
internal sealed partial class MsgRoulette
{
    private const int NoNumber = -1;

    private static TableCommands<Roulette> Commands() => new()
    {
        { "CA_MSG_SET_BET_ACK", DELIMITED, BetsAccepted },
        { "CA_MSG_SET_BET_REJ", DELIMITED, (msg, table) => table.onBetRejected(msg.Text(2)) },
        { "CA_MSG_CLEAR_BET_ACK", DELIMITED, BetsCleared },
        { "CA_MSG_CLEAR_BET_REJ", DELIMITED, ClearRefused },
        { "CA_MSG_SET_PREV_BET_ACK", DELIMITED, BetsRepeated },
        { "CA_MSG_SET_PREV_BET_REJ", DELIMITED, (_, table) => table.onRebetRejected() },
        { "CA_MSG_TABLE_BETS", JSON, TableBets },
        { "CA_MSG_TABLE_BET_TOTAL", DELIMITED, TableTotal },
        { "CA_MSG_WINNER_NUM", DELIMITED, WinnerNumber },
        { "CA_MSG_WINNINGS", JSON, Winnings },
        { "CA_MSG_SET_STATE_SECONDS", DELIMITED, StateSeconds },
        { "CA_MSG_STATE_SEQ", DELIMITED, (msg, table) => table.state_seq = msg.Integer(2) },
        { "CA_MSG_PLAYER_AVATARS", JSON, Pictures },
        { "CA_MSG_REBUY_Q", JSON, RebuyAsked },
        { "CA_MSG_REBUY_ACK", DELIMITED, Rebought },
        { "CA_MSG_REBUY_REJ", null, RebuyRefused },
        { "CA_MSG_SIT_OUT_REJ", null, (api, _, table) => GameManager.refuseChair(api, table) },
        { "CA_MSG_BUY_IN_REJ", null, (_, table) => table.buyin_sending = false },
    };

    private static bool NobodyLooks(Roulette table) => !table.is_attached || table.quit_requested;

    private static void BetsAccepted(InboundMessage msg, Roulette table)
    {
        if (!IsOwn(msg, table)) return;
        foreach (var (position, amount) in Bets(msg, 4))
        {
            table.bets[position] = amount;
            table.onBetAccepted(position);
        }
        table.self!.bet = table.self_total_bet;
    }

    private static void BetsCleared(API api, InboundMessage msg, Roulette table)
    {
        if (!IsOwn(msg, table)) return;
        if (!GameManager.isLeaving(api, table, MethodName.ClearBets)) table.clearBets();
    }

    private static void ClearRefused(InboundMessage msg, Roulette table)
    {
        if (table.quit_requested) GameManager.detachGameByIname(table.iname!);
        else table.onClearBetsRejected();
    }

    private static void BetsRepeated(InboundMessage msg, Roulette table)
    {
        if (!IsOwn(msg, table)) return;
        var repeated = new Dictionary<string, double>();
        foreach (var (position, amount) in Bets(msg, 5)) repeated[position] = amount;
        table.bets = repeated;
        table.onSelfBetsChange();
    }

    private static void TableBets(API api, InboundMessage msg, Roulette table)
    {
        var own = msg.Json.Entries("players").Where(entry => table.self_sitting_here && entry.Integer("chair") == table.self_chair);
        var bets = new Dictionary<string, double>();
        foreach (var bet in own.SelectMany(entry => entry.List("bets")).OfType<IReadOnlyList<object?>>())
            bets[bet.Cell(0)] = Number(bet, 1);
        Chips(msg, table);
        table.bets = bets;
        table.players_n = msg.Json.Integer("bet_players_n", 0);
        table.total_bet = msg.Json.Number("bet_total", 0);
        table.onSelfBetsChange();
        table.onTotalBetChange();

        // A wish to leave that had to wait for the spin goes on here.
        if (table.quit_requested) GameManager.quitGame(api, table);
    }

    private static void TableTotal(InboundMessage msg, Roulette table)
    {
        table.total_bet = msg.Amount(3);
        table.players_n = msg.Integer(2);
        table.onTotalBetChange();
    }

    private static void WinnerNumber(API api, InboundMessage msg, Roulette table)
    {
        table.view_state = RouletteClientState.VIEW_STATE_SPIN;
        table.noteNumber(msg.Integer(2));
        table.onWinnerNumber();
        if (NobodyLooks(table)) Ask(api, table, MethodName.AnimDone, table.state_seq);
    }

    private static void Winnings(API api, InboundMessage msg, Roulette table)
    {
        table.winners = [];
        foreach (var win in msg.Json.Rows("players"))
        {
            if (Seated(table, win.ElementAtOrDefault(0)) is not { } player) continue;
            player.won = Number(win, 1);
            table.winners[player.chair] = player.won;
        }
        table.onWinnings();
        if (NobodyLooks(table)) Done(api, table);
    }

    private static void StateSeconds(InboundMessage msg, Roulette table)
    {
        table.state_seconds = msg.Integer(2);
        table.state_seconds_at = CoreClock.Provider.GetTimestamp();
        table.onStateSeconds();
    }

    private static void Pictures(InboundMessage msg, Roulette table)
    {
        foreach (var picture in msg.Json.Rows("player_avatars"))
            if (runtime.Values.Integer(picture.ElementAtOrDefault(0)) is { } chair) table.updatePlayerAvatarByChair(chair, picture.Cell(1));
    }

    private static void RebuyAsked(API api, InboundMessage msg, Roulette table)
    {
        var isAsked = msg.Json.Array("players").Any(chair => runtime.Values.Integer(chair) == table.self_chair);
        if (!table.self_sitting_here || !isAsked) return;
        table.keepChair(msg.Json.Integer("time", 0));
        if (NobodyLooks(table)) Done(api, table);
        else table.onBuyinRange();
    }

    private static void Rebought(API api, InboundMessage msg, Roulette table)
    {
        var own = IsOwn(msg, table);
        if (own) table.buyin_sending = false;
        if (Seated(table, msg.Field(2)) is { } player)
        {
            player.chips = msg.Amount(5);
            if (own)
            {
                table.keepChair(0);
                table.onUpdateSelfChips();
                table.onBuyinClose();
                if (player.state == PlayerState.SAT_OUT) Ask(api, table, MethodName.SitIn);
            }
        }

        // While bets are open, the same answer would ask for the spin.
        if (own || table.state == RouletteServerState.STATE_REBUY) Done(api, table);
    }

    // The round waits for everybody, also for those who got no chips.
    private static void RebuyRefused(API api, InboundMessage msg, Roulette table)
    {
        table.buyin_sending = false;
        Done(api, table);
    }

    private static void Done(API api, Roulette table) => Ask(api, table, MethodName.Done, table.state_seq);

    private static bool IsOwn(InboundMessage msg, Roulette table) => table.self_sitting_here && msg.Integer(2) == table.self_chair;

    // A count, then so many pairs of position and amount; read whole before anything changes.
    private static List<(string position, double amount)> Bets(InboundMessage msg, int count) =>
        [.. Enumerable.Range(0, Math.Clamp(msg.Integer(count), 0, msg.Fields.Count))
            .Select(i => (msg.Text(count + 1 + 2 * i), msg.Amount(count + 2 + 2 * i)))];

    private static double Number(IReadOnlyList<object?> row, int at) =>
        runtime.Values.Number(row.ElementAtOrDefault(at)) is var number && double.IsFinite(number) ? number : 0;
}
