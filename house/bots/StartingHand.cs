namespace house.bots;

/// <summary>What the own cards promise before the flop, in points: about 20 for two aces, 0 or less for rags.</summary>
public static class StartingHand
{
    public static double Points(IReadOnlyList<Card> cards) =>
        cards.Count == 2 ? OfTwo(cards[0], cards[1]) : OfFour(cards);

    // Only two of the four will play, so a hand is good when it holds several good pairs of cards. A third
    // card of a value never plays, and can't come on the board either.
    private static double OfFour(IReadOnlyList<Card> cards)
    {
        var best = HandValue.PairsOfFour.Select(pair => OfTwo(cards[pair.Item1], cards[pair.Item2])).OrderDescending().ToList();
        var wasted = Math.Max(0, cards.CountBy(card => card.Value).Max(value => value.Value) - 2);
        return (0.5 * best[0] + 0.3 * best[1] + 0.2 * best[2] - 2) / (1 + 2 * wasted);
    }

    private static double OfTwo(params ReadOnlySpan<Card> cards)
    {
        var high = Math.Max(cards[0].Value, cards[1].Value);
        var low = Math.Min(cards[0].Value, cards[1].Value);
        var points = high switch { 14 => 10, 13 => 8, 12 => 7, 11 => 6, _ => high / 2.0 };
        if (high == low) return Math.Max(5, points * 2);
        if (cards[0].Suit == cards[1].Suit) points += 2;
        var gap = high - low - 1;
        points -= gap switch { 0 => 0, 1 => 1, 2 => 2, 3 => 4, _ => 5 };
        return gap < 2 && high < 12 ? points + 1 : points;
    }
}
