namespace engine.build;

/// <summary>
/// The words from which windows are written. Boxes, rows, columns and grids fill their parent until they are
/// placed or sized; all else stands in the middle of it, as large as its content.
/// </summary>
public static partial class Ui
{
    /// <summary>An object that only holds others.</summary>
    public static Node Box(params ReadOnlySpan<Node> children) => With(new Node(), children);

    public static Node Row(float gap, params ReadOnlySpan<Node> children) =>
        Group(new RowColumn { Gap = gap }, children);

    public static Node Column(float gap, params ReadOnlySpan<Node> children) =>
        Group(new RowColumn { Gap = gap, Vertical = true }, children);

    /// <summary>Cells of one size; 0 columns takes as many as fit.</summary>
    public static Node Grid(int columns, float cellWidth, float cellHeight, float gap,
        params ReadOnlySpan<Node> children) =>
        Group(new Grid { Columns = columns, Cell = new Vector2(cellWidth, cellHeight), Gap = new Vector2(gap) }, children);

    /// <summary>A picture by name, or a plain white one for "".</summary>
    public static Image Picture(string sprite, params ReadOnlySpan<Node> children)
    {
        var image = new Image { SpriteName = sprite }.Loose();
        With(image, children);
        return image;
    }

    /// <summary>A text in the main colour, in Lato unless told otherwise.</summary>
    public static Label Text(string text = "", float size = 24) =>
        new Label { Text = text, Size = size, Color = Palette.Current.Text }.Loose();

    /// <summary>Room in a row or column: so much, or all that is left.</summary>
    public static Node Space(float size = 0)
    {
        var node = new Node("Space");
        _ = node.Rect;
        return size > 0 ? node.Size(size, size) : node.Grow();
    }

    /// <summary>A sheet of its own over the whole screen; higher orders lie over lower ones.</summary>
    public static Canvas Canvas(int order, params ReadOnlySpan<Node> children)
    {
        var canvas = new Canvas { Order = order };
        With(canvas, children);
        return canvas;
    }

    public static Canvas Canvas(params ReadOnlySpan<Node> children) => Canvas(0, children);

    /// <summary>The top of a 3D space: what it holds has no rectangle and starts at the world's origin.</summary>
    public static Node World(params ReadOnlySpan<Node> children)
    {
        var node = new Node("World") { IsSpace = true };
        foreach (var child in children) child?.SetParent(node);
        return node;
    }

    private static Node Group(LayoutGroup group, ReadOnlySpan<Node> children) => With(group.Node, children);

    private static Node With(Node node, ReadOnlySpan<Node> children)
    {
        _ = node.Rect;
        foreach (var child in children) child?.SetParent(node);
        return node;
    }
}
