namespace engine.widgets;

/// <summary>A long list of which only the rows that can be seen exist. Rows that scroll out are used again.</summary>
public sealed class RecyclingList : ScrollView
{
    private readonly SortedDictionary<int, Row> shown = [];
    private readonly Dictionary<Node, Stack<Node>> free = [];
    private readonly Dictionary<Node, Node> templates = [];
    private readonly List<int> leaving = [];
    private float[] tops = [0];
    [SceneData] private IListSource? source;
    private bool loaded;
    [SceneData] private float gap;

    /// <summary>A row has become visible or hidden; it is switched on or off already.</summary>
    public Signal<Node> RowChanged { get; } = new();

    /// <summary>Who knows the rows; it is asked when the list is shown first, and at each reload.</summary>
    public IListSource? Source
    {
        get => source;
        set
        {
            source = value;
            if (loaded) Reload();
        }
    }

    /// <summary>Room between the rows.</summary>
    public float Gap
    {
        get => gap;
        set
        {
            gap = value;
            if (loaded) Reload(true);
        }
    }

    public int RowCount => tops.Length - 1;

    /// <summary>How many units it is scrolled down.</summary>
    public float ScrollPosition
    {
        get => Offset.Y;
        set => Offset = new Vector2(0, value);
    }

    /// <summary>The rows that exist at the moment, by number.</summary>
    public IEnumerable<(int Row, Node View)> Visible => shown.Select(entry => (entry.Key, entry.Value.View));

    /// <summary>A free row made from this template, or a new one. The template itself may stay hidden.</summary>
    public T Take<T>(T template) where T : class, IHasNode
    {
        if (!free.TryGetValue(template.Node, out var rows)) free[template.Node] = rows = new Stack<Node>();
        if (!rows.TryPop(out var view))
        {
            view = template.Node.Clone(Content);
            templates[view] = template.Node;
        }
        view.Active = true;
        return view as T ?? view.Get<T>()!;
    }

    /// <summary>Asks for everything again, from the top or keeping the place.</summary>
    public void Reload(bool keepPlace = false)
    {
        loaded = true;
        var place = keepPlace ? ScrollPosition : 0;
        foreach (var row in shown.Keys.ToArray()) Hide(row);
        Measure();
        ScrollPosition = place;
        Fill();
    }

    /// <summary>Fills the visible rows again.</summary>
    public void Refresh()
    {
        foreach (var row in shown.Keys.ToArray())
        {
            Hide(row, false);
            Show(row, false);
        }
    }

    /// <summary>Scrolls as little as is needed to see a row.</summary>
    public void ShowRow(int row)
    {
        if (row < 0 || row >= RowCount) return;
        var height = Viewport!.Rect.Height;
        if (tops[row] < ScrollPosition) ScrollPosition = tops[row];
        else if (tops[row + 1] - gap > ScrollPosition + height) ScrollPosition = tops[row + 1] - gap - height;
    }

    public override void Move()
    {
        base.Move();
        Fill();
    }

    protected override void OnEnabled()
    {
        if (!loaded && source != null) Reload();
    }

    protected override void OnScrolled() => Fill();

    private void Measure()
    {
        var count = source?.CountRows(this) ?? 0;
        tops = new float[count + 1];
        for (var i = 0; i < count; i++) tops[i + 1] = tops[i] + source!.HeightOf(this, i) + gap;
        if (Content is { } content) content.Rect.SizeDelta = new Vector2(content.Rect.SizeDelta.X, MathF.Max(0, tops[^1] - gap));
    }

    // Shows the rows that reach into the window and lets the others go.
    private void Fill()
    {
        if (source == null || Viewport == null || !loaded) return;
        var height = Viewport.Rect.Height;
        int first = RowAt(ScrollPosition), last = height > 0 && RowCount > 0 ? RowAt(ScrollPosition + height - 0.01f) : -1;
        leaving.Clear();
        foreach (var (row, _) in shown)
            if (row < first || row > last) leaving.Add(row);
        foreach (var row in leaving) Hide(row);
        for (var row = first; row <= last && row < RowCount; row++)
            if (!shown.ContainsKey(row)) Show(row);
    }

    private int RowAt(float y)
    {
        var at = Array.BinarySearch(tops, 0, RowCount, y);
        return Math.Max(0, at >= 0 ? at : ~at - 1);
    }

    private void Show(int row, bool tell = true)
    {
        var view = source!.ViewOf(this, row).Node;
        if (view.Parent != Content) view.SetParent(Content, false);
        view.Rect.Place(new Vector2(0, 1), Vector2.One, new Vector2(0.5f, 1), new Vector2(0, -tops[row]), new Vector2(0, tops[row + 1] - tops[row] - gap));
        shown[row] = new Row(view);
        if (tell) RowChanged.Invoke(view);
    }

    private void Hide(int row, bool tell = true)
    {
        if (!shown.Remove(row, out var gone)) return;
        var view = gone.View;
        if (tell) view.Active = false;
        if (templates.TryGetValue(view, out var template)) free[template].Push(view);
        else view.Destroy();
        if (tell) RowChanged.Invoke(view);
    }

    private readonly record struct Row(Node View);
}
