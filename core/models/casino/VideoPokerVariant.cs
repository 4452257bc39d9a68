namespace core.models.casino;

/// <summary>
/// One video poker. All that the house deals by and the lobby and the machine show follows from its row here.
/// </summary>
/// <param name="Manager">Begins with "vpoker_".</param>
/// <param name="Name">In English; the texts have the one that players see.</param>
/// <param name="Hue">Colours the felt, the light on the wall and the winning row.</param>
/// <param name="Pays">The hands that pay, the best first, and how many times the bet.</param>
public sealed record VideoPokerVariant(string Manager, string Name, string Hue,
    params (string Hand, int Times)[] Pays)
{
    public const int Deuces = 2, Joker = 15;

    /// <summary>In the order of the lobby.</summary>
    public static readonly IReadOnlyList<VideoPokerVariant> All =
    [
        new(GameManager.VIDEOPOKER_JACKSORBETTER, "Jacks or Better", "03826E",
            ("ROYAL_FLUSH", 800), ("STRAIGHT_FLUSH", 50), ("FOUR_OF_A_KIND", 25), ("FULL_HOUSE", 9), ("FLUSH", 6),
            ("STRAIGHT", 4), ("THREE_OF_A_KIND", 3), ("TWO_PAIRS", 2), ("JACKS_OR_BETTER", 1)),
        new(GameManager.VIDEOPOKER_TENSORBETTER, "Tens or Better", "B631AF",
            ("ROYAL_FLUSH", 800), ("STRAIGHT_FLUSH", 50), ("FOUR_OF_A_KIND", 25), ("FULL_HOUSE", 6), ("FLUSH", 5),
            ("STRAIGHT", 4), ("THREE_OF_A_KIND", 3), ("TWO_PAIRS", 2), ("TENS_OR_BETTER", 1)),
        new(GameManager.VIDEOPOKER_DEUCESWILD, "Deuces Wild", "ED1C24",
            ("ROYAL_FLUSH", 800), ("FOUR_DEUCES", 200), ("WILD_ROYAL_FLUSH", 25), ("FIVE_OF_A_KIND", 16), ("STRAIGHT_FLUSH", 10),
            ("FOUR_OF_A_KIND", 4), ("FULL_HOUSE", 4), ("FLUSH", 3), ("STRAIGHT", 2), ("THREE_OF_A_KIND", 1)) { Wild = Deuces },
        new(GameManager.VIDEOPOKER_JOKERWILD, "Joker Wild", "598216",
            ("ROYAL_FLUSH", 1000), ("FIVE_OF_A_KIND", 100), ("JOKER_ROYAL_FLUSH", 50), ("STRAIGHT_FLUSH", 50), ("FOUR_OF_A_KIND", 20),
            ("FULL_HOUSE", 10), ("FLUSH", 6), ("STRAIGHT", 5), ("THREE_OF_A_KIND", 2), ("TWO_PAIRS", 1)) { Wild = Joker },
        new(GameManager.VIDEOPOKER_DOUBLEBONUS, "Double Bonus", "A23E01",
            ("ROYAL_FLUSH", 800), ("FOUR_ACES", 160), ("FOUR_OF_235", 80), ("STRAIGHT_FLUSH", 50), ("FOUR_OF_A_KIND", 50),
            ("FULL_HOUSE", 9), ("FLUSH", 7), ("STRAIGHT", 5), ("THREE_OF_A_KIND", 3), ("TWO_PAIRS", 1), ("JACKS_OR_BETTER", 1)),
        new(GameManager.VIDEOPOKER_ALLAMERICAN, "All American", "29ABE2",
            ("ROYAL_FLUSH", 800), ("STRAIGHT_FLUSH", 200), ("FOUR_OF_A_KIND", 40), ("FULL_HOUSE", 8), ("FLUSH", 8),
            ("STRAIGHT", 8), ("THREE_OF_A_KIND", 3), ("TWO_PAIRS", 1), ("JACKS_OR_BETTER", 1)),
    ];

    /// <summary>
    /// The value of the cards that stand for any other: the deuces, or the joker, which then is in the pack.
    /// </summary>
    public int Wild { get; init; }

    /// <summary>What the configuration calls the achievement for its rounds.</summary>
    public string Achievement => Name.ToUpperInvariant().Replace(' ', '_');

    /// <summary>The variant of a manager; null for other games.</summary>
    public static VideoPokerVariant? Find(string? manager) =>
        All.FirstOrDefault(variant => variant.Manager == manager);
}
