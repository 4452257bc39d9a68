using core.models.casino;
using core.models.profiles;
using core.state.catalogue;

namespace core.state;

/// <summary>The achievements a player can earn, by category, and how far someone has come in them.</summary>
public static partial class Global
{
    /// <summary>Category to its levels, in the configuration's order.</summary>
    public static Dictionary<string, List<AchievementLevel>> achievements = [];

    /// <summary>The server's own list, as it came.</summary>
    public static List<Record> available_achievements = [];

    /// <summary>The configuration's feats to the names under which the server reports them.</summary>
    public static readonly IReadOnlyDictionary<string, string> achievement_translator = new Dictionary<string, string>
    {
        ["FULL_HOUSE"] = "CA_ACH_WINNING_HAND_FULL",
        ["FOUR_A_KIND"] = "CA_ACH_WINNING_HAND_POKER",
        ["STRAIGHT_FLUSH"] = "CA_ACH_WINNING_HAND_STRAIGHT_FLUSH",
        ["ROYAL_FLUSH"] = "CA_ACH_WINNING_HAND_ROYAL_FLUSH",
        ["BAD_BEAT_POKER"] = "CA_ACH_BAD_BEAT_POKER",
        ["BAD_BEAT_STRAIGHT_FLUSH"] = "CA_ACH_BAD_BEAT_STRAIGHT_FLUSH",
        ["NO_FISH_NO_MORE"] = "CA_ACH_WINNING_HUGE_50X",
        ["GRINDER"] = "CA_ACH_WINNING_HUGE_100X",
        ["MILLIONAIRE"] = "CA_ACH_WINNING_HUGE_500X",
        ["HIGH_ROLLER"] = "CA_ACH_WINNING_HUGE_1000X",
        ["LUCKY_STREAK"] = "CA_ACH_WINNING_SERIE_3",
        ["LUCK_HAS_NOTHING"] = "CA_ACH_WINNING_SERIE_4",
        ["POKER_DOZER"] = "CA_ACH_WINNING_SERIE_5",
        ["UNSTOPPABLE"] = "CA_ACH_WINNING_SERIE_6",
        ["LUCKY_SEVEN"] = "CA_ACH_WINNING_SERIE_7",
        ["NONSTOP_DESPERADO"] = "CA_ACH_WINNING_SERIE_8",
        ["SERIAL_WINNER"] = "CA_ACH_WINNING_SERIE_9",
        ["JAGGERNAUT"] = "CA_ACH_WINNING_SERIE_10PLUS",
        ["HEAD_HUNTER"] = "CA_ACH_MASSACRE_2",
        ["MERCENARY"] = "CA_ACH_MASSACRE_3",
        ["SERIAL_KILLER"] = "CA_ACH_MASSACRE_4",
        ["TERMINATOR"] = "CA_ACH_MASSACRE_5PLUS",
        ["TOUR_GOLD"] = "CA_ACH_TOURNAMENT_WINNER_1",
        ["TOUR_SILVER"] = "CA_ACH_TOURNAMENT_WINNER_2",
        ["TOUR_BRONZE"] = "CA_ACH_TOURNAMENT_WINNER_3",
    };

    /// <summary>Numbers of rounds that are achievements in themselves.</summary>
    public static readonly IReadOnlyDictionary<int, string> rounds_achievements = new Dictionary<int, string>
    {
        [1000] = "CA_ACH_NICE_PLAYER_ROUND_COUNT_1K",
        [5000] = "CA_ACH_NICE_PLAYER_ROUND_COUNT_5K",
        [20000] = "CA_ACH_NICE_PLAYER_ROUND_COUNT_20K",
        [100000] = "CA_ACH_NICE_PLAYER_ROUND_COUNT_100K",
        [500000] = "CA_ACH_NICE_PLAYER_ROUND_COUNT_500K",
    };

    /// <summary>
    /// Achievements for playing a game: category, a point and the configuration's
    /// name, to the game's manager.
    /// </summary>
    public static readonly IReadOnlyDictionary<string, string> achievement_round_types = new Dictionary<string, string>(
        SlotSkin.All.Take(SlotSkin.WithAchievements).Select(skin => KeyValuePair.Create("CATEGORY_SLOTS." + skin.Id, skin.Manager))
            .Concat(VideoPokerVariant.All.Select(variant => KeyValuePair.Create("CATEGORY_VPOKER." + variant.Achievement, variant.Manager))))
    {
        ["CATEGORY_HOLDEM.HANDS_PLAYED_FL"] = "tpoker_holdem_fl",
        ["CATEGORY_HOLDEM.HANDS_PLAYED_JP"] = "tpoker_holdem_nl_jp",
        ["CATEGORY_HOLDEM.HANDS_PLAYED_NL"] = "tpoker_holdem_nl",
        ["CATEGORY_HOLDEM.HANDS_PLAYED_PL"] = "tpoker_holdem_pl",
        ["CATEGORY_OMAHA.HANDS_PLAYED_FL"] = "tpoker_omaha_fl",
        ["CATEGORY_OMAHA.HANDS_PLAYED_JP"] = "tpoker_omaha_nl_jp",
        ["CATEGORY_OMAHA.HANDS_PLAYED_NL"] = "tpoker_omaha_nl",
        ["CATEGORY_OMAHA.HANDS_PLAYED_PL"] = "tpoker_omaha_pl",
        ["CATEGORY_TOUR.TOUR_HANDS_PLAYED"] = GameManager.TOURNAMENT_NL,
    };

