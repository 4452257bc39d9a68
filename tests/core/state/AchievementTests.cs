/*
 * Checks how Global picks achievements from its static catalogue for one player. The constructor
 * fills the catalogue anew for each test, and Offer makes a game available. Levels that count
 * rounds show up only while their game is on offer, which is why several tests call Offer first.
 */
using core.models.profiles;
using core.state;
using core.state.catalogue;

namespace tests.core.state;

public class AchievementTests
{
    private const string Hands = "CA_ACH_WINNING_HAND_FULL";

    private readonly PublicProfile player = new();

    public AchievementTests()
    {
        CoreState.Reset();
        Global.achievements = new()
        {
            ["ROUNDS"] = [Level("tpoker_holdem_nl", 5000, rounds: true), Level("tpoker_holdem_nl", 1000, rounds: true),
                Level("slot_x", 1, rounds: true)],
            ["A"] = [Level(Hands, 1)],
            ["B"] = [Level(Hands, 5)],
            ["EMPTY"] = [],
        };
        player.achievements.Add(new AchievementRow { feed_type = "tpoker_holdem_nl", have = 6000, type_round = true });
    }

    [Fact]
    public void Games_that_cannot_be_played_here_are_left_out()
    {
        // Without an offered game ROUNDS has nothing to show and is left out, as EMPTY is.
        Assert.Equal(["A", "B"], Global.getAchievementCategories());
        Assert.Empty(Global.getBestAchievements(player, "ROUNDS"));
        Offer("tpoker_holdem_nl");
        Assert.Equal(["A", "B", "ROUNDS"], Global.getAchievementCategories());
        // Two levels of one kind count as a single entry.
        Assert.Single(Global.getBestAchievements(player, "ROUNDS"));
    }

    [Fact]
    public void The_lowest_level_stands_for_a_kind_with_the_players_best()
    {
        Offer("tpoker_holdem_nl");
        var best = Global.getBestAchievement(player, "ROUNDS", "tpoker_holdem_nl")!;
        Assert.Equal((1000, 6000), (best.req_count, best.have));
        Assert.Equal([(1000, 6000), (5000, 6000)],
            Global.getAchievementDetails(player, "ROUNDS", "tpoker_holdem_nl").Select(level => (level.req_count, level.have)));
        // The player has no row for this kind, which gives a count of 0 and not null.
        Assert.Equal((1, 0), (Global.getBestAchievement(player, "A", Hands)!.req_count, Global.getBestAchievement(player, "A", Hands)!.have));
        Assert.Null(Global.getBestAchievement(player, "A", "nothing"));
        Assert.Equal("Achievement category: X not found",
            Assert.Throws<KeyNotFoundException>(() => Global.getBestAchievement(player, "X", Hands)).Message);
    }

    /// <summary>
    /// Level A asks for 1 and B for 5, so a count of 3 is on its way to B. Past the last level, as
    /// with 99, the last one still answers.
    /// </summary>
    [Theory]
    [InlineData(1, "A")]
    [InlineData(3, "B")]
    [InlineData(99, "B")]
    public void A_feat_belongs_to_the_first_level_it_has_not_passed(int count, string category) =>
        Assert.Equal(category, Global.getAchievementCategory(Hands, count, false));

    private static AchievementLevel Level(string kind, int required, bool rounds = false) =>
        new() { feed_type = kind, req_count = required, type_round = rounds };

    private static void Offer(string manager) =>
        GameManager.setAvailableGames([new Record { ["manager"] = manager }], []);
}
