namespace client.shell.records.tours;

/// <summary>A row of the list of players.</summary>
public sealed class PlayerListItemObj : QuorraObj
{
    public string id = "";
    public string name = "";
    public string avatar_url = "";
    public double chips;
    public TableItemObj? table;
    public bool fell_out;
    public DateTime? date;
    public PayoutItemObj? payout;
}
