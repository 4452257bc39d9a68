namespace tests.engine.layout;

public sealed class RectTests : SceneTest
{
    // Inside a parent of 200 x 100: anchors, pivot, position and size delta, then
    // the lower left corner and the size.
    [Theory]
    [InlineData(0, 0, 1, 1, 0.5f, 0.5f, 0, 0, 0, 0, /**/ 0, 0, 200, 100)]
    [InlineData(0, 0, 1, 1, 0.5f, 0.5f, 5, 0, -20, -10, /**/ 15, 5, 180, 90)]
    [InlineData(0.5f, 0.5f, 0.5f, 0.5f, 0, 1, 10, -20, 30, 40, /**/ 110, -10, 30, 40)]
    [InlineData(1, 0, 1, 0, 1, 0, -8, 8, 50, 20, /**/ 142, 8, 50, 20)]
    [InlineData(0.25f, 0, 0.75f, 1, 0, 0, 0, 0, 0, 0, /**/ 50, 0, 100, 100)]
    public void Size_and_place_follow_from_the_five_values(float minX, float minY, float maxX, float maxY, float pivotX, float pivotY,
        float x, float y, float deltaX, float deltaY, float left, float bottom, float width, float height)
    {
        var child = Box();
        Put(Box(child).Size(200, 100).At(Edge.BottomLeft));
        var rect = child.Rect;
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (new Vector2(minX, minY), new Vector2(maxX, maxY), new Vector2(pivotX, pivotY));
        (rect.SizeDelta, rect.AnchoredPosition) = (new Vector2(deltaX, deltaY), new Vector2(x, y));
        Assert.Equal(new Vector2(width, height), rect.Size);
        Assert.Equal(((int)left, (int)bottom, (int)width, (int)height), rect.Pixels);
        Assert.Equal(rect.SizeDelta, rect.OffsetMax - rect.OffsetMin);

        var (low, high) = (rect.OffsetMin, rect.OffsetMax);
        rect.OffsetMin = low + new Vector2(3, 4);
        Assert.Equal(high, rect.OffsetMax);
        Assert.Equal(((int)left + 3, (int)bottom + 4, (int)width - 3, (int)height - 4), rect.Pixels);
    }

    [Fact]
    public void A_new_parent_keeps_the_values_or_what_is_seen()
    {
        var child = Box().Size(40, 20).At(Edge.TopRight, 5, 5);
        var small = Box(child).Size(100, 100).At(Edge.BottomLeft);
        var large = Box().Size(300, 200).At(Edge.BottomLeft, 100, 50);
        Put(Box(small, large));
        Assert.Equal((55, 75, 40, 20), child.Rect.Pixels);
        child.SetParent(large);
        Assert.Equal((355, 225, 40, 20), child.Rect.Pixels);
        child.SetParent(small, true);
        Assert.Equal((355, 225, 40, 20), child.Rect.Pixels);

        var filling = Box();
        filling.SetParent(large);
        filling.SetParent(small, true);
        Assert.Equal((100, 50, 300, 200), filling.Rect.Pixels);
    }

    [Fact]
    public void Without_a_parent_the_screen_is_the_parent()
    {
        var root = Put(Box());
        var canvas = Put(Canvas(Box().Size(100, 50).At(Edge.TopRight, 10, 10)));
        Assert.Equal(new Vector2(1366, 768), root.Rect.Size);
        ((DisplayNone)App.Display).Size = new Vector2(2048, 1536);
        Step();
        Assert.Equal(new Vector2(1024, 768), root.Rect.Size);
        Assert.Equal((1828, 1416, 200, 100), canvas.Node.Children[0].Rect.Pixels);

        // Measured in pixels it stays as large as it was.
        canvas.PixelScale = 1;
        Assert.Equal((1938, 1476, 100, 50), canvas.Node.Children[0].Rect.Pixels);
        ((DisplayNone)App.Display).Size = new Vector2(1366, 768);
        Step();
        Assert.Equal((1256, 708, 100, 50), canvas.Node.Children[0].Rect.Pixels);
    }

    [Fact]
    public void It_can_lie_along_an_edge()
    {
        var child = Box();
        Put(Box(child).Size(300, 40).At(Edge.BottomLeft));
        child.Rect.SetInset(Edge.Left, 45, 260);
        Assert.Equal((45, 0, 260, 40), child.Rect.Pixels);
        child.Rect.SetInset(Edge.Top, 10, 20);
        Assert.Equal((45, 10, 260, 20), child.Rect.Pixels);
    }

    [Fact]
    public void Resizing_is_told_once_for_each_new_size()
    {
        var watcher = new Watcher();
        var box = Put(Box(watcher).Size(100, 100));
        Step(3);
        box.Size(200, 100);
        Step(3);
        box.Rect.AnchoredPosition = new Vector2(50, 0);
        Step(3);
        Assert.Equal([new Vector2(100, 100), new Vector2(200, 100)], watcher.Sizes);
    }

    private sealed class Watcher : Component
    {
        public List<Vector2> Sizes = [];

        protected override void OnResized() => Sizes.Add(Rect.Size);
    }
}
