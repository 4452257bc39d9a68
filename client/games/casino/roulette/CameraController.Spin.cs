using client.games.casino.roulette.overlay;
using client.lobby.rewards;
using core.api;
using core.models.casino;

namespace client.games.casino.roulette;

// From the last seconds to bet until the winners have been named.
public sealed partial class CameraController
{
    private const string SpinSound = "sounds/open", WinSound = "sounds/win2";
    private const int HurrySeconds = 10, WinnersInARow = 3;
    private const float OwnWinSeconds = 5, OthersWinSeconds = 2;

    private static readonly Color hurry = Color.Hex("#FF5555");

    private Routine? nextSpinAnim;

    /// <summary>The number that won last; 37 is "00", -1 none.</summary>
    public static int winningNumber { get; private set; }

    public static string GetNumberColor(int number) => number switch
    {
        0 or RouletteNumbers.DoubleZero => "green",
        < 0 or > 36 => "",
        _ => RouletteNumbers.IsRed(number) ? "red" : "black",
    };

    public static string FormatSeconds(int seconds) => $"{seconds / 60}:{seconds % 60:00}";

    /// <summary>The player has bet all they want to, and needn't wait for the countdown.</summary>
    public void Spin()
    {
        if (state != GameState.Bet || !(Table.self_total_bet > 0))
        {
            Board.CantBet();
            if (state == GameState.Bet) Board.Explain("BET_FIRST");
            return;
        }
        Audio.PlayOnce(SpinSound);
        Board.betLocked = true;
        SetNavButtons(false);
        ChestPanel.instance?.DisableAutoShow();
        Table.Acknowledge(MethodName.Done);
    }

    public void OnStateSeconds(Message message)
    {
        Stop(nextSpinAnim);
        if (IsLive) nextSpinAnim = Run(AnimateNextSpin());
    }

    public void OnWinnerNumber(Message message)
    {
        // The wheels are changed while the camera is at its fastest.
        var delay = state == GameState.Spin ? 0 : MoveSeconds / 2;
        state = GameState.Spin;
        winningNumber = Table.winner_num;
        Log.Plain($"running start spin with num: {winningNumber} and delay: {delay}");
        if (IsLive) Run(DelayStartSpin(winningNumber, delay));
    }

    public void OnWinnings(Message message) => ShowWinnings();

    public void ShowWinnings()
    {
        RefreshWinHistory();
        UpdateBalanceBet();
        var wasShown = winningNumbers.Node.Active;
        winningNumbers.Show();
        WinningNumbersPopIn.Set("idx", wasShown ? 2 : 1);
        WinningNumbersPopIn.Play(wasShown ? "WinningNumberPop" : "WinningNumberPopIn");

        var winners = Table.getWinners(false);
        var ownWin = Table.self_winnings > 0;
        if (IsLive) anims[WinningsWait] = Run(ownWin ? DelayHide(WinPopup, OwnWinSeconds, true) : DelayDone(OthersWinSeconds));
        if (winners.Count == 0)
        {
            ChestPanel.instance?.EnableAutoShowAndDisplay();
            return;
        }
        WinPopup.Active = true;
        WinPopupYouWon.Active = ownWin;
        WinPopupYouWonAmountText.Text = Table.self_winnings.MoneyFormat(reduce: false);
        if (ownWin) Audio.PlayOnce(WinSound);
        WinPopupWinners.Active = Table.getWinners(true).Count > 0;
        foreach (var row in WinPopupWinnerList.Children.ToArray()) row.Destroy();
        WinPopupWinnerList.Get<Grid>()!.Columns = Math.Min(winners.Count, WinnersInARow);
        foreach (var winner in winners) WinnerRow.Add(WinPopupWinnerList, winner);
    }

    public void RefreshWinHistory()
    {
        Log.Plain("the winning number is: " + winningNumber);
        winningNumber = Table.winner_num;
        if (winningNumber != -1) winningNumbers.Put(winningNumber, Table.win_history);
    }

    private Steps DelayStartSpin(int number, float time)
    {
        yield return Wait.Seconds(time);
        StartSpin(number);
    }

    private Steps DelayHide(Node o, float time, bool anim_done)
    {
        yield return Wait.Seconds(time);
        o.Active = false;
        if (anim_done && Table.view_state == RouletteClientState.VIEW_STATE_WINNINGS) Table.Acknowledge(MethodName.Done);
        ChestPanel.instance?.EnableAutoShowAndDisplay();
    }

    private Steps DelayDone(float time)
    {
        yield return Wait.Seconds(time);
        Table.Acknowledge(MethodName.Done);
    }

    private Steps AnimateNextSpin()
    {
        var seconds = (int)Math.Max(0, Table.state_seconds_left);
        var end = Clock.Now + seconds;
        for (; seconds >= 0; seconds--)
        {
            nextSpinTimerText.Text = FormatSeconds(seconds);
            nextSpinTimerText.Color = seconds <= HurrySeconds ? hurry : Color.White;
            yield return Wait.Moment(end - seconds + 1);
        }
    }
}
