using core.runtime.utils;

namespace core.models.lobby;

// Tables with the server's own stakes are named by a colour, like chips.
public sealed partial class GameListItemHoldem
{
    private static readonly string[] Described =
    [
        "iname", "ename", "partner", "prn_partner", "privacy_level", "plys_n", "max_plys_n", "sl_rn", "sl_ef", "invitation_needed", "stake_lo",
        "stake_hi", "normT", "stat_hph", "stat_avgpot", "stat_ppfp", "ename_l", "seats", "stakes", "empty", "full", "playable", "fast",
        "statlimit", "elite", "stat_avgpot_n", "sl_rn_n", "sl_ef_n", "fixedlimit", "mgr",
    ];

    /// <summary>The small blind of each colour.</summary>
    public static readonly IReadOnlyList<(string key, double stake_lo)> stake_locales =
    [
        ("YELLOW", 1),
        ("ORANGE", 2.5),
        ("GREEN", 5),
        ("BLUE", 10),
        ("PURPLE", 25),
        ("BROWN", 50),
        ("RED", 100),
        ("GRAY", 250),
        ("BLACK", 500),
        ("BRONZE", 1000),
        ("SILVER", 2500),
        ("GOLD", 5000),
        ("PLATINUM", 50000),
        ("DIAMOND", 500000),
    ];

    /// <summary>The key of the colour's text by the small blind's text.</summary>
    private static readonly Dictionary<string, string> stake_locales_h =
        stake_locales.ToDictionary(stake => FloatUtils.toFixed(stake.stake_lo, 4), stake => stake.key + "_TABLE");

    /// <summary>
    /// The text key of the stake's colour; null for other stakes. Fixed-limit tables
    /// name the smaller bet, twice the blind.
    /// </summary>
    public string? getStakeLocale(double stake_lo, bool fixed_limit) =>
        stake_locales_h.GetValueOrDefault(FloatUtils.toFixed(fixed_limit ? stake_lo / 2 : stake_lo, 4));

    public override string ToString() => RowText.Describe(this, Described);
}
