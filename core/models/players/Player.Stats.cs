using core.models.profiles;
using core.state.alerts;

namespace core.models.players;

// Statistics and achievements of the known players. What arrives about a player without a profile is dropped.
public sealed partial class Player
{
    private static readonly string[] HoldemManagers = ["tpoker_holdem_fl", "tpoker_holdem_pl", "tpoker_holdem_nl", "tpoker_holdem_nl_jp"],
        OmahaManagers = [MessageProc.omaha_fl, MessageProc.omaha_pl, MessageProc.omaha_nl, MessageProc.omaha_nl_jp];

    /// <summary>
    /// Asks in one batch for a player's totals, or one of them, and always for the
    /// rounds played of each game that counts them.
    /// </summary>
    public static void fetchGameStats(API api, string id, string? type = null)
    {
        var requests = new List<IList<object?>>();
        void Ask(string stat, params IEnumerable<string> managers) =>
            requests.Add([MethodName.GetPlayerGameStats, (object?[])[stat, id, .. managers]]);

        var holdem = GameStatType.HOLDEM_TOTAL.getTag();
        var omaha = GameStatType.OMAHA_TOTAL.getTag();
        if (type == null || type == holdem) Ask(holdem, HoldemManagers);
        if (type == null || type == omaha) Ask(omaha, OmahaManagers);
        foreach (var game in Global.achievements.Values.SelectMany(levels => levels).Where(level => level.type_round)
            .Select(level => level.feed_type).Distinct())
            Ask(game, game);
        api.callMBatch(requests);
    }

    /// <summary>Stores statistics, whose rounds also count as an achievement.</summary>
    public static void setGameStats(string id, string type, GameStats stat)
    {
        if (getProfile(id) is not { } profile) return;
        profile.game_stats[type] = stat;
        var row = profile.achievements.Find(row => row.type_round && row.iname == type);
        if (row == null) profile.achievements.Add(row = new AchievementRow { iname = type, feed_type = type, type_round = true });
        row.have = stat.rounds;
        Raise(PlayerCallbacks.UPDATE_PROFILE_STATS, new Record { ["id"] = id, ["type"] = type });
    }

    public static GameStats? getGameStats(string id, string type) =>
        getProfile(id)?.game_stats.GetValueOrDefault(type);

    /// <summary>
    /// Stores a player's achievements, sent as rows of game, feat and count, and
    /// adds those for having friends.
    /// </summary>
    public static void setAchievements(string id, IReadOnlyList<object?> achievements)
    {
        if (getProfile(id) is not { } profile) return;
        profile.achievements.Clear();
        foreach (var row in achievements)
            if (row is IReadOnlyList<object?> { Count: >= 3 } cells && Values.Text(cells[1]) is { } feat)
                profile.achievements.Add(
                    new AchievementRow { iname = Values.Text(cells[0]), feed_type = feat, have = Values.Integer(cells[2]) ?? 0 });
            else
                CoreLog.WarningOnce("A broken row was dropped from a player's achievements");
        if (!(profile.friends > 0)) return;
        foreach (var level in Global.getAchievementCategories().SelectMany(category => Global.achievements[category])
            .Where(level => level.type_friend))
            profile.achievements.Add(new AchievementRow { feed_type = level.feed_type, type_friend = true, have = (int)profile.friends });
    }

    /// <summary>
    /// Takes a feat from the live feed and announces it: to the account itself, or
    /// as a friend's notification.
    /// </summary>
    public static void unlockAchievement(Record data)
    {
        if (data.Nested("player") is not { } player
            || getProfile(player.Text("hashed_id")) is not { } profile)
            return;
        var game = data.Text("game");
        var feed = data.Nested("feed");

        // Only certain numbers of rounds are a feat.
        var rounds = player.Integer("rounds_n");
        var isRound = rounds is { } reached && Global.rounds_achievements.ContainsKey(reached);
        var feat = (isRound ? game : feed?.Text("name")) ?? "";
        var have = (isRound ? rounds : feed?.Integer("count")) ?? 0;

        var rows = profile.achievements.FindAll(row => !row.type_friend && row.type_round == isRound && row.iname == game && row.feed_type == feat);
        if (rows.Count == 0)
        {
            rows.Add(new AchievementRow { iname = game, feed_type = feat, type_round = isRound });
            profile.achievements.Add(rows[0]);
        }
        foreach (var row in rows)
        {
            row.have = have;
            AnnounceUnlocked(profile, row);
        }
    }

    private static void AnnounceUnlocked(PublicProfile profile, AchievementRow row)
    {
        if (Global.getAchievementCategory(row.feed_type, row.have, row.type_round) is not { } category)
            return;
        if (Global.getBestAchievement(profile, category, row.feed_type) is not { } first) return;
        var level = Global.getAchievementDetails(profile, category, row.feed_type).LastOrDefault(level => level.req_count <= row.have) ?? first;
        var unlocked = new Record
        {
            ["id"] = profile.id,
            ["feed_type"] = row.feed_type,
            ["category"] = category,
            ["path"] = level.path,
            ["locale_key_1"] = level.locale_key_1,
            ["locale_key_2"] = level.locale_key_2,
            ["req_count"] = level.req_count,
            ["have"] = level.have,
        };
        if (profile.id == self.id) Raise(PlayerCallbacks.SELF_ACHIEVEMENT_UNLOCKED, unlocked);
        else Global.onNotification(NotificationType.FRIEND_ACHIEVEMENT_UNLOCKED, unlocked);
    }
}
