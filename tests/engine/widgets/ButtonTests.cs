namespace tests.engine.widgets;

public sealed class ButtonTests : SceneTest
{
    [Fact]
    public void A_window_written_as_it_looks_can_be_seen_and_clicked()
    {
        var clicks = 0;
        Button send;
        Scenes.Add(Canvas(
            Picture("plate",
                Column(18,
                    Text("Title", 34),
                    Input("E-mail").Size(420, 56),
                    Row(12,
                        Button("Back"),
                        send = Button("Send", () => clicks++))))
            .Size(520, 320).At(Edge.Centre)));
        var robot = new Robot(App);
        robot.Step().Click("Send");
        Assert.Equal(1, clicks);
        Assert.Equal(48, send.Rect.Height);
        Assert.Equal("button-slate-hover", send.Node.Get<Image>()!.SpriteName);
    }
}
