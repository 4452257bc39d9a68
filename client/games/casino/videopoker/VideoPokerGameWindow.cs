using core.api;
using core.models;
using core.models.casino;
using static core.models.casino.VideoPokerClientState;
using static core.models.casino.VideoPokerServerState;

namespace client.games.casino.videopoker;

/// <summary>The screen of a video-poker machine, for all variants: bet, deal, hold and draw.</summary>
/// <example><code>VideoPokerGameWindow.StartGame("vpoker_jacks");</code></example>
public sealed partial class VideoPokerGameWindow : MachineWindow<VideoPoker, VideoPokerServerState, VideoPokerClientState>
{
    private const string BetUpSound = "sounds/tick", BetDownSound = "sounds/tick", BetMaxSound = "sounds/check", DealSound = "sounds/deal";

    // Who clicks on and on for the cards must pause so long before they are all given away.
    private const double GlanceSeconds = 0.5;

    // The window is closed twice when another one comes over it, and owes its answers once.
    private bool isOpen;

    // Since when the cards have lain there without a click for others.
    private double untouchedSince;

    /// <summary>Null until its scene has come up.</summary>
    public static VideoPokerGameWindow? instance => WindowManager.instance?.GetWindow(WindowID.VideoPokerGame) as VideoPokerGameWindow;

    protected override string ViewName => "videopoker";

    protected override GameKind Kind => MultiTable.Instance.VideoPoker;

    // With the light around cards that are held.
    protected override (int X, int Y, int Width, int Height) Pictured
    {
        get
        {
            var (first, last, edge) = (Cards[0].Place.Rect.Pixels, Cards[^1].Place.Rect.Pixels, (int)(5 * Screen.PixelsPerUnit));
            return (first.X - edge, first.Y - edge, last.X + last.Width - first.X + 2 * edge, first.Height + 2 * edge);
        }
    }

    protected override Button PlayButton => DealButton;

    private bool IsBetting => Machine is { state: STATE_BET, view_state: VIEW_STATE_BET };

    private double SelectedBet => Machine.bets.ElementAtOrDefault(Machine.bet_idx);

    public static bool IsValidManager(string manager) => VideoPoker.win_tables.ContainsKey(manager);

    /// <summary>Shows the open machine of a variant, or asks for one.</summary>
    public static void StartGame(string manager) => instance?.Start(manager);

    /// <summary>Deals or draws, if the player could.</summary>
    [Given] public void Deal() => Play();

    /// <summary>Cards that nobody sees turn any more are reported as turned.</summary>
    public override void OnDeactivated()
    {
        base.OnDeactivated();
        Camera3D.Active = false;
        if (!isOpen) return;
        isOpen = false;
        if (Machine.state is STATE_DEAL_ANIM or STATE_CHANGE_ANIM) Send(MethodName.AnimDone);
        if (Machine.state == STATE_CHANGE_ANIM) Send(MethodName.Done);
    }

    /// <summary>The machine as a whole, at first or after a lost connection.</summary>
    public void OnGameState(Message message)
    {
        Log.Plain($"[onGameState] vpoker states: {Machine.state} {Machine.view_state}");
        StopAll();
        PayTable.Fill(Machine);
        PutCards();
        UpdateLabels();
        if (IsBetting) CaptureAtRest(DimSeconds);
    }

    public void OnNewRound(Message message) => CaptureAtRest(DimSeconds);

    public void OnStateChange(Message message) => Log.Plain($"[onStateChange] vpoker states: {Machine.state} {Machine.view_state}");

    public void OnViewStateChange(Message message)
    {
        Log.Plain($"[onViewStateChange] vpoker states: {Machine.state} {Machine.view_state}");
        RenderState();
        // The window opens before its first chips have come, and the waiting sign goes after that.
        if (IsBetting && Machine.first_round) CaptureAtRest(DimSeconds);
    }

    public void OnSelectedBetChange(Message message)
    {
        UpdateLabels();
        PayTable.UpdatePaytable(Machine);
    }

    public void OnTourRank(Message message)
    {
        if (Machine.HasTourRank) Machine.ShowTourRank();
    }

    public void RenderState()
    {
        // After a loss the chips may no longer pay for the same bet.
        while (IsBetting && SelectedBet > Machine.self_chips && Machine.betMinus()) continue;
        ShowCardStates();
        ValidateButtons();
        UpdateLabels();
    }

