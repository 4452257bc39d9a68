namespace tests.engine.input;

public sealed class FocusTests : SceneTest
{
    [Fact]
    public void Tab_goes_through_what_a_click_could_reach()
    {
        TextInput user, password, hidden, covered;
        Button login;
        Put(Canvas(Column(10, user = Input("User"), hidden = Input("Hidden").Show(false), password = Input("Password"), login = Button("Log in")),
            covered = Input("Covered").At(Edge.BottomLeft), Picture("").Size(300, 60).At(Edge.BottomLeft)));
        var robot = new Robot(App).Step(2);
        var order = new List<Node?>();
        for (var i = 0; i < 4; i++)
        {
            robot.Press(Key.Tab);
            order.Add(Focus.Current);
        }
        Assert.Equal([user, password, login, user], order);
        robot.Press(Key.LeftShift, Key.Tab);
        Assert.Same(login.Node, Focus.Current);

        var clicks = 0;
        login.Clicked.Add(() => clicks++);
        robot.Wait(0.5f).Press(Key.Enter);
        Assert.Equal(1, clicks);

        // Once clicked, Enter is no longer meant for the button.
        robot.Click(login).Press(Key.Enter);
        Assert.Equal(2, clicks);
        _ = (hidden, covered);
    }
}
