using static gallery.Parts;

namespace gallery.pages;

/// <summary>
/// A list of ten thousand rows, of which about ten exist; rows in their states, and what scrolls sideways.
/// </summary>
public sealed class ListsPage : Component, IListSource
{
    private static readonly string[] names = ["Pemberly", "Moha", "Harkály", "Wren", "Kökörcsin", "Juniper", "Bodza", "Tansy"];

    public RecyclingList Players = null!;
    public Label Said = null!;

    protected override void Build() => Compose(
        Sheet(36,
            Column(10,
                Section("10,000 rows",
                    Players = List(this, 6).Size(440, 520),
                    Row(10, Button("Top", () => Players.ScrollPosition = 0), Button("Row 5,000", () => Players.ShowRow(4999)),
                        Said = Line("")).Loosely()))
                .Align(Edge.TopLeft).Size(450, 0),
            Column(18,
                Section("Rows", Still("row-rest", 0), Still("row-hover", 1), Still("row-selected", 2)),
                Section("Sideways", Scroll(Row(12, [.. Enumerable.Range(0, 9).Select(Tile)]).Align(Edge.Left), true).Size(480, 150)),
                Section("Toast and speech", Row(24, Toast(), Speech()).Loosely()))
                .Align(Edge.TopLeft).Size(480, 0)));

    public int GetNumberOfCells(RecyclingList list) => 10000;

    public float GetCellViewSize(RecyclingList list, int row) => 74;

    public IHasNode GetCellView(RecyclingList list, int row)
    {
        var view = list.Take(static () => new PlayerRow());
        view.Fill(names[row % names.Length], $"Player {row + 1:#,0}", row);
        return view;
    }

    protected override void OnFrame() => Said.Text = $"{Players.Visible.Count} exist";

    private static Node Still(string picture, int number)
    {
        var row = new PlayerRow().Size(480, 64);
        row.Fill(names[number], picture, number);
        row.Ground.SpriteName = picture;
        return row;
    }

    private static Node Tile(int number) =>
        Picture($"tiles/tpoker_{(number % 2 == 0 ? "holdem" : "omaha")}_nl_jp").Size(104, 130);

    private static Node Toast() => Picture("toast",
        new Image("faces/03") { Corners = 100 }.Size(44, 44).At(Edge.Left, 9),
        new Label("Wren has sent you 5,000 chips") { Size = 16, Bold = true, Color = Ink }.Stretch(62, 0, 0, 0)).Size(306, 62);

    private static Node Speech() => Picture("speech",
        new Label("Nice hand!") { Size = 15, Bold = true, Color = Ink, Align = Edge.Centre }.Stretch()).Size(96, 42);
}
