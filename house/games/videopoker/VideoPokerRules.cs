using core.models.casino;

namespace house.games.videopoker;

/// <summary>How a variant is dealt: its pack, its wild cards, and which row of its pay table a hand wins.</summary>
public sealed class VideoPokerRules(VideoPokerVariant variant)
{
    public const int NoRow = -1;

    /// <summary>The row of a royal flush without a wild card, in every variant.</summary>
    public const int NaturalRoyal = 0;

    public static readonly Card Joker = new(4, VideoPokerVariant.Joker);

    /// <summary>What can be bet on one hand.</summary>
    public static readonly IReadOnlyList<int> Bets = [1, 2, 5, 10, 25, 100];

    private readonly Func<FiveCards, bool>[] tests = [.. variant.Pays.Select(row => Test(row.Hand))];

    /// <summary>The hands that pay, the best first, and how many times the bet.</summary>
    public IReadOnlyList<(string Hand, int Times)> Pays => variant.Pays;

    public IReadOnlyList<Card> Pack { get; } = variant.Wild == Joker.Value
        ? [.. Card.All, Joker]
        : [.. Card.All];

    public static VideoPokerRules Of(string manager) => new(VideoPokerVariant.Find(manager)!);

    /// <summary>The best row that five cards fit.</summary>
    public int RowOf(ReadOnlySpan<Card> hand)
    {
        var cards = new FiveCards(hand, variant.Wild);
        for (var row = 0; row < tests.Length; row++)
            if (tests[row](cards)) return row;
        return NoRow;
    }

    // Rows are tried from the top, so a test needn't rule out the better hands.
    private static Func<FiveCards, bool> Test(string row) => row switch
    {
        "ROYAL_FLUSH" => cards => cards.IsRoyal && cards.Wilds == 0,
        "WILD_ROYAL_FLUSH" or "JOKER_ROYAL_FLUSH" => cards => cards.IsRoyal,
        "FOUR_DEUCES" => cards => cards.Wilds == 4,
        "FIVE_OF_A_KIND" => cards => cards.Alike == 5,
        "FOUR_ACES" => cards => cards.Alike == 4 && cards.Commonest == 14,
        "FOUR_OF_235" => cards => cards.Alike == 4 && cards.Commonest <= 4,
        "STRAIGHT_FLUSH" => cards => cards.IsStraight && cards.IsFlush,
        "FOUR_OF_A_KIND" => cards => cards.Alike == 4,
        "FULL_HOUSE" => cards => cards.Values == 2,
        "FLUSH" => cards => cards.IsFlush,
        "STRAIGHT" => cards => cards.IsStraight,
        "THREE_OF_A_KIND" => cards => cards.Alike == 3,
        "TWO_PAIRS" => cards => cards.Values == 3,
        "JACKS_OR_BETTER" => cards => cards.Alike == 2 && cards.Commonest >= 11,
        "TENS_OR_BETTER" => cards => cards.Alike == 2 && cards.Commonest >= 10,
        _ => throw new ArgumentException($"No rule for the hand {row}"),
    };
}
