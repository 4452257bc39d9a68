namespace tests.engine.layout;

public sealed class GroupTests : SceneTest
{
    private static Node Item(float least, float wish, float grow = 0)
    {
        var node = new Node();
        var element = LayoutElement.Of(node);
        (element.MinWidth, element.Width, element.Grow, element.Height) = (least, wish, grow, 20);
        return node;
    }

    // Three children: least 10, 20, 30 and wishes 20, 60, 30, with a gap of 5 and 10 on each side.
    [Theory]
    [InlineData(60, 10, 20, 30)]
    [InlineData(90, 10, 20, 30)]
    [InlineData(115, 15, 40, 30)]
    [InlineData(140, 20, 60, 30)]
    [InlineData(200, 20, 60, 30)]
    [InlineData(200, 20, 90, 60, 1, 1)]
    [InlineData(200, 20, 105, 45, 3, 1)]
    public void A_row_shares_its_width(float width, float a, float b, float c, float growB = 0, float growC = 0)
    {
        var row = Row(5, Item(10, 20), Item(20, 60, growB), Item(30, 30, growC)).Pad(10).Size(width, 50);
        Put(Canvas(row));
        Step();
        Assert.Equal([a, b, c], row.Children.Select(child => child.Rect.Width));
        var spare = MathF.Max(0, width - 30 - a - b - c);
        var left = width < 90 ? row.Children[0].Rect.Pixels.X : row.Rect.Pixels.X + 10 + spare / 2;
        Assert.Equal(left, row.Children[0].Rect.Pixels.X, 1f);
    }

    [Theory]
    [InlineData(Edge.TopLeft, 0, 180)]
    [InlineData(Edge.Right, 250, 90)]
    [InlineData(Edge.Bottom, 125, 0)]
    public void Children_are_aligned_nine_ways(Edge edge, int x, int y)
    {
        var item = Box().Size(50, 20);
        Put(Canvas(Column(0, item).Align(edge).Size(300, 200).At(Edge.BottomLeft)));
        Step();
        Assert.Equal((x, y, 50, 20), item.Rect.Pixels);
    }

    [Fact]
    public void Rows_in_columns_take_what_their_content_needs()
    {
        Node row;
        var column = Column(10, row = Row(5, Box().Size(30, 20), Box().Size(50, 40)), Box().Size(20, 20)).At(Edge.BottomLeft);
        Put(Canvas(column));
        Step();
        Assert.Equal(new Vector2(85, 40), row.Rect.Size);
        Assert.Equal(new Vector2(85, 70), column.Rect.Size);

        row.Children[1].Show(false);
        column.Children[1].Apart();
        Step();
        Assert.Equal(new Vector2(30, 20), column.Rect.Size);
    }

    [Fact]
    public void A_text_that_breaks_makes_its_column_higher()
    {
        var text = Text("one two three four five six seven", 20);
        text.Wrap = true;
        var column = Column(0, text).Size(120, 0);
        Put(Canvas(column));
        Step();
        Assert.True(text.LineCount > 2);
        Assert.Equal(text.LineCount * text.LineHeight, column.Rect.Height, 0.01f);
        text.Text = "one";
        Step();
        Assert.Equal(text.LineHeight, column.Rect.Height, 0.01f);
    }

    [Fact]
    public void Beside_a_picture_a_long_text_takes_the_rest_and_breaks()
    {
        var words = Text("A long sentence that has no room in one line beside the picture.", 16);
        words.Wrap = true;
        var picture = Box().Size(72, 72);
        var name = Text("Name", 20);
        var row = Row(8, picture, Column(4, name, words).Align(Edge.Left).Grow()).Size(300, 0);
        Put(Canvas(row));
        Step();
        Assert.Equal(72, picture.Rect.Width);
        Assert.Equal(220, words.Node.Parent!.Rect.Width, 0.01f);
        Assert.True(words.LineCount is 3);
        Assert.Equal(name.LineHeight + 4 + 3 * words.LineHeight, row.Rect.Height, 0.01f);
    }

    [Fact]
    public void A_component_is_as_large_as_what_it_holds()
    {
        var seat = new Seat().At(Edge.Left, 40);
        Put(Canvas(seat));
        Step();
        Assert.Equal((40, 335, 132, 98), seat.Rect.Pixels);
    }

