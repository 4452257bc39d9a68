namespace client.games.poker.chat;

/// <summary>The lines of a table's log, in a well that scrolls.</summary>
public class LogLines : Component, IListSource
{
    private string[] lines = [];

    public Func<TableLogLine> Line = static () => new();
    public RecyclingList Log = null!;

    public bool IsEmpty => lines.Length == 0;

    public void ShowLines(string text, bool keepPlace)
    {
        lines = text.Split('\n', StringSplitOptions.RemoveEmptyEntries);
        Log.Reload(keepPlace);
    }

    int IListSource.GetNumberOfCells(RecyclingList list) => lines.Length;

    float IListSource.GetCellViewSize(RecyclingList list, int row) => TableLogLine.HeightOf(lines[row]);

    IHasNode IListSource.GetCellView(RecyclingList list, int row)
    {
        var view = list.Take(Line);
        view.Put(lines[row]);
        return view;
    }

    protected override void Build() =>
        Compose(Kit.Well(Log = List(this).Stretch(0, 10, 0, 10)).Stretch());
}
