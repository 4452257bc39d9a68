using client.lobby.rewards;
using core.api;
using core.models.casino;
using core.models.players;

namespace client.games.casino.roulette;

// From the player's last bet until the winners have been named.
public sealed partial class CameraController
{
    private const string SpinSound = "sounds/open";
    private const float OwnWinSeconds = 5, OthersWinSeconds = 2;

    private Routine? winningsWait;

    // What the spin is for; by the time it pays, the cloth is cleared.
    private double stake;

    /// <summary>Nothing can be bet any more, though the others may still be betting.</summary>
    public bool HasAskedForSpin { get; private set; }

    /// <summary>The player has come in the middle of a round, and is let in with the next one.</summary>
    public static bool IsTooLate => Table is { waiting_to_play: true, self_playerstate: PlayerState.WAITING_TO_PLAY };

    /// <summary>The number that won last; 37 is "00", -1 none.</summary>
    public static int winningNumber { get; private set; } = -1;

    public static string GetNumberColor(int number) => number switch
    {
        0 or RouletteNumbers.DoubleZero => "green",
        < 0 or > 36 => "",
        _ => RouletteNumbers.IsRed(number) ? "red" : "black",
    };

    // What the player has to wait for, by the text that explains it.
    private string? AwaitedThing => Table.state switch
    {
        RouletteServerState.STATE_BET when HasAskedForSpin => "WAIT_FOR_BETS",
        RouletteServerState.STATE_BET when IsTooLate => "NO_MORE_BETS",
        RouletteServerState.STATE_WAITING_ANIM => "NO_MORE_BETS",
        RouletteServerState.STATE_REBUY => "WAIT_FOR_CHIPS",
        _ => null,
    };

    /// <summary>The player has bet all they want to, and needn't wait for the countdown.</summary>
    public void Spin()
    {
        if (state == GameState.Bet) Board.InTurn(AskForSpin);
        else Board.CantBet();
    }

    public void OnWinnerNumber(Message message)
    {
        // The wheels are changed while the camera is at its fastest.
        var delay = state == GameState.Spin ? 0 : camera.CameraRig.FlightSeconds / 2;
        state = GameState.Spin;
        winningNumber = Table.winner_num;
        stake = Table.self_total_bet;
        Log.Plain($"running start spin with num: {winningNumber} and delay: {delay}");
        if (IsLive) Run(DelayStartSpin(winningNumber, delay));
    }

    public void ShowWinnings()
    {
        RefreshWinHistory();
        UpdateBalanceBet();
        var wasShown = winningNumbers.Node.Active;
        winningNumbers.Show();
        WinningNumbersPopIn.Set("idx", wasShown ? 2 : 1);
        WinningNumbersPopIn.Play(wasShown ? "WinningNumberPop" : "WinningNumberPopIn");

        var ownWin = Table.self_winnings > 0;
        var wait = ownWin ? DelayHide(WinPopup, OwnWinSeconds) : DelayDone(OthersWinSeconds);
        if (IsLive) winningsWait = Run(wait);
        if (ownWin) Audio.PlayOnce(WinFigure.Of(Table.self_winnings, stake));
        if (Table.getWinners(false).Count > 0) WinPopup.Show(Table);
    }

    public void RefreshWinHistory()
    {
        winningNumber = Table.winner_num;
        Log.Plain("the winning number is: " + winningNumber);
        if (winningNumber != -1) winningNumbers.Put(winningNumber, Table.win_history);
    }

    protected override void OnFrame()
    {
        var awaited = AwaitedThing;
        NextSpin.Show(state == GameState.Bet || awaited != null);
        NextSpin.Tell(awaited ?? (variant == Variant.MULTI ? "NEXT_SPIN" : "TIME_TO_BET"), state == GameState.Bet);
    }

    // A level that the last round has brought comes with the next bets at the latest, and a later one when the wheel has been seen.
    private static void HoldRewards(bool isBetting)
    {
        if (isBetting) ChestPanel.instance?.EnableAutoShowAndDisplay();
        ChestPanel.instance?.Hold();
    }

    private void AskForSpin()
    {
        if (!(Table.self_total_bet > 0))
        {
            Board.Refuse("BET_FIRST");
            return;
        }
        Audio.PlayOnce(SpinSound);
        Board.betLocked = HasAskedForSpin = true;
        SetNavButtons(false);
        Table.Acknowledge(MethodName.Done);
    }

    private Steps DelayStartSpin(int number, float time)
    {
        yield return Wait.Seconds(time);
        StartSpin(number);
    }

    private Steps DelayHide(Node o, float time)
    {
        yield return Wait.Seconds(time);
        o.Active = false;
        if (Table.view_state == RouletteClientState.VIEW_STATE_WINNINGS)
            Table.Acknowledge(MethodName.Done);
        ChestPanel.instance?.EnableAutoShowAndDisplay();
    }

    private Steps DelayDone(float time)
    {
        yield return Wait.Seconds(time);
        Table.Acknowledge(MethodName.Done);
        ChestPanel.instance?.EnableAutoShowAndDisplay();
    }
}
