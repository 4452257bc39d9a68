using house.games.poker;
using house.people;

namespace house.bots;

/// <summary>
/// What a regular has reached before this evening: figures and medals that fit the
/// hands played and the temper.
/// </summary>
internal static class RegularsPast
{
    // One such feat in so many hands.
    private static readonly Dictionary<string, int> Rarity = new()
    {
        ["FULL_HOUSE"] = 250,
        ["FOUR_A_KIND"] = 3000,
        ["STRAIGHT_FLUSH"] = 30_000,
        ["ROYAL_FLUSH"] = 250_000,
        ["LUCKY_STREAK"] = 400,
        ["POKER_DOZER"] = 12_000,
        ["NO_FISH_NO_MORE"] = 300,
        ["GRINDER"] = 1500,
        ["MILLIONAIRE"] = 300_000,
        ["HEAD_HUNTER"] = 9000,
        ["MERCENARY"] = 200_000,
        ["BAD_BEAT_POKER"] = 400_000,
        ["TOUR_GOLD"] = 20_000,
        ["TOUR_SILVER"] = 20_000,
        ["TOUR_BRONZE"] = 20_000,
    };

    public static void Invent(Account bot, Temper temper, Random random)
    {
        var omaha = random.Next(3) == 0 ? 0 : (int)(bot.HandsPlayed * 0.2 * random.NextDouble());
        bot.Tallies[TableRules.Holdem] = Played(bot.HandsPlayed - omaha);
        bot.Tallies[TableRules.Omaha] = Played(omaha);
        foreach (var (_, game) in AchievementCatalogue.RoundGames.Where(game => !bot.Tallies.ContainsKey(game.Value)))
            if (random.Next(4) == 0)
                bot.Tallies[game] = Played((int)(bot.HandsPlayed * 0.03 * random.NextDouble()));
        foreach (var (feat, hands) in Rarity) bot.Feats[feat] = (int)(bot.HandsPlayed * (0.5 + random.NextDouble()) / hands);
        bot.FriendsElsewhere = random.Next(2, 60);

        // Whoever plays more hands sees more showdowns and wins fewer of them.
        Tally Played(int rounds)
        {
            var won = (int)(rounds * (double)bot.Efficiency / 100 * (0.95 + 0.1 * random.NextDouble()));
            var showdowns = (int)(rounds * (0.08 + 0.15 * temper.Loose));
            var showdownsWon = (int)(showdowns * (0.6 - 0.18 * temper.Loose + 0.05 * random.NextDouble()));
            var staked = rounds * 4m;
            return new Tally(rounds, won, showdowns, showdownsWon, staked, Math.Round(staked * (decimal)(0.9 + 0.25 * random.NextDouble())));
        }
    }
}
