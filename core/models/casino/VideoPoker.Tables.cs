namespace core.models.casino;

// The pay tables by name and by manager, as read from the list of variants.
public sealed partial class VideoPoker
{
    /// <summary>The hands that each variant pays, the best first.</summary>
    public static readonly IReadOnlyDictionary<string, IReadOnlyList<string>> win_tables = VideoPokerVariant.All.ToDictionary(
        variant => variant.Manager, IReadOnlyList<string> (variant) => [.. variant.Pays.Select(row => row.Hand)]);

    public static readonly IReadOnlyDictionary<string, string> WIN_TABLE_COLORS =
        VideoPokerVariant.All.ToDictionary(variant => variant.Manager, variant => variant.Hue);

    [Given] public static IReadOnlyList<string> WIN_TABLE_ALLAMERICAN => win_tables[GameManager.VIDEOPOKER_ALLAMERICAN];
    [Given] public static IReadOnlyList<string> WIN_TABLE_DEUCES_WILD => win_tables[GameManager.VIDEOPOKER_DEUCESWILD];
    [Given] public static IReadOnlyList<string> WIN_TABLE_DOUBLE_BONUS => win_tables[GameManager.VIDEOPOKER_DOUBLEBONUS];
    [Given] public static IReadOnlyList<string> WIN_TABLE_JACKS_OR_BETTER => win_tables[GameManager.VIDEOPOKER_JACKSORBETTER];
    [Given] public static IReadOnlyList<string> WIN_TABLE_JOKER_WILD => win_tables[GameManager.VIDEOPOKER_JOKERWILD];
    [Given] public static IReadOnlyList<string> WIN_TABLE_TENS_OR_BETTER => win_tables[GameManager.VIDEOPOKER_TENSORBETTER];

    /// <summary>The colour of a variant's pay table; empty for other games.</summary>
    public static string get_win_table_color(string manager) =>
        WIN_TABLE_COLORS.GetValueOrDefault(manager, "");
}
