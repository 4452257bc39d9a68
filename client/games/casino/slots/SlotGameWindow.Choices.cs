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
        StopWinningsAnim();
        Lines.ShowFirst(idx);
    }

    public void OnNumberUp(int idx) => Lines.ShowFirst(0);

    public void ShowPayTable()
    {
        HidePayTable();
        StopWinningsAnim();
        PayPages = new SlotPayPages
        {
            Machine = Machine,
            Skin = Skin!,
            Turned = () => Sounds.EffectAudio.PlayOnce(SlotSounds.PageSound),
            Closed = HidePayTableFromGUI,
        };
        // The reels go on behind it: a spin must come to its end.
        Frame.Holding(PayPages.Stretch(12, 12, 12, 12));
    }

    public void HidePayTable()
    {
        PayPages?.Show(false).Node.Destroy();
        PayPages = null;
    }

    public void HidePayTableFromGUI()
    {
        Sounds.EffectAudio.PlayOnce(SlotSounds.HelpSound);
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
        Sounds.EffectAudio.PlayOnce(SlotSounds.HelpSound);
        ShowPayTable();
    }

    private void Stepped(bool changed)
    {
        Sounds.EffectAudio.PlayOnce(changed ? SlotSounds.StepSound : SlotSounds.LimitSound);
        StopWinningsAnim();
    }

    private void LinesStepped(bool changed)
    {
        Stepped(changed);
        Lines.ShowFirst((int)Machine.selected_line);
        lineHideAnimator = After(PreviewSeconds, () => Lines.ShowFirst(0));
    }

    private void BetMaxClicked()
    {
        if (Machine.betMax()) Sounds.EffectAudio.PlayOnce(SlotSounds.BetMaxSound);
        StopWinningsAnim();
    }
}
