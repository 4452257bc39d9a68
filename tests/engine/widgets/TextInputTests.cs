namespace tests.engine.widgets;

public sealed class TextInputTests : SceneTest
{
    private readonly Robot robot;
    private readonly TextInput field, other;
    private readonly List<string> heard = [];

    public TextInputTests()
    {
        robot = new Robot(App);
        Put(Canvas(Column(10, field = Input("Name"), other = Input("Other"))));
        field.Changed.Add(text => heard.Add("changed " + text));
        field.Ended.Add(text => heard.Add("ended " + text));
        robot.Step();
    }

    [Fact]
    public void It_tells_of_each_change_and_of_its_end()
    {
        robot.Click(field).Type("ab");
        Assert.True(field.IsEditing);
        robot.Press(Key.Enter);
        field.Text = "abc";
        field.Text = "abc";
        field.SetSilently("x");
        Assert.Equal(["changed a", "changed ab", "ended ab", "changed abc"], heard);
    }

    [Fact]
    public void Escape_brings_the_old_text_back_and_a_click_elsewhere_keeps_the_new_one()
    {
        field.SetSilently("old");
        robot.Click(field).Type("!").Press(Key.Escape);
        Assert.Equal("old", field.Text);
        robot.Wait(1).Click(field).Type("?").Click(other);
        Assert.Equal(["changed old!", "changed old", "ended old", "changed old?", "ended old?"], heard);

        field.SeveralLines = true;
        robot.Wait(1).Click(field).Type("!").Press(Key.Escape);
        Assert.Equal(("old?!", false), (field.Text, field.IsEditing));
    }

    [Fact]
    public void Hiding_the_field_ends_without_a_word()
    {
        robot.Click(field).Type("a");
        heard.Clear();
        field.Show(false);
        robot.Type("b").Step();
        Assert.Empty(heard);
        Assert.False(field.IsEditing);
        field.Show();
        robot.Type("c");
        Assert.Equal("a", field.Text);

        // Shown again, it can be used again.
        robot.Wait(1).Click(field).Type("d");
        Assert.Equal("ad", field.Text);
    }

    [Fact]
    public void The_typing_goes_on_after_Enter_unless_that_leads_elsewhere()
    {
        robot.Click(field).Type("a").Press(Key.Enter).Type("b");
        Assert.Equal("ab", field.Text);
        field.Ended.Add(_ => other.Edit());
        robot.Press(Key.Enter).Type("c");
        Assert.Equal(("ab", "c"), (field.Text, other.Text));
        other.Ended.Add(_ => other.Show(false));
        robot.Press(Key.Enter).Type("d");
        Assert.Equal(("ab", "c", null), (field.Text, other.Text, Focus.Current));
    }

    [Fact]
    public void Enter_is_done_before_the_frame_hooks()
    {
        var seen = "";
        var watcher = new Watcher { Look = () => seen = $"{Keys.WentDown(Key.Enter)} {field.IsEditing} {heard.LastOrDefault()}" };
        Put(watcher);
        robot.Click(field).Type("5");
        App.Input.KeyDown(Key.Enter);
        robot.Step();
        Assert.Equal("True False ended 5", seen);
    }

    [Fact]
    public void Text_can_be_selected_and_carried_but_never_out_of_a_password()
    {
        field.SetSilently("one two");
        robot.Press(Key.Tab).Press(Key.LeftControl, Key.X);
        Assert.Equal(("", "one two"), (field.Text, Clipboard.Text));
        robot.Press(Key.LeftControl, Key.V).Press(Key.LeftControl, Key.V);
        Assert.Equal("one twoone two", field.Text);

        Clipboard.Text = "";
        other.Kind = TextKind.Password;
        other.Text = "secret";
        robot.Press(Key.Tab).Press(Key.LeftControl, Key.C);
        Assert.Equal("", Clipboard.Text);
        Assert.Equal("••••••", other.Label!.Text);
        robot.Press(Key.LeftControl, Key.X);
        Assert.Equal("secret", other.Text);
    }

    [Fact]
    public void The_mouse_sets_the_caret_and_selects()
    {
        field.SetSilently("one two three");
        robot.Step();
        var label = field.Label!;
        var left = label.Rect.Pixels.X;
        var y = label.Rect.Pixels.Y + 10;
        void At(int index) => App.Input.Move(left + label.CaretX(index) - label.Rect.Min.X + 0.5f, y);

        At(4);
        App.Input.Press();
        robot.Step();
        At(7);
        robot.Step();
        App.Input.Release();
        robot.Type("2");
        Assert.Equal("one 2 three", field.Text);

        robot.Wait(1);
        At(8);
        App.Input.Press();
        App.Input.Release();
        App.Input.Press();
        App.Input.Release();
        robot.Step().Type("3");
        Assert.Equal("one 2 3", field.Text);
    }

    [Fact]
    public void A_long_text_moves_so_that_the_caret_is_seen()
    {
        robot.Click(field).Type(new string('m', 60)).Step();
        var area = field.Label!.Node.Parent!.Rect;
        Assert.InRange(field.Label.CaretX(60) + field.Label.Rect.AnchoredPosition.X, area.Min.X, area.Max.X);
        robot.Press(Key.Home).Step();
        Assert.Equal(0, field.Label.Rect.AnchoredPosition.X);
    }

    private sealed class Watcher : Component
    {
        public Action? Look;

        protected override void OnFrame() => Look?.Invoke();
    }
}
