namespace tests.engine.widgets;

public sealed class ScrollTests : SceneTest
{
    private readonly Robot robot;
    private readonly List<Vector2> heard = [];

    public ScrollTests() => robot = new Robot(App);

    [Fact]
    public void The_position_stays_within_bounds_and_tells_of_changes()
    {
        var content = Column(0, Box().Size(100, 500));
        var view = Scroll(content).Size(100, 200);
        view.Changed.Add(heard.Add);
        Put(Canvas(view));
        robot.Step(3);
        Assert.Equal(new Vector2(0, 1), view.Position);
        Assert.Empty(heard);
        view.Position = new Vector2(0, 0.5f);
        Assert.Equal(150, view.Offset.Y, 2f);
        view.Position = new Vector2(0, -5);
        Assert.Equal([new Vector2(0, 0.5f), Vector2.Zero], heard);
        Assert.Equal(300, view.Offset.Y);

        robot.Point(view);
        App.Input.Wheel(0, 1);
        robot.Step();
        Assert.Equal(240, view.Offset.Y);

        // What has become shorter is no longer scrolled beyond its end.
        content.Children[0].Size(100, 150);
        robot.Step(2);
        heard.Clear();
        view.Position = Vector2.Zero;
        Assert.Equal(0, view.Offset.Y);
        Assert.Empty(heard);
    }

    [Fact]
    public void It_glides_on_after_a_throw_and_stops()
    {
        var view = Scroll(Column(0, Box().Size(100, 5000))).Size(100, 200);
        Put(Canvas(view));
        robot.Drag(view, 0, 80);
        var let = view.Offset.Y;
        robot.Step(5);
        Assert.True(view.Offset.Y > let + 5);
        robot.Wait(3);
        var still = view.Offset.Y;
        robot.Wait(1);
        Assert.Equal(still, view.Offset.Y);
    }
}
