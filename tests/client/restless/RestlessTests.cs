namespace tests.client.restless;

public sealed class RestlessTests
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
}