    private sealed class Seat : Component
    {
        protected override void Build() => Compose(Box(Box().Size(132, 98)), Box().Size(62, 62).At(Edge.Top));
    }

    [Theory]
    [InlineData(0, 330, 3)]
    [InlineData(0, 319, 2)]
    [InlineData(2, 330, 2)]
    [InlineData(0, 90, 1)]
    public void A_grid_takes_its_columns_or_as_many_as_fit(int columns, float width, int across)
    {
        var cells = new[] { Box(), Box(), Box(), Box() };
        var grid = Grid(columns, 100, 20, 10, cells).Align(Edge.TopLeft).Size(width, 0).At(Edge.TopLeft);
        Put(Canvas(grid));
        Step();
        var rows = (4 + across - 1) / across;
        Assert.Equal(rows * 30 - 10, grid.Rect.Height);
        Assert.Equal((3 % across * 110, 768 - 20 - 3 / across * 30, 100, 20), cells[3].Rect.Pixels);
    }

    [Fact]
    public void Proportions_can_be_kept()
    {
        var picture = Box();
        picture.Add(new FitAspect { Ratio = 2, Mode = AspectWay.Inside });
        var frame = Box(picture).Size(300, 100);
        Put(Canvas(frame));
        Step();
        Assert.Equal(new Vector2(200, 100), picture.Rect.Size);
        frame.Size(100, 100);
        Step();
        Assert.Equal(new Vector2(100, 50), picture.Rect.Size);
        picture.Get<FitAspect>()!.Mode = AspectWay.Cover;
        Step();
        Assert.Equal(new Vector2(200, 100), picture.Rect.Size);
    }

    [Fact]
    public void A_group_may_only_place_its_children()
    {
        var panel = Box();
        panel.Rect.AnchorMin = panel.Rect.AnchorMax = Vector2.Zero;
        panel.Rect.SizeDelta = new Vector2(80, 30);
        var column = Column(0, panel, Box().Size(50, 50)).Size(200, 200).Align(Edge.TopLeft).At(Edge.BottomLeft);
        column.Get<RowColumn>()!.KeepSizes = true;
        Put(Canvas(column));
        Step();
        panel.Rect.SizeDelta = new Vector2(80, 60);
        Step();
        Assert.Equal((0, 140, 80, 60), panel.Rect.Pixels);
        Assert.Equal((0, 90, 50, 50), column.Children[1].Rect.Pixels);
    }

    [Fact]
    public void Own_groups_need_only_the_four_passes()
    {
        var cells = Enumerable.Range(0, 7).Select(_ => Box()).ToArray();
        var group = new WholeWidth();
        group.Compose(cells);
        group.Size(630, 0).At(Edge.TopLeft);
        Put(Canvas(group));
        Step();
        Assert.Equal(260, group.Rect.Height);
        Assert.Equal((215, 768 - 90 - 80, 200, 80), cells[4].Rect.Pixels);
        Assert.Equal((0, 768 - 180 - 80, 200, 80), cells[6].Rect.Pixels);
        group.Size(330, 0);
        Step();
        Assert.Equal(100, cells[6].Rect.Width);
    }

    [Fact]
    public void A_group_that_fails_is_told_once_and_the_others_go_on()
    {
        var good = Row(0, Box().Size(20, 20));
        Put(Canvas(good, new Broken()));
        for (var i = 0; i < 3; i++)
        {
            good.Children[0].Size(30 + i, 20);
            Step();
        }
        Assert.Equal(32, good.Children[0].Rect.Width);
        Assert.Single(Logged);
    }

    /// <summary>Three columns that always fill the width, with gaps of 15 and 10 around cells 80 high.</summary>
    private class WholeWidth : LayoutGroup
    {
        private float Cell => (Rect.Width - 30) / 3;

        protected override void MeasureWidth() => SetWish(0, 330, 330);
        protected override void MeasureHeight() => SetWish(1, 0, (Items.Length + 2) / 3 * 90 - 10);

        protected override void PlaceWidth()
        {
            for (var i = 0; i < Items.Length; i++) Put(Items[i], 0, i % 3 * (Cell + 15), Cell);
        }

        protected override void PlaceHeight()
        {
            for (var i = 0; i < Items.Length; i++) Put(Items[i], 1, i / 3 * 90, 80);
        }
    }

    private sealed class Broken : WholeWidth
    {
        protected override void PlaceHeight() => throw new InvalidOperationException("ouch");
    }
}
