namespace client.shell.records.tours;

/// <summary>The prize of a place.</summary>
public sealed class PrizeItem : QuorraObj
{
    public string name = "";
    public int place;
    public string image_url = "";
    public LocaleObj? desc;
}
