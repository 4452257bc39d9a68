using client.social.achievements;
using core.api;
using core.models.casino;

namespace client.games.casino.slots;

// The reels' run, and the show of what it has won.
public sealed partial class SlotGameWindow
{
    private const float LineSeconds = 2.5f, PopupSeconds = 3;

    private Routine? winningsAnimator;
    private bool showTourNotification;

    // The betting state is told again after a rebuy, with the last spin's lines still in it.
    private List<WinLine>? celebrated;

    private WinLine ShownWin => Machine.win_lines[(int)Machine.blinking_win_line];

    /// <summary>Whether a cell, counted from 1, has won on the line that is shown; in a summary, on any line.</summary>
    public bool IsMatchedSymbol(int x, int y, bool summary) =>
        (summary ? Machine.win_lines : [ShownWin]).Exists(win => win.matched_symbols.Any(cell => cell.x == x && cell.y == y));

    /// <summary>Lets the winning line whose turn it is blink, with its symbols; in a summary, with those of all lines.</summary>
    public void ShowBasicGameDetails(bool summary)
    {
        blinker.StopBlinking();
        if (Machine.view_state != SlotClientState.VIEW_STATE_BET || Machine.win_lines.Count == 0) return;
        foreach (var (x, column) in Reels.Columns.Index())
            for (var y = 0; y < SlotCabinet.Rows; y++)
                if (IsMatchedSymbol(x + 1, y + 1, summary)) blinker.BlinkObject(column.Images[y]);
        if (Lines.ShowWin(ShownWin) is { } drawing) blinker.BlinkObject(drawing);
    }

    /// <summary>Takes away lines, lights and the amount. The sign with the total stays for its time.</summary>
    public void StopWinningsAnim()
    {
        Stop(winningsAnimator);
        Stop(lineHideAnimator);
        blinker.StopBlinking();
        Lines.ShowFirst(0);
        controls.ShowWin("", Color.White);
    }

    private void PlaySlotAnim()
    {
        Sounds.StartReels();
        Reels.ColumnAnim(Machine, Skin!, ReelStopped, () =>
        {
            ReelStopped();
            Ask(MethodName.AnimDone);
        });
    }

    private static void ReelStopped()
    {
        Sounds.ReelAudio.Stop();
        Sounds.EffectAudio.PlayOnce(SlotSounds.ReelStopSound);
    }

    private void StopReels()
    {
        Sounds.ReelAudio.Stop();
        Reels.Put(Machine, Skin!);
    }

    private void StartWinningsAnim()
    {
        StopWinningsAnim();
        if (Machine.view_state == SlotClientState.VIEW_STATE_BET && Machine.win_lines.Count > 0) winningsAnimator = Run(ShowWinnings());
    }

    private Steps ShowWinnings()
    {
        while (true)
        {
            controls.ShowWin(MachineKit.Chips(ShownWin.won), WinLineDrawing.ColourOf((int)ShownWin.bet_line));
            ShowBasicGameDetails(false);
            yield return Wait.Seconds(LineSeconds);
            Machine.blinkingLineNext();
        }
    }

    private void ShowWinPopup()
    {
        celebrated = Machine.win_lines;
        Sounds.EffectAudio.PlayOnce(Skin!.WinSound);
        GoogleAchievements.AddAchievement(GoogleAchievements.Achievement.SLOT1);
        WinPopup.Tell(Machine.won, PopupSeconds);
        // The notice stands where the sign does, so it waits for that.
        if (showTourNotification) this.WaitFor(() => !WinPopup.Node.Active, Machine.ShowTourRank);
        showTourNotification = false;
    }
}
