namespace client.games.poker.actions;

// How the action area is built: one panel for each question, all at the lower right corner, and the options at the left.
public sealed partial class PokerControlPanelComponent
{
    private const float Margin = 12, Bottom = 14, SlideHeight = 140;

    // A row between the bets and the time bar of the own seat.
    private const float AboveBets = 85, AboveHeight = 38, Gap = 6;

    // How far from the right edge places begin: those to the left of the bets, and of what concerns the own seat.
    private const float BesideBets = 534, BesideSeat = Margin + 116 + 108 + BackWidth + 3 * Gap, BackWidth = 112, OutWidth = 96;

    /// <summary>The panels by name; one of them is seen at a time.</summary>
    public List<Node> States = [];

    public BetButton RaiseButton = null!;
    public Button AllInButton = null!, HalfPotButton = null!, FullPotButton = null!;
    public Button PostBlindButton = null!, SitOutButton = null!, WaitBlindButton = null!, CancelWaitButton = null!, ShowButton = null!;
    public Button RebuyButton = null!, ImBackButton = null!, ImBack2Button = null!, WaitSitOutButton = null!;
    public Node FoldedContainer = null!;
    public Label FoldedText = null!, WaitingText = null!, UndoneText = null!;

    /// <summary>Makes one of the small cards that were folded.</summary>
    public Func<int, PlayingCard> FoldedCardImagePrefab = static card => Kit.Card(card, 40).In(Color.White.WithAlpha(0.7f)).Named("FoldedCard");
    public RaisePanel RaiseChipsPanel = null!;
    public Toggle AutoPostBlindToggle = null!, SitoutNextHandToggle = null!, AutoMuckToggle = null!;
    public Group ActionGroup = null!;

    private Node animatedRectTransform = null!;

    protected override void Build()
    {
        Compose(
            RaiseChipsPanel = new RaisePanel().Show(false),
            animatedRectTransform = Box().Named("Panels").Size(0, SlideHeight).At(Edge.BottomRight),
            Column(0,
                Option("OPTION_AUTO_BLIND", out AutoPostBlindToggle),
                Option("OPTION_SIT_OUT", out SitoutNextHandToggle),
                Option("OPTION_AUTO_MUCK", out AutoMuckToggle))
            .Named("Options").Align(Edge.BottomLeft).Size(0, 90).At(Edge.BottomLeft, 16, Bottom));

        HalfPotButton = Quick("BTN_HALF_POT");
        FullPotButton = Quick("BTN_FULL_POT");
        AllInButton = Quick("BTN_ALLIN");
        // Each keeps its place when another is away: the usual click must not hit its neighbour.
        RaiseChipsPanel.Amounts.Holding(Slot(HalfPotButton), Slot(FullPotButton), Slot(AllInButton));
        var action = Row(10, Slot(Bet("FoldButton", "wine").Saying("BTN_FOLD")), Slot(Bet("CheckCallButton", "slate")),
            Slot(RaiseButton = Bet("RaiseButton", "brass")));
        ActionGroup = action.Add(new Group());
        Panel("Action", action.Size(0, 70).At(Edge.BottomRight, Margin, Bottom),
            UndoneText = Kit.Line("", 17).Key("errors", "UNDONE").At(Edge.BottomRight, Margin, AboveBets + 8));
        // Each choice lies where its action will be: a click that comes too late for the one must not choose to fold. "Check" ends
        // where "Raise" begins, which may be "All in".
        Panel("PreAction", Plate(
            Slot(Ahead("PreFoldButton").Saying("BTN_PRE_FOLD")), Slot(Ahead("PreCheckFoldButton").Saying("BTN_PRE_CHECK_FOLD")),
            Slot(Ahead("PreCheckButton").Saying("BTN_PRE_CHECK"), Ahead("PreCallButton")),
            Slot(Ahead("PreCallAnyButton").Saying("BTN_PRE_CALL_ANY"))).At(Edge.BottomRight, Margin + 18, Bottom));
        Panel("Folded", Plate(FoldedContainer = Row(6).Named("FoldedContainer").Size(0, 56), FoldedText = Say("FOLDED_CARDS")));

        // All others have places of their own, apart from those of the bets and from each other. However slow the line is, a second click
        // finds the same button, or none.
        Panel("ShowQ", Plate(ShowButton = Choice("ShowButton", "BTN_SHOW", "brass", 104, 48), Choice("MuckButton", "BTN_MUCK", "slate", 130, 48))
            .At(Edge.BottomRight, BesideBets, Bottom));
        Panel("Sitout", Above(Margin,
            Choice("LeaveChairButton", "BTN_LEAVE_SEAT", "wine", 116),
            RebuyButton = Choice("RebuyButton", "BTN_REBUY", "slate", 108),
            ImBackButton = Choice("ImBackButton", "BTN_IM_BACK", "brass", BackWidth)));
        Panel("ImBack", Above(Margin, ImBack2Button = Choice("ImBack2Button", "BTN_IM_BACK", "brass", BackWidth)));
        Panel("BlindQ", Above(BesideSeat,
            WaitBlindButton = Choice("WaitBlindButton", "BTN_WAIT_BLIND", "slate", 176),
            PostBlindButton = Choice("PostBlindButton", null, "brass", 146),
            SitOutButton = Choice("SitOutButton", "BTN_SIT_OUT", "slate", OutWidth)));
        Panel("Waiting", Status(WaitSitOutButton = Choice("WaitSitOutButton", "BTN_SIT_OUT", "slate", OutWidth), WaitingText = Say("WAITING_HAND")));
        // Not to wait for the blind is to sit out.
        Panel("CancelWaitBlind", Status(
            CancelWaitButton = Button("").Key("generic", "CANCEL").Named("CancelWaitButton").Pad(0).Size(OutWidth, AboveHeight), Say("WAITING_BLIND")));
    }

