using System.Security.Cryptography;

namespace house.cards;

/// <summary>One shuffled deal: the five cards of the board, and cards for the hands one after the other.</summary>
public sealed class Deal
{
    private readonly Queue<Card> hands;

    /// <summary>Shuffles a pack: with the seeded generator, or with the secure one when there is none.</summary>
    /// <param name="chosen">Cards an operator chose beforehand: two for the first hand, then the board, then the other hands.</param>
    public Deal(Random? seeded, IReadOnlyList<Card>? chosen = null)
    {
        var pack = Card.All.ToArray();
        if (seeded != null) seeded.Shuffle(pack);
        else RandomNumberGenerator.Shuffle<Card>(pack);
        if (chosen != null) pack = [.. chosen, .. pack.Except(chosen)];
        Board = pack[2..7];
        hands = new(pack[..2].Concat(pack[7..]));
    }

    public IReadOnlyList<Card> Board { get; }

    public Card[] Hand(int cards) => [.. Enumerable.Range(0, cards).Select(_ => hands.Dequeue())];
}
