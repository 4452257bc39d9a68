using core.models.casino;
using core.state;

namespace house.games.videopoker;

/// <summary>One variant of video poker: its pack, its wild cards, and which row of its pay table a hand wins.</summary>
public sealed class VideoPokerRules
{
    public const int NoRow = -1;

    /// <summary>The row of a royal flush without a wild card, in every variant.</summary>
    public const int NaturalRoyal = 0;

    public static readonly Card Joker = new(4, 15);

    /// <summary>What can be bet on one hand.</summary>
    public static readonly IReadOnlyList<int> Bets = [1, 2, 5, 10, 25, 100];

    private static readonly Dictionary<string, VideoPokerRules> Variants = new VideoPokerRules[]
    {
        new(GameManager.VIDEOPOKER_JACKSORBETTER, [800, 50, 25, 9, 6, 4, 3, 2, 1]),
        new(GameManager.VIDEOPOKER_TENSORBETTER, [800, 50, 25, 6, 5, 4, 3, 2, 1]),
        new(GameManager.VIDEOPOKER_ALLAMERICAN, [800, 200, 40, 8, 8, 8, 3, 1, 1]),
        new(GameManager.VIDEOPOKER_DOUBLEBONUS, [800, 160, 80, 50, 50, 9, 7, 5, 3, 1, 1]),
        new(GameManager.VIDEOPOKER_DEUCESWILD, [800, 200, 25, 16, 10, 4, 4, 3, 2, 1]),
        new(GameManager.VIDEOPOKER_JOKERWILD, [1000, 100, 50, 50, 20, 10, 6, 5, 2, 1]),
    }.ToDictionary(rules => rules.Manager);

    private readonly Func<FiveCards, bool>[] tests;
    private readonly int wildValue;

    private VideoPokerRules(string manager, int[] pays)
    {
        Manager = manager;
        Pays = pays;
        tests = [.. Rows.Select(Test)];
        wildValue = manager == GameManager.VIDEOPOKER_DEUCESWILD ? 2 : Joker.Value;
        Pack = manager == GameManager.VIDEOPOKER_JOKERWILD ? [.. Card.All, Joker] : [.. Card.All];
    }

    public string Manager { get; }

    /// <summary>The hands that pay, the best first.</summary>
    public IReadOnlyList<string> Rows => VideoPoker.win_tables[Manager];

    /// <summary>How many times the bet each row pays.</summary>
    public IReadOnlyList<int> Pays { get; }

    public IReadOnlyList<Card> Pack { get; }

    public static VideoPokerRules Of(string manager) => Variants[manager];

    /// <summary>The best row that five cards fit.</summary>
    public int RowOf(ReadOnlySpan<Card> hand)
    {
        var cards = new FiveCards(hand, wildValue);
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
