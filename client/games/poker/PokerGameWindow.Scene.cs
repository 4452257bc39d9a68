using client.games.poker.actions;
using client.games.poker.board;
using client.games.poker.motion;
using client.games.poker.overlays;
using client.games.poker.seats;
using client.games.poker.tile;
using core.models.poker;
using core.state;

namespace client.games.poker;

// How the table is built, from the felt upwards.
public sealed partial class PokerGameWindow
{
    // The table is drawn for 16:9; at 4:3 it has this part of that size.
    private const float Narrow = 1 / WideStretch, DrawnWidth = 1640, DrawnHeight = 960;

    // The table's name stands between the buttons in the corners.
    private const float NameLeft = 78, NameRight = 268;

    public Image ScaleableBackground = null!;
    public PokerControlPanelComponent ControlPanel = null!;

    /// <summary>What only a seated player needs.</summary>
    public Node MyPlayerPanel = null!;

    /// <summary>Two layers over the table, seen only while it is the current window.</summary>
    public Node OverlayPanel = null!, Canvas2 = null!;
    public PokerCardHandler CardHandler = null!;

    /// <summary>
    /// Chat and log beside the table. It is kept hidden: the player reads both in windows of their own.
    /// </summary>
    public PokerSidebar Sidebar = null!;

    public SeatRing Seats = null!;
    public Node Pot = null!, WinningHand = null!;
    public Label PotText = null!, WinningHandText = null!, TableLabel = null!, StakesText = null!, RoundLabel = null!;

    /// <summary>Tells whoever only watches how to join in. It stands where the own seat will be.</summary>
    public Label SeatHint = null!;

    public DealerButton DealerButton = null!;
    public Flights Flights = null!;
    public HandCards Hands = null!;
    public PotChips PotChips = null!;
    public Showdown Showdown = null!;

    /// <summary>Makes each table's tile in the overview of all games.</summary>
    public Func<Node> MultiTablePreview = static () => new PokerMultitableHelper().Built();

    public TournamentOverlay Tournament = null!;
    public GiftDetails GiftDetailPanel = null!;
    public KickPanel KickPanel = null!;
    public KickMark KickMark = null!;

    public AudioSource Audio = null!;

    /// <summary>Sounds while another window is in front, too.</summary>
    public AudioSource Bell = null!;
    public Sound? DealSound, CheckSound, RaiseSound, MyTurnSound, FoldSound, ChipsSound;

    /// <summary>The seats in the order of the screen, clockwise from the top.</summary>
    public PokerPlayerComponent[] Players => Seats.Places;

    public OwnSeat Player5Me => Seats.Own;

    protected override void Build()
    {
        (ID, HasCustomBackground, HeaderSettings.IsHeaderVisible) = (WindowID.PokerGame, true, false);
        Audio = Node.Add(new AudioSource());
        Compose(
            ScaleableBackground = new Image("table").Named("Felt").Size(DrawnWidth * Narrow, DrawnHeight * Narrow).At(Edge.Centre),
            new FloorBeyond().Stretch(),
            BuildBoard().OnStage(),
            Box(
                Pot = BrassPill.Around(new Image("chips/pot") { TakesClicks = false }.Size(28, 22), Kit.Note().Key("game", "POT"),
                    PotText = Kit.Amount().In(Look.Ivory).Lowered()).Pad(8, 0, 18, 0).At(Edge.Top, 0, TablePlaces.PotTop),
                WinningHand = BrassPill.Around(WinningHandText = Kit.Title("", 27).In(Look.BrassLight)).Pad(22, 0, 22, 0)
                    .At(Edge.Top, 0, TablePlaces.PotTop)).OnStage(),
            Seats = new SeatRing().Built().OnStage(),
            Box(
                DealerButton = new DealerButton(Seats).Built(),
                Flights = new Flights().Built(),
                Hands = new HandCards(this),
                PotChips = new PotChips(this),
                Showdown = new Showdown(this)).Named("Moving").OnStage(),
            Column(4, Row(0, TableLabel = Kit.Title("", 22), StakesText = Kit.Title("", 22)).Loose(), RoundLabel = Kit.Note())
                .Align(Edge.TopLeft).Named("TableLabel").Stretch(NameLeft, 15, NameRight, 0),
            Box([.. Seats.Bubbles.Select(bubble => bubble.Node)]).Named("Speech").OnStage(),
            Box(SeatHint = Kit.Line("", 18).In(Look.Mist).Key("game", "TAKE_SEAT").At(Edge.Top, 0, 650).Show(false)).OnStage(),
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
        OverlayPanel.Active = Canvas2.Active = MyPlayerPanel.Active = false;
        for (var i = 0; i < Players.Length; i++) WireSeat(i);
        OfferTile();
        Bell = MultiTable.Instance.Node.Add(new AudioSource());
        calls.Add(typeof(GameManager), GameManagerCallbacks.GAME_ACTION_NEEDED, OnActionNeeded);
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
            CardHandler.cardContainer = Box().Named("Cards"));
        return CardHandler;
    }

    private void WireSeat(int i)
    {
        var seat = Players[i];
        var free = seat.EmptySeatState.Get<Button>()!;
        free.Clicked.Add(() => ChooseChair(i, free));
        seat.GiftImage.Node.Get<Button>()!.Clicked.Add(() =>
        {
            if (seat.PlayerObject?.gift is { } gift) GiftDetailPanel.Open(gift);
        });
    }

    // The overview of all games copies this tile for each table.
    private void OfferTile()
    {
        if (MultiTable.instance is not { } tables) return;
        tables.Poker.Chips = new TableChips();
        tables.Poker.Tile = MultiTablePreview;
        tables.Poker.NewEntry = (table, tile) => new PokerGamePreview((TexasHoldem)table, tile);
        tables.Poker.Shown = () => bound;
        tables.Poker.Bind = table => game = (TexasHoldem)table;
    }
}
