namespace client.shell.records.tours;

/// <summary>Somebody at such a table.</summary>
public sealed class PlayerItemObj : QuorraObj
{
    public string id = "";
    public string name = "";
    public string avatar_url = "";
    public double chips;
}
