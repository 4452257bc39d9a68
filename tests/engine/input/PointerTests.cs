namespace tests.engine.input;

public sealed class PointerTests : SceneTest
{
    private readonly Robot robot;
    private readonly List<string> heard = [];

    public PointerTests() => robot = new Robot(App);

    private Button Listen(string name)
    {
        var button = Button(name, () => heard.Add(name)).Named(name);
        return button;
    }

    [Fact]
    public void The_topmost_graphic_takes_the_click()
    {
        Put(Canvas(1, Listen("over")));
        Put(Canvas(Listen("under"), Text("text in front").Size(200, 200)));
        robot.Click("under");
        Assert.Equal(["over"], heard);
        robot.Find("over").Show(false);
        robot.Click("under");
        Assert.Equal(["over", "under"], heard);
    }

    [Theory]
    [InlineData("transparent", true)]
    [InlineData("faded group", false)]
    [InlineData("group without clicks", false)]
    [InlineData("disabled group", false)]
    [InlineData("disabled", false)]
    [InlineData("masked", false)]
    public void Not_everything_takes_clicks(string what, bool clicked)
    {
        var button = Listen("button");
        var box = Box(button).Size(300, 300).At(Edge.Centre);
        Put(Canvas(box));
        switch (what)
        {
            case "transparent": button.Node.Get<Image>()!.Color = Color.Clear; break;
            case "faded group": box.Add(new Group { Alpha = 0 }); break;
            case "group without clicks": box.Add(new Group { TakesClicks = false }); break;
            case "disabled group": box.Add(new Group { Interactable = false }); break;
            case "disabled": button.Interactable = false; break;
            case "masked":
                box.Add(new Mask());
                button.At(Edge.Left, -200);
                break;
        }
        robot.Click(button);
        Assert.Equal(clicked, heard.Count == 1);
        button.Clicked.Invoke();
        Assert.Equal("button", heard[^1]);
    }

    [Fact]
    public void A_click_needs_press_and_release_on_the_same_button()
    {
        var (one, other) = (Listen("one"), Listen("other"));
        Put(Canvas(Row(10, one, other)));
        robot.Wait(0.3f);
        robot.Point(one);
        App.Input.Press();
        robot.Point(other);
        App.Input.Release();
        robot.Step();
        Assert.Empty(heard);

        // Faster than a frame, it still counts.
        App.Input.Press();
        App.Input.Release();
        robot.Step();
        Assert.Equal(["other"], heard);

        // Another button isn't a click for a button.
        robot.Click(one, 1);
        Assert.Equal(["other"], heard);
    }

    [Fact]
    public void Dragging_a_button_in_a_scroll_view_scrolls_and_does_not_click()
    {
        var buttons = Enumerable.Range(0, 20).Select(i => (Node)Listen($"row {i}")).ToArray();
        var view = Scroll(Column(0, buttons)).Size(200, 200);
        Put(Canvas(view));
        robot.Step();
        robot.Drag(buttons[1], 0, 60);
        Assert.Empty(heard);
        Assert.True(view.Offset.Y > 50);
        var offset = view.Offset.Y;
        robot.Wait(2).Drag(buttons[4], 0, 6);
        Assert.Equal(["row 4"], heard);
        Assert.True(offset > 0);
    }

    [Fact]
    public void Events_go_to_the_nearest_handler_of_their_kind()
    {
        var inner = Picture("").Size(20, 20);
        var outer = Picture("", inner).Size(100, 100);
        var triggers = outer.Node.Add(new PointerTriggers());
        foreach (var kind in Enum.GetValues<PointerKind>())
            triggers.Add(kind, e => heard.Add($"{e.Kind} {e.Button}"));
        inner.Node.Add(new PointerTriggers()).Add(PointerKind.Press, _ => heard.Add("inner"));
        Put(Canvas(outer));
        robot.Point(inner);
        App.Input.Press(1);
        App.Input.Release(1);
        App.Input.Wheel(0, 1);
        App.Input.Move(0, 0);
        robot.Step();
        Assert.Equal(["Enter 0", "inner", "Release 1", "Click 1", "Wheel 0", "Leave 0"], heard);
    }

    [Fact]
    public void A_tilted_card_is_hit_where_it_is_seen()
    {
        var card = Picture("").Size(200, 200);
        card.Node.Add(new PointerTriggers()).Add(PointerKind.Press, _ => heard.Add("hit"));
        Put(Canvas(card));
        card.Node.Euler = new Vector3(0, 60, 0);
        foreach (var x in new[] { -90, -40, 0, 40, 90 })
        {
            App.Input.Move(683 + x, 384);
            App.Input.Press();
            App.Input.Release();
            robot.Step();
        }
        Assert.Equal(3, heard.Count);

        // Seen from the side there is nothing to hit.
        card.Node.Euler = new Vector3(0, 90, 0);
        App.Input.Press();
        robot.Step();
        Assert.Equal(3, heard.Count);
    }

    [Fact]
    public void A_button_may_destroy_what_it_stands_on()
    {
        Node tile = null!;
        tile = Picture("", Button("Close", () =>
        {
            tile.Destroy();
            heard.Add("closed");
        })).Size(300, 200);
        Put(Canvas(tile));
        robot.Click("Close");
        Assert.Equal(["closed"], heard);
        Assert.False(tile.Exists());
        Assert.Empty(Logged);
    }

    [Fact]
    public void Keys_tell_what_happened_in_this_frame()
    {
        App.Input.KeyDown(Key.F1);
        robot.Step();
        Assert.True(Keys.WentDown(Key.F1) && Keys.Held(Key.F1));
        robot.Step();
        Assert.True(!Keys.WentDown(Key.F1) && Keys.Held(Key.F1));
        App.Input.Window(InputKind.Blur);
        robot.Step();
        Assert.False(Keys.Held(Key.F1));
    }

    [Fact]
    public void The_pointer_stands_in_for_a_tilted_device()
    {
        App.Input.Move(683, 384);
        robot.Step();
        Assert.True(Vector3.Distance(new Vector3(0, -0.7071f, -0.7071f), Pointer.Acceleration) < 0.001f);
        App.Input.Move(1366, 384);
        robot.Step();
        Assert.True(Pointer.Acceleration.X > 0.3f);
    }
}
