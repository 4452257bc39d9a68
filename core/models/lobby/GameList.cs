using System.Text.RegularExpressions;

namespace core.models.lobby;

/// <summary>
/// A lobby's rows in the order they arrived, kept up to date by the server, and on
/// request filtered and sorted.
/// </summary>
/// <typeparam name="TItem">The class of the rows.</typeparam>
public class GameList<TItem> where TItem : class, IGameListItem, new()
{
    private readonly List<TItem> rows = [];
    private readonly Dictionary<string, int> positions = [];
    private readonly List<Record> filtering = [];
    private readonly List<Record> sorting = [];
    private readonly GameListView<TItem> view = new();

    /// <summary>The manager whose list is subscribed.</summary>
    public string? subscribed_to_mgr;

    public IReadOnlyList<TItem> items => rows;

    /// <summary>The position of each row by its name.</summary>
    [Given] public IReadOnlyDictionary<string, int> items_h => positions;

    /// <summary>The columns of a row, in the order of its values.</summary>
    public IReadOnlyList<string> keys { get; private set; } = [];

    public IReadOnlyDictionary<string, int> keys_h { get; private set; } = new Dictionary<string, int>();

    /// <summary>The row updated last.</summary>
    public TItem item { get; private set; } = new();

    [Given] public Type itemT => typeof(TItem);

    public IReadOnlyList<Record> filters => filtering;

    [Given] public IReadOnlyList<Record> sorts => sorting;

    /// <summary>The texts that rows build their display names with.</summary>
    protected virtual IReadOnlyDictionary<string, string>? Texts => null;

    public void setKeys(IReadOnlyList<string> columns)
    {
        keys = columns;
        var index = new Dictionary<string, int>(columns.Count);
        for (var i = 0; i < columns.Count; i++) index[columns[i]] = i;
        keys_h = index;
    }

    public void push(IReadOnlyList<object?> values, bool multiple = false)
    {
        var row = new TItem();
        row.setData(values, keys, keys_h, Texts);
        if (row.iname != null && positions.ContainsKey(row.iname))
            throw new InvalidOperationException("Iname already exists");
        if (Append(row) && !multiple) Raise(GameListCallbacks.ADD, row);
    }

    /// <summary>Adds a row; one that is listed already is filled anew, or it would stay behind as a ghost.</summary>
    public void pushObj(Record values)
    {
        if (values.Text("iname") is { } iname && positions.ContainsKey(iname))
        {
            updateObj(values);
            return;
        }
        var row = new TItem();
        row.setDataObj(values, keys, keys_h, Texts);
        if (Append(row)) Raise(GameListCallbacks.ADD, row);
    }

    /// <summary>Adds rows with one event; one that is listed already is filled anew.</summary>
    public void pushMany(IReadOnlyList<IReadOnlyList<object?>> many)
    {
        foreach (var values in many)
            if (NameIn(values) is { } iname && positions.ContainsKey(iname)) getItemByIname(iname).setData(values, keys, keys_h, Texts);
            else push(values, true);
        view.Forget();
        Callback.dispatch(this, GameListCallbacks.ADD_MUL, null);
    }

    [Given]
    public void update(string iname, IReadOnlyList<object?> values)
    {
        item = getItemByIname(iname);
        item.setData(values, keys, keys_h, Texts);
        Updated(iname);
    }

    public void updateObj(Record values)
    {
        var iname = values.Text("iname");
        item = getItemByIname(iname);
        item.setDataObj(values, keys, keys_h, Texts);
        Updated(iname!);
    }

    public void updateInfoObj(Record values, bool update_list_obj)
    {
        if (update_list_obj) updateObj(values);
        item = getItemByIname(values.Text("iname"));
        item.setInfoData(values);
        view.Touch(item);
        Raise(GameListCallbacks.UPDATE_INFO, item);
    }

    public void remove(string iname)
    {
        if (positions.Remove(iname, out var at))
        {
            view.Drop(rows[at]);
            rows.RemoveAt(at);
            for (var i = at; i < rows.Count; i++) positions[rows[i].iname!] = i;
        }
        Callback.dispatch(this, GameListCallbacks.DELETE, new Record { ["iname"] = iname });
    }

    public void clear()
    {
        rows.Clear();
        positions.Clear();
        view.Forget();
        Callback.dispatch(this, GameListCallbacks.CLEAR, null);
    }

    public TItem getItemByIname(string? iname) => iname != null && positions.TryGetValue(iname, out var at)
        ? rows[at]
        : throw new InvalidOperationException("Tried to access a non-existing iname: " + iname);

    [Given] public void print() { }

    public void removeFilters()
    {
        filtering.Clear();
        view.Forget();
    }

    public void removeSorts()
    {
        sorting.Clear();
        view.Forget();
    }

    public void addFilter(string key, object? match, FilterType type, Regex? match_re = null)
    {
        filtering.Add(new Record { ["key"] = key, ["match"] = match, ["match_re"] = match_re, ["type"] = type });
        view.Forget();
    }

    public void addSort(string key, FilterType type, bool is_reverse = false)
    {
        sorting.Add(new Record { ["key"] = key, ["type"] = type, ["is_reverse"] = is_reverse });
        view.Forget();
    }

    /// <summary>A new list of the rows that pass every filter, in the order of the sort keys.</summary>
    public List<TItem> getItems() => view.Rows(rows, filtering, sorting);

    /// <summary>Tells the list that many rows have changed at once.</summary>
    protected void RowsChanged() => view.Forget();

    private string? NameIn(IReadOnlyList<object?> values) =>
        keys_h.TryGetValue("iname", out var at) && at < values.Count ? Values.Text(values[at]) : null;

    // A row without a name could never be found, changed or removed again.
    private bool Append(TItem row)
    {
        if (row.iname == null)
        {
            CoreLog.WarningOnce("A row without an iname was dropped from the list of " + subscribed_to_mgr);
            return false;
        }
        positions[row.iname] = rows.Count;
        rows.Add(row);
        view.Touch(row);
        return true;
    }

    // The name under which a row is listed stays, whatever the server's values say.
    private void Updated(string iname)
    {
        item.iname = iname;
        view.Touch(item);
        Raise(GameListCallbacks.UPDATE, item);
    }

    private void Raise(GameListCallbacks type, TItem row) =>
        Callback.dispatch(this, type, new Record { ["item"] = row });
}
