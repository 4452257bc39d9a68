using System.Numerics;

namespace house.games.cards;

/// <summary>
/// What a hand is worth, as one number to compare: the category in the sixth hexadecimal digit (0 high card
/// to 9 royal flush), then five digits for the deciding card values, highest first.
/// </summary>
public static class HandValue
{
    private const int Pair = 1, TwoPair = 2, Three = 3, Straight = 4, Flush = 5, FullHouse = 6, Four = 7, StraightFlush = 8, RoyalFlush = 9;

    /// <summary>The ways to choose two of four cards, by their places.</summary>
    public static readonly (int, int)[] PairsOfFour = [(0, 1), (0, 2), (0, 3), (1, 2), (1, 3), (2, 3)];

    private static readonly (int, int, int)[] TriplesOfFive =
        [(0, 1, 2), (0, 1, 3), (0, 2, 3), (1, 2, 3), (0, 1, 4), (0, 2, 4), (0, 3, 4), (1, 2, 4), (1, 3, 4), (2, 3, 4)];

    /// <summary>The value of the best five among up to seven cards; fewer than five are valued as they lie.</summary>
    public static int Of(ReadOnlySpan<Card> cards)
    {
        // One set of bits a suit, a bit for each card value: whole categories fall out of a few operations.
        Span<int> suits = stackalloc int[4];
        foreach (var card in cards) suits[card.Suit] |= 1 << card.Value;
        int a = suits[0], b = suits[1], c = suits[2], d = suits[3], all = a | b | c | d;

        foreach (var suit in suits)
        {
            if (BitOperations.PopCount((uint)suit) < 5) continue;
            var run = TopOfRun(suit);
            if (run == 14) return Worth(RoyalFlush, run);
            return run > 0 ? Worth(StraightFlush, run) : Kickers(Flush, 5, suit);
        }
        var fours = a & b & c & d;
        var threes = (a & b & (c | d)) | (c & d & (a | b));
        var pairs = (a & (b | c | d)) | (b & (c | d)) | (c & d);

        if (fours != 0) return Kickers(Worth(Four, Top(fours)), 1, all & ~(1 << Top(fours)), 3);
        if (threes != 0 && (pairs & ~(1 << Top(threes))) is var second and not 0)
            return Worth(FullHouse, Top(threes), Top(second));
        var top = TopOfRun(all);
        if (top > 0) return Worth(Straight, top);
        if (threes != 0) return Kickers(Worth(Three, Top(threes)), 2, all & ~(1 << Top(threes)), 3);
        if (pairs == 0) return Kickers(0, 5, all);
        var high = Top(pairs);
        var rest = pairs & ~(1 << high);
        return rest == 0
            ? Kickers(Worth(Pair, high), 3, all & ~(1 << high), 3)
            : Kickers(Worth(TwoPair, high, Top(rest)), 1, all & ~(1 << high) & ~(1 << Top(rest)), 2);
    }

    /// <summary>
    /// The value of a player's hand. Of two own cards any may play; of four, as in
    /// Omaha, exactly two, with three of the board.
    /// </summary>
    public static int Of(ReadOnlySpan<Card> own, ReadOnlySpan<Card> board)
    {
        if (own.Length <= 2) return Of([.. own, .. board]);
        Span<Card> five = stackalloc Card[5];
        return BestOfFour(own, board, five);
    }

    /// <summary>The cards that make up that value, the deciding ones first.</summary>
    public static IReadOnlyList<Card> Best(ReadOnlySpan<Card> own, ReadOnlySpan<Card> board)
    {
        if (own.Length <= 2) return Best([.. own, .. board]);
        var five = new Card[5];
        BestOfFour(own, board, five);
        return Best(board.Length < 3 ? five[..2] : five);
    }

    public static bool IsFourOrBetter(int value) => value >> 20 >= Four;

    /// <summary>The five cards that make up the best hand, the deciding ones first.</summary>
    public static IReadOnlyList<Card> Best(IReadOnlyList<Card> cards)
    {
        var value = Of([.. cards]);
        var five = Fives(cards).First(hand => Of(hand) == value);
        return [.. five.OrderByDescending(card => five.Count(other => other.Value == card.Value)).ThenByDescending(card => card.Value)];
    }

    private static int BestOfFour(ReadOnlySpan<Card> own, ReadOnlySpan<Card> board, Span<Card> best)
    {
        Span<Card> hand = stackalloc Card[board.Length < 3 ? 2 : 5];
        var most = -1;
        foreach (var (first, second) in PairsOfFour)
        {
            hand[0] = own[first];
            hand[1] = own[second];
            // Those of the flop come first, then those with the turn, then those with the river.
            foreach (var (a, b, c) in TriplesOfFive)
            {
                if (hand.Length == 5)
                {
                    if (c >= board.Length) break;
                    hand[2] = board[a];
                    hand[3] = board[b];
                    hand[4] = board[c];
                }
                var value = Of(hand);
                if (value <= most) continue;
                most = value;
                hand.CopyTo(best);
            }
        }
        return most;
    }

    private static IEnumerable<Card[]> Fives(IReadOnlyList<Card> cards)
    {
        for (var chosen = 0; chosen < 1 << cards.Count; chosen++)
            if (BitOperations.PopCount((uint)chosen) == Math.Min(5, cards.Count))
                yield return [.. cards.Where((_, i) => (chosen >> i & 1) == 1)];
    }

    private static int Top(int values) => BitOperations.Log2((uint)values);

    // The highest card of five in a row, 0 without one. The ace also stands below the two.
    private static int TopOfRun(int values)
    {
        if ((values & 1 << 14) != 0) values |= 2;
        var runs = values & values << 1 & values << 2 & values << 3 & values << 4;
        return runs == 0 ? 0 : Top(runs);
    }

    private static int Worth(int category, int first, int second = 0) =>
        category << 20 | first << 16 | second << 12;

    private static int Kickers(int category, int count, int values) =>
        Kickers(category << 20, count, values, 4);

    private static int Kickers(int worth, int count, int values, int digit)
    {
        for (; count > 0 && values != 0; count--, digit--)
        {
            worth |= Top(values) << 4 * digit;
            values &= ~(1 << Top(values));
        }
        return worth;
    }
}
