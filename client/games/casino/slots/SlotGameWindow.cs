using core.api;
using core.models;
using core.models.casino;
using core.models.players;
using core.state;
using core.state.catalogue;
using static core.models.casino.SlotClientState;

namespace client.games.casino.slots;

/// <summary>The screen of a slot machine. It wears the skin of the machine it shows, and draws only what the machine's model holds.</summary>
/// <example><code>SlotGameWindow.StartGame("slot_vantor_jp_night_garden");</code></example>
public sealed partial class SlotGameWindow : MachineWindow<Slot, SlotServerState, SlotClientState>
{
    private const int MostMachines = 5;
    private const float CountSeconds = 1;

    // What the balance shows, or is counting to: a spin's bet goes at once, its win comes when the reels rest.
    private double balance_displayed;
    private Routine? balanceCounter;

    /// <summary>Null until its scene has come up.</summary>
    public static SlotGameWindow? instance => WindowManager.instance?.GetWindow(WindowID.SlotGame) as SlotGameWindow;

    public static SlotGameWindow? Instance => instance;

    protected override string ViewName => "slot";

    protected override GameKind Kind => MultiTable.Instance.Slot;

    protected override (int X, int Y, int Width, int Height) Pictured => Frame.Rect.Pixels;

    protected override Button PlayButton => controls.SpinButton;

    private static SlotSounds Sounds => SlotSounds.Instance;

    /// <summary>Shows the open machine of a manager, or asks for one unless too many are open.</summary>
    public static void StartGame(string manager)
    {
        var open = MultiTable.Instance.GetGameEntries().Count(entry => entry.Game.iname!.Contains(SlotSkin.ManagerPrefix));
        if (GameManager.getGameIndexByManager(manager) >= 0 || open < MostMachines)
        {
            Instance?.Start(manager);
            return;
        }
        var text = Localized.Get("alert", "SLOT_LIMIT_REACHED", new LParams { ["count"] = MostMachines });
        WindowManager.Instance.MessageBoxEx(text, () => WindowManager.Instance.ShowWindow(WindowID.MultiTable));
    }

    public override void OnDeactivated()
    {
        Stop(blinkingRoutine);
        HidePayTable();
        base.OnDeactivated();
        SoundsFadeOut();
    }

    /// <summary>Spins, if the player could.</summary>
    [Given] public void Spin() => Play();

    public void SoundsFadeIn() => Sounds.FadeIn(skin!.AmbientSound);

    public void SoundsFadeOut() => SlotSounds.instance?.FadeOut();

    public void OnGameState(Message message)
    {
        ApplySkin();
        RenderState();
    }

    public void OnViewStateChange(Message message)
    {
        StopWinningsAnim();
        RenderState();
    }

    public void OnNewRound(Message message) => RenderState();

    public void OnSelectedBetChange(Message message)
    {
        UpdateLabels();
        ValidateButtons();
    }

    public void OnSelectedLineChange(Message message) => OnSelectedBetChange(message);

    public void OnSelfAchievementUnlocked(Message message)
    {
        var feat = QuorraObj.From<PlayerAchievementUnlockObj>(message.data);
        Log.Plain($"Achievement unlocked. details: id: {feat.id} feed_type: {feat.feed_type} have: {feat.have} req_count: {feat.req_count} "
            + $"locale_key_1: {feat.locale_key_1} locale_key_2: {feat.locale_key_2} path: {feat.path}");
    }

    public void OnTourRank(Message message) => showTourNotification |= Machine.HasTourRank;

    public void RenderState()
    {
        // A machine is silent until it has chips.
        if (Machine.self_chips > 0) SoundsFadeIn();
        UpdateLabels();
        ShowBasicGameDetails(false);
        ValidateButtons();
        if (Machine.view_state == VIEW_STATE_SPIN)
        {
            if (!IsSpinning) StartReels();
            return;
        }
        // The server doesn't wait for ever.
        if (IsSpinning) StopReels();
        if (Machine.view_state == VIEW_STATE_BET) ShowBetting();
    }

    public void UpdateLabels()
    {
        if (balanceCounter is not { IsRunning: true }) controls.BalanceText.Text = balance_displayed.WholeChips();
        controls.LinesText.Text = Values.Text(Machine.selected_line)!;
        controls.BetText.Text = Machine.selected_bet.MoneyFormat(false);
        controls.TotalBetText.Text = Machine.total_bet.MoneyFormat(false);
        if (winningsAnimator is not { IsRunning: true })
            controls.ShowWin(Machine is { view_state: VIEW_STATE_BET, won: > 0 } ? Machine.won.WholeChips() : "", Color.White);
        Lines.MarkPlayed(Machine.selected_line);
    }

