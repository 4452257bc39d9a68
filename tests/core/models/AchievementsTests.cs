/*
 * Checks how player statistics requests, achievement rows and unlock announcements follow from the
 * achievement levels in Global.achievements. The constructor fills that static table, registers
 * roulette as an available game and gives the player a profile with three friends. Each test then
 * calls a static Player method and reads the result from the profile's rows, the requests the
 * server got or the names of the events. Because Player, Global and GameManager hold this state
 * statically, the constructor has to set it anew before each test.
 */
using core.models.players;
using core.models.profiles;
using core.state;
using core.state.catalogue;

namespace tests.core.models;

public class AchievementsTests
{
    private const string Id = "0123456789abcdef0123456789abcdef";

    private readonly Connected server = new();
    private readonly Events events = new(typeof(Player), typeof(Global));
    private readonly PublicProfile profile = new() { id = Id, friends = 3 };

    public AchievementsTests()
    {
        // Roulette has a round level in two categories and CA_FULL has two levels in one, so the
        // tests can tell one result per game from one per level. EMPTY has no levels and must add
        // nothing.
        Global.achievements = new()
        {
            ["POKER"] = [Level("roulette", 1000, round: true), Level("CA_FULL", 1), Level("CA_FULL", 5)],
            ["EMPTY"] = [],
            ["SOCIAL"] = [Level("FRIENDS_HAVE", 1, friend: true), Level("FRIENDS_HAVE", 10, friend: true), Level("roulette", 5000, round: true)],
        };
        GameManager.setAvailableGames([new Record { ["manager"] = "roulette" }], []);
        Player.setProfile(profile);
        // Clears whatever the setup raised, so the exact event lists below hold only what the test
        // caused.
        events.Clear();
    }

    /// <summary>
    /// {0} becomes the player's id. With no type the two totals and the rounds are asked for; a
    /// total's name keeps that total and the rounds; ROUND_STAT leaves the rounds alone. Roulette
    /// is asked for once although two levels name it.
    /// </summary>
    [Theory]
    [InlineData(null,
        "HOLDEM_TOTAL|{0}|tpoker_holdem_fl|tpoker_holdem_pl|tpoker_holdem_nl|tpoker_holdem_nl_jp",
        "OMAHA_TOTAL|{0}|tpoker_omaha_fl|tpoker_omaha_pl|tpoker_omaha_nl|tpoker_omaha_nl_jp",
        "roulette|{0}|roulette")]
    [InlineData("OMAHA_TOTAL",
        "OMAHA_TOTAL|{0}|tpoker_omaha_fl|tpoker_omaha_pl|tpoker_omaha_nl|tpoker_omaha_nl_jp",
        "roulette|{0}|roulette")]
    [InlineData("ROUND_STAT", "roulette|{0}|roulette")]
    public void Statistics_are_asked_for_with_the_rounds_of_each_game_once(string? type, params string[] asked)
    {
        Player.fetchGameStats(server.Api, Id, type);
        Assert.Equal(asked.Select(request => "@player|GET_PLAYER_GAME_STATS|" + string.Format(request, Id)), server.Sent);
    }

    [Fact]
    public void Rounds_count_as_an_achievement()
    {
        // An id without a profile changes nothing: three calls give two events. The third call
        // overwrites the row of the second, so 1300 replaces 1234 instead of adding a row.
        Player.setGameStats("nobody", "roulette", new GameStats());
        Player.setGameStats(Id, "roulette", new GameStats { rounds = 1234 });
        Player.setGameStats(Id, "roulette", new GameStats { rounds = 1300 });
        Assert.Equal(["UPDATE_PROFILE_STATS", "UPDATE_PROFILE_STATS"], events.Names);
        Assert.Equal((1300, true), (Assert.Single(profile.achievements).have, profile.achievements[0].type_round));
        Assert.Equal(1300, Player.getGameStats(Id, "roulette")!.rounds);
    }

    [Fact]
    public void Friends_count_once_for_each_level()
    {
        // The list of one element and the plain string are skipped, and the text "7" is read as a
        // number. Each of the two friend levels gets its own row with the count of 3, even the
        // level that needs 10.
        Player.setAchievements(Id, [new List<object?> { "tpoker_holdem_nl", "CA_FULL", "7" }, new List<object?> { "short" }, "no row"]);
        Assert.Equal([("CA_FULL", 7), ("FRIENDS_HAVE", 3), ("FRIENDS_HAVE", 3)], profile.achievements.Select(row => (row.feed_type, row.have)));
        profile.friends = 0;
        Player.setAchievements(Id, []);
        Assert.Empty(profile.achievements);
    }

    [Fact]
    public void A_feat_is_announced_to_the_account_or_as_a_friends()
    {
        Player.unlockAchievement(Feed("CA_FULL", 2));
        Player.unlockAchievement(Feed("CA_FULL", 3));
        Assert.Equal(["FRIEND_ACHIEVEMENT_UNLOCKED", "FRIEND_ACHIEVEMENT_UNLOCKED"], events.Take());
        Assert.Equal(3, Assert.Single(profile.achievements).have);

        // From here the feed's id is the account's own, which turns the announcement from a
        // friend's into its own.
        Player.self.id = Id;
        Player.unlockAchievement(Feed("CA_FULL", 4));
        // req_count is the highest level reached: 4 passes the level at 1 but not the one at 5,
        // while 5 below reaches the second.
        Assert.Equal(("POKER", 4, 1), (events.Data!.Text("category"), events.Data.Integer("have"), events.Data.Integer("req_count")));
        Player.unlockAchievement(Feed("CA_FULL", 5));
        Assert.Equal(5, events.Data.Integer("req_count"));
        // An unknown feat, a friend level and an empty record raise nothing, so only the two
        // CA_FULL events remain.
        Player.unlockAchievement(Feed("CA_UNKNOWN", 4));
        Player.unlockAchievement(Feed("FRIENDS_HAVE", 10));
        Player.unlockAchievement([]);
        Assert.Equal(["SELF_ACHIEVEMENT_UNLOCKED", "SELF_ACHIEVEMENT_UNLOCKED"], events.Take());
    }

    /// <summary>
    /// The feed names CA_FULL in both cases. At 1000 rounds the row becomes one for roulette's
    /// rounds; at 1500 the named feat stands with its count of 1.
    /// </summary>
    [Theory]
    [InlineData(1000, "roulette", 1000, true)]
    [InlineData(1500, "CA_FULL", 1, false)]
    public void Only_round_numbers_of_rounds_are_a_feat(int rounds, string feat, int have, bool round)
    {
        Player.unlockAchievement(Feed("CA_FULL", 1, rounds));
        var row = Assert.Single(profile.achievements);
        Assert.Equal((feat, have, round, "roulette"), (row.feed_type, row.have, row.type_round, row.iname));
        Assert.Single(events);
    }

    private static AchievementLevel Level(string feat, int count, bool round = false, bool friend = false) =>
        new() { feed_type = feat, req_count = count, type_round = round, type_friend = friend };

    private static Record Feed(string feat, int count, int? rounds = null)
    {
        var player = new Record { ["hashed_id"] = Id };
        // Without a number the key is left out altogether, so such a feed has no rounds to weigh
        // against the feat.
        if (rounds != null) player["rounds_n"] = rounds;
        return new Record { ["player"] = player, ["feed"] = new Record { ["name"] = feat, ["count"] = count }, ["game"] = "roulette" };
    }
}
