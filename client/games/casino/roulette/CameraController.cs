using client.games.casino.roulette.board;
using client.games.casino.roulette.camera;
using client.games.casino.roulette.wheel;
using client.lobby.rewards;
using core.models.casino;
using core.models.players;
using core.state;

namespace client.games.casino.roulette;

/// <summary>
/// Plays one roulette game on the table: it follows the model, tells the table's parts what to show, and
/// answers the server. Its own object carries the camera.
/// </summary>
public sealed partial class CameraController : Singleton<CameraController>
{
    private readonly Subscriptions subscriptions = new();
    private bool animateStateChange = true;

    /// <summary>Called when a move has come to its end.</summary>
    public delegate void AnimCallback();

    /// <summary>Where the camera is: above the whole table, the cloth or the wheel.</summary>
    public enum GameState { Intro, Bet, Spin }

    public enum WheelState { EU, US }

    /// <summary>Alone at the wheel, or with others.</summary>
    public enum Variant { SINGLE, MULTI }

    /// <summary>The game that is shown, or will be when the window opens.</summary>
    public static Roulette? game { get; set; }

    /// <summary>How the player comes to a table, and to chips.</summary>
    public RouletteArrival Arrival { get; set; } = null!;

    /// <summary>Makes each table's tile.</summary>
    public Func<Node> MultiTablePreview { get; } = static () => new overlay.RouletteMultitableHelper().Built();

    /// <summary>Setting it moves the camera and ends all waits. A cloth that lies open is only described again: then the player's view stays.</summary>
    public GameState state
    {
        get => Rig.State;
        set
        {
            var seconds = animateStateChange ? CameraRig.FlightSeconds : 0;
            var stays = value == GameState.Bet && state == value && !inAnimation;
            if (!stays) StopAnimations();
            WinPopup.Show(false);
            Developer.StateDropdown.SetSilently((int)value);
            SetNavButtons(value == GameState.Bet);
            if (value != GameState.Intro) HoldRewards(isBetting: value == GameState.Bet);
            HasAskedForSpin = false;
            if (!stays) Rig.FlyTo(value, seconds);
            NextSpin.Show(value == GameState.Bet);
            if (value == GameState.Bet)
            {
                Board.Open(isNew: !stays);
                NextSpin.Count(Table.state_seconds_left);
            }

            // The wheel needs the room of the chips.
            if (IsLive) Board.ShowTray(value != GameState.Spin, seconds / 2);
        }
    }

    /// <summary>Setting it stops the wheel and clears the board.</summary>
    public WheelState wheelState
    {
        get;
        set
        {
            field = value;
            EuropeanWheel.Hide();
            AmericanWheel.Hide();
            Wheel.Rest();
            Developer.WinningNumberDropdown.Options = [.. Wheel.Kind.Numbers.Select(number => new Option($"{number}"))];
            Board.wheelState = value == WheelState.US ? RouletteBet.WheelState.US : RouletteBet.WheelState.EU;
        }
    }

    public Variant variant
    {
        get;
        set
        {
            field = value;
            Banner.Bets.Show(value == Variant.MULTI);
        }
    } = Variant.MULTI;

    // For all that runs only while a game is shown.
    private static Roulette Table => game!;

    private RouletteWheel Wheel => wheelState == WheelState.US ? AmericanWheel : EuropeanWheel;

    /// <summary>Tells the register of open games how roulette is shown.</summary>
    public void SetPreview()
    {
        var kind = MultiTable.Instance.Roulette;
        kind.Tile = MultiTablePreview;
        kind.NewEntry = GetEntry;
        kind.Shown = () => game;
        kind.Bind = table => game = (Roulette)table;
        kind.Chips = Arrival;
        kind.IsAlive = () => !IsLeftOut;
    }

    public void OnActivated()
    {
        if (game == null) throw new InvalidOperationException("No game instance on roulette view");
        // While the window lay behind others, the table may have gone, and perhaps come again.
        if (GameManager.getGameCoreByIname(game.iname) is not Roulette open)
        {
            Log.Error("Game not available anymore");
            WindowManager.Instance.ThreadSafeCall(CloseWindow);
            return;
        }
        game = open;
        GameManager.attachGameByIname(game.iname!);
        RouletteChooserWindow.Offer(game.variant);
        Subscribe(game);
        ShowObjects();
        Log.Plain("min bet is: " + game.minbet);
        Board.minbet = game.minbet;
        Banner.TableName.Text = MachineKit.NameOf(game);

        animateStateChange = false;
        OnGameState(null);
        winningNumbers.Show(game.win_history.Count > 0);
        RenderState(true);
        animateStateChange = true;
        game.SkipWhatIsShown();
        // The chair was lost while the player was elsewhere; the table offers another one as soon as it tells how it stands.
        if (game is { is_known: true, self_sitting_here: false }) game.AskAnew();
    }

    public void OnDeactivated()
    {
        Log.Plain("ondeactivated on roulette");

        if (IsLive) LookAway();
        HideObjects();
        subscriptions.Clear();
    }

    /// <param name="initial">The window has just opened.</param>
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
        // After a lost connection the table is shown already.
        if (!Node.Active) Rig.Reset();
        ShowScene(true);
        SetNavButtons(false);
        WinPopup.Show(false);
        UpdateBalanceBet();
        ShowMenu();
    }

    public void HideObjects()
    {
        Log.Plain("hideobjects called");
        ShowScene(false);
        HideMenu();
    }

    /// <summary>
    /// Ends the camera's move, the countdown and the wait after the winnings, which then sends nothing.
    /// </summary>
    public void StopAnimations()
    {
        Rig.Halt();
        NextSpin.Halt();
        Stop(winningsWait);
    }

    protected override void OnSingle()
    {
        SetPreview();
        Rig.Settle();
        variant = variant;
        SetNavButtons(false);
        Node.Active = false;
        Log.Plain("3d roulette deactivated");
    }

    protected override void OnEnabled() => Log.Plain("3d roulette enabled");

    protected override void OnDisabled() => Log.Plain("3d roulette disabled");

    protected override void OnDestroyed()
    {
        subscriptions.Clear();
        if (instance == this)
        {
            game = null;
            winningNumber = -1;
        }
        base.OnDestroyed();
    }

    // The player has chips there and may not bet, although bets are open. A newcomer is let in with the next round.
    private static bool IsLeftOut => Table is { is_between_rounds: true, self_playerstate: PlayerState.NONE or PlayerState.SAT_OUT };

    private static void CloseWindow() => WindowManager.Instance.CloseWindow(WindowID.RouletteGame);

    private void LookAway()
    {
        // No later round of this table will let the level's chest come again. The
        // change of windows would close it.
        WindowManager.Instance.ThreadSafeCall(() => ChestPanel.instance?.EnableAutoShowAndDisplay());

        // The table waits for nobody who looks elsewhere, but for the answer to its question.
        if (GameManager.getGameCoreByIname(Table.iname) != Table || BuyIns.IsAskedFor(Table)) return;
        Table.SkipWhatIsShown();
        Table.is_attached = false;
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
}
