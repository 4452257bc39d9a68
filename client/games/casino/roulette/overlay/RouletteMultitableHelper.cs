using core.models.casino;
using core.runtime.utils;

namespace client.games.casino.roulette.overlay;

/// <summary>
/// Draws one roulette table as a tile: the cloth or the wheel, the time to bet, and the last numbers.
/// </summary>
public sealed class RouletteMultitableHelper : Component
{
    private const int EarlierNumbers = 6;

    // By the variant. They are drawn when a tile first shows them.
    private static readonly Sprite[] SpinBlurBg = [.. Enum.GetValues<RouletteVariant>().Select(FlatPictures.SpinTile)];
    private static readonly Sprite[] BetBlurBg = [.. Enum.GetValues<RouletteVariant>().Select(FlatPictures.BetTile)];

    private Routine? timerCo;

    public Image Background = null!;

    /// <summary>The time left, as a line along the lower edge.</summary>
    public Image Timer = null!;
    public Label Title = null!;
    public NumberBoard WinHistory = null!;

    /// <summary>
    /// Its flag "IsActive" lets the tile glow: the player has bet in the last round, and not yet in this
    /// one.
    /// </summary>
    public Animator Pulse = null!;

    public void SetTitle(string title)
    {
        Log.Plain("roulette settitle: " + title);
        Title.Text = title;
    }

    public void RenderState(Roulette game)
    {
        Log.Plain("rendering roulette preview state: " + game.state);
        Stop(timerCo);
        var betting = game.state == RouletteServerState.STATE_BET;
        var nothingBet = FloatUtils.toFixed(game.self_total_bet, 2) == FloatUtils.toFixed(0, 2);
        Pulse.Set("IsActive", betting && game.self_sitting_here && game.prev_bet_total > 0 && nothingBet);
        Background.Sprite = (betting ? BetBlurBg : SpinBlurBg)[(int)game.variant];
        Timer.Node.Parent!.Active = betting;
        if (betting) Log.Plain($"starting timer with: {game.state_seconds} / {game.state_seconds_left}");
        if (betting && IsLive) timerCo = Run(AnimateTimer(game.state_seconds, game.state_seconds_left));
        RefreshWinHistory(game);
    }

    public Steps AnimateTimer(double total, double duration)
    {
        for (var end = Clock.Now + duration; Clock.Now < end;)
        {
            Timer.Fill = (float)((end - Clock.Now) / total);
            yield return Wait.Frame;
        }
        Timer.Node.Parent!.Active = false;
    }

    public void RefreshWinHistory(Roulette game)
    {
        WinHistory.Show(game.winner_num != -1 && game.win_history.Count > 0);
        Log.Plain("the winning number is: " + game.winner_num);
        WinHistory.Put(game.winner_num, game.win_history, EarlierNumbers);
    }

    protected override void Build()
    {
        this.Stretch();
        Node.Add(new Button());
        var time = Picture("", Timer = Picture("").In(Look.Brass).Stretch()).In(Look.Night950).Named("Time").Stretch(8, 0, 8, 0).Show(false);
        time.Rect.SetInset(Edge.Bottom, 0, 8);
        Compose(
            new TileGlow().Named("Glow").Show(false),
            Background = new Image { Corners = 14, Covers = true }.Stretch(),
            Title = Kit.Title("", 27).At(Edge.TopLeft, 18, 12),
            CasinoKit.TileCloseButton(),
            WinHistory = new NumberBoard().Loose().At(Edge.TopRight, 8, 58).Show(false),
            time);
        Pulse = Node.Add(new Animator(new StateMachine()
            .State("Rest", new Clip("rest").Show("Glow", Curve.Straight((0, 0))))
            .State("Active", new Clip("active").Show("Glow", Curve.Straight((0, 1))))
            .Rule("Rest", "Active", When.Flag("IsActive"))
            .Rule("Active", "Rest", When.Flag("IsActive", false))));
    }
}
