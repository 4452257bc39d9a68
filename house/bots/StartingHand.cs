namespace house.bots;

/// <summary>What two cards promise before the flop, in points: about 20 for two aces, 0 or less for rags.</summary>
public static class StartingHand
{
    public static double Points(IReadOnlyList<Card> cards)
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
