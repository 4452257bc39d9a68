namespace client.ui.kit;

/// <summary>A playing card, face up or face down. Its height follows from the width: 100 to 140.</summary>
public sealed class PlayingCard : Image
{
    /// <summary>A card that nobody may see.</summary>
    public const int Hidden = -1;

    private const int Joker = 0xf;

    private int card = Hidden;

    // Every card in sight follows the player's choice.
    static PlayingCard() => Switch.ColorCards.Changed.Add(_ =>
    {
        foreach (var one in Scenes.All<PlayingCard>()) one.Show();
    });

    public PlayingCard() => Show();

    /// <summary>
    /// Suit in the upper four bits (hearts, diamonds, spades, clubs), rank 2 to 14
    /// in the lower ones. Anything else is a back.
    /// </summary>
    public int Card
    {
        get => card;
        set
        {
            card = value;
            Show();
        }
    }

    public bool IsFaceUp => (card & 0xf) is >= 2 and <= Joker && card >> 4 is >= 0 and <= 3;

    private static string Back =>
        ClientConfig.clientData?.CardBackground is { Length: > 0 } own ? own : "cards/back";

    protected override void OnEnabled() => Show();

    private void Show() => SpriteName = !IsFaceUp ? Back : (card & 0xf) == Joker ? "cards/joker"
        : names[Switch.ColorCards.IsOn ? 1 : 0, card >> 4, card & 0xf];

    // Made once, because cards change in the middle of a deal.
    private static readonly string[,,] names = Names();

    private static string[,,] Names()
    {
        var all = new string[2, 4, 16];
        for (var suit = 0; suit < 4; suit++)
            for (var rank = 2; rank < 15; rank++)
            {
                all[0, suit, rank] = $"cards/two-colour/{suit}{rank:x}";
                all[1, suit, rank] = $"cards/four-colour/{suit}{rank:x}";
            }
        return all;
    }
}
