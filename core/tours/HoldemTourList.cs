using System.Globalization;
using System.Text.RegularExpressions;

namespace core.tours;

/// <summary>The poker tournaments that the server announces: one list of scheduled ones, one of sit-and-gos.</summary>
public static partial class HoldemTourList
{
    public static bool is_subscribed;

    /// <summary>
    /// The two lists by name, in the order of arrival; they exist from the first <see cref="clear"/> on.
    /// </summary>
    public static readonly Dictionary<string, List<Record>> list_h = [];

    /// <summary>Where each tournament stands: {`state`: its list, `idx`: its place there}.</summary>
    public static readonly Dictionary<string, Record> list_iname_h = [];

    public static HoldemTourViewState state = HoldemTourViewState.SCHEDULED;
    public static List<Record>? filters;
    public static List<Record>? sorts;

    /// <summary>Takes over a whole list; the caller clears first and announces the load afterwards.</summary>
    public static void setListData(bool is_completed, IEnumerable<object?> data)
    {
        foreach (var record in data.OfType<Record>())
        {
            // One tournament that can't be read must not hide the others.
            try
            {
                var item = parseListItem(is_completed, record);
                if (!HasEnded(item)) Append(item);
            }
            catch (Exception e)
            {
                CoreLog.Error($"Reading the tournament {record.Text("iname")}", e);
            }
        }
    }

    public static void clear()
    {
        list_iname_h.Clear();
        foreach (var view in Enum.GetValues<HoldemTourViewState>()) list_h[view.getTag()] = [];
        Callback.dispatch(typeof(HoldemTourList), HoldemTourListCallbacks.CLEAR, null);
    }

    public static void onAddMul() =>
        Callback.dispatch(typeof(HoldemTourList), HoldemTourListCallbacks.ADD_MUL, null);

    public static void onAdd(Record data)
    {
        // It takes nothing over from an earlier one of the same name, but its place.
        var item = Read(false, data, stored: null);
        if (HasEnded(item)) return;
        onDelete(data.Text("iname", ""));
        if (!Append(item)) return;
        Callback.dispatch(typeof(HoldemTourList), HoldemTourListCallbacks.ADD, new Record { ["iname"] = item["iname"] });
    }

    public static void onUpdate(Record data) => Update(parseListItem(false, data), complete: false);

    /// <summary>A tournament has ended and brings its result, whose short log replaces the one read before.</summary>
    public static void onUpdateCompleted(Record data)
    {
        if (Stored(data.Text("iname")) is not { } stored) return;
        stored["short_log_recvd"] = false;
        Update(parseListItem(true, data), complete: true);
    }

    /// <summary>
    /// The details of a tournament that has ended: it stays completed, and only its own row is announced.
    /// </summary>
    public static void onCompletedDetails(Record data) => Update(parseListItem(true, data), complete: false);

    /// <summary>The server took the player's registration; nothing else of the tournament changes.</summary>
    public static void onRegistered(string iname)
    {
        // The list may have answered, and not the tournament: then only who has asked knows which it is.
        if (Stored(iname) is not { } item) return;
        item["player_registered"] = true;
        AnnounceUpdate(iname, complete: false);
    }

    public static void onDelete(string iname)
    {
        if (!Remove(iname)) return;
        Callback.dispatch(typeof(HoldemTourList), HoldemTourListCallbacks.DELETE, new Record { ["iname"] = iname });
    }

    /// <summary>A sorted copy of one list; the items in it are the stored ones.</summary>
    public static List<Record> getListItems(bool is_scheduled) =>
        list_h.TryGetValue(ViewOf(is_scheduled).getTag(), out var list) ? MergeSort.Sorted(list, sortList) : [];

    [Given]
    public static List<Record> getList() => list_h.TryGetValue(state.getTag(), out var list)
        ? MergeSort.Sorted(list, sortList)
        : throw new InvalidOperationException("No items in list: " + state.getTag());

    /// <summary>The stored tournament itself, not a copy.</summary>
    public static Record getDetailByIname(string iname) =>
        Stored(iname) ?? throw new InvalidOperationException("No item in list by iname: " + iname);

    /// <summary>The player has a place in a tournament that hasn't begun, as far as the lists tell.</summary>
    public static bool is_entered => list_h.Values.Any(static list => list.Exists(static item =>
        item["player_registered"] is true && item["state"] is HoldemTourState.REGISTERING));

    /// <summary>What players call a tournament; none when it isn't listed.</summary>
    public static string? getName(string iname) => Stored(iname) is { } item && ShortDescription(item) is { Length: > 0 } name ? name : null;

    /// <summary>The tournament's place in the sorted list; -1 when it isn't there.</summary>
    public static int getItemIdxByIname(string iname, bool is_scheduled) =>
        list_iname_h.ContainsKey(iname) ? getListItems(is_scheduled).FindIndex(item => item.Text("iname") == iname) : -1;

    /// <summary>By start, short description, house fee, speed and name.</summary>
    public static int sortList(Record a, Record b)
    {
        var order = a["start_date"] is DateTime startA && b["start_date"] is DateTime startB
            ? startA.CompareTo(startB)
            : 0;
        if (order == 0) order = Compare(ShortDescription(a), ShortDescription(b));
        if (order == 0) order = HouseFee(a).CompareTo(HouseFee(b));
        if (order == 0) order = Compare(a.Text("speed_type"), b.Text("speed_type"));
        if (order == 0) order = Compare(a.Text("iname"), b.Text("iname"));
        return Math.Sign(order);
    }

