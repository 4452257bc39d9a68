namespace bench.engine;

/// <summary>Scrolling through a long list costs no more than through a short one.</summary>
internal static class ListBench
{
    private const float RowHeight = 60, StepDown = 37;

    public static IEnumerable<Row> Run()
    {
        var longOne = Make(10_000);
        var shortOne = Make(20);
        yield return Row.Ratio("scrolling 10,000 rows, CPU",
            PairedTiming.Run(300, () => Scroll(longOne, shortOne), () => Scroll(shortOne, longOne)), 1.1);
        longOne.Node.Parent!.Destroy();
        shortOne.Node.Parent!.Destroy();
    }

    private static RecyclingList Make(int rows)
    {
        var list = List(new Rows(rows)).Size(500, 420);
        Scenes.Add(Canvas(list));
        return list;
    }

    private static double Scroll(RecyclingList list, RecyclingList other)
    {
        other.Node.Parent!.Active = false;
        list.Node.Parent!.Active = true;
        EngineBench.Frame();
        var room = list.RowCount * RowHeight - list.Rect.Height;
        list.ScrollPosition = (list.ScrollPosition + StepDown) % room;
        return EngineBench.Frame();
    }

    private sealed class Rows(int count) : IListSource
    {
        public int GetNumberOfCells(RecyclingList list) => count;
        public float GetCellViewSize(RecyclingList list, int row) => RowHeight;

        public IHasNode GetCellView(RecyclingList list, int row)
        {
            var view = list.Take(static () => Row(8, Picture("icons/chips").Size(32, 32), Text(size: 18)));
            view.Below<Label>()!.Text = $"Table {row:0000}";
            return view;
        }
    }
}
