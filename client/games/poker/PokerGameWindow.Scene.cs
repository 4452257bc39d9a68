using client.games.poker.actions;
using client.games.poker.board;
using client.games.poker.overlays;
using client.games.poker.seats;
using client.games.poker.tile;
using core.models.poker;

namespace client.games.poker;

// How the table is built, from the felt upwards.
public sealed partial class PokerGameWindow
{
    // The table is drawn for 16:9; at 4:3 it has this part of that size.
    private const float Narrow = 1 / WideStretch, DrawnWidth = 1640, DrawnHeight = 960;

    private static readonly StateMachine manners = new StateMachine()
        .State("silent", new Clip("silent").Opacity("", Curve.Straight((0, 0))))
        .State("speaking", new Clip("speaking").Opacity("", Curve.Smooth((0, 0), (0.14f, 1))).Scale("", Curve.Smooth((0, 0.96f), (0.14f, 1))))
        .State("leaving", new Clip("leaving").Opacity("", Curve.Smooth((0, 1), (0.14f, 0))))
        .Rule("silent", "speaking", When.Flag("IsOn"))
        .Rule("leaving", "speaking", When.Flag("IsOn"))
        .Rule("speaking", "leaving", When.Flag("IsOn", false))
        .Rule("leaving", "silent", When.Ended);

    private static readonly StateMachine landing = new StateMachine()
        .State("still")
        .State("landed", new Clip("landed").Scale("", Curve.Smooth((0, 1), (0.12f, 1.14f), (0.3f, 1))))
        .RuleFromAny("landed", When.Trigger("PlayEffect"));

    public Image ScaleableBackground = null!;
    public PokerControlPanelComponent ControlPanel = null!;

    /// <summary>What only a seated player needs.</summary>
    public Node MyPlayerPanel = null!;

    /// <summary>Two layers over the table, seen only while it is the current window.</summary>
    public Node OverlayPanel = null!, Canvas2 = null!;
    public Speech[] ChatBubbles = [];
    public PokerCardHandler CardHandler = null!;

    /// <summary>Chat and log beside the table. It is kept hidden: the player reads both in windows of their own.</summary>
    public PokerSidebar Sidebar = null!;

    /// <summary>The seats in the order of the screen, clockwise from the top.</summary>
    public PokerPlayerComponent[] Players = [];

    /// <summary>The two looks of the seat in the middle below.</summary>
    public OwnSeat Player5Me = null!;
    public PokerPlayerComponent Player5Other = null!;

    public Node Pot = null!, WinningHand = null!, DealerButton = null!;
    public Label PotText = null!, WinningHandText = null!, TableLabel = null!, RoundLabel = null!;

    /// <summary>Tells whoever only watches how to join in. It stands where the own seat will be.</summary>
    public Label SeatHint = null!;

    /// <summary>Copied for each card, for the chips on their way, and for a gift.</summary>
    public PlayingCard CardPrefab = null!;
    public Node WinningsPrefab = null!, BetPrefab = null!, GiftAnimPrefab = null!;
    /// <summary>Copied for each table's tile in the overview of all games.</summary>
    public Node MultiTablePreview = null!;

    public TournamentOverlay Tournament = null!;
    public GiftDetails GiftDetailPanel = null!;
    public KickPanel KickPanel = null!;
    public KickMark KickMark = null!;

    public AudioSource Audio = null!;
    public Sound? DealSound, CheckSound, RaiseSound, MyTurnSound, FoldSound, ChipsSound;

    private Label BestHandText => Player5Me.BestHandText;
    private Node BestHand => BestHandText.Node;
    private Node TableCardsContainer3D => CardHandler.cardContainer;
    private Node[] TableCardPositions => CardHandler.tableCardPositions;

    private IEnumerable<PokerPlayerComponent> AllSeats =>
        [.. Players.Where(seat => seat != Player5Me && seat != Player5Other), Player5Me, Player5Other];

    protected override void Build()
    {
        (ID, HasCustomBackground, HeaderSettings.IsHeaderVisible) = (WindowID.PokerGame, true, false);
        Audio = Node.Add(new AudioSource());
        Compose(
            ScaleableBackground = new Image("table").Named("Felt").Size(DrawnWidth * Narrow, DrawnHeight * Narrow).At(Edge.Centre),
            new FloorBeyond().Stretch(),
            BuildBoard().OnStage(),
            Box(
                Pot = Pill("Pot", 196, new Image("chips/pot") { TakesClicks = false }.Size(28, 22), Kit.Note().Key("game", "POT"),
                    PotText = Kit.Amount().In(Look.Ivory).Lowered()).Pad(8, 0, 18, 0),
                WinningHand = Pill("WinningHand", 196, WinningHandText = Kit.Title("", 27).In(Look.BrassLight)).Pad(22, 0, 22, 0)).OnStage(),
            Box(BuildSeats()).Named("Seats").OnStage(),
            BuildMoving().OnStage(),
            Column(4, TableLabel = Kit.Title("", 22).AtMost(260), RoundLabel = Kit.Note()).Align(Edge.TopLeft)
                .Named("TableLabel").Size(300, 50).At(Edge.TopLeft, 78, 15),
            Box(BuildSpeech()).Named("Speech").OnStage(),
            Box(SeatHint = Kit.Line("", 18).In(Look.Mist).Key("game", "TAKE_SEAT").At(Edge.Top, 0, 630).Show(false)).OnStage(),
            MyPlayerPanel = Box(ControlPanel = new PokerControlPanelComponent { Window = this }).Named("MyPlayerPanel"),
            Sidebar = new PokerSidebar().Show(false),
            OverlayPanel = Box(
                Tournament = new TournamentOverlay().Built(),
                KickMark = new KickMark().Built(),
                KickPanel = new KickPanel(this).Built()).Named("OverlayPanel"),
            Canvas2 = Box(GiftDetailPanel = new GiftDetails().Built()).Named("Canvas2"));
        ScaleableBackground.Node.Add(new TableBackdrop());
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        (DealSound, CheckSound, RaiseSound, MyTurnSound) = (Sound("deal"), Sound("check"), Sound("bet"), Sound("turn"));
        (FoldSound, ChipsSound) = (Sound("fold"), Sound("chips"));
        CardHandler.dealSound = DealSound;
        OverlayPanel.Active = Canvas2.Active = Pot.Active = WinningHand.Active = DealerButton.Active = MyPlayerPanel.Active = false;
        for (var i = 0; i < Players.Length; i++) WireSeat(i);
        Player5Me.ChatBubble = ChatBubbles[TablePlaces.Own];
        OfferTile();
    }