    public void ValidateButtons()
    {
        var betting = Machine.state == STATE_BET;
        if (Machine.state == STATE_HOLD && !DealButton.Interactable) untouchedSince = Clock.Now;
        // An empty machine seems ready for the next bet until the server lets the player sit out.
        DealButton.Interactable = betting && SelectedBet <= Machine.self_chips || Machine.state == STATE_HOLD;
        DealButton.Key("videopoker", Machine.view_state == VIEW_STATE_HOLD ? "BTN_DRAW" : "BTN_DEAL");
        AddChipsButton.Interactable = BetMinusButton.Interactable = BetPlusButton.Interactable = BetMaxButton.Interactable = betting;
    }

    public void UpdateLabels()
    {
        BalanceText.Text = Machine.self_chips.MoneyFormat(false);
        Write(BetCaption, BetText, "BET", SelectedBet.WholeChips());
        BetMaxButton.Key("videopoker", Machine.is_highest_bet ? "BTN_MIN_BET" : "BTN_MAX_BET");
        if (Machine.view_state is VIEW_STATE_BET or VIEW_STATE_WINNINGS) Write(WinCaption, WinText, "WIN", Machine.won.MoneyFormat(false));
        else WinCaption.Text = WinText.Text = "";
    }

    protected override bool IsPlaying(VideoPoker machine) => machine.state > STATE_BET && !machine.wants_chips;

    protected override void ShowAtRest() => PutCards();

    protected override void ShowMachine()
    {
        isOpen = true;
        Camera3D.Active = true;
        Heard.Add(Machine, GameCoreCallbacks.GAME_STATE, OnGameState);
        Heard.Add(Machine, GameCoreCallbacks.NEW_ROUND, OnNewRound);
        Heard.Add(Machine, VideoPokerCallbacks.STATE_CHANGE, OnStateChange);
        Heard.Add(Machine, VideoPokerCallbacks.VIEW_STATE_CHANGE, OnViewStateChange);
        Heard.Add(Machine, VideoPokerCallbacks.SELECTED_BET_CHANGE, OnSelectedBetChange);
        Heard.Add(Machine, VideoPokerCallbacks.UPDATE_SELF_CARDS, OnUpdateSelfCards);
        Heard.Add(Machine, VideoPokerCallbacks.WINNINGS, OnWinnings);
        Heard.Add(Machine, VideoPokerCallbacks.TOUR_RANK_CHANGE, OnTourRank);
        ApplySkin();
        PayTable.Fill(Machine);
        PutCards();
        Run(Place3DCards());
        RenderState();
        // A hand that went on out of sight waits for answers that no animation will give.
        if (Machine.state is STATE_DEAL_ANIM or STATE_CHANGE_ANIM) Send(MethodName.AnimDone);
        if (Machine.state == STATE_WINNINGS) Send(MethodName.Done);
        if (Machine.state == STATE_BET) ReleaseRewards();
    }

    // The first line of the text is the caption, the second one the amount.
    private static void Write(Label caption, Label figure, string key, string money)
    {
        var lines = Localized.Get("videopoker", key, new LParams { ["money"] = money }).Split('\n', 2);
        caption.Text = lines[0];
        figure.Text = lines.ElementAtOrDefault(1) ?? "";
    }

    private void Stepped(bool changed, string sound) => Audio.PlayOnce(changed ? sound : BetMaxSound);

    private void BetMaxClicked()
    {
        Machine.betMax();
        Audio.PlayOnce(BetMaxSound);
    }

    private void DealClicked()
    {
        var isTooSoon = Machine.state == STATE_HOLD && !Machine.cards_held.Contains(true) && Clock.Now - untouchedSince < GlanceSeconds;
        untouchedSince = Clock.Now;
        if (isTooSoon) return;
        Audio.PlayOnce(DealSound);
        if (Machine.state != STATE_BET)
        {
            Machine.Ask(MethodName.VideoPokerHoldCards, [.. Machine.hold_cards_array], by: DealButton);
            return;
        }
        if (ShowsReward()) return;
        Stop(delayedBonusRoutine);
        Stop(RestingPicture);
        HoldRewards();
        // Without a bet the machine doesn't deal.
        Machine.Ask(MethodName.VideoPokerSetBetIdx, [Machine.bet_idx], by: DealButton, onRefusal: _ =>
        {
            ReleaseRewards();
            ValidateButtons();
        });
        Send(MethodName.Done);
        DealButton.Interactable = false;
    }
}
