using System.Globalization;
using core.models.casino;

namespace client.shell.pictures;

/// <summary>The picture of a card, from the deck that the player likes to play with.</summary>
public static class CardImages
{
    private const string Back = "tarvok_card_back";

    /// <summary>
    /// By name: suit and rank as two hexadecimal digits. Where deuces are wild, they
    /// have pictures of their own.
    /// </summary>
    public static Sprite GetCardSpriteByName(string name, string? manager = null)
    {
        if (name == Back) return Find(ClientConfig.Current.CardBackground);
        if (name.EndsWith('f')) return Find("cards/joker");
        if (name is [_, '2', ..] && VideoPokerVariant.Find(manager)?.Wild == VideoPokerVariant.Deuces)
            name += "d";
        return Find((Switch.ColorCards.IsOn ? "cards/four-colour/" : "cards/two-colour/") + name);
    }

    /// <summary>By the number that the game server gives a card; -1 is its back.</summary>
    [Given]
    public static Sprite GetCardSpriteByInt(int card) =>
        GetCardSpriteByName(card < 0 ? Back : card.ToString("x2", CultureInfo.InvariantCulture));

    [Given]
    public static int HexToInt(string name) =>
        name == Back ? -1 : int.Parse(name, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture);

    private static Sprite Find(string name) =>
        Assets.Picture(name) ?? throw new KeyNotFoundException($"There is no card \"{name}\"");
}
