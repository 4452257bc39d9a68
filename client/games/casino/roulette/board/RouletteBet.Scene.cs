/*
 * Builds what the player sees and taps when betting. The places are nodes with flat colliders,
 * made from ClothLayout as the object is constructed, and Places gathers them for the table. Build
 * makes what lies over the screen: the click area, the hover light, the tray, the figures and the
 * refusal note. Taps on the click area go to OnBetClick, and the tray's buttons report to
 * SetBetValueIdx.
 */
using core.models.casino;

namespace client.games.casino.roulette.board;

// The places on the table, and the tray below it.
public sealed partial class RouletteBet
{
    /// <summary>
    /// Both cloths have keys such as z000 and z1_1; the suffix keeps the names of their nodes
    /// apart.
    /// </summary>
    private const string American = "_US";
    private const string BetClickSound = "sounds/tick", AddBetSound = "sounds/bet", CantBetSound = "sounds/refuse";
    private const string ClearBetSound = "sounds/fold", ClearBetsSound = "sounds/chips";
    private const float CaptionSize = 27, CaptionRoom = 44;

    private readonly AudioSource audio = new();
    private readonly ClothPrint europeanPrint = new(RouletteVariant.EU), americanPrint = new(RouletteVariant.US);
    private Group refusal = null!;

    /// <summary>The places that both cloths have, and those of each.</summary>
    public Node BetPlaces = Lay("BetPlaces", ClothLayout.Shared, ""),
        EUBetPlaces = Lay("EUBetPlaces", ClothLayout.Own(RouletteVariant.EU), ""),
        USBetPlaces = Lay("USBetPlaces", ClothLayout.Own(RouletteVariant.US), American);

    /// <summary>Carries the print of the cloth that is laid.</summary>
    public MeshRenderer Cloth = ClothPrint.NewSheet();

    /// <summary>The eraser, then the chips from the smallest on.</summary>
    public ChipButton[] BetButtons = [];
    /// <summary>
    /// One for each chip and none for the eraser, so label i lies on button i + 1.
    /// </summary>
    public Label[] BetLabels = [];
    public Counter BalanceText = new(), BetText = new();
    public Label maxBetText = null!;
    public Button BetClickAreaButton = null!;

    /// <summary>The buttons with their dark ground.</summary>
    public Group Tray = new();

    /// <summary>Belongs on the table; the rest of the board lies over the screen.</summary>
    public Node Places => field ??= new Node("Places").Holding(BetPlaces, EUBetPlaces, USBetPlaces);

    /// <summary>A row on a piece of the tray's ground, which stays when the tray makes room for the wheel.</summary>
    public static Node OnNight(params ReadOnlySpan<Node> children)
    {
        var row = Row(8, children).Pad(8);
        row.Add(new Image { Color = Look.Night900, Corners = 14 });
        return row;
    }

