using client.social.achievements;
using core.models.casino;

namespace client.games.casino.slots;

// The show of what a spin has won.
public sealed partial class SlotGameWindow
{
    private const float LineSeconds = 2.5f, PopupSeconds = 3;

    private Routine? winningsAnimator;
    private bool canShowWinLines, showTourNotification;

    // The betting state is told again after a rebuy, with the last spin's lines still in it.
    private List<WinLine>? celebrated;

    private WinLine ShownWin => Machine.win_lines[(int)Machine.blinking_win_line];

    /// <summary>Whether a cell, counted from 1, has won on the line that is shown; in a summary, on any line.</summary>
    public bool IsMatchedSymbol(int x, int y, bool summary) =>
        (summary ? Machine.win_lines : [ShownWin]).Exists(win => win.matched_symbols.Any(cell => cell.x == x && cell.y == y));

    /// <summary>
    /// Lets the winning line whose turn it is blink, with its symbols; in a summary, with those of all lines.
    /// </summary>
    public void ShowBasicGameDetails(bool summary)
    {
        StopBlinking();
        if (Machine.view_state != SlotClientState.VIEW_STATE_BET || Machine.win_lines.Count == 0) return;
        foreach (var (x, column) in Columns.Index())
            for (var y = 0; y < SlotCabinet.Rows; y++)
                BlinkObject(column.Images[y], IsMatchedSymbol(x + 1, y + 1, summary), true);
        if (canShowWinLines && Lines.ShowWin(ShownWin) is { } drawing) BlinkObject(drawing, true, false);
    }

    /// <summary>Takes away lines, lights and the amount. The sign with the total stays for its time.</summary>
    public void StopWinningsAnim()
    {
        Stop(winningsAnimator);
        Stop(lineHideAnimator);
        StopBlinking();
        canShowWinLines = false;
        controls.ShowWin("", Color.White);
    }

    private void StartWinningsAnim()
    {
        StopWinningsAnim();
        if (Machine.view_state != SlotClientState.VIEW_STATE_BET || Machine.win_lines.Count == 0) return;
        canShowWinLines = true;
        winningsAnimator = Run(ShowWinnings());
    }

    private Steps ShowWinnings()
    {
        while (true)
        {
            controls.ShowWin(ShownWin.won.WholeChips(), WinLineDrawing.ColourOf((int)ShownWin.bet_line), ShownWin.bet_line);
            ShowBasicGameDetails(false);
            yield return Wait.Seconds(LineSeconds);
            Machine.blinkingLineNext();
        }
    }

    private void ShowWinPopup()
    {
        celebrated = Machine.win_lines;
        Sounds.EffectAudio.PlayOnce(skin!.WinSound(Machine.won, Machine.total_bet));
        GoogleAchievements.AddAchievement(GoogleAchievements.Achievement.SLOT1);
        TellWin(Machine.won, PopupSeconds);
        // The notice stands where the sign does, so it waits for that.
        if (showTourNotification) this.WaitFor(() => !WinPopup.Node.Active, Machine.ShowTourRank);
        showTourNotification = false;
    }
}
