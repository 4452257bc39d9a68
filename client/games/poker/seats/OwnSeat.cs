using client.social;

namespace client.games.poker.seats;

/// <summary>
/// The player's own seat: a wide plate in the middle of the lower rim, with large cards standing behind it.
/// </summary>
public sealed class OwnSeat : PokerPlayerComponent
{
    private const float Width = 256, Height = 62, PlateTop = 570, CardsMiddle = 523.6f;

    // The places of the own cards have this scale, which the flights count on; their holders do the rest.
    private const float DisplayScale = 2;

    /// <summary>The name of the best hand, at the right end of the plate.</summary>
    public Label BestHandText = null!;

    protected override float TopAt(SeatPlace place) => PlateTop;

    protected override float NameWidth => 92;

    protected override float NameSize => 16;

    protected override void Build()
    {
        this.Size(Width, Height).At(Edge.Top);
        Opacity = Node.Add(new Group());
        Compose(
            BuildBet(),
            DealerImage = OnTheFelt("DealerImage", place => place.Dealer),
            EmptySeatState = Box(),
            SeatedState = Box(
                CardsContainer = Box(OwnCards()),
                BuildPlate(),
                Avatar = new AvatarComponent().Named("Avatar").Size(72, 72).At(Edge.TopLeft, -20, -8),
                Halo().Size(130, 130).At(Edge.TopLeft, -49, -37),
                VipBadge = new Image("badges/vip") { TakesClicks = false }.Size(24, 24).At(Edge.TopLeft, -28, 22),
                GiftImage = new Image { KeepShape = true }.OnClick(() => shop.gifts.SendGiftWindow.Show(PokerGameWindow.game, myGifts: true))
                    .Named("GiftImage").Size(30, 34).At(Edge.TopLeft, -60, 14)));
        Finish();
        OpenPlaces();
    }

    private Node BuildPlate() => new Image("seat-plate") { TakesClicks = false }.Named("Plate").Stretch().Holding(
        Winner = new Image("seat-winner") { TakesClicks = false }.Stretch(),
        Glow(),
        NameText = Text("", 16).Bold().Align(Edge.Left).Stretch(66, 8, 104, 34),
        ChipsText = Text("", 26).Font(FontName.Amount).In(Look.Brass).Align(Edge.Left).Stretch(66, 29, 90, 3),
        BestHandText = Text("", 14).Align(Edge.TopRight).Wrap(92).At(Edge.TopRight, 12, 11),
        TimeBar(8).Size(188, 10).At(Edge.BottomRight, 9, -12));

    private Node[] OwnCards()
    {
        var (two, first) = Hand(88, (-42, -4), (40, 4));
        var (four, second) = Hand(74, (-84, -9), (-28, -3), (28, 3), (84, 9));
        (CardDisplays, CardDisplays4) = (two, four);
        return [.. first, .. second];
    }

    private static (Node[] Displays, Node[] Holders) Hand(float width,
        params ReadOnlySpan<(float X, float Turned)> cards)
    {
        var displays = new Node[cards.Length];
        var holders = new Node[cards.Length];
        for (var i = 0; i < cards.Length; i++)
        {
            var (x, turned) = cards[i];
            displays[i] = Spot(new Vector2(0.5f), Vector2.Zero, 0, DisplayScale).Named("CardDisplay");
            holders[i] = Spot(new Vector2(0.5f, 1), new Vector2(x, PlateTop - CardsMiddle), -turned, width / (CardWidth * DisplayScale))
                .Holding(displays[i]);
        }
        return (displays, holders);
    }

    // The places before the own seat lie upside down: dealt cards turn round on their way, and shown ones,
    // which are turned once more, can be read. Counted from the other end they are in order again.
    private void OpenPlaces()
    {
        tablePositions2 = [Open(25), Open(-25)];
        tablePositions4 = [Open(63), Open(21), Open(-21), Open(-63)];
        foldPositions = Four("Muck", _ => new Vector2(0, 330), 8);
        shownPositions2 = tablePositions2;
        shownPositions4 = tablePositions4;
        Compose([.. tablePositions2, .. tablePositions4, .. foldPositions]);

        // Side by side on every canvas, and close to the plate: nearer to the board they would read as a part of it.
        static Node Open(float x) => Spot(new Vector2(0.5f, 1), new Vector2(x, PlateTop - 524), 180).Named("Landing");
    }
}
