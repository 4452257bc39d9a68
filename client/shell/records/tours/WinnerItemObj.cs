namespace client.shell.records.tours;

/// <summary>Somebody who won something.</summary>
public sealed class WinnerItemObj : QuorraObj
{
    public string id = "";
    public string name = "";
    public string avatar_url = "";
    public PayoutItemObj? payout;
    public DateTime? date;
    public int place;

    /// <summary>The poker tournament, or else the kind of casino tournament.</summary>
    public string iname = "", templ_name = "";
}
