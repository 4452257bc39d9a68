using System.Text.RegularExpressions;

namespace client.lobby.history;

/// <summary>The moves of a past hand, line by line as in a table's log.</summary>
public sealed partial class RoundText : Component, IListSource
{
    private string[] lines = [];

    public TableLogLine Line = new() { Width = Tray.RoomBeside - 54 };
    public RecyclingList Log = null!;

    /// <summary>As the formatter wrote it.</summary>
    public string Text { get; private set; } = "";

    public void Put(string text)
    {
        Text = text;
        // Cards are drawn, so their names need neither colours nor quotes; and the room's yellow is brass.
        lines = AroundCard().Replace(text, "$1").Replace("<color=#ff0>", "<color=#ebcb85>").Split('\n', StringSplitOptions.RemoveEmptyEntries);
        Log.Reload();
    }

    int IListSource.GetNumberOfCells(RecyclingList list) => lines.Length;

    float IListSource.GetCellViewSize(RecyclingList list, int row) => TableLogLine.HeightOf(lines[row]);

    IHasNode IListSource.GetCellView(RecyclingList list, int row)
    {
        var view = list.Take(Line);
        view.Put(lines[row]);
        return view;
    }

    protected override void Build() => Compose(Kit.Well(Log = List(this).Stretch(0, 10, 0, 10), Line.Show(false)).Stretch());

    [GeneratedRegex("\"?<color=#[0-9a-f]+>([♥♦♠♣]..?)</color>\"?")]
    private static partial Regex AroundCard();
}
