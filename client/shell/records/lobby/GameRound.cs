/*
 * Filled by Initialize through the field names; a date that the source lacks stays null, an amount
 * 0.
 */
namespace client.shell.records.lobby;

/// <summary>One round played there.</summary>
public sealed class GameRound : QuorraObj
{
    public string id = "";
    public string round_id = "";
    public DateTime? start_date;
    public DateTime? end_date;
    public double start_chips;
    public double bet;
    public double won;
}
