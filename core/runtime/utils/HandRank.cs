using System.Globalization;

namespace core.runtime.utils;

/// <summary>
/// Names of hands and cards. A card is suit × 16 + face; a hand's rank carries its category from bit 20 up.
/// </summary>
public static class HandRank
{
    public const string HIGH_CARD = nameof(HIGH_CARD);
    public const string TENS_OR_BETTER = nameof(TENS_OR_BETTER);
    public const string ONE_PAIR = nameof(ONE_PAIR);
    public const string JACKS_OR_BETTER = nameof(JACKS_OR_BETTER);
    public const string TWO_PAIRS = nameof(TWO_PAIRS);
    public const string THREE_OF_A_KIND = nameof(THREE_OF_A_KIND);
    public const string FOUR_OF_A_KIND = nameof(FOUR_OF_A_KIND);
    public const string FIVE_OF_A_KIND = nameof(FIVE_OF_A_KIND);
    public const string STRAIGHT = nameof(STRAIGHT);
    public const string FLUSH = nameof(FLUSH);
    public const string FULL_HOUSE = nameof(FULL_HOUSE);
    public const string POKER = nameof(POKER);
    public const string STRAIGHT_FLUSH = nameof(STRAIGHT_FLUSH);
    public const string WILD_ROYAL_FLUSH = nameof(WILD_ROYAL_FLUSH);
    public const string FOUR_DEUCES = nameof(FOUR_DEUCES);
    public const string FOUR_OF_235 = nameof(FOUR_OF_235);
    public const string FOUR_ACES = nameof(FOUR_ACES);
    public const string JOKER_ROYAL_FLUSH = nameof(JOKER_ROYAL_FLUSH);
    public const string ROYAL_FLUSH = nameof(ROYAL_FLUSH);

    /// <summary>The poker hands from lowest to highest; "POKER" is four of a kind.</summary>
    public static IReadOnlyList<string> hand_defs { get; } =
        [HIGH_CARD, ONE_PAIR, TWO_PAIRS, THREE_OF_A_KIND, STRAIGHT, FLUSH, FULL_HOUSE, POKER, STRAIGHT_FLUSH, ROYAL_FLUSH];

    public static IReadOnlyList<string> colors { get; } = ["♥", "♦", "♠", "♣"];

    public static IReadOnlyList<string> high_values { get; } = ["10", "J", "Q", "K", "A"];

    public static string? getHandRank(int rank) => At(hand_defs, rank >> 20);

    public static string? getColor(int i) => At(colors, i >> 4);

    public static string? getValue(int i) =>
        (i & 15) > 9 ? At(high_values, (i & 15) - 10) : (i & 15).ToString(CultureInfo.InvariantCulture);

    /// <summary>Suit and face of a card, as in "♠A".</summary>
    public static string getColorValue(int symbol) => getColor(symbol) + getValue(symbol);

    private static string? At(IReadOnlyList<string> texts, int index) =>
        (uint)index < (uint)texts.Count ? texts[index] : null;
}
