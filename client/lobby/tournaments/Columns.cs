namespace client.lobby.tournaments;

/// <summary>
/// The columns of a list, as parts of its width, so that rows and captions stand in line on every screen.
/// </summary>
/// <param name="starts">Where each column begins, from 0 to 1; it ends where the next one begins.</param>
public sealed class Columns(params float[] starts)
{
    private const float Gap = 10, CaptionsHeight = 40;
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
        var end = column + 1 < starts.Length ? starts[column + 1] : 1;
        return it.Apart().Align(align).Between(starts[column], end, 0, 0, Gap, 0);
    }

    /// <summary>
    /// The captions of the columns, for the top of a list; an empty key leaves its column without one.
    /// </summary>
    public Node Captions(params string[] keys)
    {
        var captions = Box();
        foreach (var (column, key) in keys.Index())
            if (key != "") captions.Holding(Put(column, Kit.Note("", 15).Bold().Key("lobby", key)));
        return Above(captions);
    }

    /// <summary>
    /// Puts captions at the top of their parent, as wide as the rows of a <see cref="TourParts.Rows"/> list.
    /// </summary>
    public static T Above<T>(T captions) where T : IHasNode
    {
        captions.Stretch(0, 0, TourParts.BarRoom, 0).Node.Rect.SetInset(Edge.Top, 0, CaptionsHeight);
        return captions;
    }
}
