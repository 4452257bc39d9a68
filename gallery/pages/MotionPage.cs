using static gallery.Parts;

namespace gallery.pages;

/// <summary>Ways to move: easings side by side, a clip with its player, and states that follow rules.</summary>
public sealed class MotionPage : Component
{
    private const float Way = 420;

    private static readonly (string Name, Func<float, float> Ease)[] eases =
        [("Linear", Ease.Linear), ("In", Ease.In), ("Out", Ease.Out), ("InOut", Ease.InOut), ("Settle", Ease.Settle)];

    public Node Runners = null!;
    public ClipPlayer Tile = null!;
    public Animator Sign = null!;
    public Label State = null!;

    protected override void Build() => Compose(
        Column(36,
            Section("Tweens: the same way in the same time",
                Row(16,
                    Column(8, [.. eases.Select(ease => (Node)Line(ease.Name).Size(70, 34))]).Loosely(),
                    Runners = Column(8, [.. eases.Select(_ => Box(Picture("chips/top-5").Size(34, 34).At(Edge.Left)).Size(Way + 34, 34))]).Loosely(),
                    Button("Run", RunAll)).Loosely()).Loosely(),
            Row(60,
                Section("A clip and its player",
                    Row(16,
                        Picture("plate", Tile = TileClips()).Size(180, 180),
                        Column(10, Button("Open", () => Tile.Play("open")), Button("Close", () => Tile.Play("close"))).Loosely()).Loosely())
                            .Loosely(),
                Section("States that follow rules",
                    Row(16,
                        Picture("plate", Sign = SignStates()).Size(180, 180),
                        Column(10,
                            Row(8, Toggle(false, on => Sign.Set("Waiting", on)).Named("Waiting"), Line("Waiting")).Loosely(),
                            Button("Win", () => Sign.Trigger("Win")),
                            State = Line("")).Align(Edge.Left).Size(140, 130)).Loosely()).Loosely()).Loosely())
            .Align(Edge.TopLeft).Stretch(28, 12, 28, 20));

    protected override void OnCreated()
    {
        Sign.Entered.Add(state => State.Text = "State: " + state);
        Node.Below<Toggle>()!.IsOn = true;
        RunAll();
    }

    private void RunAll()
    {
        for (var i = 0; i < eases.Length; i++)
        {
            var chip = Runners.Children[i].Children[0];
            Tween.StopAll(chip);
            Tween.Run(chip, 1.2f, t => chip.Rect.AnchoredPosition = new Vector2(Way * t, 0), eases[i].Ease);
        }
    }

    /// <summary>A tile that rises and fades in, as those of the lobby do.</summary>
    private static ClipPlayer TileClips()
    {
        var player = new ClipPlayer(
            new Clip("open").MoveY("", Curve.Smooth((0, -24), (0.28f, 0))).Opacity("", Curve.Smooth((0, 0), (0.28f, 1))),
            new Clip("close").Opacity("", Curve.Smooth((0, 1), (0.16f, 0))));
        player.Node.Add(new Group());
        player.Compose(Picture("icons/dice").Size(96, 96));
        return player.Stretch();
    }

    /// <summary>A chip that turns while something is awaited, and jumps once for a win.</summary>
    private static Animator SignStates()
    {
        var states = new StateMachine()
            .State("Rest", new Clip("rest").Turn("Chip", Vector3.UnitY, Curve.Held((0, 0))))
            .State("Turn", new Clip("turn", 2.4f) { Loops = true }
                .Turn("Chip", Vector3.UnitY, Curve.Straight((0, 0), (2.4f, 360)))
                .Scale("Chip", Curve.Smooth((0, 1), (1.2f, 1.04f), (2.4f, 1))))
            .State("Jump", new Clip("jump")
                .MoveY("Chip", Curve.Smooth((0, 0), (0.18f, 36), (0.36f, 0)))
                .Tint("Chip", new Gradient((0, Color.White), (0.5f, Color.Hex("F6E3B4")), (1, Color.White)), 0.36f))
            .Rule("Rest", "Turn", When.Flag("Waiting"))
            .Rule("Turn", "Rest", When.Flag("Waiting", false))
            .Rule("Jump", "Rest", When.Ended)
            .RuleFromAny("Jump", When.Trigger("Win"));
        var sign = new Animator(states).Stretch();
        sign.Compose(Picture("chips/brand").Named("Chip").Size(110, 110));
        return sign;
    }
}
