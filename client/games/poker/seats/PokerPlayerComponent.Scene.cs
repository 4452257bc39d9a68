using client.social;
using client.social.profile;

namespace client.games.poker.seats;

// How a seat is built: a face with a plate below it, hidden cards behind the face, and marks on the felt.
public partial class PokerPlayerComponent
{
    /// <summary>The width of a hand card before it is scaled; face-down cards at a seat have it.</summary>
    public const float CardWidth = 38;

    private const float PodWidth = 132, PodHeight = 98, PlateTop = 50, FaceMiddle = 48;

    // The shown cards grow to this scale, in flight as after a redraw.
    private const float ShownScale = 1.2f;

    private static readonly StateMachine turn = new StateMachine()
        .State("off", new Clip("off").Opacity("Halo", Curve.Straight((0, 0))).Opacity("Plate/Glow", Curve.Straight((0, 0))))
        .State("on", new Clip("on") { Loops = true }.Opacity("Halo", Breath()).Opacity("Plate/Glow", Breath()))
        .Rule("off", "on", When.Flag("IsOn"))
        .Rule("on", "off", When.Flag("IsOn", false));

    public Node EmptySeatState = null!, SeatedState = null!, CardsContainer = null!, ActionImage = null!, DealerImage = null!;
    public Label NameText = null!, ChipsText = null!, ActionText = null!;
    public Image GiftImage = null!;

    /// <summary>When the gift that is on its way to this seat arrives.</summary>
    public double GiftLands;

    public Node VipBadge = null!;
    public Node? KickedIcon;
    public Slider Timer = null!;

    /// <summary>Stands in the name's place while the time bank runs.</summary>
    public Label TimerText = null!;

    /// <summary>The colours of the bar: for a turn, and for the time bank.</summary>
    public Color TimerNormal = Color.Hex("#E8CA8A"), TimerPool = Color.Hex("#EB8A79");
    public Animator Highlight = null!;

    /// <summary>Shows itself while its animator's flag "IsOn" is set.</summary>
    public Speech ChatBubble = null!;
    public AvatarComponent Avatar = null!;
    public Node[] CardDisplays = [], CardDisplays4 = [];
    public Node CardsShownParent = null!;

    /// <summary>The pictures of the badges by name.</summary>
    public (string Name, Sprite? Picture)[] PlayerActionImages =
    [
        ("action_check", Assets.Picture("badges/check")), ("action_fold", Assets.Picture("badges/fold")),
        ("action_raise", Assets.Picture("badges/raise")), ("action_win", Assets.Picture("badges/win")),
    ];

    protected Node[] tablePositions2 = [], tablePositions4 = [], foldPositions = [], shownPositions2 = [], shownPositions4 = [];
    protected Group Opacity = null!;
    protected Image Winner = null!, TimeFill = null!, ActionPicture = null!;

    private readonly List<(Node Spot, Func<SeatPlace, Vector2> At)> onTheFelt = [];
    private bool lifted;

    protected virtual float NameWidth => PodWidth - 12;

    protected virtual float NameSize => 14;

    /// <summary>The upper edge of the seat's own rectangle on the canvas.</summary>
    protected virtual float TopAt(SeatPlace place) => place.Seat.Y - FaceMiddle;

    protected override void Build()
    {
        this.Size(PodWidth, PodHeight).At(Edge.Top);
        Opacity = Node.Add(new Group());
        Compose(
            DealerImage = OnTheFelt("DealerImage", place => place.Dealer),
            EmptySeatState = new Image("badges/free-seat").OnClick(() => { }).Size(86, 86).At(Edge.Top).Named("EmptySeatState"),
            SeatedState = Box(
                CardsContainer = Box(CardsBehindTheFace()),
                Avatar = new AvatarComponent().Named("Avatar").Size(62, 62).At(Edge.Top),
                Halo().Size(112, 112).At(Edge.Top, 0, -25),
                VipBadge = new Image("badges/vip") { TakesClicks = false }.Size(24, 24).At(Edge.TopLeft, 24, 24),
                GiftImage = new Image { KeepShape = true }.OnClick(() => { }).Named("GiftImage").Size(30, 34).At(Edge.TopLeft, 4, 4),
                CardsShownParent = Box(ShownPlaces()),
                BuildPlate(),
                KickedIcon = new Image { Corners = 18, TakesClicks = false }.In("#8E2333").Size(36, 36).At(Edge.TopLeft, 80, -4)
                    .Holding(new Image("icons/kick") { TakesClicks = false }.Size(22, 22).At(Edge.Centre))),
            // Over the cards that are dealt to a player who has paid a blind.
            BuildBet());
        Finish();
        ThrowPlaces();
    }

    /// <summary>A click that comes just after somebody has sat down was meant for the free seat.</summary>
    public void ShowProfile()
    {
        if (Clock.RealNow - satDown >= Glance) ProfileWindow.ShowProfileWindow(id);
    }

    /// <summary>What every seat needs once its parts are there.</summary>
    protected void Finish()
    {
        Highlight = SeatedState.Add(new Animator(turn));
        Winner.Fade(0, 0);
        TimerText = Text("", 13).Bold().Align(NameText.Align).In(TimerPool).Named("TimeBank").Show(false);
        TimerText.Rect.CopyFrom(NameText.Rect);
        NameText.Node.Parent!.Holding(TimerText);
        Avatar.OnClick(ShowProfile);
        NameText.Holding(Picture("").In(Color.Clear).Stretch().OnClick(ShowProfile));
        EmptySeatState.Active = SeatedState.Active = ActionImage.Active = DealerImage.Active = false;
    }

