using core.models.casino;
using core.state;

namespace client.games.casino.roulette;

// What the model tells while bets are open.
public sealed partial class CameraController
{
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
        Board.ClearBets(false);
        Board.RefreshAllBets();
        UpdateBalanceBet();
        Board.betLocked = false;
    }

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

    public void OnRebetRejected(Message message)
    {
        OnClearBetsRejected(message);
        Board.Explain("NO_REBET");
    }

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
}
