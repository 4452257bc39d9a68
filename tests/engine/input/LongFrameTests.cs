namespace tests.engine.input;

/// <summary>Much that the player did arrives together.</summary>
public sealed class LongFrameTests : SceneTest
{
    [Fact]
    public void Every_widget_takes_a_click_of_no_length()
    {
        var clicks = 0;
        var toggle = Toggle().Size(200, 40).At(Edge.Top);
        var slider = Slider(0, 10).Size(200, 40).At(Edge.Left);
        var field = Input("").Size(200, 40).At(Edge.Right);
        var dropdown = Dropdown("One", "Two").Size(200, 40).At(Edge.Centre);
        var button = Button("Deal", () => clicks++).Size(200, 40).At(Edge.Bottom);
        Put(new Canvas()).Compose(toggle, slider, field, dropdown, button);
        Step(10);

        foreach (var widget in new Widget[] { button, toggle, slider, button, field }) Tap(widget);
        App.Input.Type("abc");
        Tap(dropdown);
        Step(10);

        Assert.Equal((2, true, "abc", true), (clicks, toggle.IsOn, field.Text, dropdown.IsOpen));
        Assert.Equal(5, slider.Value, 0.5f);
    }

    [Fact]
    public void Clicks_are_double_by_their_own_times_and_not_by_the_frames()
    {
        var counts = new List<int>();
        var ground = new Image().Stretch();
        ground.Node.Add(new Counter(counts));
        Put(new Canvas()).Compose(ground);
        App.Input.Move(100, 100);

        foreach (var time in new[] { 5.0, 5.1, 7.0 })
        {
            App.Input.Add(new InputEvent(InputKind.Press, Time: time));
            App.Input.Release();
        }
        Step(3, seconds: 1);

        Assert.Equal([1, 2, 1], counts);
    }

    private void Tap(Widget widget)
    {
        var (x, y, width, height) = widget.Rect.Pixels;
        App.Input.Move(x + width / 2f, y + height / 2f);
        App.Input.Press();
        App.Input.Release();
    }

    private sealed class Counter(List<int> counts) : Component, IPointerClick
    {
        public void OnPointerClick(PointerEvent e) => counts.Add(e.Clicks);
    }
}
