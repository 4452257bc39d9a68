/*
 * Checks how canvas and kept textures follow the size of the window. Show gives the display
 * without a window a new size, lets one frame pass and prepares the picture, so a row of calls
 * plays a drag of the window's edge.
 */
namespace tests.engine.draw;

public sealed class ResizingTests : SceneTest
{
    /// <summary>
    /// The canvas is 768 units high as long as that leaves 1024 in width. A window of 960 by 1050
    /// would get only 702, so the width is held at 1024 and the height becomes 1050 * 1024 / 960 =
    /// 1120.
    /// </summary>
    [Theory]
    [InlineData(1920, 1080, 1365.33f, 768)]
    [InlineData(1024, 768, 1024, 768)]
    [InlineData(960, 1050, 1024, 1120)]
    public void The_canvas_fills_the_window_and_is_never_narrower_than_1024(int width, int height, float unitsWide, float unitsHigh)
    {
        var canvas = Put(new Canvas());

        Show(width, height);

        Assert.Equal(unitsWide, canvas.Rect.Width, 0.01f);
        Assert.Equal(unitsHigh, canvas.Rect.Height, 0.01f);
        Assert.Equal((0, 0, width, height), canvas.Rect.Pixels);
    }

    [Fact]
    public void Pictures_are_stretched_until_the_size_rests_then_drawn_once_and_the_old_ones_freed()
    {
        var drawn = 0;
        var label = new Label("Pot: 1,250").Size(300, 40);
        Put(new Canvas()).Compose(new Image(new Sprite("wall", 100, 100, _ => drawn++)).Stretch(), label);
        Show(1366, 768);
        var renderer = App.Part<Renderer>();
        var old = renderer.Calls[0].Texture;
        var letter = renderer.Corners[^1].Uv;

        // The hand stops for a frame or two now and then.
        for (var step = 1; step <= 60; step++) Show(1366 + step / 3 * 27, 768 + step / 3 * 15);
        // The size changed only at every third step, ending at 1906 by 1068. Those short stops
        // must not cause a new drawing.
        Assert.Equal((1, letter), (drawn, renderer.Corners[^1].Uv));
        Assert.Equal(Screen.Units.X, renderer.Corners[1].At.X, 0.01f);

        for (var step = 0; step < 20; step++) Show(1906, 1068);
        Assert.Equal((2, 1906), (drawn, renderer.Calls[0].Texture.Width));
        Assert.True(old.Freed);
        Assert.False(renderer.Prepare());
        var sharp = renderer.Corners.ToArray();
        // Drawing the label anew alters nothing, so it was already sharp for the new size.
        label.Redraw();
        renderer.Prepare();
        Assert.Equal(sharp, renderer.Corners.ToArray());
    }

    private void Show(int width, int height)
    {
        ((DisplayNone)App.Display).Size = new Vector2(width, height);
        Step(1, 1 / 30f);
        App.Part<Renderer>().Prepare();
    }
}
