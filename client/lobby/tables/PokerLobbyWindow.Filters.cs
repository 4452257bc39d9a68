using System.Globalization;
using core.models.lobby;
using core.models.poker;
using core.state;

namespace client.lobby.tables;

// What the player wants to see of the list. It is kept until the game ends; the filter window changes it.
public sealed partial class PokerLobbyWindow
{
    /// <summary>Blinds such as "10/20"; none for all.</summary>
    public string? filter_stakes;

    /// <summary>A table's size; none for all.</summary>
    public string? filter_seats;

    /// <summary>A level of privacy such as "FRIENDS_ONLY"; none for all.</summary>
    public string? filter_access;

    public bool filter_hide_empty = Global.hide_empty_tables, filter_hide_full = Global.hide_full_tables;

    /// <summary>Only tables that ask for experience.</summary>
    public bool filter_statlimit;
    public bool filter_fast_only, filter_normal_only;

    /// <summary>Tells the model of the list what to leave out, and the order: tables to play at first, then full ones, then empty ones.</summary>
    public static void ApplyFilters()
    {
        var (list, wanted) = (TexasHoldem.list, Instance);
        list.removeFilters();
        if (!string.IsNullOrEmpty(wanted.filter_stakes)) list.addFilter("stakes_long", wanted.filter_stakes, FilterType.STRING);
        if (!string.IsNullOrEmpty(wanted.filter_seats))
            list.addFilter("max_plys_n", int.Parse(wanted.filter_seats, CultureInfo.InvariantCulture), FilterType.NUMERIC);
        if (wanted.filter_hide_empty) list.addFilter("empty", false, FilterType.BOOL);
        if (wanted.filter_hide_full) list.addFilter("full", false, FilterType.BOOL);
        if (wanted.filter_statlimit) list.addFilter("statlimit", true, FilterType.BOOL);
        if (wanted.filter_fast_only) list.addFilter("fast", true, FilterType.BOOL);
        if (wanted.filter_normal_only) list.addFilter("fast", false, FilterType.BOOL);
        if (!string.IsNullOrEmpty(wanted.filter_access)) list.addFilter("privacy_level", wanted.filter_access.ToLowerInvariant(), FilterType.STRING);

        list.removeSorts();
        list.addSort("playable", FilterType.BOOL, true);
        list.addSort("full", FilterType.BOOL, true);
        list.addSort("empty", FilterType.BOOL, true);
        list.addSort("stake_lo", FilterType.DYNAMIC);
        list.addSort("privacy_level_sort", FilterType.NUMERIC);
        list.addSort("max_plys_n", FilterType.DYNAMIC);
        list.addSort("ename", FilterType.STRING);
    }

    private void ForgetFilters()
    {
        filter_stakes = filter_seats = filter_access = null;
        (filter_hide_empty, filter_hide_full) = (Global.hide_empty_tables, Global.hide_full_tables);
        filter_statlimit = filter_fast_only = filter_normal_only = false;
    }

    [Given]
    public void UpdateFilters()
    {
        ApplyFilters();
        Log.Plain("UpdateFilters: " + string.Join(", ", TexasHoldem.list.filters));
        OnRefreshList(null);
    }
}
