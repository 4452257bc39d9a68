namespace client.shell.records.tours;

/// <summary>A tournament of roulette, slots or video poker, as the list shows it.</summary>
public class CasinoTourListData : QuorraObj
{
    public string templ_name = "";
    public bool is_closed;
    public double fee;
    public bool fee_is_xp;
    public double start_date;
    public double end_date;
    public int games_n;
    public int prizes_n;
    public int registered_players_n;
    public bool is_registered;
    public string img_url_str = "";
    public LocaleObj? img_url_locale;
}
