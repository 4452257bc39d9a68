using System.Globalization;

namespace house.games.cards;

/// <summary>A playing card: suit (0 hearts, 1 diamonds, 2 spades, 3 clubs) and value (2 to 14, the ace).</summary>
public readonly record struct Card(int Suit, int Value)
{
    public static IEnumerable<Card> All =>
        from suit in Enumerable.Range(0, 4)
        from value in Enumerable.Range(2, 13)
        select new Card(suit, value);

    /// <summary>Two hexadecimal digits, suit and value, as cards travel: "2e" is the ace of spades.</summary>
    public static Card Parse(string text) =>
        text.Length == 2 && text[0] is >= '0' and <= '3'
        && int.TryParse(text.AsSpan(1), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var value) && value is >= 2 and <= 14
            ? new Card(text[0] - '0', value)
            : throw new FormatException($"\"{text}\" is no card");

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{Suit}{Value:x}");
}
