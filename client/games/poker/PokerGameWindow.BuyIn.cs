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
        AskForChips(amount => Ask(MethodName.BuyIn, amount), byChoice =>
        {
            if (game.self_playerstate is PlayerState.SAT_OUT or PlayerState.NONE or PlayerState.WAITING_TO_PLAY) LeaveChair(byChoice);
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

    private static string Range => $"{Values.Text(game.buyin_min_possible)} {Values.Text(game.buyin_max_possible)} {Values.Text(game.buyin_suggested)}";

    private static void Ask(MethodName method, params object?[] parameters) =>
        ConnectionManager.Instance.gameProtocol.api.callMethod(method, parameters, game.iname);

    private static void LeaveChair(bool byChoice)
    {
        game.leave_requested = byChoice;
        Ask(MethodName.LeaveChair);
    }

    // Who closes the dialog without an amount did so by choice, unless the time was up.
    private void AskForChips(Action<double> send, Action<bool> cancel)
    {
        var (asked, time) = (Clock.Now, game.buyin_time);
        string Line(string key, double money) => Localized.Get("buychips", key, new LParams { ["money"] = money.MoneyFormat(false) });
        // Whoever adds chips may add as few as he likes.
        var least = game.buyin_min_possible > 0 ? Line("MIN_CHIPS", game.buyin_min_possible) + "\n" : "";
        var info = $"{game.name}\n{least}{Line("MAX_CHIPS", game.buyin_max_possible)}\n{Line("BALANCE", Player.self.balance)}";
        BuyInWindow.ShowWindow(game.buyin_min_possible, game.buyin_max_possible, game.buyin_suggested, game.bblind, game.buyin_time, info,
            amount =>
            {
                send(amount);
                CreateMissingObjects();
            },
            () =>
            {
                cancel(time <= 0 || Clock.Now - asked < time);
                CreateMissingObjects();
            });
    }

    private static void Rebuy(double amount)
    {
        var panel = game.controlpanel;
        if (game is { self_sitting_here: true, self_playerstate: PlayerState.PLAYING } && panel.in_rebuy_state)
        {
            Ask(MethodName.ReBuy, amount);
            Ask(MethodName.Done);
        }
        else Ask(MethodName.BuyIn, amount);
        panel.in_rebuy_state = false;
    }

    private static void DeclineRebuy(bool byChoice)
    {
        var panel = game.controlpanel;
        var asked = panel.in_rebuy_state;
        panel.in_rebuy_state = false;
        if (game.state == TableState.REBUY) Ask(MethodName.Done);
        else if (asked) game.updateControlPanelState(panel.state, true);
        else if (game.self_playerstate == PlayerState.SAT_OUT) LeaveChair(byChoice);
        else Ask(MethodName.Done);
    }
}