    private static string Words(string key) => Localized.Get("game", key);

    private void Panel(string name, params ReadOnlySpan<Node> content)
    {
        var panel = Box(content).Named(name).Show(false);
        States.Add(panel);
        panel.SetParent(animatedRectTransform);
    }

    private static Node Plate(params ReadOnlySpan<Node> parts)
    {
        var plate = Row(10, parts).Pad(12, 0, 12, 0).Named("Plate").Size(0, 76).At(Edge.BottomRight, Margin, Bottom);
        plate.Add(new Image { Corners = 10 }.In("#06171CD0"));
        return plate;
    }

    private static Node Above(float fromRight, params ReadOnlySpan<Node> buttons) =>
        Row(Gap, buttons).Size(0, AboveHeight).At(Edge.BottomRight, fromRight, AboveBets);

    // What the player waits for, after the one button that goes with it. The ground is as long as the words.
    private static Node Status(Button button, Label text)
    {
        var plate = Row(2 * Gap, button, text).Pad(Gap, Gap, 2 * Gap, Gap).Loose().At(Edge.Left, -Gap);
        plate.Add(new Image("seat-plate") { TakesClicks = false });
        return Box(plate).Size(BesideSeat + OutWidth - Margin, AboveHeight).At(Edge.BottomRight, Margin, AboveBets);
    }

    private static BetButton Bet(string name, string look) => new BetButton(look).Built().Named(name);

    private static Node Slot(params ReadOnlySpan<Node> buttons) => Box(buttons).Named("Slot").Size(buttons[0].Rect.Width, buttons[0].Rect.Height);

    private static BetButton Ahead(string name) => new BetButton("slate", 118, 56, 21).Built().Named(name);

    private static Button Choice(string name, string? key, string look, float width, float height = AboveHeight)
    {
        var button = Button("").Look(look).Named(name).Pad(0).Size(width, height);
        if (key != null) button.Key("game", key);
        button.Text!.Size = 15;
        return button;
    }

    private static Button Quick(string key) => Button("").Key("game", key).Pad(0).Size(92, 40);

    private static Label Say(string key) => Kit.Line("", 17).Key("game", key);

    private static Node Option(string key, out Toggle toggle)
    {
        var made = toggle = Toggle();
        made.Node.Scale = new Vector3(0.72f, 0.72f, 1);
        return Box(made.At(Edge.Left), Kit.Note("", 15).Key("game", key).Switching(made).At(Edge.Left, 50)).Size(300, 30);
    }
}
