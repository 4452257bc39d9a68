using client.shell.utils;
using core.api;
using core.models.players;
using core.models.poker;

namespace client.games.poker;

/// <summary>Bringing chips to a poker table, at first and later: asks how much it shall be, and tells the house.</summary>
public static class TableChips
{
    /// <summary>Asks whoever has taken a chair.</summary>
    public static void AskForBuyIn(TexasHoldem table, Action answered)
    {
        Log.Plain($"Calling buyin window: {Range(table)}");
        Ask(table, answered, amount => BuyIn(table, amount), byChoice =>
        {
            if (table.self_playerstate is PlayerState.SAT_OUT or PlayerState.NONE or PlayerState.WAITING_TO_PLAY)
                LeaveChair(table, byChoice);
        });
    }

    /// <summary>Asks whoever has run out of chips, or wants more of them.</summary>
    public static void AskForRebuy(TexasHoldem table, Action answered)
    {
        Log.Plain($"Calling rebuy window: {Range(table)}");
        Ask(table, answered, amount => Rebuy(table, amount), byChoice => DeclineRebuy(table, byChoice));
    }

    private static string Range(TexasHoldem table) =>
        $"{Values.Text(table.buyin_min_possible)} {Values.Text(table.buyin_max_possible)} {Values.Text(table.buyin_suggested)}";

    // Who closes the dialog without an amount did so by choice, unless the time was up.
    private static void Ask(TexasHoldem table, Action answered, Action<double> send, Action<bool> cancel)
    {
        // Who has won more than may be brought to this table can add nothing.
        if (table.buyin_max_possible < 0) return;
        // The table waits as long as the seat's own clock says.
        var (asked, time) = (Clock.Now, table.self?.timer is { running: true } timer ? timer.left : table.buyin_time);
        BuyInWindow.ShowWindow(table.buyin_min_possible, table.buyin_max_possible, table.buyin_suggested,
            table.bblind, time, Limits(table),
            amount =>
            {
                send(amount);
                answered();
            },
            () =>
            {
                cancel(time <= 0 || Clock.Now - asked < time);
                answered();
            },
            table);
    }

    private static string Limits(TexasHoldem table)
    {
        // Whoever adds chips may add as few as they like.
        var least = table.buyin_min_possible > 0 ? Line("MIN_CHIPS", table.buyin_min_possible) + "\n" : "";
        var most = Line("MAX_CHIPS", Math.Floor(table.buyin_max_possible));
        return $"{StringUtils.Shorten(table.name)}\n{least}{most}\n{Line("BALANCE", Player.self.balance)}";

        static string Line(string key, double money) =>
            Localized.Get("buychips", key, new LParams { ["money"] = money.MoneyFormat(false) });
    }

    // Whoever has brought chips is dealt in without asking for it: until then the seat looks as if its player were away.
    private static void BuyIn(TexasHoldem table, double amount) => BuyInWindow.Bring(table, MethodName.BuyIn, amount,
        mayPlay: () => table.self is not { state: PlayerState.NONE or PlayerState.SAT_OUT });

    private static void Rebuy(TexasHoldem table, double amount)
    {
        var panel = table.controlpanel;
        if (table is { self_sitting_here: true, self_playerstate: PlayerState.PLAYING } && panel.in_rebuy_state)
        {
            BuyInWindow.Bring(table, MethodName.ReBuy, amount);
            table.Send(MethodName.Done);
        }
        else BuyIn(table, amount);
        panel.in_rebuy_state = false;
    }

    private static void DeclineRebuy(TexasHoldem table, bool byChoice)
    {
        var panel = table.controlpanel;
        var asked = panel.in_rebuy_state;
        panel.in_rebuy_state = false;
        if (table.state == TableState.REBUY) table.Send(MethodName.Done);
        else if (asked) table.updateControlPanelState(panel.state, true);
        else if (table.self_playerstate == PlayerState.SAT_OUT) LeaveChair(table, byChoice);
        else table.Send(MethodName.Done);
    }

    private static void LeaveChair(TexasHoldem table, bool byChoice)
    {
        // The table itself may have taken the seat away, which closes the question.
        if (!table.self_sitting_here) return;
        table.leave_requested = byChoice;
        table.Ask(MethodName.LeaveChair);
    }
}
