namespace client.shell.records.tours;

/// <summary>The same with its prizes and ranking.</summary>
public sealed class CasinoTourInfoData : CasinoTourListData
{
    public string banner_url_str = "";
    public LocaleObj? banner_url_locale;
    public string[]? games;
    public PrizeItem[]? prizes;
    public double[]? chip_prizes;
    public RankedPlayer[]? ranked_players;
}
