using System.Numerics;

namespace house.games.videopoker;

/// <summary>What five cards can be made into, when the wild ones among them stand for whatever is missing.</summary>
internal readonly struct FiveCards
{
    private const int Ace = 14, Ten = 10, FiveInARow = 0b11111;

    // A bit for each value and each suit among the cards that aren't wild.
    private readonly int values, suits;

    public FiveCards(ReadOnlySpan<Card> hand, int wildValue)
    {
        Span<int> counts = stackalloc int[Ace + 1];
        foreach (var card in hand)
        {
            if (card.Value == wildValue)
            {
                Wilds++;
                continue;
            }
            values |= 1 << card.Value;
            suits |= 1 << card.Suit;
            if (++counts[card.Value] > counts[Commonest]) Commonest = card.Value;
        }
        Alike = counts[Commonest] + Wilds;
    }

    public int Wilds { get; }

    /// <summary>The value of which there are most.</summary>
    public int Commonest { get; }

    /// <summary>How many of that, with the wild cards.</summary>
    public int Alike { get; }

    /// <summary>How many different values there are, without the wild cards.</summary>
    public int Values => BitOperations.PopCount((uint)values);

    public bool IsFlush => BitOperations.IsPow2(suits);

    public bool IsStraight => Values + Wilds == 5 && (LieClose(values) || LieClose(WithLowAce));

    public bool IsRoyal => IsFlush && BitOperations.TrailingZeroCount(values) >= Ten;

    private int WithLowAce => values >> Ace == 0 ? values : values - (1 << Ace) + (1 << 1);

    private static bool LieClose(int bits) => bits >> BitOperations.TrailingZeroCount(bits) <= FiveInARow;
}
