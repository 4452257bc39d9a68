namespace core.models.lobby;

/// <summary>
/// A list's rows as they are shown: filtered and sorted once, then kept up to date row by row, so that a
/// changed row costs a search for its place and not another sort. Rows that compare equal stay in the order
/// they arrived.
/// </summary>
internal sealed class GameListView<TItem> : IComparer<GameListView<TItem>.Entry> where TItem : class, IGameListItem
{
    private readonly Dictionary<TItem, Entry> entries = new(ReferenceEqualityComparer.Instance);
    private readonly List<Entry> shown = [];
    private readonly HashSet<TItem> changed = new(ReferenceEqualityComparer.Instance);
    private RowFilter[] filters = [];
    private (string Key, FilterType Type, bool Reverse)[] sorts = [];
    private long arrivals;
    private bool valid;

    /// <summary>The row is new, or its values have changed.</summary>
    public void Touch(TItem row)
    {
        if (valid) changed.Add(row);
    }

    public void Drop(TItem row)
    {
        if (!valid) return;
        changed.Remove(row);
        if (entries.Remove(row, out var entry)) Hide(entry);
    }

    /// <summary>Everything may have changed.</summary>
    public void Forget()
    {
        valid = false;
        entries.Clear();
        shown.Clear();
        changed.Clear();
    }

    public List<TItem> Rows(List<TItem> rows, List<Record> filtering, List<Record> sorting)
    {
        // Past some rows a new sort is quicker than moving each of them.
        if (!valid || changed.Count > Math.Max(16, rows.Count / 16)) Build(rows, filtering, sorting);
        else if (changed.Count > 0) Renew();
        return shown.ConvertAll(entry => entry.Row);
    }

    int IComparer<Entry>.Compare(Entry? a, Entry? b)
    {
        for (var i = 0; i < sorts.Length; i++)
        {
            var order = a!.Values[i].CompareTo(b!.Values[i]);
            if (order != 0) return sorts[i].Reverse ? -order : order;
        }
        return a!.Arrival.CompareTo(b!.Arrival);
    }

    private void Build(List<TItem> rows, List<Record> filtering, List<Record> sorting)
    {
        Forget();
        filters = [.. filtering.Select(filter => new RowFilter(filter))];
        sorts = [.. sorting.Select(sort => (sort.Text("key") ?? "", (FilterType)sort["type"]!, sort["is_reverse"] is true))];
        entries.EnsureCapacity(rows.Count);
        foreach (var row in rows)
        {
            var entry = new Entry(row, arrivals++);
            entries.Add(row, entry);
            if (Read(entry)) shown.Add(entry);
        }
        if (sorts.Length > 0) shown.Sort(this);
        valid = true;
    }

    private void Renew()
    {
        // Should a value have no order, the next call starts afresh and says so again.
        valid = false;
        foreach (var row in changed)
        {
            if (entries.TryGetValue(row, out var entry)) Hide(entry);
            else entries.Add(row, entry = new Entry(row, arrivals++));
            if (Read(entry)) shown.Insert(~shown.BinarySearch(entry, this), entry);
        }
        changed.Clear();
        valid = true;
    }

    private void Hide(Entry entry)
    {
        if (entry.Shown) shown.RemoveAt(shown.BinarySearch(entry, this));
        entry.Shown = false;
    }

    // Whether the row is to be shown, and what it is sorted by.
    private bool Read(Entry entry)
    {
        entry.Shown = Array.TrueForAll(filters, filter => filter.Passes(entry.Row));
        if (entry.Shown) entry.Values = Array.ConvertAll(sorts, sort => SortValue.Of(entry.Row.Get(sort.Key), sort.Type));
        return entry.Shown;
    }

    internal sealed class Entry(TItem row, long arrival)
    {
        public readonly TItem Row = row;
        public readonly long Arrival = arrival;
        public SortValue[] Values = [];
        public bool Shown;
    }
}