    /// <summary>The configuration's categories to the keys of their texts.</summary>
    public static readonly IReadOnlyDictionary<string, string> achievement_category_translator = new Dictionary<string, string>
    {
        ["Baccarat"] = "CATEGORY_BACCARAT",
        ["Blackjack"] = "CATEGORY_BLACKJACK",
        ["Draw Poker"] = "CATEGORY_DRAW",
        ["General Poker"] = "CATEGORY_GENERAL",
        ["Keno"] = "CATEGORY_KENO",
        ["Moneywheel"] = "CATEGORY_MONEYWHEEL",
        ["Omaha Hi Lo"] = "CATEGORY_OMAHA_HILO",
        ["Omaha"] = "CATEGORY_OMAHA",
        ["Roulette"] = "CATEGORY_ROULETTE",
        ["Slots"] = "CATEGORY_SLOTS",
        ["Social"] = "CATEGORY_SOCIAL",
        ["Stud Poker"] = "CATEGORY_STUD",
        ["Texas Holdem"] = "CATEGORY_HOLDEM",
        ["Tournament"] = "CATEGORY_TOUR",
        ["Video Poker"] = "CATEGORY_VPOKER",
        ["Rock Paper Scissors"] = "CATEGORY_RPS",
    };

    /// <summary>
    /// Whether the category is worth showing: it counts no rounds, or one of its games can be played here.
    /// </summary>
    public static bool achievementGamesAvailable(string category)
    {
        var rounds = achievements[category].Where(level => level.type_round).ToList();
        return rounds.Count == 0 || rounds.Any(level => GameManager.isGameAvailable(level.feed_type));
    }

    public static List<string> getAchievementCategories() =>
        [.. achievements.Where(entry => entry.Value.Count > 0).Select(entry => entry.Key).Where(achievementGamesAvailable)
            .Order(StringComparer.CurrentCulture)];

    public static List<string> getUniqueFeedTypes(string category) =>
        [.. achievements[category].Select(level => level.feed_type).Distinct()];

    /// <summary>
    /// The level to show for one kind: the lowest, with the most the player has
    /// reached. None for games that can't be played here.
    /// </summary>
    public static AchievementView? getBestAchievement(PublicProfile p, string category, string feed_type)
    {
        AchievementView? best = null;
        foreach (var level in levelsOf(category, feed_type))
            if (reached(p, level) is var have && (best == null || have > best.have))
                best = new AchievementView(level, have);
        return best is { type_round: true } && !GameManager.isGameAvailable(feed_type) ? null : best;
    }

    /// <summary>The level to show for each kind of the category.</summary>
    public static List<AchievementView> getBestAchievements(PublicProfile p, string category)
    {
        requireCategory(category);
        return [.. getUniqueFeedTypes(category).Select(feed_type => getBestAchievement(p, category, feed_type)).OfType<AchievementView>()];
    }

    /// <summary>Every level of one kind.</summary>
    public static List<AchievementView> getAchievementDetails(PublicProfile p, string category,
        string feed_type) =>
        levelsOf(category, feed_type).ConvertAll(level => new AchievementView(level, reached(p, level)));

    /// <summary>
    /// Where a feat that was just reported belongs: the first level of that kind not
    /// yet passed, or the last one.
    /// </summary>
    public static string? getAchievementCategory(string feed_type, int count, bool type_round)
    {
        string? chosen = null;
        var required = 0;
        foreach (var (category, levels) in achievements)
            foreach (var level in levels)
                if (level.type_round == type_round && !level.type_friend && level.feed_type == feed_type
                    && (chosen == null || required < count))
                    (chosen, required) = (category, level.req_count ?? 0);
        return chosen;
    }

    private static List<AchievementLevel> levelsOf(string category, string feed_type)
    {
        requireCategory(category);
        return [.. achievements[category].Where(level => level.feed_type == feed_type).OrderBy(level => level.req_count ?? 0)];
    }

    private static void requireCategory(string category)
    {
        if (!achievements.ContainsKey(category))
            throw new KeyNotFoundException($"Achievement category: {category} not found");
    }

    // The most that the player's profile says of a level's kind.
    private static int reached(PublicProfile p, AchievementLevel level) => p.achievements
        .Where(row => row.feed_type == level.feed_type && row.type_friend == level.type_friend && row.type_round == level.type_round)
        .Select(row => row.have).Append(0).Max();

    private static void parseAchievements(IEnumerable<Record> source)
    {
        achievements = [];
        foreach (var entry in source)
        {
            var name = entry.Text("category", "");
            var category = achievement_category_translator.GetValueOrDefault(name, name);
            if (!achievements.TryGetValue(category, out var levels)) achievements[category] = levels = [];
            if (levelOf(entry, category) is { } level) levels.Add(level);
        }
    }

    // None for kinds of achievements that this client doesn't know.
    private static AchievementLevel? levelOf(Record entry, string category)
    {
        var kind = entry.Text("feed_type", "");
        var feat = achievement_translator.GetValueOrDefault(kind);
        var game = achievement_round_types.GetValueOrDefault(category + "." + kind);
        var friends = feat == null && game == null;
        if (friends && kind != "FRIENDS_HAVE") return null;
        return new AchievementLevel
        {
            feed_type = feat ?? game ?? kind,
            type_round = feat == null && game != null,
            type_friend = friends,
            req_count = entry.Integer("req_count"),
            path = entry.Text("image"),
            locale_key_1 = entry.Text("name"),
            locale_key_2 = entry.Text("descr"),
        };
    }

    private static void resetAchievements()
    {
        achievements = [];
        available_achievements = [];
    }
}
