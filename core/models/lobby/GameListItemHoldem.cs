/*
 * Turns the server's column values for one poker cash table into typed fields, and derives display
 * texts, flags and sort numbers from them. GameList calls setData, or setDataObj which leads
 * there, both for a new row and to refill a listed one in place. Read stores the columns first;
 * the manager, the flags and the name are computed afterwards because they build on one another.
 * Details arrive separately through setInfoData, and setEnameL runs again alone when the texts
 * change.
 */
using System.Text.RegularExpressions;

namespace core.models.lobby;

/// <summary>One poker cash table of the lobby.</summary>
public sealed partial class GameListItemHoldem : CoreObject, IGameListItem
{
    private static readonly Dictionary<string, int> privacy_level_sort_weights = new()
    {
        ["public"] = 0,
        ["friends_only"] = 1,
        ["subscribers_only"] = 2,
        ["private"] = 3,
        ["satellite"] = 4,
    };

    public string? ename;
    public string? privacy_level;

    /// <summary>Who opened the table, and so needs no password.</summary>
    public string? creator_id;
    public int privacy_level_sort;
    public int plys_n;
    public int max_plys_n;

    /// <summary>Who may sit down: how many rounds a player must have played, and how well. "-" is no limit.</summary>
    public string? sl_rn;
    public string? sl_ef;
    public bool invitation_needed;

    /// <summary>Says the colour the row is marked with.</summary>
    public int priority;
    public int wait_list_l;
    public double stake_lo;
    public string? stake_hi;

    /// <summary>Seconds for one action.</summary>
    public int normT;
    public string? stat_hph;
    public string? stat_avgpot;
    public string? stat_ppfp;

    /// <summary>The name shown: a numbered table is described in the player's language.</summary>
    public string? ename_l;
    public string? seats;
    public string? stakes;
    public string? stakes_long;
    /// <summary>
    /// This flag and the two below are worked out in setData only, so changing plys_n directly
    /// leaves them stale.
    /// </summary>
    public bool empty;
    public bool full;
    public bool playable;
    public bool fast;
    public bool statlimit;
    public bool elite;
    public double stat_avgpot_n;
    public double sl_rn_n;
    public int sl_ef_n;
    public bool fixedlimit;
    public string? mgr;

    /// <summary>The details of the table, once the server has sent them.</summary>
    public TableInfo? info;

    /// <summary>
    /// GameList finds the row by this name and puts it back after an update; a row where it is null
    /// is not listed.
    /// </summary>
    public string? iname { get; set; }

    /// <summary>Names that the server gives by number.</summary>
    [GeneratedRegex(@"^#\d+$")]
    public static partial Regex re_ename { get; }

    public string getManagerFromIname() => GameCore.ManagerOf(iname ?? "");

    public void setData(IReadOnlyList<object?> values, IReadOnlyList<string> keys, IReadOnlyDictionary<string, int> keys_h,
        IReadOnlyDictionary<string, string>? locales)
    {
        // The columns and their index must belong together, as a key missing from keys_h throws
        // here.
        foreach (var key in keys) Read(key, RowText.At(values, keys_h[key]));
        // An unknown or missing level gets 100 and so sorts after "satellite" with its 4.
        privacy_level_sort = privacy_level != null && privacy_level_sort_weights.TryGetValue(privacy_level, out var weight) ? weight : 100;
        seats = Values.Text(plys_n) + "/" + Values.Text(max_plys_n);

        // The small blind is shown as the server writes it.
        var small = keys_h.TryGetValue("stake_lo", out var at) ? RowText.At(values, at) : Values.Text(stake_lo);
        stakes = Money.formatStr(small, true) + "/" + Money.formatStr(stake_hi, true);
        stakes_long = Money.formatStr(small) + "/" + Money.formatStr(stake_hi);
        empty = plys_n == 0;
        full = plys_n == max_plys_n;
        // With 9 seats, 0 players is empty, 9 is full, and 1 to 8 is playable.
        playable = !empty && !full;
        fast = normT < 9;
        statlimit = sl_rn is not (null or "-") || sl_ef is not (null or "-");
        elite = sl_rn != "-" || sl_ef != "-";
        mgr = getManagerFromIname();
        // Must precede setEnameL, which halves the stake of a fixed-limit table before looking up
        // its colour.
        fixedlimit = mgr.EndsWith("_fl", StringComparison.Ordinal);
        setEnameL(locales);
    }

