using client.games.casino.roulette.board;
using client.games.casino.roulette.overlay;
using client.games.casino.roulette.table;
using client.games.casino.roulette.wheel;

namespace client.games.casino.roulette;

// What stands in space, and what lies over it.
public sealed partial class CameraController
{
    // The table stands so far back that a camera within the bounds of the pan sees the cloth at a slant.
    private const float TableBack = 1.773f;

    public RouletteBet Board = null!;
    public Camera cam = new() { Near = 0.3f, Far = 60, KeepsWidth = true };
    public Node camParent = new("CameraParent");

    /// <summary>The poses of the three states, and the point that the camera circles during a spin.</summary>
    public Node RotatingCamera = null!, BetCamera = null!, WheelCamera = null!, bowlCenter = null!;

    /// <summary>Carries the cloth's print.</summary>
    public MeshRenderer table = null!;
    public Node[] HideShowObjects = [];

    public Node nextSpin = null!, PlayerBanner = null!;
    public Label nextSpinHeadlineText = null!, nextSpinTimerText = null!, PlayerBannerText = null!, TableName = null!;
    public NumberBoard winningNumbers = new();
    public Animator WinningNumbersPopIn = null!;
    public Node WinPopup = null!, WinPopupYouWon = null!, WinPopupWinners = null!, WinPopupWinnerList = null!;
    public Label WinPopupYouWonAmountText = null!;

    /// <summary>Usable only while bets are open.</summary>
    public Button[] NavButtons = [];
    public DeveloperOverlay Developer = null!;
    public AudioSource Audio = new(), WheelAudio = new();

    /// <summary>The table with the rig. Its meshes and pictures are made only when it is first shown.</summary>
    internal Node BuildSpace()
    {
        Board = new RouletteBet(this);
        var furniture = new Node("Table").Put(0, 0, TableBack).Show(false).Holding(
            new TableModel(),
            table = ClothPrint.NewSheet(),
            BuildWheels(),
            Board.Places);
        HideShowObjects = [furniture];

        bowlCenter = new Node("BowlCenter") { Position = WheelShape.Centre + new Vector3(0, -0.06f, TableBack) };
        RotatingCamera = Marker("RotatingCamera", new Vector3(1.4f, 0, TableBack - 2.75f), 5, 42, -14);
        BetCamera = Marker("BetCamera", new Vector3(1.92f, 0, TableBack - 2.8f), 3.62f, 63, 0);
        WheelCamera = Marker("WheelCamera", bowlCenter.Position, 2.66f, 58, SpinPath.FarSide);
        Compose(camParent.Holding(cam), Audio, WheelAudio);
        return World(furniture, bowlCenter, RotatingCamera, BetCamera, WheelCamera, this);
    }

    internal Node BuildOverlay()
    {
        NavButtons =
        [
            CasinoKit.BigIcon("icons/close", Board.CallClearBets).Named("ClearBets").Size(60, CasinoKit.Side),
            CasinoKit.BigIcon("icons/repeat", Board.Rebet).Named("Rebet").Size(60, CasinoKit.Side),
            CasinoKit.PlayButton(150, Spin).Named("SpinButton").Key("roulette", "BTN_SPIN"),
        ];
        WinningNumbersPopIn = winningNumbers.Node.Add(new Animator(Pops()));
        return Box(
            Board,
            RouletteBet.OnNight([.. NavButtons.Select(button => button.Node)]).At(Edge.BottomRight, 4, 8),
            Column(8, ZoomButton("zoomin", true), ZoomButton("zoomout", false)).At(Edge.BottomRight, 12, 118),
            Banner().At(Edge.TopLeft, 156, 14),
            nextSpin = Countdown().At(Edge.Top, 0, 14),
            winningNumbers.Loose().At(Edge.TopRight, 12, 108).Show(false),
            WinPopup = Winnings().At(Edge.Bottom, 0, 100).Show(false),
            Developer = new DeveloperOverlay(this).Show(false)).Named("RouletteOverlay");
    }

    private static Node Marker(string name, Vector3 target, float distance, float down, float heading)
    {
        var marker = new Node(name) { Euler = new Vector3(down, heading, 0) };
        marker.Position = target - marker.Forward * distance;
        return marker;
    }

    private static Image Strip(Node content, float margin)
    {
        var strip = Kit.Well(content);
        strip.Node.Add(new RowColumn { Padding = new Padding(margin, 0, margin, 0) });
        return strip.Size(0, CasinoKit.Side);
    }

    private static StateMachine Pops() => new StateMachine().State("Still")
        .State("WinningNumberPop", new Clip("pop").Scale("Bg", Curve.Smooth((0, 0.6f), (0.18f, 1.16f), (0.4f, 1))))
        .State("WinningNumberPopIn", new Clip("pop in").Scale("", Curve.Smooth((0, 0.2f), (0.2f, 1.08f), (0.4f, 1))))
        .Rule("Still", "WinningNumberPopIn", When.Integer("idx", 1))
        .Rule("Still", "WinningNumberPop", When.Integer("idx", 2));

    private Button ZoomButton(string icon, bool zoomIn)
    {
        var button = IconButton("icons/" + icon, () => OnZoomClick(zoomIn)).Named(icon).Size(64, 60);
        button.Image!.Size(30, 30);
        return button;
    }

    private Node Banner()
    {
        PlayerBanner = PlayerBannerText = Kit.Note();
        return Strip(Column(3, TableName = Kit.Title("", 27), PlayerBanner).Align(Edge.Left), 14).Named("Banner");
    }

    private Node Countdown()
    {
        nextSpinHeadlineText = Kit.Note("", 16);
        nextSpinTimerText = Kit.Amount("0:00", 46).Lowered();
        var strip = Strip(Row(14, nextSpinHeadlineText, nextSpinTimerText), 20).Named("NextSpin").In(Look.BrassEdge);
        var inside = Kit.Well().Stretch(1, 1, 1, 1).Apart();
        strip.Compose(inside);
        inside.Node.Index = 0;
        return strip;
    }

    private Node Winnings()
    {
        WinPopupYouWonAmountText = Kit.Amount("", 64).Lowered();
        WinPopupYouWon = Row(20, Kit.Title("", 46).Key("roulette", "YOU_WON").Lowered(), WinPopupYouWonAmountText).Pad(24, 0, 24, 0);
        WinPopupWinnerList = Grid(WinnersInARow, WinnerRow.Width, WinnerRow.Height, 8);
        WinPopupWinners = Column(8, Kit.Title("", 22).Key("roulette", "WINNERS"), WinPopupWinnerList).Align(Edge.Centre);
        var plate = Kit.Plate(WinPopupYouWon, WinPopupWinners).Named("WinPopup");
        plate.Node.Add(new RowColumn { Vertical = true, Gap = 2, Padding = new Padding(24, 18, 24, 22), Align = Edge.Centre });
        plate.Node.Add(new Group());
        var appear = new Clip("appear").Scale("", Curve.Smooth((0, 0.96f), (0.14f, 1))).Opacity("", Curve.Straight((0, 0), (0.14f, 1)));
        plate.Node.Add(new Animator(new StateMachine().State("Appear", appear)));
        return plate;
    }
}
