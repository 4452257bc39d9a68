/*
 * Gathers the state, limits, blinds, prizes and people of one poker tournament in a single record,
 * with nested records for the compound parts. Initialize lets the base class take the source first
 * and then derives LocalizedName from description. TotalPlayers works from the state and two
 * counts alone, so it answers even while the player arrays are null.
 */
using core.tours;

namespace client.shell.records.tours;

/// <summary>A poker tournament: its list row and all its details.</summary>
public sealed class TourListItemObj : QuorraObj
{
    public int bet_level;
    public int bet_level_end_secs;
    public int bet_level_time_secs;
    public BetLevelItemObj[]? bet_levels;
    public double current_prize_pool;
    public string desc_img_url_str = "";
    public string desc_banner_url_str = "";
    public LocaleObj? desc_banner_url_locale;
    public LocaleObj? desc_img_url_locale;
    public LocaleObj? description;
    public MinMaxDataObj? efficiency_limit;
    public DateTime? end_date;
    public EntryFeeDataObj? entry_fee;
    /// <summary>
    /// TotalPlayers subtracts this from registered_players_n only in the PLAYING state: 50
    /// registered and 12 out give 38, while any other state gives 50.
    /// </summary>
    public int fallout_players_n;
    public LoserItemObj[]? fallout_players;
    public bool for_fresh_depositors;
    public bool for_subscribers;
    public string game = "";
    public double guaranteed_prize_pool;
    public bool in_break;
    public bool in_bubble;
    public string iname = "";
    public bool is_completed;
    public bool is_satellite;
    public bool is_scheduled;
    public bool is_special_prize;
    public bool long_log_recvd;
    public LoserItemObj[]? losers;
    public int max_fake_login_mins;
    public int max_players_n;
    public int min_players_n;
    public int min_reg_age_days;
    public int normal_time_secs;
    public bool password_needed;
    public PayoutItemObj[]? payout_items;
    public bool player_registered;
    public int pool_time_secs;
    public int priority;
    public DateTime? reg_date;
    public RegisteredPlayerItemObj[]? registered_players;
    public int registered_players_n;
    public bool registration_forbidden;
    public MinMaxDataObj? rounds_n_limit;
    public Dictionary<string, LocaleObj>? satellite_iname_map;
    public int seats_n;
    public bool short_log_recvd;
    public Dictionary<string, SpecialPrizeItemObj>? special_prizes;
    public TableSpeedType speed_type;
    public double start_chips;
    public DateTime? start_date;
    public HoldemTourState state;
    public string table_bg_img_url_str = "";
    public LocaleObj? table_bg_img_url_locale;
    public TableItemObj[]? tables;
    public string[]? tags;
    public WinnerItemObj[]? winners;

    /// <summary>Its short name in the player's language.</summary>
    public string LocalizedName { get; private set; } = "";

    public override void Initialize(object? source)
    {
        // Must come before the next step, which reads description as the source has left it.
        base.Initialize(source);
        // Taken once per Initialize, so a later change of description or of the language does not
        // reach LocalizedName by itself. A null description or a null "short" text gives an empty
        // string, never null.
        LocalizedName = description?.Text("short") ?? "";
    }

    /// <summary>Those who are still in, once it runs; all who take part before and after.</summary>
    public int TotalPlayers() =>
        state == HoldemTourState.PLAYING ? registered_players_n - fallout_players_n : registered_players_n;
}
