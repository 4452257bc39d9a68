using System.Text.RegularExpressions;

namespace tests.client.restless;

public sealed partial class RestlessTests
{
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Whatever_is_clicked_and_whatever_breaks_the_game_goes_on(int seed)
    {
        using var player = new RestlessPlayer(seed);

        player.Play(TimeSpan.FromMinutes(8));

        Assert.True(player.Faults.Count == 0, string.Join("\n\n", player.Faults));
        Assert.True(player.Visited.Count >= 4, "The player got nowhere: " + string.Join(", ", player.Visited));
    }

    [Fact]
    public void A_seed_is_played_the_same_way_each_time() => Assert.Equal(TrailOf(seed: 4), TrailOf(seed: 4));

    private static List<string> TrailOf(int seed)
    {
        var trail = new List<string>();
        using var player = new RestlessPlayer(seed, line => trail.Add(NeverSeeded().Replace(line, "")));
        player.Play(TimeSpan.FromMinutes(3));
        return trail;
    }

    // The temporary folder, the house's ports, and ids, which are secrets.
    [GeneratedRegex(@"headless\w+|127\.0\.0\.1:\d+|\w{30,}")]
    private static partial Regex NeverSeeded();
}
