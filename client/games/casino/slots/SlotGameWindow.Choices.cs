namespace client.games.casino.slots;

// Choosing the bet and the lines, and reading what they pay.
public sealed partial class SlotGameWindow
{
    private const float PreviewSeconds = 1;

    private Routine? lineHideAnimator;

    /// <summary>There only while it is read.</summary>
    public SlotPayPages? PayPages { get; private set; }

    public void OnNumberDown(int idx)
    {
        if (PayPages != null) return;
        StopWinningsAnim();
        Lines.ShowFirst(idx);
    }

    public void OnNumberUp(int idx) => Lines.ShowFirst(0);

    public void ShowPayTable()
    {
        HidePayTable();
        StopWinningsAnim();
        ColumnContainer.Active = false;
        PayPages = new SlotPayPages { Machine = Machine, Skin = skin! }.Built();
        Frame.Holding(PayPages.Stretch(12, 12, 12, 12));
        foreach (var button in PayPages.HidePayTableButtons) button.Clicked.Add(HidePayTableFromGUI);
        foreach (var button in PayPages.HelpNextButtons)
            button.Clicked.Add(() => Sounds.EffectAudio.PlayOnce(SlotSounds.HelpRightSound));
        foreach (var button in PayPages.HelpPrevButtons)
            button.Clicked.Add(() => Sounds.EffectAudio.PlayOnce(SlotSounds.HelpLeftSound));
    }

    public void HidePayTable()
    {
        ColumnContainer.Active = true;
        PayPages?.Show(false).Node.Destroy();
        PayPages = null;
    }

    public void HidePayTableFromGUI()
    {
        Sounds.EffectAudio.PlayOnce(SlotSounds.HelpExitSound);
        HidePayTable();
        StartWinningsAnim();
    }

    private void PayTableClicked()
    {
        if (PayPages != null)
        {
            HidePayTableFromGUI();
            return;
        }
        Sounds.EffectAudio.PlayOnce(SlotSounds.HelpEnterSound);
        ShowPayTable();
    }

    private void BetStepped(bool changed, string sound)
    {
        Sounds.EffectAudio.PlayOnce(changed ? sound : SlotSounds.BetMaxSound);
        StopWinningsAnim();
    }

    private void LinesStepped(bool changed, string sound)
    {
        Sounds.EffectAudio.PlayOnce(changed ? sound : SlotSounds.LinesMaxSound);
        StopWinningsAnim();
        Lines.ShowFirst((int)Machine.selected_line);
        lineHideAnimator = After(PreviewSeconds, () => Lines.ShowFirst(0));
    }

    private void BetMaxClicked()
    {
        if (Machine.betMax()) Sounds.EffectAudio.PlayOnce(SlotSounds.BetMaxSound);
        StopWinningsAnim();
    }
}
