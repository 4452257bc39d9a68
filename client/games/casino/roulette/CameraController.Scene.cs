using client.games.casino.roulette.board;
using client.games.casino.roulette.camera;
using client.games.casino.roulette.overlay;
using client.games.casino.roulette.table;
using client.games.casino.roulette.wheel;
using core.models.casino;

namespace client.games.casino.roulette;

// What stands in space, and what lies over it.
public sealed partial class CameraController
{
    private const float BannerLeft = 178, WidestBanner = 251, WidestCountdown = 280;

    private readonly TableModel felt = new();

    public RouletteBet Board = null!;
    public CameraRig Rig = null!;
    public RouletteWheel EuropeanWheel = new(WheelKind.European, "EU"), AmericanWheel = new(WheelKind.American, "US");
    public Node[] HideShowObjects = [];

    public TableBanner Banner = new();
    public SpinCountdown NextSpin = new();
    public NumberBoard winningNumbers = new();
    public Animator WinningNumbersPopIn = null!;
    public WinnersPlate WinPopup = new();

    /// <summary>Usable only while bets are open.</summary>
    public Button[] NavButtons = [];
    public DeveloperOverlay Developer = null!;
    public AudioSource Audio = new();

    /// <summary>
    /// The table with the rig. Its meshes and pictures are made only when it is first shown.
    /// </summary>
    internal Node BuildSpace()
    {
        Board = new RouletteBet(this);
        var wheels = new Node("Wheels") { Position = WheelShape.Centre, Scale = new Vector3(WheelShape.Radius) };
        var furniture = new Node("Table").Put(0, 0, CameraRig.TableBack).Show(false).Holding(
            felt,
            Board.Cloth,
            wheels.Holding(EuropeanWheel, AmericanWheel),
            Board.Places);
        HideShowObjects = [furniture];
        Rig = Node.Add(new CameraRig(() => Board.IsUnderPointer));
        Compose(Audio);
        return World(furniture, Rig.bowlCenter, Rig.RotatingCamera, Rig.BetCamera, Rig.WheelCamera, this);
    }

    /// <summary>Makes the table and its wheel one by one while the player still looks elsewhere: both at once would hold a frame up.</summary>
    internal Steps Furnish(RouletteVariant variant)
    {
        yield return Wait.Frame;
        felt.Make();
        yield return Wait.Frame;
        (variant == RouletteVariant.EU ? EuropeanWheel : AmericanWheel).Make();
    }

    internal Node BuildOverlay()
    {
        NavButtons =
        [
            AllBets("BTN_CLEAR", Board.CallClearBets).Named("ClearBets"),
            AllBets("BTN_REPEAT", Board.Rebet).Named("Rebet"),
            CasinoKit.PlayButton(140, Spin).Named("SpinButton").Key("roulette", "BTN_SPIN"),
        ];
        WinningNumbersPopIn = winningNumbers.Node.Add(new Animator(Pops()));
        return Box(
            Board,
            RouletteBet.OnNight([.. NavButtons.Select(button => button.Node)]).At(Edge.BottomRight, 4, 8),
            Column(8, ZoomButton("zoomin", true), ZoomButton("zoomout", false)).At(Edge.BottomRight, 12, 118),
            Banner.At(Edge.TopLeft, BannerLeft, 14),
            NextSpin,
            winningNumbers.Loose().At(Edge.TopRight, 12, 108).Show(false),
            WinPopup.Loose().At(Edge.Bottom, 0, 100).Show(false),
            Developer = new DeveloperOverlay(this).Show(false)).Named("RouletteOverlay");
    }

    /// <summary>In the middle, unless the banner needs the room.</summary>
    internal void PlaceCountdown() =>
        NextSpin.At(Edge.Top, MathF.Max(0, BannerLeft + WidestBanner + WidestCountdown / 2 - Screen.Units.X / 2), 14);

    private static StateMachine Pops() => new StateMachine().State("Still")
        .State("WinningNumberPop", new Clip("pop").Scale("Bg", Curve.Smooth((0, 0.6f), (0.18f, 1.16f), (0.4f, 1))))
        .State("WinningNumberPopIn", new Clip("pop in").Scale("", Curve.Smooth((0, 0.2f), (0.2f, 1.08f), (0.4f, 1))))
        .Rule("Still", "WinningNumberPopIn", When.Integer("idx", 1))
        .Rule("Still", "WinningNumberPop", When.Integer("idx", 2));

    // As narrow as two lines allow: on a canvas of 4:3 the chips end beside it.
    private static Button AllBets(string key, Action click)
    {
        var button = CasinoKit.BigButton(82, click).Key("roulette", key);
        button.Text!.Size = 15;
        return button;
    }

    private Button ZoomButton(string icon, bool zoomIn)
    {
        var button = IconButton("icons/" + icon, () => OnZoomClick(zoomIn)).Named(icon).Size(64, 60);
        button.Image!.Size(30, 30);
        return button;
    }
}
