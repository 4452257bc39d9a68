using core.api;
using core.models.casino;
using core.state;

namespace client.games.casino.roulette.overlay;

/// <summary>
/// The tile of a roulette table. While the overview is shown it answers the table
/// at once, for no wheel turns there.
/// </summary>
public sealed class RouletteGamePreview : MultiTableEntry
{
    private readonly Subscriptions subscriptions = new();
    private readonly RouletteMultitableHelper helper;
    private readonly Roulette table;

    public RouletteGamePreview(Roulette game, Node display) : base(game, display)
    {
        table = game;
        helper = display.Get<RouletteMultitableHelper>()!;
        PutTitle();
    }

    public override string? AtLogout => table is { state: RouletteServerState.STATE_WAITING_ANIM, self_total_bet: > 0 } || HasLeftBall ? "LEAVE_SPIN" : null;

    // The table, which waits for nobody who looks elsewhere, has decided the bets. Its player has last seen the ball roll.
    private bool HasLeftBall => table is { state: not RouletteServerState.STATE_WAITING_ANIM, prev_bet_total: > 0 } && CameraController.game == table
        && CameraController.instance is { state: CameraController.GameState.Spin };

    public override void OnActivated()
    {
        Log.Plain("Showing game " + table.iname);
        PutTitle();
        subscriptions.Clear();
        subscriptions.Add(table, RouletteCallbacks.STATE_SECONDS, OnStateChange);
        subscriptions.Add(table, RouletteCallbacks.SELF_BETS_CHANGE, OnStateChange);
        subscriptions.Add(table, RouletteCallbacks.VIEW_STATE_CHANGE, OnViewStateChange);
        subscriptions.Add(table, RouletteCallbacks.WINNER_NUMBER, OnWinnerNumber);
        subscriptions.Add(table, RouletteCallbacks.WINNINGS, OnViewStateChange);
        helper.RenderState(table);
    }

    public override void OnDeactivated()
    {
        subscriptions.Clear();
        helper.RenderState(table);
    }

    public override bool IsActionRequired() =>
        table is { self_sitting_here: true, prev_bet_total: > 0, state: RouletteServerState.STATE_BET }
        && !IsCurrentWindow() && table.self_total_bet == 0;

    /// <summary>The table doesn't wait for the wheel of a player who has left.</summary>
    public override void FinishState()
    {
        if (table.view_state == RouletteClientState.VIEW_STATE_SPIN
            && GameManager.getGameCoreByIname(table.iname) != null)
            table.Acknowledge(MethodName.AnimDone);
    }

    public void OnStateChange(Message message) => helper.RenderState(table);

    public void OnViewStateChange(Message message) => table.SkipWhatIsShown();

    // The model tells of a spin only by its number, so that is what must be answered.
    public void OnWinnerNumber(Message message)
    {
        helper.RenderState(table);
        table.SkipWhatIsShown();
    }

    // A table that is taken up again after a login has only its stake for a name.
    private void PutTitle() => helper.SetTitle($"{MachineKit.NameOf(table)} {table.minbet.MoneyFormat()}");
}
