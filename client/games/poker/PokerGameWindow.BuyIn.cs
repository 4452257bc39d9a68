using client.shell.utils;
using core.api;
using core.models.players;
using core.models.poker;

namespace client.games.poker;

// Bringing chips to the table, at first and later.
public sealed partial class PokerGameWindow
{
    /// <summary>The house says how much the player may bring: the dialog asks how much it shall be.</summary>
    public void OnBuyInRange(Message? message)
    {
        if (!game.buyin_received) return;
        Log.Plain($"Calling buyin window: {Range}");
        AskForChips((table, amount) => Ask(table, MethodName.BuyIn, amount), (table, byChoice) =>
        {
            if (table.self_playerstate is PlayerState.SAT_OUT or PlayerState.NONE or PlayerState.WAITING_TO_PLAY) LeaveChair(table, byChoice);
        });
    }

    /// <summary>Somebody adds chips. For the player it opens the dialog, for the others their seat is drawn anew.</summary>
    public void OnRebuy(Message? message = null)
    {
        if (message == null || (game.self_sitting_here && Chair(message) == game.self_chair)) ShowRebuyWindow();
        else UpdatePlayer(Chair(message), false);
    }

    public void ShowRebuyWindow()
    {
        Log.Plain($"Calling rebuy window: {Range}");
        AskForChips(Rebuy, DeclineRebuy);
    }

    private static string Range =>
        $"{Values.Text(game.buyin_min_possible)} {Values.Text(game.buyin_max_possible)} {Values.Text(game.buyin_suggested)}";

    private static void Ask(TexasHoldem table, MethodName method, params object?[] parameters) =>
        ConnectionManager.Instance.gameProtocol.api.callMethod(method, parameters, table.iname);

    private static void LeaveChair(TexasHoldem table, bool byChoice)
    {
        table.leave_requested = byChoice;
        Ask(table, MethodName.LeaveChair);
    }

    // Who closes the dialog without an amount did so by choice, unless the time was up.
    private void AskForChips(Action<TexasHoldem, double> send, Action<TexasHoldem, bool> cancel)
    {
        // Who has won more than may be brought to this table can add nothing.
        if (game.buyin_max_possible < 0) return;
        // By the time of the answer another table may have opened.
        var table = game;
        var (asked, time) = (Clock.Now, table.buyin_time);
        string Line(string key, double money) => Localized.Get("buychips", key, new LParams { ["money"] = money.MoneyFormat(false) });
        // Whoever adds chips may add as few as he likes.
        var least = table.buyin_min_possible > 0 ? Line("MIN_CHIPS", table.buyin_min_possible) + "\n" : "";
        var info = $"{StringUtils.Shorten(table.name)}\n{least}{Line("MAX_CHIPS", table.buyin_max_possible)}\n{Line("BALANCE", Player.self.balance)}";
        BuyInWindow.ShowWindow(table.buyin_min_possible, table.buyin_max_possible, table.buyin_suggested, table.bblind, table.buyin_time, info,
            amount =>
            {
                send(table, amount);
                if (game == table) CreateMissingObjects();
            },
            () =>
            {
                cancel(table, time <= 0 || Clock.Now - asked < time);
                if (game == table) CreateMissingObjects();
            });
    }

    private static void Rebuy(TexasHoldem table, double amount)
    {
        var panel = table.controlpanel;
        if (table is { self_sitting_here: true, self_playerstate: PlayerState.PLAYING } && panel.in_rebuy_state)
        {
            Ask(table, MethodName.ReBuy, amount);
            Ask(table, MethodName.Done);
        }
        else Ask(table, MethodName.BuyIn, amount);
        panel.in_rebuy_state = false;
    }

    private static void DeclineRebuy(TexasHoldem table, bool byChoice)
    {
        var panel = table.controlpanel;
        var asked = panel.in_rebuy_state;
        panel.in_rebuy_state = false;
        if (table.state == TableState.REBUY) Ask(table, MethodName.Done);
        else if (asked) table.updateControlPanelState(panel.state, true);
        else if (table.self_playerstate == PlayerState.SAT_OUT) LeaveChair(table, byChoice);
        else Ask(table, MethodName.Done);
    }
}
