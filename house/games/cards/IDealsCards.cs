namespace house.games.cards;

/// <summary>A game whose next deal an operator can choose.</summary>
public interface IDealsCards
{
    IReadOnlyList<Card>? NextCards { set; }
}
