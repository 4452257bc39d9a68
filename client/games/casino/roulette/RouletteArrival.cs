using core.api;
using core.models;
using core.models.casino;
using core.models.players;
using core.runtime.utils;
using core.state;

namespace client.games.casino.roulette;

/// <summary>
/// Brings the player to a table, the open one of that stake or a new one, and tells what chips can be brought there.
/// </summary>
public sealed class RouletteArrival : Component, IChipTerms
{
    private PendingStart start = null!;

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

    bool IChipTerms.Ask(GameCore game, Action<double> bring, Action decline)
    {
        start.Cancel();
        var table = (Roulette)game;
        var (least, suggested) = (table.buyin_min, table.buyin_suggested);
        // The range may be from a time when the player had fewer chips.
        var most = Math.Max(least, table.buyin_max_possible);
        Log.Plain("onBuyinRange called");
        Log.Plain($"calling buyin window: {least.MoneyFormat()} {most.MoneyFormat()} {suggested.MoneyFormat()}");
        BuyInWindow.ShowWindow(least, most, suggested, table.minbet, table.chair_seconds_left, "", bring, decline, table);
        WindowManager.Instance.Run(CameraController.Instance.Furnish(table.variant));
        return true;
    }

    MethodName IChipTerms.Request(GameCore game)
    {
        Log.Plain("player state: " + game.self_playerstate);
        var isFirst = game.self_playerstate is PlayerState.SAT_OUT or PlayerState.WAITING_TO_PLAY or PlayerState.NONE;
        return isFirst ? MethodName.BuyIn : MethodName.ReBuy;
    }

    void IChipTerms.Sent(GameCore game, MethodName request)
    {
        ((Roulette)game).buyin_sending = true;
        start.Complete(game);
    }

    MethodName? IChipTerms.Decline(GameCore game)
    {
        var table = (Roulette)game;
        Log.Plain("buyin cancelled");
        var isOpen = GameManager.getGameIndex(table.iname!) >= 0;
        if (isOpen) Log.Plain($"chips: {table.self_chips} minbet: {table.minbet}");
        if (isOpen && table.self_chips >= table.minbet)
        {
            start.Complete(table);
            return table.self_playerstate == PlayerState.SAT_OUT ? MethodName.SitIn : null;
        }
        start.Cancel();
        if (isOpen) GameManager.quitGame(Requests.Api, table);

        // The others needn't wait for this player's time to run out.
        if (isOpen && table.state == RouletteServerState.STATE_REBUY) table.Acknowledge(MethodName.Done);
        LeaveForLobby(table);
        return null;
    }

    protected override void Build() => start = Node.Add(new PendingStart());

    protected override void OnCreated() => AlertManager.GameRefused += Cancel;

    protected override void OnDestroyed() => AlertManager.GameRefused -= Cancel;

    // What has taken the question's place stays: the chip shop, another table, the login.
    private static void LeaveForLobby(Roulette table) => WindowManager.Instance.ThreadSafeCall(() =>
    {
        var windows = WindowManager.Instance;
        if (CameraController.game != table) return;
        var isHere = windows.CurrentWindow?.ID is WindowID.RouletteGame or WindowID.RouletteChooser;
        if (isHere) windows.ShowWindow(WindowID.GameChooser);
        else windows.CloseWindow(WindowID.RouletteGame);
    });
}
