using client.games.casino.roulette.overlay;
using client.games.casino.roulette.wheel;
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

    private Routine? nextSpinAnim, winningsWait;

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

    /// <summary>Plays one of the wheel's spins, never the last one again, with the rotor turned so that the ball finds this number.</summary>
    public void StartSpin(int winningNumber)
    {
        var wheel = Shown;
        var kind = wheel.Kind;
        HideWheels();
        var k = Enumerable.Range(0, kind.Spins.Length).Where(i => i + 1 != wheel.PreviousSpin).ToArray().RandomItem();
        wheel.PreviousSpin = k + 1;
        Log.Plain("idx: " + wheel.PreviousSpin);
        wheel.Spinning.Show();
        wheel.Spinning.Machine.Set(SpinningWheel.SpinIndex, k + 1);
        var pockets = Array.IndexOf(kind.Numbers, kind.Landings[k]) - Array.IndexOf(kind.Numbers, winningNumber);
        wheel.Spinning.RotorParent.Euler = new Vector3(0, kind.Step * pockets, 0);
        WheelAudio.PlayOnce("sounds/" + kind.Spins[k].Name);
    }

    public void ShowWinnings()
    {
        RefreshWinHistory();
        UpdateBalanceBet();
        var pop = winningNumbers.Node.Active ? "WinningNumberPop" : "WinningNumberPopIn";
        winningNumbers.Show();
        WinningNumbersPopIn.Play(pop);

        var winners = Table.getWinners(false);
        var ownWin = Table.self_winnings > 0;
        if (IsLive) winningsWait = Run(ownWin ? DelayHide(WinPopup, OwnWinSeconds, true) : DelayDone(OthersWinSeconds));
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

    private void HideWheels()
    {
        WheelAudio.Stop();
        EU.Hide();
        US.Hide();
    }
}
