namespace house.games.cards;

/// <summary>One shuffled deal: the five cards of the board, and cards for the hands one after the other.</summary>
public sealed class Deal
{
    private readonly Queue<Card> hands;

    /// <summary>Shuffles a pack.</summary>
    /// <param name="chosen">Cards an operator chose beforehand: those of the first
    /// hand, then the board, then the other hands.</param>
    public Deal(Random random, IReadOnlyList<Card>? chosen = null, int handCards = 2)
    {
        var pack = Card.All.ToArray();
        random.Shuffle(pack);
        if (chosen != null) pack = [.. chosen, .. pack.Except(chosen)];
        Board = pack[handCards..(handCards + 5)];
        hands = new(pack[..handCards].Concat(pack[(handCards + 5)..]));
    }

    public IReadOnlyList<Card> Board { get; }

    public Card[] Hand(int cards) => [.. Enumerable.Range(0, cards).Select(_ => hands.Dequeue())];
}
