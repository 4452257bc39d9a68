using client.shell.behaviours;

namespace tests.client.shell;

/// <summary>The small helpers that scenes hang on their objects.</summary>
public sealed class BehaviourTests : IDisposable
{
    private readonly List<string> lines = [];
    private readonly Action<string> output = Log.Output;
    private readonly App app;
    private readonly Node thing = new("Thing");

    public BehaviourTests()
    {
        Log.Output = lines.Add;
        app = new App(new DisplayChecked());
    }

    public void Dispose()
    {
        app.Dispose();
        Log.Output = output;
    }

    [Fact]
    public void Of_three_quick_clicks_the_second_and_the_third_count_as_double_ones()
    {
        var calls = 0;
        var handler = thing.Add(new DoubleClickHandler { doubleClickAction = () => calls++ });
        Scenes.Add(thing);
        foreach (var pause in new[] { 0.3f, 0.3f, 0.5f, 0.1f })
        {
            handler.OnPointerClick(default);
            app.Step(pause);
        }
        Assert.Equal(2, calls);
    }

    [Fact]
    public void Particles_come_one_by_one_and_are_used_again()
    {
        thing.Add(new UIParticles { Count = 3, EmissionSpeed = 0.1f, LifeTime = 0.9f });
        Scenes.Add(thing);
        var seen = new List<int>();
        for (var frame = 1; frame <= 8; frame++)
        {
            app.Step(0.2f);
            seen.Add(thing.Children.Count(particle => particle.Active));
        }
        // Each lives for four frames and is free again in the next one.
        Assert.Equal([1, 2, 3, 3, 2, 2, 2, 3], seen);
        Assert.Equal(3, thing.Children.Count);
    }

    [Fact]
    public void An_indented_strip_leaves_a_square_free()
    {
        var strip = new Node("Strip");
        strip.Add(new IndentByHeightFitter { border = 5 });
        strip.SetParent(thing);
        thing.Rect.Size = new Vector2(300, 40);
        Scenes.Add(thing);
        app.Step(0);
        Assert.Equal((45, 260), (strip.Rect.AnchoredPosition.X - strip.Rect.Size.X * strip.Rect.Pivot.X, strip.Rect.Size.X));
    }

    [Fact]
    public void An_animation_calls_what_it_names_and_reports_what_is_missing()
    {
        var hint = new Label("Name");
        var lamp = new Node("Lamp");
        lamp.Add(new SelectDeselectHandler { placeholder = hint });
        lamp.SetParent(thing);
        var animator = new Animator(new engine.motion.StateMachine().State("Off").State("On").Rule("Off", "On", When.Flag("Lit"))
            .Rule("On", "Off", When.Flag("Lit", false)));
        thing.Add(new AnimationSendMessage
        {
            State = "On",
            StateEnterMessages = [new("Lamp", "OnSelect"), new("Candle", "OnSelect")],
            StateExitMessages = [new("Lamp", "OnDeselect", Child: false)],
        });
        thing.Add(animator);
        Scenes.Add(thing);
        app.Step(0.1f);
        Assert.Equal("Name", hint.Text);
        animator.Set("Lit", true);
        app.Step(0.1f);
        Assert.Equal("", hint.Text);
        Assert.Equal(["Error: Invalid AnimationSendMessage target! Path: Candle, function: OnSelect"], lines);
        animator.Set("Lit", false);
        app.Step(0.1f);
        Assert.Equal("Name", hint.Text);
    }
}
