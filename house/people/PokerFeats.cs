using house.games.poker.hands;

namespace house.people;

/// <summary>What is worth an achievement in one player's hand of poker.</summary>
public static class PokerFeats
{
    // The categories of hand values.
    private const int FullHouse = 6, Four = 7, StraightFlush = 8, RoyalFlush = 9;

    /// <param name="blindsWon">What the player took from the pots, in big blinds.</param>
    /// <param name="streak">How many hands in a row the player has won, with this one.</param>
    /// <returns>Names from the <see cref="AchievementCatalogue"/>.</returns>
    public static IEnumerable<string> In(HandResult result, decimal blindsWon, int streak)
    {
        // Friends hear of a feat, so cards that were kept hidden make none.
        var shown = result.Shown ? result.Category : 0;
        if (result is { AtShowdown: true, Won: false } && shown == Four) yield return "BAD_BEAT_POKER";
        if (!result.Won) yield break;
        if (shown == FullHouse) yield return "FULL_HOUSE";
        if (shown == Four) yield return "FOUR_A_KIND";
        if (shown == StraightFlush) yield return "STRAIGHT_FLUSH";
        if (shown == RoyalFlush) yield return "ROYAL_FLUSH";
        if (streak == 3) yield return "LUCKY_STREAK";
        if (streak == 5) yield return "POKER_DOZER";
        if (blindsWon >= 50) yield return "NO_FISH_NO_MORE";
        if (blindsWon >= 100) yield return "GRINDER";
        if (blindsWon >= 500) yield return "MILLIONAIRE";
        if (result.KnockedOut >= 2) yield return "HEAD_HUNTER";
        if (result.KnockedOut >= 3) yield return "MERCENARY";
    }
}
