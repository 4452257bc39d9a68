namespace engine.widgets;

/// <summary>A long list of which only the rows that can be seen exist. Rows that scroll out are used again.</summary>
public sealed class RecyclingList : ScrollView, IMeaning
{
    // The rows that exist, from the first one on without a gap.
    private readonly List<Node> views = [];
    private readonly Dictionary<Delegate, Stack<Node>> free = [];
    private readonly Dictionary<Node, Delegate> makers = [];
    private int first;
    private float[] tops = [0];
    private bool loaded, filling;
    private IListSource? source;
    private float gap;

    /// <summary>A row has become visible or hidden; its object is switched on or off already.</summary>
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

    /// <summary>The number of the first row that exists.</summary>
    public int FirstVisible => first;

    /// <summary>The rows that exist at the moment, from <see cref="FirstVisible"/> on.</summary>
    public IReadOnlyList<Node> Visible => views;

    /// <summary>
    /// A free row that this function has made, or a new one. Name a method: a lambda that captures a value is another function each time,
    /// and its rows are never used again.
    /// </summary>
    public T Take<T>(Func<T> make) where T : class, IHasNode
    {
        if (!free.TryGetValue(make, out var rows)) free[make] = rows = new Stack<Node>();
        if (!rows.TryPop(out var view))
        {
            view = make().Node;
            view.SetParent(Content);
            makers[view] = make;
        }
        view.Active = true;
        return view as T ?? view.Get<T>()!;
    }

    /// <summary>Asks for everything again, from the top or keeping the place.</summary>
    public void Reload(bool keepPlace = false)
    {
        var place = keepPlace ? PlaceDown : 0;
        loaded = true;
        HideAll(true);
        Measure();
        ScrollPosition = place;
        Fill();
    }

    /// <summary>Fills the visible rows again, without any change of their number or height.</summary>
    public void Refresh()
    {
        HideAll(false);
        Fill(false);
    }

    /// <summary>Scrolls as little as is needed to see a row.</summary>
    public void ShowRow(int row)
    {
        if (row < 0 || row >= RowCount || Viewport == null) return;
        var height = Viewport.Rect.Height;
        if (tops[row] < ScrollPosition) ScrollPosition = tops[row];
        else if (tops[row + 1] - gap > ScrollPosition + height) ScrollPosition = tops[row + 1] - gap - height;
    }

    public override void Move()
    {
        base.Move();
        Fill();
    }

    // The same row may hold another person now. Its first words tell whom.
    object? IMeaning.MeaningAt(Vector2 pixel)
    {
        foreach (var row in views)
            if (HitTest.Covers(row, pixel)) return Title(row);
        return null;
    }

    protected override void OnEnabled()
    {
        if (!loaded && source != null) Reload();
    }

    protected override void OnScrolled() => Fill();

    private void Measure()
    {
        var count = source?.GetNumberOfCells(this) ?? 0;
        tops = new float[count + 1];
        for (var i = 0; i < count; i++) tops[i + 1] = tops[i] + source!.GetCellViewSize(this, i) + gap;
        if (Content is { } content) content.Rect.SizeDelta = new Vector2(content.Rect.SizeDelta.X, MathF.Max(0, tops[^1] - gap));
    }

    private static string? Title(Node part)
    {
        if (!part.Active) return null;
        if (part.Graphic is Label { Text: var text } && text.AsSpan().ContainsAnyInRange('A', char.MaxValue)) return text;
        foreach (var child in part.ChildList)
            if (Title(child) is { } title) return title;
        return null;
    }

    // Shows the rows that reach into the window and lets the others go.
    private void Fill(bool tell = true)
    {
        // Filling a row may scroll, which comes here again.
        if (source == null || Viewport == null || !loaded || filling) return;
        filling = true;
        try
        {
            var height = Viewport.Rect.Height;
            int from = RowAt(ScrollPosition), to = height > 0 ? Math.Min(RowAt(ScrollPosition + height - 0.01f), RowCount - 1) : -1;
            while (views.Count > 0 && (first < from || first > to)) Hide(0, tell);
            while (views.Count > 0 && first + views.Count - 1 > to) Hide(views.Count - 1, tell);
            if (views.Count == 0) first = from;
            while (first > from) Show(--first, 0, tell);
            while (first + views.Count <= to) Show(first + views.Count, views.Count, tell);
        }
        finally
        {
            filling = false;
        }
    }

    private int RowAt(float y)
    {
        var at = Array.BinarySearch(tops, 0, RowCount, y);
        return Math.Max(0, at >= 0 ? at : ~at - 1);
    }

    private void Show(int row, int place, bool tell)
    {
        var view = source!.GetCellView(this, row).Node;
        if (view.Parent != Content) view.SetParent(Content);
        view.Rect.Place(new Vector2(0, 1), Vector2.One, new Vector2(0.5f, 1), new Vector2(0, -tops[row]),
            new Vector2(0, tops[row + 1] - tops[row] - gap));
        views.Insert(place, view);
        if (tell) RowChanged.Invoke(view);
    }

    private void HideAll(bool tell)
    {
        while (views.Count > 0) Hide(views.Count - 1, tell);
    }

    private void Hide(int place, bool tell)
    {
        var view = views[place];
        views.RemoveAt(place);
        if (place == 0) first++;
        // A row that is only filled again stays where it is, so nothing flickers.
        if (tell) view.Active = false;
        if (makers.TryGetValue(view, out var make)) free[make].Push(view);
        else view.Destroy();
        if (tell) RowChanged.Invoke(view);
    }
}
