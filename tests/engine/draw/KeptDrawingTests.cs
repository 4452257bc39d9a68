/*
 * Compares the corners that the renderer keeps between frames with what the scene should give.
 * Each test changes graphics and steps the app, whose DisplayChecked makes a step throw when a
 * graphic would draw something else without having said so. xUnit makes a new instance for each
 * case, so app and canvas are never shared.
 */
namespace tests.engine.draw;

/// <summary>The picture that is kept from frame to frame, against one made from scratch.</summary>
public sealed class KeptDrawingTests : IDisposable
{
    private readonly App app = new(new DisplayChecked());
    private readonly Canvas canvas = new();

    public KeptDrawingTests() => Scenes.Add(canvas);

    [Fact]
    public void Whatever_is_switched_shows_at_once()
    {
        var inner = new Image("icons/chips").Size(300, 300);
        var frame = new Image().Size(100, 100);
        frame.Compose(inner);
        canvas.Compose(frame);
        // The inner image is larger than its frame, so the mask cuts it and the group fades it.
        // Switching off any of the four therefore has to alter the corners.
        Component[] switches = [inner, frame, frame.Node.Add(new Mask()), frame.Node.Add(new Group { Alpha = 0.5f })];
        app.Step(0.1f);
        var renderer = app.Part<Renderer>();
        var whole = renderer.Corners.ToArray();

        foreach (var part in switches)
        {
            part.Enabled = false;
            app.Step(0.1f);
            Assert.NotEqual(whole, renderer.Corners.ToArray());
            part.Enabled = true;
            app.Step(0.1f);
            Assert.Equal(whole, renderer.Corners.ToArray());
        }
    }

    [Theory]
    [InlineData("icons/chips", 20)]
    [InlineData("icons/gift", 10)]
    public void A_change_that_is_not_announced_is_found(string picture, float side)
    {
        // Each case differs from the starting values in one respect: the first only in side, the
        // second only in picture.
        var forgetful = new Forgetful().Named("Pile").Size(10, 10);
        canvas.Compose(forgetful);
        app.Step(0.1f);

        forgetful.Picture = picture;
        forgetful.Side = side;

        Assert.Contains("Pile", Assert.Throws<InvalidOperationException>(() => app.Step(0.1f)).Message);
    }

    public void Dispose() => app.Dispose();

    private sealed class Forgetful : Graphic
    {
        /// <summary>
        /// A plain field, so setting it tells the renderer nothing.
        /// </summary>
        public string Picture = "icons/chips";
        public float Side = 10;

        public override void Draw(Painter painter) =>
            painter.Patch(Assets.Picture(Picture)!.Find(new Vector2(Side), true).Patch, Vector2.Zero, new Vector2(Side), uint.MaxValue);
    }
}