    private static Sound? Sound(string name) => Assets.Sound("sounds/" + name);

    private Node BuildBoard()
    {
        var places = new Node[5];
        var outlines = new Node[5];
        for (var i = 0; i < places.Length; i++)
        {
            var x = TablePlaces.BoardLeft + TablePlaces.BoardCard / 2 + TablePlaces.BoardStep * i;
            outlines[i] = new Image("badges/card-place") { TakesClicks = false }.Size(TablePlaces.BoardCard, 109)
                .At(Edge.Top, x, TablePlaces.BoardTop);
            places[i] = new Node("CardPosition");
            var rect = places[i].Rect;
            (rect.AnchorMin, rect.AnchorMax, rect.SizeDelta) = (new Vector2(0.5f, 1), new Vector2(0.5f, 1), Vector2.Zero);
            rect.AnchoredPosition = new Vector2(x, -TablePlaces.BoardTop - 54.5f);
        }
        CardHandler = new PokerCardHandler { tableCardPositions = places, audioSource = Audio };
        CardHandler.Compose(
            Box([.. outlines, .. places]).Named("Places"),
            CardHandler.cardContainer = Box().Named("Cards"),
            // A card on the board is larger than this by a fifth.
            CardHandler.cardPrefab = HiddenCard("Card", 65));
        return CardHandler;
    }

    private Node[] BuildSeats()
    {
        Players = [.. Enumerable.Range(0, SeatCount).Select(_ => new PokerPlayerComponent())];
        Player5Other = Players[TablePlaces.Own];
        Player5Me = new OwnSeat();
        return [.. Players.Select(seat => seat.Node), Player5Me.Show(false)];
    }

    // What moves over the table, and the templates of it.
    private Node BuildMoving() => Box(
        DealerButton = new Image("badges/dealer") { TakesClicks = false }.Named("DealerButton").Size(32, 32).At(Edge.Centre),
        CardPrefab = HiddenCard("HandCard", PokerPlayerComponent.CardWidth),
        BetPrefab = new Image("chips/pot") { TakesClicks = false }.Named("Bet").Size(34, 27).At(Edge.Centre).Show(false),
        WinningsPrefab = Pill("Winnings", 0, new Image("chips/pot") { TakesClicks = false }.Size(28, 22), Kit.Amount().In(Look.Ivory))
            .Pad(8, 0, 18, 0).At(Edge.Centre),
        GiftAnimPrefab = new Image { TakesClicks = false, KeepShape = true }.Named("FlyingGift").Size(44, 50).At(Edge.Centre).Show(false))
            .Named("Moving");

    private static PlayingCard HiddenCard(string name, float width)
    {
        var card = Kit.Card(width: width).Named(name).At(Edge.Centre).Show(false);
        card.TakesClicks = false;
        return card;
    }

    private static Node Pill(string name, float top, params ReadOnlySpan<Node> parts)
    {
        var pill = Row(9, parts).Named(name).Size(0, 38).At(Edge.Top, 0, top).Show(false);
        pill.Add(new Image("pill-brass") { TakesClicks = false });
        if (name == "Winnings") pill.Add(new Animator(landing));
        return pill;
    }

    private Node[] BuildSpeech()
    {
        ChatBubbles = [.. Enumerable.Range(0, SeatCount).Select(_ => new Speech().Built())];
        for (var i = 0; i < ChatBubbles.Length; i++)
        {
            var rect = ChatBubbles[i].Rect;
            (rect.AnchorMin, rect.AnchorMax, rect.FitWidth, rect.FitHeight) = (new Vector2(0.5f, 1), new Vector2(0.5f, 1), true, true);
            ChatBubbles[i].Tail.At(Edge.BottomLeft, -9, -9);
            ChatBubbles[i].Node.Add(new Group { Alpha = 0, TakesClicks = false });
            ChatBubbles[i].Node.Add(new Animator(manners));
        }
        return [.. ChatBubbles.Select(bubble => bubble.Node)];
    }

    private void WireSeat(int i)
    {
        var seat = Players[i];
        seat.ChatBubble = ChatBubbles[i];
        seat.EmptySeatState.Get<Button>()!.Clicked.Add(() => ChooseChair(i));
        seat.GiftImage.Node.Get<Button>()!.Clicked.Add(() =>
        {
            if (seat.PlayerObject?.gift is { } gift) GiftDetailPanel.Open(gift);
        });
    }

    // The overview of all games copies this tile for each table.
    private void OfferTile()
    {
        if (MultiTable.instance is not { } tables) return;
        tables.Poker.Tile = MultiTablePreview = new PokerMultitableHelper().Built();
        tables.Poker.NewEntry = (table, tile) => new PokerGamePreview((TexasHoldem)table, tile);
        tables.Poker.Shown = () => bound;
        tables.Poker.Bind = table => game = (TexasHoldem)table;
    }
}
