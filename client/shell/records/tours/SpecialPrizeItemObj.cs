namespace client.shell.records.tours;

/// <summary>A prize that is no chips.</summary>
public sealed class SpecialPrizeItemObj : QuorraObj
{
    public string click_url = "";
    public string image_url = "";
    public LocaleObj? description;
}
