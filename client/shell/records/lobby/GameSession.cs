namespace client.shell.records.lobby;

/// <summary>A stay at one game during a visit.</summary>
public sealed class GameSession : QuorraObj
{
    public string id = "";
    public DateTime? start_date;
    public DateTime? end_date;
    public string ename = "";
    public string manager_iname = "";
    public string privacy_level = "";
    public int seats_n;
}
