namespace tests.engine.widgets;

/// <summary>Toggles, sliders and drop-downs: when they tell of a new value, and when not.</summary>
public sealed class ValueTests : SceneTest
{
    private readonly Robot robot;
    private readonly List<string> heard = [];

    public ValueTests() => robot = new Robot(App);

    [Fact]
    public void A_toggle_tells_of_real_changes()
    {
        var toggle = Toggle(changed: on => heard.Add(on.ToString()));
        Put(Canvas(toggle));
        toggle.IsOn = false;
        toggle.SetSilently(true);
        toggle.IsOn = true;
        Assert.Empty(heard);
        robot.Click(toggle).Click(toggle);
        toggle.IsOn = false;
        Assert.Equal(["False", "True", "False"], heard);
    }

    [Fact]
    public void In_a_group_the_old_one_goes_off_first()
    {
        var group = new ToggleGroup();
        var (a, b) = (Tab("a", group), Tab("b", group));
        a.IsOn = true;
        a.Changed.Add(on => heard.Add($"a {on}"));
        b.Changed.Add(on => heard.Add($"b {on}"));
        Put(Canvas(Row(0, a, b)));
        robot.Click(b).Click(b);
        Assert.Equal(["a False", "b True"], heard);
        Assert.True(b.IsOn);
    }

    [Fact]
    public void A_slider_tells_after_clamping_and_rounding()
    {
        var slider = Slider(0, 10, value => heard.Add($"{value}"));
        slider.Whole = true;
        Put(Canvas(slider));
        slider.Value = 3.4f;
        slider.Value = 3;
        slider.Value = 50;
        slider.Value = 60;
        slider.SetSilently(2);
        slider.Max = 1;
        Assert.Equal(["3", "10", "1"], heard);

        slider.Max = 10;
        robot.Click(slider);
        Assert.Equal(5, slider.Value);
        robot.Drag(slider, 300, 0);
        Assert.Equal(10, slider.Value);
        robot.Press(Key.Left);
        Assert.Equal(9, slider.Value);
        slider.Interactable = false;
        robot.Click(slider);
        Assert.Equal(9, slider.Value);
    }

    [Fact]
    public void A_drop_down_chooses_the_first_of_new_options_silently()
    {
        var dropdown = Dropdown("All", "50/100", "100/200");
        dropdown.Changed.Add(value => heard.Add($"{value}"));
        Put(Canvas(dropdown));
        Assert.Equal((0, "All"), (dropdown.Value, dropdown.Text!.Text));
        robot.Click(dropdown);
        Assert.True(dropdown.IsOpen);
        robot.Click("100/200");
        Assert.Equal((2, "100/200", false), (dropdown.Value, dropdown.Text.Text, dropdown.IsOpen));

        dropdown.Value = -1;
        Assert.Null(dropdown.Chosen);
        dropdown.Options = ["x", new Table("y", 7)];
        dropdown.Value = 1;
        Assert.Equal(7, Assert.IsType<Table>(dropdown.Chosen).Id);
        Assert.Equal(["2", "-1", "1"], heard);
    }

    [Fact]
    public void A_click_beside_the_list_closes_it()
    {
        var clicks = 0;
        var dropdown = Dropdown("a", "b");
        Put(Canvas(dropdown, Button("other", () => clicks++).At(Edge.TopLeft)));
        robot.Click(dropdown).Click("other");
        Assert.Equal((false, 0), (dropdown.IsOpen, clicks));
        robot.Click("other");
        Assert.Equal(1, clicks);
        robot.Click(dropdown);
        dropdown.Show(false);
        robot.Step();
        Assert.Null(Scenes.Find("Cover"));
    }

    [Fact]
    public void A_drop_down_is_worked_with_the_keyboard_alone()
    {
        var dropdown = Dropdown([.. Enumerable.Range(1, 30).Select(number => $"row {number}")]);
        Put(Canvas(dropdown.At(Edge.Top), Button("next", () => { }).At(Edge.Bottom)));
        dropdown.Value = 24;
        robot.Step();
        robot.Press(Key.Tab);
        Assert.Equal("field-focus", dropdown.Node.Get<Image>()!.SpriteName);

        robot.Press(Key.Enter);
        robot.Step();
        Assert.Equal("row 25", HitTest.At(new Vector2(Screen.Width / 2, Screen.Height - 44 - 160))?.Below<Label>()?.Text);
        robot.Press(Key.Down);
        robot.Step();
        Assert.Equal("row 26", Scenes.Find("Check")!.Parent!.Below<Label>()!.Text);
        robot.Press(Key.Escape);
        Assert.Equal((false, 25), (dropdown.IsOpen, dropdown.Value));

        robot.Press(Key.Enter);
        robot.Press(Key.Tab);
        Assert.Equal((false, "next"), (dropdown.IsOpen, Focus.Current!.Below<Label>()!.Text));

        robot.Click(dropdown);
        ((DisplayNone)App.Display).Size = new Vector2(1920, 1080);
        robot.Step();
        robot.Step();
        Assert.False(dropdown.IsOpen, "The list stayed where its field was.");
    }

    private sealed class Table(string text, int id) : Option(text)
    {
        public int Id => id;
    }
}
