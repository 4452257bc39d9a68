namespace client.ui.kit;

/// <summary>
/// The columns of a list, so that rows and captions stand in line on every screen.
/// </summary>
/// <param name="starts">
/// Where each column begins; it ends where the next one begins. A number below 1 is a part of the width, a larger one a distance from the
/// left edge, and a negative one from the right.
/// </param>
/// <example><code>new Columns(22, 0.3f, -140)</code></example>
public sealed class Columns(params float[] starts)
{
    private const float Gap = 10;
    private const int MostLines = 3;

    /// <summary>
    /// Lets something fill a column of its row. A text too long for it breaks into
    /// lines, and at last ends in an ellipsis.
    /// </summary>
    public T Put<T>(int column, T it, Edge align = Edge.Left) where T : IHasNode
    {
        if (it is Label label)
        {
            label.Wrap = true;
            label.MostLines = MostLines;
        }
        var ((from, left), (to, right)) = (StartOf(column), StartOf(column + 1));
        return it.Align(align).Between(from, to, left, 0, Gap - right, 0);
    }

    /// <summary>Texts side by side, such as the captions; null leaves its column empty.</summary>
    public Node Put(params IEnumerable<Label?> texts)
    {
        var line = Box();
        foreach (var (column, text) in texts.Index())
            if (text != null) line.Holding(Put(column, text));
        return line;
    }

    // A part of the width, and the distance from there.
    private (float Part, float Distance) StartOf(int column) => column == starts.Length ? (1, 0) : starts[column] switch
    {
        < 0 and var fromRight => (1, fromRight),
        < 1 and var part => (part, 0),
        var fromLeft => (0, fromLeft),
    };
}
