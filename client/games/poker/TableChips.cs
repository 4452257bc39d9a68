using client.shell.utils;
using core.api;
using core.models;
using core.models.players;
using core.models.poker;

namespace client.games.poker;

/// <summary>What can be brought to a poker table, at first and later.</summary>
internal sealed class TableChips : IChipTerms
{
    /// <summary>Whoever has won more than may be brought to this table can add nothing.</summary>
    public bool Ask(GameCore game, Action<double> bring, Action decline)
    {
        var table = (TexasHoldem)game;
        if (!table.sitout_rebuy_enabled) return false;
        var range = $"{Values.Text(table.buyin_min_possible)} {Values.Text(table.buyin_max_possible)} {Values.Text(table.buyin_suggested)}";
        Log.Plain($"Calling {(table.controlpanel.in_rebuy_state ? "rebuy" : "buyin")} window: {range}");
        // The table waits as long as the seat's own clock says.
        var time = table.self?.timer is { running: true } timer ? timer.left : table.buyin_time;
        BuyInWindow.ShowWindow(table.buyin_least, table.buyin_max_possible, table.buyin_suggested, table.bblind, time, Limits(table),
            bring, decline, table);
        return true;
    }

    public MethodName Request(GameCore game) =>
        game.self_playerstate == PlayerState.PLAYING && IsRebuying((TexasHoldem)game) ? MethodName.ReBuy : MethodName.BuyIn;

    public void Sent(GameCore game, MethodName request)
    {
        if (request == MethodName.ReBuy) game.Send(MethodName.Done);
        var table = (TexasHoldem)game;
        table.controlpanel.in_rebuy_state = false;
        // A request to leave may have come to nothing.
        table.leave_requested = false;
    }

    public MethodName? Decline(GameCore game)
    {
        var table = (TexasHoldem)game;
        var panel = table.controlpanel;
        if (IsRebuying(table))
        {
            panel.in_rebuy_state = false;
            if (table.state == TableState.REBUY) table.Send(MethodName.Done);
            table.updateControlPanelState(panel.state == ControlPanelState.ST_BUYIN ? ControlPanelState.ST_EMPTY : panel.state, true);
            return null;
        }
        // The table itself may have taken the seat away, which closes the question.
        if (!table.self_sitting_here || panel.state != ControlPanelState.ST_BUYIN || table.self_chips > 0) return null;
        // The dialog may have closed because the seat's time has run out, and then the table tells why it takes the seat.
        table.leave_requested = table.self?.timer is not { running: true, total: > 0, left: < 1 };
        return MethodName.LeaveChair;
    }

    // After a lost connection only the table's stage tells it.
    private static bool IsRebuying(TexasHoldem table) =>
        table.controlpanel.in_rebuy_state || table is { state: TableState.REBUY, self_playerstate: PlayerState.PLAYING };

    private static string Limits(TexasHoldem table)
    {
        // Whoever adds chips may add as few as they like.
        var least = table.buyin_min_possible > 0 ? Line("MIN_CHIPS", table.buyin_min_possible) + "\n" : "";
        return $"{StringUtils.Shorten(table.name)}\n{least}{Line("MAX_CHIPS", Math.Floor(table.buyin_max_possible))}";

        static string Line(string key, double money) =>
            Localized.Get("buychips", key, new LParams { ["money"] = money.MoneyFormat(false) });
    }
}
