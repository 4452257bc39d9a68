using core.api;
using core.models;
using core.models.casino;
using core.models.players;
using core.runtime.utils;
using core.state;

namespace client.games.casino.roulette;

/// <summary>
/// Brings the player to a table, the open one of that stake or a new one, and asks for the chips to play
/// there with.
/// </summary>
public sealed class RouletteArrival : Component
{
    private const int AnyChair = -1;

    // Between two rounds a table answers at once.
    private const float SeatPatienceSeconds = 4;

    private PendingStart start = null!;

    // The frame in which the player closed the question for chips: the table comes back in it, and must not ask again.
    private long declinedIn = -1;
    private Roulette? asking, seating;

    /// <summary>Returns to the open table of that manager and smallest bet, or asks for one.</summary>
    public void StartGame(string manager, double minbet)
    {
        var stake = FloatUtils.toFixed(minbet, 2);
        var open = GameManager.open_games.OfType<Roulette>()
            .FirstOrDefault(table => table.manager == manager && FloatUtils.toFixed(table.minbet, 2) == stake);
        if (open == null)
        {
            start.Begin(manager, MethodName.ChooseGameRandomExactMinbet, minbet);
            return;
        }
        if (start.startingGame == manager) return;
        open.quit_requested = false;
        var tables = MultiTable.Instance;
        if (!tables.GameExists(open.iname!)) tables.AddGame(open);
        tables.Roulette.Open(open);
    }

    public void Cancel() => start.Cancel();

    /// <summary>The question may have come while the window was closed, or before the end of the spin that it shows.</summary>
    public void AskIfNeeded(Roulette table)
    {
        // Until the table has told its state, it isn't known whether chips lie there.
        if (table.game_state_received && NeedsChips(table) && !table.buyin_sending && declinedIn != Clock.Frame) AskForChips(table);
    }

    public bool IsAsking(Roulette table) => asking == table;

    public void AskForChips(Roulette table)
    {
        // A table repeats its question after a lost connection; a second dialog would cancel the first.
        if (!table.buyin_received || table.quit_requested || IsAsking(table)) return;

        // Whoever has turned to another game meanwhile chooses the chips for that one.
        if (WindowManager.Instance.CurrentWindow?.ID == WindowID.BuyIn)
        {
            if (start.startingGame == table.manager) Decline(table);
            return;
        }

        // Whoever has played there before and looks elsewhere now is asked on coming back.
        if (!table.is_attached && MultiTable.Instance.IsValidGame(table.iname!)) return;
        if (table is { game_state_received: true, self_sitting_here: false })
        {
            TakeNewChair(table);
            return;
        }
        asking = table;
        var (least, suggested) = (table.buyin_min, table.buyin_suggested);
        // The range may be from a time when the player had fewer chips.
        var most = Math.Max(least, table.buyin_max_possible);
        Log.Plain("onBuyinRange called");
        Log.Plain($"calling buyin window: {least.MoneyFormat()} {most.MoneyFormat()} {suggested.MoneyFormat()}");
        BuyInWindow.ShowWindow(least, most, suggested, table.minbet, table.chair_seconds_left, "",
            amount => BuyIn(table, amount), () => Decline(table), table);
        WindowManager.Instance.Run(CameraController.Instance.Furnish(table.variant));
    }

    protected override void Build()
    {
        start = Node.Add(new PendingStart());
        Node.Add(new MachineWatch(() => !IsLeftOut, () => CameraController.game!.Send(MethodName.AttachView), GiveUp, SeatPatienceSeconds));
    }

    protected override void OnCreated() => AlertManager.GameRefused += Cancel;

    protected override void OnDestroyed() => AlertManager.GameRefused -= Cancel;

    // The player has brought chips, and may not bet although bets are open.
    private static bool IsLeftOut => CameraController.game is { quit_requested: false, is_between_rounds: true, self_sitting_here: true } table
        && table.self_playerstate != PlayerState.PLAYING && table.self_chips >= table.minbet;

    // The table keeps its tile and its chips.
    private static void GiveUp()
    {
        WindowManager.Instance.CloseWindow(WindowID.RouletteGame);
        WindowManager.Instance.MessageBox(Localized.Get("errors", "REQUEST_PROCESS_ERROR"));
    }

    // The view is the same while another player is asked, and while a newcomer waits for the next round.
    private static bool NeedsChips(Roulette table) => table.view_state switch
    {
        RouletteClientState.VIEW_STATE_BUYIN => table.self_chips < table.minbet,
        RouletteClientState.VIEW_STATE_REBUY => table.self_chips < table.minbet || table.self_playerstate == PlayerState.SAT_OUT,
        _ => false,
    };

    // What has taken the question's place stays: the chip shop, another table, the login.
    private static void LeaveForLobby(Roulette table) => WindowManager.Instance.ThreadSafeCall(() =>
    {
        var windows = WindowManager.Instance;
        if (CameraController.game != table) return;
        var isHere = windows.CurrentWindow?.ID is WindowID.RouletteGame or WindowID.RouletteChooser;
        if (isHere) windows.ShowWindow(WindowID.GameChooser);
        else windows.CloseWindow(WindowID.RouletteGame);
    });

    // The chair was lost while the player was elsewhere; with a new one the question comes again.
    private void TakeNewChair(Roulette table)
    {
        if (seating == table) return;
        seating = table;
        table.Ask(MethodName.ChooseChair, [AnyChair], onAnswer: _ => seating = null, onRefusal: refusal =>
        {
            seating = null;
            if (!refusal.IsUnanswered) Decline(table);
        });
    }

    private void Answered(Roulette table)
    {
        if (asking == table) asking = null;
    }

    private void BuyIn(Roulette table, double amount)
    {
        Answered(table);
        table.buyin_sending = true;
        Log.Plain("player state: " + table.self_playerstate);
        var isFirst = table.self_playerstate is PlayerState.SAT_OUT or PlayerState.WAITING_TO_PLAY or PlayerState.NONE;
        BuyInWindow.Bring(table, isFirst ? MethodName.BuyIn : MethodName.ReBuy, amount, () => table.buyin_sending = false, () =>
        {
            table.buyin_sending = false;
            if (CameraController.game == table && WindowManager.Instance.CurrentWindow?.ID == WindowID.RouletteGame) AskIfNeeded(table);
        });
        start.Complete(table);
    }

    private void Decline(Roulette table)
    {
        Log.Plain("buyin cancelled");
        Answered(table);
        declinedIn = Clock.Frame;
        var isOpen = GameManager.getGameIndex(table.iname!) >= 0;
        if (isOpen) Log.Plain($"chips: {table.self_chips} minbet: {table.minbet}");
        if (isOpen && table.self_chips >= table.minbet)
        {
            if (table.self_playerstate == PlayerState.SAT_OUT) table.Send(MethodName.SitIn);
            start.Complete(table);
            return;
        }
        start.Cancel();
        if (isOpen) GameManager.quitGame(Requests.Api, table);

        // The others needn't wait for this player's time to run out.
        if (isOpen && table.state == RouletteServerState.STATE_REBUY) table.Acknowledge(MethodName.Done);
        LeaveForLobby(table);
    }
}