    protected override void Build()
    {
        // Made before the buttons, since each chip's picture takes its label in.
        BetLabels = [.. ChipSet.Faces.Select(_ => Text("", CaptionSize).Font(FontName.Amount, bold: true).In(Look.Paper))];
        var eraser = Kit.Well(Picture("icons/eraser").In(Look.Ivory).Size(34, 34)).In(Look.Night600);
        eraser.Corners = ChipButton.Side / 2;
        BetButtons = [Choice(eraser, Eraser), .. ChipSet.Faces.Select((face, i) => Choice(Picture(face, BetLabels[i]), i))];
        BetClickAreaButton = Picture("").In(Color.Clear).Named("BetClickArea").Stretch().Node.Add(new Button { IsQuiet = true });
        BetClickAreaButton.Clicked.Add(OnBetClick);
        // Notes where a press begins, before the click that follows on release. Null marks a press
        // that began while taps weren't taken.
        BetClickAreaButton.Node.Add(new PointerTriggers()).Add(PointerKind.Press, e => pressedAt = TakesTaps ? e.Point : null);

        var ground = new Image(Ground()) { TakesClicks = false }.Stretch();
        ground.Rect.SetInset(Edge.Bottom, 0, 124);
        Box(ground, Row(10, [.. BetButtons.Select(button => button.Node)]).At(Edge.Bottom, -36, 15)).Named("Tray").Add(Tray);

        var note = Kit.Well(maxBetText = Kit.Strong()).Named("Refusal");
        note.Node.Add(new RowColumn { Padding = new Padding(22, 12, 22, 12) });
        // The note lies over the cloth and must let taps through to it.
        refusal = note.Node.Add(new Group { TakesClicks = false });
        // Later entries lie over earlier ones. The click area covers the whole board and so comes
        // first; further on it would take the taps meant for the tray.
        Compose(
            BetClickAreaButton,
            new HoverLight(this, controller.cam).Stretch(),
            Tray,
            OnNight(Figure("BALANCE", BalanceText, Look.Brass), Figure("MY_BETS", BetText, Look.Ivory)).Pad(14, 16, 4, 8).At(Edge.BottomLeft, 8, 8),
            note.At(Edge.Bottom, 0, 184).Show(false),
            audio);
    }

    /// <summary>
    /// Static because field initialisers call it, and those can't use the instance.
    /// </summary>
    private static Node Lay(string name, IEnumerable<BetSpot> spots, string suffix) =>
        new Node(name).Holding([.. spots.Select(spot => NewPlace(spot, suffix))]);

    private static Node NewPlace(BetSpot spot, string suffix)
    {
        // Chips of neighbouring places overlap, and would flicker at the very same height.
        var column = (int)MathF.Round(spot.Chips.X / 0.1f);
        var row = (int)MathF.Round(-spot.Chips.Y / 0.05875f);
        // Columns count half widths of a number, rows quarter depths. With x above and z below
        // zero on the cloth, both remainders are positive, so the lift is 0 to 7 steps of 0.0002,
        // at most 0.0014.
        var lift = (column % 2 * 4 + row % 4) * 0.0002f;

        var place = new Node(spot.Position + suffix) { Position = new Vector3(spot.Chips.X, lift, spot.Chips.Y) };
        var size = spot.To - spot.From;
        // Chips needn't stand in the middle of their tap area. For the single zero they stand at x
        // 0.858, while the area runs from 0.75 to 0.916 with its middle at 0.833, so the collider
        // is shifted by -0.025.
        var middle = (spot.From + spot.To) / 2 - spot.Chips;
        // Taking the lift off again keeps the colliders level with the table, whatever the height
        // of the chips.
        place.Add(new BoxCollider(new Vector3(size.X, 0.0001f, size.Y), new Vector3(middle.X, -lift, middle.Y)));
        return place;
    }

    /// <summary>
    /// Fades in from clear at the top to full colour at 24% of the height. It is the same all the
    /// way across, so a strip 8 wide can be stretched to any width.
    /// </summary>
    private static Sprite Ground() => Assets.Draw("roulette/tray", """
        <svg xmlns="http://www.w3.org/2000/svg" width="8" height="116"><linearGradient id="g" x2="0" y2="1">
        <stop stop-color="#0A1C23" stop-opacity="0"/><stop offset=".24" stop-color="#0A1C23" stop-opacity="1"/></linearGradient>
        <rect width="8" height="116" fill="url(#g)"/></svg>
        """);

    private static Node Figure(string key, Counter counter, Color color)
    {
        counter.Text.Color = color;
        return Column(0, Kit.Note().Key("roulette", key), counter).Align(Edge.Left);
    }

    /// <summary>
    /// Chips are numbered from 0 without regard to the eraser, so this index isn't the button's
    /// place in BetButtons.
    /// </summary>
    private ChipButton Choice(Image face, int index) =>
        new ChipButton(face).Named(index == Eraser ? "Eraser" : $"Chip{index}").OnClick(() => SetBetValueIdx(index));
}
