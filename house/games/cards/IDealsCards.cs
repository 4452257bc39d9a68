namespace house.games.cards;

/// <summary>A game whose next deal an operator can choose.</summary>
public interface IDealsCards
{
    IReadOnlyList<Card>? NextCards { set; }

    /// <summary>A card of this game's pack, from the way it travels.</summary>
    Card ReadCard(string text) => Card.Parse(text);
}