    /// <summary>
    /// Puts the named values in column order first, so that both kinds of input get the same
    /// derived fields.
    /// </summary>
    public void setDataObj(Record values, IReadOnlyList<string> keys, IReadOnlyDictionary<string, int> keys_h,
        IReadOnlyDictionary<string, string>? locales) =>
        setData(RowText.InColumns(values, keys), keys, keys_h, locales);

    /// <summary>
    /// Builds on ename, which stays untouched, so naming the row again replaces the old words
    /// instead of adding to them. It reads stake_lo, fixedlimit, fast and elite, which must be set
    /// by then.
    /// </summary>
    public void setEnameL(IReadOnlyDictionary<string, string>? locales)
    {
        var parts = new List<string?> { ename };
        if (ename != null && re_ename.IsMatch(ename))
        {
            // A stake_lo of 10 gives BLUE_TABLE, but GREEN_TABLE at fixed limit, where 10 / 2 = 5
            // is looked up.
            if (getStakeLocale(stake_lo, fixedlimit) is { } colour) parts.Add(locales?.GetValueOrDefault(colour));
            if (fast) parts.Add(locales?.GetValueOrDefault("FAST"));
            if (elite) parts.Add(locales?.GetValueOrDefault("ELITE"));
        }
        // Join treats null as empty text, so without locales "#12" stays "#12" once the trailing
        // spaces are trimmed.
        ename_l = string.Join(' ', parts).Trim();
    }

    /// <summary>
    /// Priorities 1 to 4 become the enum values 0 to 3, so the order of HoldemListItemColor
    /// matters; any other priority gives DEFAULT.
    /// </summary>
    public HoldemListItemColor getColor() => priority is >= 1 and <= 4 ? (HoldemListItemColor)(priority - 1) : HoldemListItemColor.DEFAULT;

    public uint colorToRGB(HoldemListItemColor color) => color switch
    {
        HoldemListItemColor.RED => 0xFF0000,
        HoldemListItemColor.YELLOW => 0xFFFF00,
        HoldemListItemColor.GREEN => 0x00FF00,
        HoldemListItemColor.BLUE => 0x0000FF,
        _ => 0xFFFFFF,
    };

    /// <summary>
    /// Six digits keep the leading zeros: BLUE becomes "0000ff", in lower case and without a
    /// prefix.
    /// </summary>
    public string colorToHex(HoldemListItemColor color) => colorToRGB(color).ToString("x6");

    public void setInfoData(Record data) => info = new TableInfo(data);

    /// <summary>
    /// Columns without a case are ignored, and a field whose column is not among the keys keeps its
    /// earlier value.
    /// </summary>
    private void Read(string key, string? text)
    {
        switch (key)
        {
            case "iname": iname = text; break;
            case "ename": ename = text; break;
            case "privacy_level": privacy_level = text; break;
            case "creator_player_hashed_id": creator_id = text; break;
            // Text that yields no integer counts as 0, here and in the other whole-number columns.
            case "plys_n": plys_n = Values.Integer(text) ?? 0; break;
            case "max_plys_n": max_plys_n = Values.Integer(text) ?? 0; break;
            case "normT": normT = Values.Integer(text) ?? 0; break;
            case "priority": priority = Values.Integer(text) ?? 0; break;
            case "wait_list_l": wait_list_l = Values.Integer(text) ?? 0; break;
            case "invitation_needed": invitation_needed = text == "1"; break;
            case "sl_ef": (sl_ef, sl_ef_n) = RowText.Efficiency(text); break;
            case "sl_rn": (sl_rn, sl_rn_n) = RowText.Rounds(text); break;
            case "stake_lo": stake_lo = Values.Number(text); break;
            case "stake_hi": stake_hi = text; break;
            case "stat_hph": stat_hph = text; break;
            case "stat_ppfp": stat_ppfp = text; break;
            // Keeps the formatted text for display and the plain number beside it.
            case "stat_avgpot": (stat_avgpot, stat_avgpot_n) = (Money.formatStr(text, true), Values.Number(text)); break;
        }
    }
}
