using client.ui.layout;
using static client.ui.layout.ScalableGridLayoutGroup;

namespace tests.client.ui;

public sealed class ScalableGridTests : UiTest
{
    // Cells of 100 by 80, 15 and 10 apart, in a group 630 wide.
    [Theory]
    [InlineData(Constraint.FixedColumnCount, 3, Axis.Horizontal, 0, 7, 4, "215, 90, 200 wide; 260 high")]
    [InlineData(Constraint.FixedColumnCount, 3, Axis.Horizontal, 0, 7, 6, "0, 180, 200 wide; 260 high")]
    [InlineData(Constraint.FixedColumnCount, 3, Axis.Horizontal, 0, 6, 5, "430, 90, 200 wide; 170 high")]
    [InlineData(Constraint.FixedColumnCount, 3, Axis.Horizontal, 1, 7, 0, "430, 0, 200 wide; 260 high")]
    [InlineData(Constraint.FixedColumnCount, 3, Axis.Horizontal, 2, 7, 0, "0, 180, 200 wide; 260 high")]
    [InlineData(Constraint.FixedColumnCount, -4, Axis.Horizontal, 0, 2, 1, "0, 90, 630 wide; 170 high")]
    [InlineData(Constraint.FixedRowCount, 2, Axis.Vertical, 0, 5, 3, "215, 90, 200 wide; 170 high")]
    [InlineData(Constraint.Flexible, 2, Axis.Horizontal, 0, 7, 6, "129, 90, 114 wide; 170 high")]
    [InlineData(Constraint.Flexible, 2, Axis.Horizontal, 0, 3, 2, "430, 0, 200 wide; 80 high")]
    public void The_columns_fill_the_width(Constraint constraint, int count, Axis axis, int corner, int children, int child, string expected)
    {
        var grid = Lay(children, new()
        {
            constraint = constraint,
            constraintCount = count,
            startAxis = axis,
            startCorner = (ScalableGridLayoutGroup.Corner)corner,
            cellSize = new Vector2(100, 80),
            spacing = new Vector2(15, 10),
        });
        Assert.Equal(expected, Where(grid, child));
    }

    [Fact]
    public void Padding_shifts_the_cells_without_narrowing_them_and_cells_without_width_share_one_row()
    {
        var grid = Lay(3, new() { Padding = new Padding(10, 0, 10, 0), cellSize = new Vector2(0, 80) });
        Assert.Equal("430, 0, 210 wide; 80 high", Where(grid, 2));
        grid.constraint = Constraint.FixedColumnCount;
        Robot.Step();
        Assert.Equal("10, 80, 315 wide; 160 high", Where(grid, 2));
    }

    [Fact]
    public void A_grid_without_children_has_no_height()
    {
        foreach (var constraint in Enum.GetValues<Constraint>().Except([Constraint.FixedRowCount]))
            Assert.Equal(0, Lay(0, new() { constraint = constraint, spacing = new Vector2(5) }).Rect.Height);
        Lay(0, new() { constraint = Constraint.FixedRowCount });
        Assert.DoesNotContain(Lines, line => line.Contains("Exception"));
    }

    private static string Where(ScalableGridLayoutGroup grid, int child)
    {
        var cell = grid.Node.Children[child].Rect;
        return $"{cell.OffsetMin.X:0}, {MathF.Abs(cell.OffsetMax.Y):0}, {cell.Width:0} wide; {grid.Rect.Height:0} high";
    }

    private ScalableGridLayoutGroup Lay(int children, ScalableGridLayoutGroup grid)
    {
        var box = Ui.Box([.. Enumerable.Range(0, children).Select(_ => Ui.Box())]).Size(630, 0);
        box.Add(grid);
        Scenes.Add(Ui.Canvas(box));
        Robot.Step();
        return grid;
    }
}
