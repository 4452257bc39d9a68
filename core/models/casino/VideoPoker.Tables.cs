namespace core.models.casino;

// The hands that each variant pays, the best first, and the colour of its pay table.
public sealed partial class VideoPoker
{
    public static readonly IReadOnlyList<string> WIN_TABLE_ALLAMERICAN =
    [
        "ROYAL_FLUSH", "STRAIGHT_FLUSH", "FOUR_OF_A_KIND", "FULL_HOUSE", "FLUSH", "STRAIGHT", "THREE_OF_A_KIND", "TWO_PAIRS", "JACKS_OR_BETTER",
    ];

    public static readonly IReadOnlyList<string> WIN_TABLE_DEUCES_WILD =
    [
        "ROYAL_FLUSH", "FOUR_DEUCES", "WILD_ROYAL_FLUSH", "FIVE_OF_A_KIND", "STRAIGHT_FLUSH", "FOUR_OF_A_KIND", "FULL_HOUSE", "FLUSH", "STRAIGHT",
        "THREE_OF_A_KIND",
    ];

    public static readonly IReadOnlyList<string> WIN_TABLE_DOUBLE_BONUS =
    [
        "ROYAL_FLUSH", "FOUR_ACES", "FOUR_OF_235", "STRAIGHT_FLUSH", "FOUR_OF_A_KIND", "FULL_HOUSE", "FLUSH", "STRAIGHT", "THREE_OF_A_KIND",
        "TWO_PAIRS", "JACKS_OR_BETTER",
    ];

    public static readonly IReadOnlyList<string> WIN_TABLE_JACKS_OR_BETTER =
    [
        "ROYAL_FLUSH", "STRAIGHT_FLUSH", "FOUR_OF_A_KIND", "FULL_HOUSE", "FLUSH", "STRAIGHT", "THREE_OF_A_KIND", "TWO_PAIRS", "JACKS_OR_BETTER",
    ];

    public static readonly IReadOnlyList<string> WIN_TABLE_JOKER_WILD =
    [
        "ROYAL_FLUSH", "FIVE_OF_A_KIND", "JOKER_ROYAL_FLUSH", "STRAIGHT_FLUSH", "FOUR_OF_A_KIND", "FULL_HOUSE", "FLUSH", "STRAIGHT",
        "THREE_OF_A_KIND", "TWO_PAIRS",
    ];

    public static readonly IReadOnlyList<string> WIN_TABLE_TENS_OR_BETTER =
    [
        "ROYAL_FLUSH", "STRAIGHT_FLUSH", "FOUR_OF_A_KIND", "FULL_HOUSE", "FLUSH", "STRAIGHT", "THREE_OF_A_KIND", "TWO_PAIRS", "TENS_OR_BETTER",
    ];

    public static readonly IReadOnlyDictionary<string, IReadOnlyList<string>> win_tables = new Dictionary<string, IReadOnlyList<string>>
    {
        ["vpoker_american"] = WIN_TABLE_ALLAMERICAN,
        ["vpoker_dwild"] = WIN_TABLE_DEUCES_WILD,
        ["vpoker_dbonus"] = WIN_TABLE_DOUBLE_BONUS,
        ["vpoker_jacks"] = WIN_TABLE_JACKS_OR_BETTER,
        ["vpoker_jwild"] = WIN_TABLE_JOKER_WILD,
        ["vpoker_tens"] = WIN_TABLE_TENS_OR_BETTER,
    };

    public static readonly IReadOnlyDictionary<string, string> WIN_TABLE_COLORS = new Dictionary<string, string>
    {
        ["vpoker_american"] = "29ABE2",
        ["vpoker_dwild"] = "ED1C24",
        ["vpoker_dbonus"] = "A23E01",
        ["vpoker_jacks"] = "03826E",
        ["vpoker_jwild"] = "598216",
        ["vpoker_tens"] = "B631AF",
    };

    /// <summary>The colour of a variant's pay table; empty for other games.</summary>
    public static string get_win_table_color(string manager) => WIN_TABLE_COLORS.GetValueOrDefault(manager, "");
}
