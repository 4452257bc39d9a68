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

    [Theory]
    [InlineData(0)]
    [InlineData(400)]
    public void A_thing_on_a_canvas_is_dragged_and_stays_under_the_pointer(float depth)
    {
        var picture = new Image().Size(100, 100);
        picture.Node.Add(new Dragger());
        Scenes.Add(Canvas(0, picture));
        picture.Node.Position += new Vector3(0, 0, depth);
        app.Input.Move(Screen.Width / 2f, Screen.Height / 2f);
        app.Step(1);
        var grip = HitTest.ToLocal(picture.Node, Pointer.Position)!.Value;
        new Robot(app).Drag(250, -120);
        Assert.True(Vector2.Distance(grip, HitTest.ToLocal(picture.Node, Pointer.Position)!.Value) < 0.1f);
        Assert.Equal(depth, picture.Node.WorldPosition.Z);
    }

    [Fact]
    public void A_thing_in_space_is_dragged_by_its_box()
    {
        var (camera, box) = (new Camera(), new BoxCollider());
        box.Node.Add(new Dragger());
        camera.Node.Position = new Vector3(0, 0, -5);
        Scenes.Add(World(camera, box));
        Pull(new Vector2(Screen.Width, Screen.Height) / 2, new Vector2(900, 300));
        var seen = camera.ToScreen(box.Node.WorldPosition);
        Assert.True(Vector3.Distance(new Vector3(900, 300, 5), seen) < 0.1f);
        Pull(new Vector2(10, 10), new Vector2(60, 60));
        Assert.Equal(seen, camera.ToScreen(box.Node.WorldPosition));

        void Pull(Vector2 from, Vector2 to)
        {
            app.Input.Move(from.X, from.Y);
            app.Input.Press();
            app.Step(0.1f);
            app.Input.Move(to.X, to.Y);
            app.Step(0.1f);
            app.Input.Release();
            app.Step(0.1f);
        }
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