    public void ValidateButtons()
    {
        // What a spin costs that is asked for stays on the screen.
        var betting = Machine.view_state == VIEW_STATE_BET && controls.SpinButton.BusyWith == null;
        controls.BetMinusButton.Interactable = controls.BetPlusButton.Interactable = controls.BetMaxButton.Interactable = betting;
        controls.LinesMinusButton.Interactable = controls.LinesPlusButton.Interactable = betting;
        // An empty machine seems ready for the next bet until the server lets the player sit out.
        controls.SpinButton.Interactable = betting && Machine.total_bet > 0 && Machine.total_bet <= Machine.self_chips;
        controls.SpinGlow.Show(controls.SpinButton.Interactable);
    }

    protected override bool IsMoving => IsSpinning;

    protected override bool IsCovered => PayPages != null || base.IsCovered;

    protected override bool IsPlaying(Slot machine) => machine.view_state == VIEW_STATE_SPIN;

    protected override void ShowAtRest()
    {
        Title.Show();
        StopReels();
        StopWinningsAnim();
        PutBalance();
        UpdateLabels();
    }

    protected override void ShowMachine()
    {
        Heard.Add(Machine, GameCoreCallbacks.GAME_STATE, OnGameState);
        Heard.Add(Machine, GameCoreCallbacks.NEW_ROUND, OnNewRound);
        Heard.Add(Machine, SlotCallbacks.VIEW_STATE_CHANGE, OnViewStateChange);
        Heard.Add(Machine, SlotCallbacks.SELECTED_BET_CHANGE, OnSelectedBetChange);
        Heard.Add(Machine, SlotCallbacks.SELECTED_LINE_CHANGE, OnSelectedLineChange);
        Heard.Add(Machine, SlotCallbacks.TOUR_RANK_CHANGE, OnTourRank);
        Heard.Add(typeof(Player), PlayerCallbacks.SELF_ACHIEVEMENT_UNLOCKED, OnSelfAchievementUnlocked);
        // What was won out of sight is shown, but not celebrated.
        celebrated = Machine.win_lines;
        blinkingRoutine = Run(BlinkObjects());
        ApplySkin();
        Run(CheckColumnHeight());
        if (!Machine.wants_chips) RenderState();
    }

    private void ShowBetting()
    {
        // After a loss the chips may no longer pay for the same spin.
        while (Machine.total_bet > Machine.self_chips && (Machine.betMinus() || Machine.lineMinus())) continue;
        CountBalance(Machine.self_chips);
        // The tile should show the chips when they have been counted.
        CaptureAtRest(CountSeconds + 0.1f);
        StartWinningsAnim();
        if (Machine.win_lines.Count > 0 && celebrated != Machine.win_lines) ShowWinPopup();
        ReleaseRewards();
        InGameMenu.instance?.UpdateLock();
    }

    private void SpinClicked()
    {
        if (ShowsReward()) return;
        var machine = Machine;
        showTourNotification = false;
        Stop(RestingPicture);
        HoldRewards();
        HidePayTable();
        StopWinningsAnim();
        machine.clearWinnings();
        CountBalance(machine.self_chips - machine.total_bet);
        Sounds.EffectAudio.PlayOnce(SlotSounds.SpinSound);
        var (bet, lines) = Chosen();
        // The house takes the bet that it knows of, and a refused or lost choice must not cost another one.
        if (machine.asked == (bet, lines)) Ask(MethodName.SlotSpin);
        else Ask(MethodName.SlotSetBetIdx, bet, () => Ask(MethodName.SlotSetLine, lines, () => Ask(MethodName.SlotSpin)));
        machine.asked = (bet, lines);
        CaptureScreenshot();

        (int, uint) Chosen() => (machine.selected_bet_idx, machine.selected_line);

        void Ask(MethodName method, object? value = null, Action? next = null)
        {
            machine.Ask(method, value == null ? [] : [value], onRefusal: _ => Stay(), onAnswer: _ =>
            {
                if (next != null && machine.asked == (bet, lines) && Chosen() == machine.asked && !machine.quit_requested) next();
                else if (next != null) Stay();
                else if (IsLive) ValidateButtons();
            });
            if (machine != Machine) return;
            machine.Resume(method, controls.SpinButton);
            ValidateButtons();
        }

        // It has cost nothing.
        void Stay()
        {
            machine.asked = default;
            if (IsLive && machine == Machine && machine.view_state == VIEW_STATE_BET) RenderState();
        }
    }

    private void CountBalance(double to)
    {
        if (to == balance_displayed) return;
        Stop(balanceCounter);
        balanceCounter = Run(MoneyIterator.IterMoney(CountSeconds, balance_displayed, to, controls.BalanceText));
        balance_displayed = to;
    }

    private void PutBalance()
    {
        Stop(balanceCounter);
        balance_displayed = Machine.self_chips - (Machine.view_state == VIEW_STATE_SPIN ? Machine.total_bet : 0);
    }
}
