using client.games.casino.roulette.board;
using client.lobby.rewards;
using core.models;
using core.models.casino;
using core.state;

namespace client.games.casino.roulette;

/// <summary>
/// Plays one roulette game on the table: it follows the model, leads the camera between the cloth and the wheel, and answers
/// the server. Its own object is the root of the camera's rig.
/// </summary>
public sealed partial class CameraController : Singleton<CameraController>
{
    private const float BannerSeconds = 1;

    private readonly Subscriptions subscriptions = new();
    private Routine? bannerCount;
    private int _numPlayers;
    private double _totalBet;

    /// <summary>Where the camera is: above the whole table, the cloth or the wheel.</summary>
    public enum GameState { Intro, Bet, Spin }

    public enum WheelState { EU, US }

    /// <summary>Alone at the wheel, or with others.</summary>
    public enum Variant { SINGLE, MULTI }

    /// <summary>The game that is shown, or will be when the window opens.</summary>
    public static Roulette? game { get; set; }

    /// <summary>How many have bet in this round.</summary>
    public int NumPlayers
    {
        get => _numPlayers;
        set
        {
            _numPlayers = value;
            WriteBanner(_totalBet);
        }
    }

    /// <summary>What all players have bet together. The banner counts up to it.</summary>
    public double TotalBet
    {
        get => _totalBet;
        set
        {
            if (IsLive && value != _totalBet)
            {
                Stop(bannerCount);
                bannerCount = Run(CountBanner(_totalBet, value));
            }
            _totalBet = value;
        }
    }

    // For all that runs only while a game is shown.
    private static Roulette Table => game!;

    public void OnActivated()
    {
        if (game == null) throw new InvalidOperationException("No game instance on roulette view");
        if (GameManager.getGameIndex(game.iname!) < 0)
        {
            Log.Error("Game not available anymore");
            WindowManager.Instance.ThreadSafeCall(CloseWindow);
            return;
        }
        GameManager.attachGameByIname(game.iname!);
        Subscribe(game);
        ShowObjects();
        Log.Plain("min bet is: " + game.minbet);
        Board.minbet = game.minbet;
        TableName.Text = NameOf(game);
        variant = variant;
        WriteBanner(_totalBet);

        animateStateChange = false;
        OnGameState(null);
        winningNumbers.Show(game.win_history.Count > 0);
        RenderState(true);
        animateStateChange = true;
        game.SkipWhatIsShown();
    }

    public void OnDeactivated()
    {
        Log.Plain("ondeactivated on roulette");

        // No later round of this table will let the level's chest come again.
        if (IsLive) ChestPanel.instance?.EnableAutoShow();
        HideObjects();
        subscriptions.Clear();
    }

    /// <param name="initial">The window has just opened, so it may have missed the question for chips.</param>
    public void RenderState(bool initial)
    {
        Log.Plain($"renderstate: {Table.view_state} initial: {initial}");
        Board.SetBetValueIdx(Table.bet_value_idx);
        state = Table.view_state switch
        {
            RouletteClientState.VIEW_STATE_BET => GameState.Bet,
            RouletteClientState.VIEW_STATE_SPIN or RouletteClientState.VIEW_STATE_WINNINGS => GameState.Spin,
            _ => GameState.Intro,
        };
        if (initial && NeedsChips(Table) && !Table.buyin_sending && declinedIn != Clock.Frame) AskForChips(Table);
    }

    public void UpdateBalanceBet()
    {
        var own = double.IsNaN(Table.self_chips) ? 0 : Table.self_chips;
        Board.balance = Math.Max(own - Table.self_total_bet, 0);
        Board.totalBet = Table.self_total_bet;
        OnTotalBetChange(null);
    }

    public void ShowObjects()
    {
        Log.Plain("showobjects called");
        ShowScene(true);
        _state = GameState.Intro;
        StopAnimations();
        PlaceRig(RotatingCamera);
        zoom = zoomTarget = 0;
        cam.Node.Position = camParent.Position = Vector3.Zero;
        SetNavButtons(false);
        WinPopup.Active = false;
        UpdateBalanceBet();
        ShowMenu();
    }

    public void HideObjects()
    {
        Log.Plain("hideobjects called");
        ShowScene(false);
        HideMenu();
    }

    public void ShowMenu() => InGameMenu.Instance.Show(true, game, WindowID.RouletteGame, false);

    public void HideMenu() => InGameMenu.instance?.HideIn(WindowID.RouletteGame);

