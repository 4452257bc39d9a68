namespace client.shell.records.shop;

/// <summary>A country to choose in a form.</summary>
public sealed class CountryObj : QuorraObj
{
    public string name = "";
    public string iso = "";
}