    private Node BuildPlate()
    {
        var plate = new Image("seat-plate") { TakesClicks = false }.Size(PodWidth, 48).At(Edge.Top, 0, PlateTop).Named("Plate");
        return plate.Holding(
            Winner = new Image("seat-winner") { TakesClicks = false }.Stretch(),
            Glow(),
            NameText = Text("", 14).Bold().Align(Edge.Centre).Stretch(6, 6, 6, 24),
            ChipsText = Text("", 20).Font(FontName.Amount).In(Look.Brass).Align(Edge.Centre).Stretch(4, 26, 4, 0),
            TimeBar(7).At(Edge.Bottom, 0, -10).Size(PodWidth - 10, 9));
    }

    /// <summary>The ring of light around the face of whoever is to act.</summary>
    protected static Image Halo() => Lit(new Image("badges/turn")).Named("Halo");

    /// <summary>The line of light around the plate of whoever is to act.</summary>
    protected static Image Glow() => Lit(new Image("seat-glow")).Named("Glow").Stretch();

    private static Image Lit(Image light)
    {
        light.TakesClicks = false;
        light.Node.Add(new Group { Alpha = 0, TakesClicks = false });
        return light;
    }

    /// <summary>The bar below a plate that runs out with the player's time.</summary>
    protected Slider TimeBar(float height)
    {
        Timer = new Slider { Interactable = false };
        Timer.Node.Add(new Image { Corners = height / 2 + 1, TakesClicks = false }.In("#061318"));
        TimeFill = new Image { Corners = height / 2, TakesClicks = false }.Named("Fill").Stretch();
        Timer.Fill = TimeFill;
        Timer.Compose(Box(TimeFill).Stretch(1, 1, 1, 1));
        return Timer.Named("Timer").Show(false);
    }

    /// <summary>The pill on the felt with the last action and its amount.</summary>
    protected Node BuildBet()
    {
        ActionImage = OnTheFelt("ActionImage", place => place.Bet);
        ActionPicture = new Image { TakesClicks = false }.Named("Image").Size(26, 26);
        ActionText = Kit.Amount("", 21).In(Look.Ivory).Lowered();
        var pill = Row(7, ActionPicture, ActionText).Pad(4, 0, 12, 0).Named("Pill").Size(0, 32).At(Edge.Centre);
        pill.Add(new Image("pill") { TakesClicks = false });
        return ActionImage.Holding(pill);
    }

    /// <summary>A point of the felt that belongs to the seat's place at the table.</summary>
    protected Node OnTheFelt(string name, Func<SeatPlace, Vector2> at, float turned = 0)
    {
        var spot = Spot(new Vector2(0.5f, 1), Vector2.Zero, turned).Named(name);
        onTheFelt.Add((spot, at));
        return spot;
    }

    /// <summary>A point without size, so that what hangs below it stands exactly on it.</summary>
    protected static Node Spot(Vector2 anchor, Vector2 away, float turned = 0, float scale = 1)
    {
        var spot = new Node("Spot");
        var rect = spot.Rect;
        (rect.AnchorMin, rect.AnchorMax, rect.SizeDelta, rect.AnchoredPosition) = (anchor, anchor, Vector2.Zero, away);
        spot.Euler = new Vector3(0, 0, turned);
        spot.Scale = new Vector3(scale, scale, 1);
        return spot;
    }

    private static Node Display(float x, float y, float turned) =>
        Spot(new Vector2(0, 1), new Vector2(x, -y), turned).Named("CardDisplay");

    private ReadOnlySpan<Node> CardsBehindTheFace()
    {
        CardDisplays = [Display(99, 28, -4), Display(112, 31, -13)];
        CardDisplays4 = [Display(97, 28, 0), Display(105, 30, -7), Display(113, 32, -14), Display(121, 34, -21)];
        return (Node[])[.. CardDisplays, .. CardDisplays4];
    }

    // Two cards side by side over the face. Four of them overlap, and each shows its index.
    private ReadOnlySpan<Node> ShownPlaces()
    {
        shownPositions2 = [Shown(43), Shown(90)];
        shownPositions4 = [Shown(25), Shown(51), Shown(77), Shown(103)];
        return (Node[])[.. shownPositions2, .. shownPositions4];

        static Node Shown(float x) => Spot(new Vector2(0, 1), new Vector2(x, -20), 0, ShownScale);
    }

    // Dealt cards land before the seat, folded ones further in, none of them quite straight.
    private void ThrowPlaces()
    {
        Vector2 Landing(SeatPlace place) => Vector2.Lerp(place.Seat, TablePlaces.Centre, 0.36f);
        tablePositions2 =
        [
            OnTheFelt("Landing", place => Landing(place) + new Vector2(-9, 0), 8),
            OnTheFelt("Landing", place => Landing(place) + new Vector2(9, 3), -11),
        ];
        tablePositions4 = Four("Landing", Landing, 13);
        foldPositions = Four("Muck", place => Vector2.Lerp(place.Seat, TablePlaces.Centre, 0.66f), 6);
        Compose([.. tablePositions2, .. tablePositions4, .. foldPositions]);
    }

    protected Node[] Four(string name, Func<SeatPlace, Vector2> around, float apart) =>
        [.. Enumerable.Range(0, 4).Select(i => OnTheFelt(name, place => around(place) + new Vector2((i - 1.5f) * apart, i % 2 * 3), 12 - 9 * i))];

    private static Curve Breath() => Curve.Smooth((0, 0.7f), (0.8f, 1), (1.6f, 0.7f));
}
