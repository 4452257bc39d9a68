namespace client.games.poker.actions;

// A tray with the pile at the right edge, plus above and minus below it, and the
// quick amounts above the buttons, clear of what comes there when the time is up.
public sealed partial class RaisePanel
{
    private const float Width = 96, Margin = 12;

    private static readonly StateMachine ArrowFade = new StateMachine()
        .State("pulse", new Clip("pulse") { Loops = true }.Opacity("", Curve.Straight((0, 1), (0.8f, 0.5f), (1.6f, 1))));

    public Label ValueText = null!;
    public RaiseChipSlider Slider = null!;

    /// <summary>Pulses until the pile has been used.</summary>
    public Image SliderArrow = null!;

    /// <summary>A press beside the tray.</summary>
    public ClickThroughMask Beside = null!;

    /// <summary>Stands above the table's buttons; the action controls fill it.</summary>
    public Node Amounts = null!;

    protected override void Build()
    {
        Compose(
            Beside = new ClickThroughMask().Stretch(0, 70, Width + Margin, 166),
            Amounts = Row(8).Size(0, 40).At(Edge.BottomRight, Margin, 126),
            Box(
                IconButton("icons/plus", Increment).Named("Plus").Size(Width, 44).At(Edge.Top),
                new Image("tray-well").Named("Well").Stretch(0, 50, 0, 50).Holding(
                    Slider = new RaiseChipSlider(),
                    SliderArrow = new Image("icons/up") { TakesClicks = false }.In("#EBCB85").Size(34, 34).At(Edge.Centre, 0, 40),
                    ValueText = Text("", 20).Font(FontName.Amount).At(Edge.Top, 0, 6)),
                IconButton("icons/minus", Decrease).Named("Minus").Size(Width, 44).At(Edge.Bottom))
            .Named("Tray").Size(Width, 514).At(Edge.TopRight, Margin, 82));
        SliderArrow.Node.Add(new Group());
        SliderArrow.Node.Add(new Animator(ArrowFade));
    }
}
