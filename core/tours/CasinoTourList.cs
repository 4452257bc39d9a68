namespace core.tours;

/// <summary>
/// The tournaments over slots, video poker and roulette: for each game what the
/// server listed, and for each run its latest record.
/// </summary>
public static partial class CasinoTourList
{
    /// <summary>The records of each game, in the server's order.</summary>
    public static readonly Dictionary<string, List<Record>> list_h = [];

    /// <summary>The latest record of each run; a run keeps it when it is no longer listed.</summary>
    public static readonly Dictionary<string, Record> info_item_h = [];

    /// <summary>Each run's place in its game's list.</summary>
    public static readonly Dictionary<string, int> info_item_idx_h = [];

    /// <summary>The game that last listed a template.</summary>
    public static readonly Dictionary<string, string> templ_name_game_h = [];

    public static void setListData(string game_name, IEnumerable<object?> data)
    {
        var list = list_h[game_name] = [];
        foreach (var member in data.OfType<Record>())
        {
            var item = parseListItem(member);
            templ_name_game_h[item.Text("templ_name", "")] = game_name;
            info_item_h[KeyOf(item)] = item;
            info_item_idx_h[KeyOf(item)] = list.Count;
            list.Add(item);
        }
        Callback.dispatch(typeof(CasinoTourList), CasinoTourListCallbacks.ADD_MUL, null);
    }

    /// <summary>Each run as it was told last, with that list or since. Of those that are over, several may have one name.</summary>
    public static List<Record> getListByGameName(string game_name) =>
        getSortedList(ListOfGame(game_name).Select(static run => run["is_closed"] is true ? run : info_item_h[KeyOf(run)]));

    [Given]
    public static List<Record> getListByTemplName(string templ_name) =>
        getSortedList(ListOfTemplate(templ_name));

    /// <summary>A copy with the open runs first, each group by its start.</summary>
    public static List<Record> getSortedList(IEnumerable<Record> arr) =>
        [.. arr.OrderBy(item => item["is_closed"] is true).ThenBy(item => item.Number("start_date"))];

    /// <summary>The stored record of a run itself, not a copy.</summary>
    public static Record getInfoByTemplName(string templ_name, bool is_closed) =>
        info_item_h.GetValueOrDefault(getKey(templ_name, is_closed)) ?? throw new InvalidOperationException("Game does not exist");

    /// <summary>Puts a run's details in the place of its record.</summary>
    public static void setInfoData(Record data)
    {
        var item = parseInfoItem(data);
        var key = KeyOf(item);
        if (!info_item_h.ContainsKey(key)) throw new InvalidOperationException("Game does not exist");
        var list = ListOfTemplate(item.Text("templ_name", ""));
        info_item_h[key] = item;
        if (info_item_idx_h[key] is var idx && idx < list.Count && KeyOf(list[idx]) == key && list[idx].Number("start_date") == item.Number("start_date"))
            list[idx] = item;
        updateInfoData(item);
    }

    /// <summary>Announces a record that the caller has changed in place.</summary>
    public static void updateInfoData(Record item) =>
        Callback.dispatch(typeof(CasinoTourList), CasinoTourListCallbacks.UPDATE, item);

    /// <summary>The open and the closed run of one template are two entries.</summary>
    public static string getKey(string templ_name, bool is_closed) => templ_name + (is_closed ? "1" : "0");

    [Given]
    public static void clear()
    {
        resetAll();
        Callback.dispatch(typeof(CasinoTourList), CasinoTourListCallbacks.CLEAR, null);
    }

    internal static void resetAll()
    {
        list_h.Clear();
        info_item_h.Clear();
        info_item_idx_h.Clear();
        templ_name_game_h.Clear();
    }

    private static string KeyOf(Record item) =>
        getKey(item.Text("templ_name", ""), item["is_closed"] is true);

    private static List<Record> ListOfGame(string game_name) =>
        list_h.GetValueOrDefault(game_name) ?? throw new InvalidOperationException("List does not exist.");

    private static List<Record> ListOfTemplate(string templ_name) =>
        ListOfGame(templ_name_game_h.GetValueOrDefault(templ_name) ?? throw new InvalidOperationException("Template does not exist."));
}
