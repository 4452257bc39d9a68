/*
 * Describes one table for TourListItemObj.tables and PlayerListItemObj.table; players can be null,
 * so check it before looping.
 */
namespace client.shell.records.tours;

/// <summary>A table of the tournament.</summary>
public sealed class TableItemObj : QuorraObj
{
    public string iname = "";
    public string ename = "";
    public int num_players;
    public double min_chips;
    public double max_chips;
    public PlayerItemObj[]? players;
    public string manager = "";
}
