using core.api;
using core.models;
using core.models.casino;
using core.models.players;
using core.runtime.utils;
using core.state;

namespace client.games.casino.roulette;

// Getting a table, and chips to play there with.
public sealed partial class CameraController
{
    private const int AnyChair = -1;

    private readonly Subscriptions question = new();

    // The frame in which the player closed the question for chips: the table comes back in it, and must not ask again.
    private long declinedIn = -1;
    private Roulette? asking;

    /// <summary>The table that was asked for and hasn't opened yet.</summary>
    public PendingStart Start { get; set; } = null!;

    /// <summary>Returns to the open table of that manager and smallest bet, or asks for one.</summary>
    public static void StartGame(string iname, double min_bet)
    {
        var open = GameManager.open_games.OfType<Roulette>()
            .FirstOrDefault(table => table.manager == iname && FloatUtils.toFixed(table.minbet, 2) == FloatUtils.toFixed(min_bet, 2));
        if (open == null)
        {
            Instance.Start.Begin(iname, MethodName.ChooseGameRandomExactMinbet, min_bet);
            return;
        }
        if (Instance.Start.startingGame == iname) return;
        open.quit_requested = false;
        var tables = MultiTable.Instance;
        if (!tables.GameExists(open.iname!)) tables.AddGame(open);
        tables.Roulette.Open(open);
    }

    public static void CancelStartingGame() => instance?.Start.Cancel();

    public void OnBuyInRange(Message message) => AskForChips((Roulette)message.emitter!);

    /// <summary>A table keeps the chair only so long, and would refuse the chips afterwards.</summary>
    public void OnChairLeft(Message message)
    {
        if (asking is { self_sitting_here: false }) WindowManager.Instance.CloseWindow(WindowID.BuyIn);
    }

    // What has taken the question's place stays: the chip shop, another table, the login.
    private static void LeaveForLobby(Roulette table) => WindowManager.Instance.ThreadSafeCall(() =>
    {
        var windows = WindowManager.Instance;
        if (game != table) return;
        if (windows.CurrentWindow?.ID is WindowID.RouletteGame or WindowID.RouletteChooser) windows.ShowWindow(WindowID.GameChooser);
        else CloseWindow();
    });

    // The view is the same while another player is asked, and while a newcomer waits for the next round.
    private static bool NeedsChips(Roulette table) => table.view_state switch
    {
        RouletteClientState.VIEW_STATE_BUYIN => table.self_chips < table.minbet,
        RouletteClientState.VIEW_STATE_REBUY => table.self_chips < table.minbet || table.self_playerstate == PlayerState.SAT_OUT,
        _ => false,
    };

    private void AskForChips(Roulette table)
    {
        // A table repeats its question after a lost connection; a second dialog would cancel the first.
        if (!table.buyin_received || table.quit_requested || asking == table) return;
        if (table is { game_state_received: true, self_sitting_here: false })
        {
            // The chair was lost while the player was elsewhere; with a new one the question comes again.
            table.Send(MethodName.ChooseChair, AnyChair);
            return;
        }
        asking = table;
        question.Add(table, GameCoreCallbacks.CHAIR_LEFT, OnChairLeft);
        var (least, most, suggested) = (table.buyin_min, table.buyin_max_possible, table.buyin_suggested);
        Log.Plain("onBuyinRange called");
        Log.Plain($"calling buyin window: {least.MoneyFormat()} {most.MoneyFormat()} {suggested.MoneyFormat()}");
        BuyInWindow.ShowWindow(least, most, suggested, "", amount => BuyIn(table, amount), () => Decline(table));
    }

    private void Answered(Roulette table)
    {
        if (asking != table) return;
        asking = null;
        question.Clear();
    }

    private void BuyIn(Roulette table, double amount)
    {
        Answered(table);
        table.buyin_sending = true;
        Log.Plain("player state: " + table.self_playerstate);
        var playing = table.self_playerstate is not (PlayerState.SAT_OUT or PlayerState.WAITING_TO_PLAY or PlayerState.NONE);
        table.Send(playing ? MethodName.ReBuy : MethodName.BuyIn, amount);
        Start.Complete(table);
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
            Start.Complete(table);
            return;
        }
        Start.Cancel();
        if (isOpen) GameManager.quitGame(ConnectionManager.Instance.gameProtocol.api, table);

        // The others needn't wait for this player's time to run out.
        if (isOpen && table.state == RouletteServerState.STATE_REBUY) table.Acknowledge(MethodName.Done);
        LeaveForLobby(table);
    }
}
