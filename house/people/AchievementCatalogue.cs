using core.state;

namespace house.people;

/// <summary>The achievements that can be earned here, with the counts at which each has a level.</summary>
public static class AchievementCatalogue
{
    /// <summary>The game under which feats are reported: they count at every poker table alike.</summary>
    public const string FeatGame = "tpoker";

    /// <summary>The same for every game; clients take no other numbers of rounds for an achievement.</summary>
    public static readonly int[] RoundLevels = [1000, 5000, 20_000];

    private const string Poker = "General Poker", Tournament = "Tournament";

    /// <summary>By the configuration's name.</summary>
    public static readonly IReadOnlyDictionary<string, (string Category, string Emblem, int[] Levels)> Feats =
        new Dictionary<string, (string, string, int[])>
        {
            ["FULL_HOUSE"] = (Poker, "full-house", [1, 10, 50]),
            ["FOUR_A_KIND"] = (Poker, "four-of-a-kind", [1, 5, 25]),
            ["STRAIGHT_FLUSH"] = (Poker, "straight-flush", [1, 3, 10]),
            ["ROYAL_FLUSH"] = (Poker, "royal-flush", [1]),
            ["LUCKY_STREAK"] = (Poker, "streak", [1, 10, 50]),
            ["POKER_DOZER"] = (Poker, "long-streak", [1, 5, 25]),
            ["NO_FISH_NO_MORE"] = (Poker, "pot", [1, 10, 50]),
            ["GRINDER"] = (Poker, "pot", [1, 10, 50]),
            ["MILLIONAIRE"] = (Poker, "great-pot", [1]),
            ["HEAD_HUNTER"] = (Poker, "blow", [1, 5, 25]),
            ["MERCENARY"] = (Poker, "blow", [1]),
            ["BAD_BEAT_POKER"] = (Poker, "bad-beat", [1]),
            ["TOUR_GOLD"] = (Tournament, "first", [1, 5, 25]),
            ["TOUR_SILVER"] = (Tournament, "second", [1, 5, 25]),
            ["TOUR_BRONZE"] = (Tournament, "third", [1, 5, 25]),
        };

    // The categories whose rounds count, by the key of their texts.
    private static readonly Dictionary<string, (string Emblem, string Description)> Counted = new()
    {
        ["CATEGORY_HOLDEM"] = ("holdem", "DESCR_HANDS"),
        ["CATEGORY_OMAHA"] = ("omaha", "DESCR_HANDS"),
        ["CATEGORY_TOUR"] = ("tournament", "DESCR_HANDS"),
        ["CATEGORY_SLOTS"] = ("slot", "DESCR_ROUNDS"),
        ["CATEGORY_VPOKER"] = ("videopoker", "DESCR_ROUNDS"),
    };

    /// <summary>
    /// The games served here whose rounds are an achievement, by the configuration's category and name.
    /// </summary>
    public static IEnumerable<KeyValuePair<string, string>> RoundGames =>
        Global.achievement_round_types.Where(game => game.Value == GameManager.TOURNAMENT_NL || GameCatalogue.Managers.Contains(game.Value));

    /// <summary>As the configuration lists them: one entry a level.</summary>
    public static IEnumerable<Record> Entries =>
    [
        .. Feats.SelectMany(feat => Levels(feat.Value.Category, feat.Key, feat.Value.Emblem, feat.Value.Levels, null)),
        .. RoundGames.SelectMany(game => RoundEntries(game.Key.Split('.'))),
        .. Levels("Social", "FRIENDS_HAVE", "friends", [3, 10, 30], "DESCR_FRIENDS"),
    ];

    private static IEnumerable<Record> RoundEntries(string[] key)
    {
        var category = Global.achievement_category_translator.First(known => known.Value == key[0]).Key;
        return Levels(category, key[1], Counted[key[0]].Emblem, RoundLevels, Counted[key[0]].Description);
    }

    // The first level's title names the medal and every toast, so it carries no number.
    private static IEnumerable<Record> Levels(string category, string name, string emblem, int[] counts,
        string? description) =>
        counts.Select(count => new Record
        {
            ["category"] = category,
            ["feed_type"] = name,
            ["name"] = count == counts[0] ? "TITLE" : "TITLE_COUNT",
            ["descr"] = description ?? (count == 1 ? "DESCR" : "DESCR_COUNT"),
            ["image"] = $"achievements/{emblem}.png",
            ["req_count"] = count,
        });
}
