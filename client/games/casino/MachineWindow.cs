using client.lobby.rewards;
using client.shell.utils;
using core.api;
using core.models;
using core.models.casino;
using core.models.players;
using core.state;

namespace client.games.casino;

/// <summary>
/// What the windows of slot machines and video poker share: starting a machine, following it while it is shown, and bringing
/// chips to it. One window serves all machines of its kind.
/// </summary>
public abstract partial class MachineWindow<TGame, TServer, TClient> : Window
    where TGame : CasinoGame<TServer, TClient> where TServer : struct, Enum where TClient : struct, Enum
{
    private static readonly MethodName[] rounds =
    [
        MethodName.SlotSetBetIdx, MethodName.SlotSetLine, MethodName.SlotSpin, MethodName.VideoPokerSetBetIdx, MethodName.VideoPokerHoldCards,
    ];

    private static PendingStart start = null!;

    private readonly Subscriptions always = new();
    private TGame? shown;
    private bool holdsRewards;

    public WinPopup WinPopup = null!;

    /// <summary>Makes each machine's tile.</summary>
    public Func<Node> MultiTablePreview = null!;

    /// <summary>The machine that the window shows when it is opened next.</summary>
    public static TGame? game { get; set; }

    public Label WinPopupAmountText => WinPopup.AmountText;

    /// <summary>The machine on the screen, or the one that was there last.</summary>
    protected TGame Machine => shown!;

    /// <summary>What the window hears while it is the current one.</summary>
    protected Subscriptions Heard { get; } = new();

    /// <summary>The picture that is taken when the machine has come to rest; a new round stops it.</summary>
    protected Routine? RestingPicture { get; private set; }

    protected abstract GameKind Kind { get; }

    /// <summary>The reels or cards, as they lie on the screen.</summary>
    protected abstract (int X, int Y, int Width, int Height) Pictured { get; }

    /// <summary>What errors call this window.</summary>
    protected abstract string ViewName { get; }

    /// <summary>The button that Enter presses.</summary>
    protected abstract Button PlayButton { get; }

    /// <summary>A notice stands where the title does.</summary>
    protected static bool HasNotice => NotificationManager.instance is { IsNotificationDisplayed: true };

    /// <summary>Something lies over the machine, so that its tile would show that.</summary>
    protected virtual bool IsCovered => WindowManager.Instance.HasPopup || WindowManager.Instance.LoadingPanel.Active
        || InGameMenu.instance is { IsOpen: true } || WindowManager.Instance.Reward != null;

    // On a narrow screen it would lie over the open menu.
    public override NoticePlace NoticePlace => InGameMenu.instance is { IsOpen: true } ? NoticePlace.Header : NoticePlace.BetweenCorners(18);

    /// <summary>The reels or cards decide, and the sign of a win stands where a notice would.</summary>
    public override bool HoldsNotices => IsWatched(shown != null && IsPlaying(shown)) || WinPopup.Node.Active;

    /// <summary>The server has refused a machine, so the next click may ask again.</summary>
    public static void CancelStartingGame() => start?.Cancel();

    /// <summary>Also called for a window that is open already, when a lost connection is back.</summary>
    public sealed override void OnActivated()
    {
        base.OnActivated();
        Release();
        shown = game ?? throw new InvalidOperationException($"No game instance on {ViewName} view");
        GameManager.attachGameByIname(shown.iname!);
        Heard.Add(shown, GameCoreCallbacks.BUYIN_RANGE, OnBuyInRange);
        foreach (var round in rounds) shown.Resume(round, PlayButton);
        ShowMachine();
        ShowMenu();
        ShortcutManager.instance?.OnEnterDown.AddAction(Play, false);
    }

    public override void OnDeactivated()
    {
        base.OnDeactivated();
        // A window on the way back is closed once more, while another one is seen.
        var isPictureDue = Node.Active && (RestingPicture is { IsRunning: true } || IsPlaying(Machine));
        Release();
        HideMenu();
        if (isPictureDue) CaptureAsLeft();
        // The round ends out of sight, and nothing else would let a jackpot or a level come again.
        if (holdsRewards) ReleaseRewards();
    }

    public void ShowMenu() => InGameMenu.instance?.Show(true, Machine, ID, false);

    public void HideMenu() => InGameMenu.instance?.HideIn(ID);

    /// <summary>Presses the button that begins a round, if the player could. A reward that lies over it is put away first.</summary>
    public void Play()
    {
        if (InGameMenu.instance is { IsOpen: true }) return;
        if (WindowManager.Instance.Reward is { } reward) reward.Hide();
        else PlayButton.PressByKey();
    }

    /// <summary>A machine that the server has closed must not stay on the screen, nor on the way back.</summary>
    public void OnDeletingGame(Message message)
    {
        var gone = ((Record)message.data!)["game"];
        if (gone == game)
        {
            WindowManager.Instance.CloseWindow(ID);
            game = null;
        }
        if (gone == shown) MachineClosed();
    }

    /// <summary>A round has begun, and its end isn't shown yet.</summary>
    protected abstract bool IsPlaying(TGame machine);

    /// <summary>The server says how much the player may bring.</summary>
    public void OnBuyInRange(Message message) => BuyIns.Look();

    /// <summary>Draws <see cref="Machine"/> as it stands, and listens to it.</summary>
    protected abstract void ShowMachine();

    /// <summary>It shows something that takes its time, and that nobody has to answer.</summary>
    protected virtual bool IsMoving => false;

    /// <summary>Shows at once where the round stands, without movement and celebration.</summary>
    protected abstract void ShowAtRest();

    /// <summary>The machine that was shown last is gone for good.</summary>
    protected virtual void MachineClosed() { }

    /// <summary>Shows the open machine of a manager, or asks for one.</summary>
    protected void Start(string manager)
    {
        if (GameManager.getGameCoreByManager(manager) is not { } open) start.Begin(manager, MethodName.ChooseGameRandom);
        else if (start.startingGame != manager && !open.quit_requested) Kind.Open(open);
    }

    protected void Send(MethodName method, params object?[] parameters) => Machine.Send(method, parameters);

    /// <summary>
    /// Whoever goes on has seen the last round: a reward that has waited for that comes now, in place of the next round.
    /// </summary>
    protected bool ShowsReward()
    {
        if (holdsRewards) ReleaseRewards();
        return JackpotPanel.instance?.ShowDue() == true || ChestPanel.instance?.ShowDue() == true;
    }

    /// <summary>A level's reward or a jackpot would give the round's end away.</summary>
    protected void HoldRewards()
    {
        holdsRewards = true;
        JackpotPanel.instance?.DisableAutoShow();
        ChestPanel.instance?.DisableAutoShow();
    }

    /// <summary>Shows the sign of a win, which then needs no other word.</summary>
    protected void TellWin(double won, float seconds)
    {
        Player.self.announced_wins += won;
        WinPopupAmountText.Text = won.WholeChips();
        WinPopup.ShowFor(seconds);
    }

    protected void ReleaseRewards()
    {
        holdsRewards = false;
        JackpotPanel.instance?.EnableAutoShowAndDisplay();
        ChestPanel.instance?.EnableAutoShowAndDisplay();
    }

    /// <summary>Takes the tile's picture after so long, but not before everything that lies over the machine has gone.</summary>
    protected void CaptureAtRest(float seconds)
    {
        Stop(RestingPicture);
        RestingPicture = Run(WaitForRest(seconds));
    }

    /// <summary>Makes this frame the picture on the machine's tile, if it has one yet and nothing lies over it.</summary>
    protected void CaptureScreenshot()
    {
        if (IsCovered || WinPopup.IsLive) return;
        if (MultiTable.Instance.IsValidGame(Machine.iname!)) MultiTable.Instance.CaptureScreenshot(Machine.iname!);
        else Log.Plain("No tile to take a picture for: " + Machine.iname);
    }

    protected override void Build()
    {
        HasCustomBackground = true;
        HeaderSettings.IsHeaderVisible = false;
        start = Node.Add(new PendingStart());
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Kind.Shown = () => game;
        Kind.Bind = other => game = (TGame)other;
        Kind.Chips = this;
        Kind.IsAlive = () => PlayButton.Interactable || IsMoving;
        Kind.Pictured = () => Pictured;
        AlertManager.GameRefused += CancelStartingGame;
        always.Add(typeof(GameManager), GameManagerCallbacks.DELETING_GAME, OnDeletingGame);
    }

    protected override void OnDestroyed()
    {
        AlertManager.GameRefused -= CancelStartingGame;
        always.Clear();
        Heard.Clear();
        start = null!;
        game = null;
    }

    private Steps WaitForRest(float seconds)
    {
        yield return Wait.Seconds(seconds);
        yield return Wait.Until(() => !WinPopup.IsLive && !IsCovered && IsLit);
        CaptureScreenshot();
    }

    // Whoever leaves during a round or right after it finds that one on the tile, not the one before.
    private void CaptureAsLeft()
    {
        if (IsCovered || !MultiTable.Instance.IsValidGame(Machine.iname!)) return;
        ShowAtRest();
        Layout.Now();
        MultiTable.Instance.GetGameEntry(Machine.iname!)!.CaptureScreenAsBackground();
    }

    private void Release()
    {
        StopAll();
        Heard.Clear();
        WinPopup.Show(false);
        ShortcutManager.instance?.OnEnterDown.RemoveAction(Play);
    }
}
