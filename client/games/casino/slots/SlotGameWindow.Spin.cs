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
        Reels.Spin(Machine, Skin!, () => Sounds.EffectAudio.PlayOnce(SlotSounds.ReelStopSound), () =>
        {
            Sounds.ReelAudio.Stop();
            Ask(MethodName.AnimDone);
        });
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
            var win = Machine.win_lines[(int)Machine.blinking_win_line];
            blinker.StopBlinking();
            foreach (var (x, y) in win.matched_symbols) blinker.BlinkObject(Reels.Columns[x - 1].Images[y - 1]);
            if (Lines.ShowWin(win) is { } drawing) blinker.BlinkObject(drawing);
            controls.ShowWin(MachineKit.Chips(win.won), WinLineDrawing.ColourOf((int)win.bet_line));
            yield return Wait.Seconds(LineSeconds);
            Machine.blinkingLineNext();
        }
    }

    private void ShowWinPopup()
    {
        celebrated = Machine.win_lines;
        if (showTourNotification) ShowTourRank();
        showTourNotification = false;
        Sounds.EffectAudio.PlayOnce(Skin!.WinSound);
        GoogleAchievements.AddAchievement(GoogleAchievements.Achievement.SLOT1);
        WinPopup.Tell(Machine.won, PopupSeconds);
    }
}
