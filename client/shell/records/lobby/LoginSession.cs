/*
 * Takes its values by field name from a core object; a missing date stays null, a missing balance
 * 0.
 */
namespace client.shell.records.lobby;

/// <summary>A visit of the past.</summary>
public sealed class LoginSession : QuorraObj
{
    public string id = "";
    public DateTime? start_date;
    public DateTime? end_date;
    public double start_balance;
    public double end_balance;
    public string platform = "";
    public string ip = "";
}
