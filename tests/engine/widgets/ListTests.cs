namespace tests.engine.widgets;

public sealed class ListTests : SceneTest, IListSource
{
    private sealed class Item : Component
    {
        public Label? Name;
        public static int Made;

        protected override void Build() => Compose(Name = Text());
        protected override void OnCreated() => Made++;
    }

    private readonly List<string> heard = [];
    private readonly RecyclingList list;
    private int count = 10_000;
    private string suffix = "";

    public ListTests()
    {
        Item.Made = 0;
        list = List(this).Size(300, 200);
        list.RowChanged.Add(row => heard.Add($"{row.Get<Item>()!.Name!.Text} {row.Active}"));
        Put(Canvas(list));
        Step();
    }

    int IListSource.GetNumberOfCells(RecyclingList from) => count;
    float IListSource.GetCellViewSize(RecyclingList from, int row) => 80;

    IHasNode IListSource.GetCellView(RecyclingList from, int row)
    {
        var item = from.Take(static () => new Item());
        item.Name!.Text = row + suffix;
        return item;
    }

    private string Texts => string.Join(" ", list.Visible.Select(row => row.Get<Item>()!.Name!.Text));

    [Fact]
    public void Only_visible_rows_exist_and_are_used_again()
    {
        Assert.Equal("0 1 2", Texts);
        Assert.Equal(["0 True", "1 True", "2 True"], heard);
        heard.Clear();
        list.ScrollPosition = 100;
        Assert.Equal("1 2 3", Texts);
        Assert.Equal(["0 False", "3 True"], heard);
        for (var y = 0; y < 100_000; y += 37) list.ScrollPosition = y;
        list.ScrollPosition = 1e9f;
        Assert.Equal("9997 9998 9999", Texts);
        Assert.InRange(Item.Made, 3, 4);
        Assert.Equal(0, list.Position.Y);
        Step();
        Assert.Equal((533, 284, 300, 80), list.Visible[^1].Rect.Pixels);
    }

    [Fact]
    public void Reloading_keeps_the_place_or_begins_at_the_top()
    {
        list.ScrollPosition = 800;
        count = 20;
        suffix = "b";
        list.Refresh();
        Assert.Equal("10b 11b 12b", Texts);
        list.Reload(true);
        Assert.Equal("10b 11b 12b", Texts);
        list.Reload();
        Assert.Equal("0b 1b 2b", Texts);
        list.ShowRow(5);
        Assert.Equal("3b 4b 5b", Texts);
        count = 0;
        list.Reload(true);
        Assert.Equal("", Texts);
    }
}