    public static HoldemTourColor getTourColor(Record item) => item["state"] is HoldemTourState.COMPLETED
        ? HoldemTourColor.GREY
        : item.Integer("priority") switch
        {
            1 => HoldemTourColor.YELLOW,
            2 => HoldemTourColor.RED,
            3 => HoldemTourColor.GREEN,
            4 => HoldemTourColor.BLUE,
            _ => HoldemTourColor.DEFAULT,
        };

    public static uint tourColorToRGB(HoldemTourColor color) => color switch
    {
        HoldemTourColor.YELLOW => 0xFFFF00,
        HoldemTourColor.RED => 0xFF0000,
        HoldemTourColor.GREEN => 0x00FF00,
        HoldemTourColor.BLUE => 0x0000FF,
        HoldemTourColor.GREY => 0x878787,
        HoldemTourColor.DEFAULT => 0xFFFFFF,
        _ => 0,
    };

    [Given]
    public static string? tourColorToHex(HoldemTourColor color) =>
        Enum.IsDefined(color) ? tourColorToRGB(color).ToString("x6", CultureInfo.InvariantCulture) : null;

    [Given]
    public static void setViewState(string name) =>
        state = Enums.FromTag<HoldemTourViewState>(name) ?? throw new ArgumentException("No such tournament list: " + name);

    [Given] public static string getViewState() => state.getTag();

    [Given]
    public static void addFilter(string key, object? match, TourFilterType type, Regex? match_re) =>
        (filters ??= []).Add(new Record { ["key"] = key, ["match"] = match, ["match_re"] = match_re, ["type"] = type });

    [Given]
    public static void addSort(string key, TourFilterType type, bool is_reverse) =>
        (sorts ??= []).Add(new Record { ["key"] = key, ["type"] = type, ["is_reverse"] = is_reverse });

    [Given] public static void removeFilters() => filters = [];

    [Given] public static void removeSorts() => sorts = [];

    internal static void resetAll()
    {
        is_subscribed = false;
        list_h.Clear();
        list_iname_h.Clear();
        state = HoldemTourViewState.SCHEDULED;
        filters = sorts = null;
    }

    private static void Update(Record item, bool complete)
    {
        if (!list_h.ContainsKey(ListOf(item).getTag())) clear();
        var iname = item.Text("iname", "");
        if (list_iname_h.TryGetValue(iname, out var entry) && entry["state"] is HoldemTourViewState view)
        {
            if (view == ListOf(item))
            {
                list_h[view.getTag()][entry.Integer("idx", 0)] = item;
            }
            else
            {
                Remove(iname);
                Append(item);
            }
        }
        else
        {
            if (HasEnded(item) || !Append(item)) return;
        }
        AnnounceUpdate(iname, complete);
    }

    private static void AnnounceUpdate(string iname, bool complete) =>
        Callback.dispatch(typeof(HoldemTourList), HoldemTourListCallbacks.UPDATE, new Record { ["iname"] = iname, ["complete"] = complete });

    // A tournament without a name could never be found again.
    private static bool Append(Record item)
    {
        if (item.Text("iname") is not { Length: > 0 } iname
            || !list_h.TryGetValue(ListOf(item).getTag(), out var list))
            return false;
        list_iname_h[iname] = new Record { ["state"] = ListOf(item), ["idx"] = list.Count };
        list.Add(item);
        return true;
    }

    private static bool Remove(string iname)
    {
        if (!list_iname_h.Remove(iname, out var entry) || entry["state"] is not HoldemTourViewState view)
            return false;
        var idx = entry.Integer("idx", 0);
        list_h[view.getTag()].RemoveAt(idx);
        foreach (var later in list_iname_h.Values)
            if (later["state"] is HoldemTourViewState same && same == view
                && later.Integer("idx", 0) is var at && at > idx)
                later["idx"] = at - 1;
        return true;
    }

    private static Record? Stored(string? iname) =>
        iname != null && list_iname_h.TryGetValue(iname, out var entry) && entry["state"] is HoldemTourViewState view
            ? list_h[view.getTag()][entry.Integer("idx", 0)]
            : null;

    private static HoldemTourViewState ViewOf(bool is_scheduled) =>
        is_scheduled ? HoldemTourViewState.SCHEDULED : HoldemTourViewState.SITNGO;

    private static HoldemTourViewState ListOf(Record item) => ViewOf(item["is_scheduled"] is true);

    private static bool HasEnded(Record item) =>
        item["state"] is HoldemTourState.ABORTED or HoldemTourState.CANCELLED or HoldemTourState.CRASHED;

    private static int Compare(string? a, string? b) => string.Compare(a, b, StringComparison.CurrentCulture);

    private static string? ShortDescription(Record item) =>
        Localization.getLocaleObjectValue(item["description"] as LocaleReference, "short");

    private static double HouseFee(Record item) =>
        item.Nested("entry_fee")?.Number("house_fee") ?? double.NaN;
}
