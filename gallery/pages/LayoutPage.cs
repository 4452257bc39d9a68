using static gallery.Parts;

namespace gallery.pages;

/// <summary>Rows, columns and grids, and how they share their room.</summary>
public sealed class LayoutPage : Component
{
    protected override void Build() => Compose(Sheet(32,
        Column(16,
            Section("A row: as wide as told, or sharing what is left",
                Frame(Row(8, Tile("60", 60), Tile("100", 100), Tile("grows").Grow(), Tile("twice").Grow(2)).Fill()),
                Frame(Row(8, Tile("60", 60), Space(), Tile("60", 60), Tile("60", 60)).Fill())),
            Section("Too little room is shared, too", Frame(Row(8, [.. Enumerable.Range(1, 6).Select(i => (Node)Narrow(i))]).Fill())),
            Section("Where children stand", Grid(3, 144, 62, 8, [.. Enum.GetValues<Edge>().Select(Aligned)]).Size(448, 202)))
            .Align(Edge.TopLeft).Size(450, 0),
        Column(16,
            Section("A grid takes as many columns as fit",
                Picture("tabs-well", Grid(0, 84, 48, 8, [.. Enumerable.Range(1, 9).Select(i => (Node)Tile($"{i}"))]).Pad(10).Align(Edge.TopLeft)
                    .Stretch()).Size(420, 180)),
            Section("As large as its content", Row(12, Bubble("Igen"), Bubble("Ezt a kört most kihagyom")).Loosely()),
            Section("One shape, any room", Row(14, Shaped(150, 90), Shaped(90, 90), Shaped(60, 90)).Loosely()),
            Section("At the edges", Pinned()))
            .Align(Edge.TopLeft).Size(430, 0)));

    private static Node Frame(Node row) => Picture("tabs-well", row.Pad(8).Stretch()).Size(448, 64);

    private static Image Tile(string text, float width = 0) =>
        Picture("button-slate-rest", new Label(text) { Size = 14, Color = Ivory, Align = Edge.Centre }.Stretch()).Size(width, 0);

    private static Image Narrow(int number)
    {
        var tile = Tile($"{number * 40}");
        (LayoutElement.Of(tile).Width, LayoutElement.Of(tile).MinWidth) = (number * 40, 30);
        return tile;
    }

    private static Node Aligned(Edge edge) =>
        Picture("tabs-well", Row(4, Dot(14), Dot(22), Dot(14)).Align(edge).Pad(8).Stretch());

    private static Node Dot(float size) => new Image { Color = Brass, Corners = 100 }.Size(size, size);

    private static Node Bubble(string text)
    {
        var bubble = Picture("speech", new Label(text) { Size = 15, Bold = true, Color = Ink });
        bubble.Node.Add(new RowColumn { Padding = new Padding(14, 10, 14, 10) });
        return bubble.Loosely();
    }

    private static Node Shaped(float width, float height)
    {
        var card = Picture("cards/back").Stretch();
        card.Node.Add(new FitAspect { Ratio = 100f / 140 });
        return Picture("tabs-well", card).Size(width, height);
    }

    private static Node Pinned() => Picture("tabs-well",
        [.. Enum.GetValues<Edge>().Select(edge => (Node)new Label(edge.ToString()) { Size = 14, Color = Second }.Loosely()
            .At(edge, edge.Point().X == 0.5f ? 0 : 10, edge.Point().Y == 0.5f ? 0 : 6))]).Size(420, 90);
}
