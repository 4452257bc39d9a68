using core.models;
using core.models.casino;
using core.state;

namespace client.games.casino.roulette;

// What the model tells while the table is shown.
public sealed partial class CameraController
{
    public void OnBuyInRange(Message message) => BuyIns.Look();

    public void OnGameState(Message? message)
    {
        RefreshWinHistory();
        Log.Plain("game variant: " + Table.variant);
        wheelState = Table.variant == RouletteVariant.EU ? WheelState.EU : WheelState.US;
        Board.RefreshAllBets();
    }

    public void OnNewRound(Message message)
    {
        RenderState(false);
        Board.ClearBets(false);
        if (state == GameState.Bet && !inAnimation) Rig.FlyTo(state, camera.CameraRig.FlightSeconds);
    }

    public void OnUpdateChips(Message message) => UpdateBalanceBet();

    public void OnUpdateSelfChips(Message message) => UpdateBalanceBet();

    public void OnViewStateChange(Message message) => RenderState(false);

    public void OnTotalBetChange(Message? message)
    {
        NumPlayers = Table.players_n;
        TotalBet = Table.total_bet;
    }

    public void OnSelfBetsChange(Message message)
    {
        Board.ClearBets(playSound: Board.betLocked && !(Table.self_total_bet > 0));
        Board.RefreshAllBets();
        UpdateBalanceBet();
        Board.betLocked = false;
    }

    public void OnStateSeconds(Message message) => NextSpin.Count(Table.state_seconds_left);

    public void OnWinnings(Message message) => ShowWinnings();

    public void OnTourRank(Message message)
    {
        if (Table.HasTourRank) Table.ShowTourRank();
    }

    public void OnBetAccepted(Message message)
    {
        var position = (string)message.data!;
        Log.Plain($"on bet accepted: {position} {Table.get_bet(position)}");
        ShowBet(position);
    }

    public void OnBetRejected(Message message)
    {
        ShowBet((string)message.data!);
        Board.CantBet();
    }

    public void OnClearBetsRejected(Message message)
    {
        Board.CantBet();
        Board.betLocked = false;
    }

    public void OnRebetRejected(Message message) => OnClearBetsRejected(message);

    public void OnGameLevelChange(Message message) => InGameMenu.Instance.UpdateLock();

    /// <summary>A table that the server has given up would stand still for ever.</summary>
    public void OnDeleteGame(Message message)
    {
        if (GameManager.getGameIndex(Table.iname!) < 0) CloseWindow();
    }

    private void ShowBet(string position)
    {
        Board.UpdateBet(position, Table.get_bet(position));
        UpdateBalanceBet();
    }

    private void Subscribe(Roulette table)
    {
        // After a lost connection the window is activated again without having been left.
        subscriptions.Clear();
        subscriptions.Add(table, GameCoreCallbacks.BUYIN_RANGE, OnBuyInRange);
        subscriptions.Add(table, GameCoreCallbacks.GAME_STATE, OnGameState);
        subscriptions.Add(table, GameCoreCallbacks.NEW_ROUND, OnNewRound);
        subscriptions.Add(table, GameCoreCallbacks.UPDATE_CHIPS, OnUpdateChips);
        subscriptions.Add(table, GameCoreCallbacks.UPDATE_SELF_CHIPS, OnUpdateSelfChips);
        subscriptions.Add(table, RouletteCallbacks.VIEW_STATE_CHANGE, OnViewStateChange);
        subscriptions.Add(table, RouletteCallbacks.TOTAL_BET_CHANGE, OnTotalBetChange);
        subscriptions.Add(table, RouletteCallbacks.SELF_BETS_CHANGE, OnSelfBetsChange);
        subscriptions.Add(table, RouletteCallbacks.WINNER_NUMBER, OnWinnerNumber);
        subscriptions.Add(table, RouletteCallbacks.WINNINGS, OnWinnings);
        subscriptions.Add(table, RouletteCallbacks.TOUR_RANK_CHANGE, OnTourRank);
        subscriptions.Add(table, RouletteCallbacks.STATE_SECONDS, OnStateSeconds);
        subscriptions.Add(table, RouletteCallbacks.BET_ACCEPTED, OnBetAccepted);
        subscriptions.Add(table, RouletteCallbacks.BET_REJECTED, OnBetRejected);
        subscriptions.Add(table, RouletteCallbacks.CLEAR_BETS_REJECTED, OnClearBetsRejected);
        subscriptions.Add(table, RouletteCallbacks.REBET_REJECTED, OnRebetRejected);
        subscriptions.Add(typeof(GameManager), GameManagerCallbacks.GAME_LEVEL_CHANGE, OnGameLevelChange);
        subscriptions.Add(typeof(GameManager), GameManagerCallbacks.DELETE_GAME, OnDeleteGame);
    }
}