    /// <summary>Ends the camera's move, the countdown and the wait after the winnings, which then sends nothing.</summary>
    public void StopAnimations()
    {
        foreach (var anim in anims) Stop(anim);
        Stop(nextSpinAnim);
        inAnimation = isCameraMoving = false;
    }

    protected override void OnSingle()
    {
        SetPreview();
        PlaceRig(RotatingCamera);
        WheelCamera.LookAt(bowlCenter.WorldPosition);
        BetCamera.WorldPosition = Clamped(BetCamera.WorldPosition, 0);
        SetNavButtons(false);
        AlertManager.GameRefused += CancelStartingGame;
        Node.Active = false;
        Log.Plain("3d roulette deactivated");
    }

    protected override void OnEnabled() => Log.Plain("3d roulette enabled");

    protected override void OnDisabled() => Log.Plain("3d roulette disabled");

    protected override void OnDestroyed()
    {
        AlertManager.GameRefused -= CancelStartingGame;
        subscriptions.Clear();
        if (instance == this) game = null;
        base.OnDestroyed();
    }

    private static string NameOf(Roulette table) => Localized.Get("gamemanagers", table.localized_name_key ?? "");

    private static void CloseWindow() => WindowManager.Instance.CloseWindow(WindowID.RouletteGame);

    private void Subscribe(Roulette table)
    {
        // After a lost connection the window is activated again without having been left.
        subscriptions.Clear();
        subscriptions.Add(table, GameCoreCallbacks.BUYIN_RANGE, OnBuyInRange);
        subscriptions.Add(table, GameCoreCallbacks.GAME_STATE, OnGameState);
        subscriptions.Add(table, GameCoreCallbacks.NEW_ROUND, OnNewRound);
        subscriptions.Add(table, GameCoreCallbacks.UPDATE_CHIPS, OnUpdateChips);
        subscriptions.Add(table, GameCoreCallbacks.UPDATE_SELF_CHIPS, OnUpdateSelfChips);
        subscriptions.Add(table, RouletteCallbacks.VIEW_STATE_CHANGE, OnViewStateChange);
        subscriptions.Add(table, RouletteCallbacks.TOTAL_BET_CHANGE, OnTotalBetChange);
        subscriptions.Add(table, RouletteCallbacks.SELF_BETS_CHANGE, OnSelfBetsChange);
        subscriptions.Add(table, RouletteCallbacks.WINNER_NUMBER, OnWinnerNumber);
        subscriptions.Add(table, RouletteCallbacks.WINNINGS, OnWinnings);
        subscriptions.Add(table, RouletteCallbacks.TOUR_RANK_CHANGE, OnTourRank);
        subscriptions.Add(table, RouletteCallbacks.STATE_SECONDS, OnStateSeconds);
        subscriptions.Add(table, RouletteCallbacks.BET_ACCEPTED, OnBetAccepted);
        subscriptions.Add(table, RouletteCallbacks.BET_REJECTED, OnBetRejected);
        subscriptions.Add(table, RouletteCallbacks.CLEAR_BETS_REJECTED, OnClearBetsRejected);
        subscriptions.Add(table, RouletteCallbacks.REBET_REJECTED, OnRebetRejected);
        subscriptions.Add(typeof(GameManager), GameManagerCallbacks.GAME_LEVEL_CHANGE, OnGameLevelChange);
        subscriptions.Add(typeof(GameManager), GameManagerCallbacks.DELETE_GAME, OnDeleteGame);
    }

    private void ShowScene(bool on)
    {
        Node.Parent!.Active = Node.Active = on;
        foreach (var part in HideShowObjects) part.Active = on;
    }

    private void SetNavButtons(bool usable)
    {
        foreach (var button in NavButtons)
        {
            button.Interactable = usable;
            button.Node.Get<Image>()!.Fade(usable ? 1 : RouletteBet.Dimmed, 0);
        }
    }

    private void WriteBanner(double total) => PlayerBannerText.Text =
        $"{Localized.Get("roulette", "PLAYERS")}: {NumPlayers}, {Localized.Get("roulette", "TOTAL_BETS")}: {total.MoneyFormat(false, false, true)}";

    private Steps CountBanner(double from, double to)
    {
        Log.Plain($"animating from {from} to {to}");
        for (var start = Clock.Now; Clock.Now - start < BannerSeconds;)
        {
            WriteBanner(double.Lerp(from, to, QuintEaseInOut((float)(Clock.Now - start) / BannerSeconds)));
            yield return Wait.Frame;
        }
        WriteBanner(to);
    }
}
