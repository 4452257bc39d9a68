namespace client.shell.records.tables;

/// <summary>Somebody at a table, as the lobby shows them.</summary>
public sealed class PlayerInfo : QuorraObj
{
    public string name = "";
    public bool subscribed;
    public string avatar_url = "";
    public string id = "";
    public int chair;
    public double chips;
    public PlayerComment? comment;
}
