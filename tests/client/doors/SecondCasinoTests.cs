/*
 * Walks one wing's doors with a single visitor and Presser, in a casino made from the wing's seed,
 * and fails on a gathered fault or a client line that starts with "Exception".
 */
using tests.client.harness.elsewhere;

namespace tests.client.doors;

/// <summary>The walk through every door leads through other casinos, too: each wing has one of its own.</summary>
public sealed class SecondCasinoTests
{
    [Theory]
    [InlineData("Account", 1)]
    [InlineData("Lobby", 2)]
    [InlineData("People", 3)]
    [InlineData("Shops", 4)]
    [InlineData("Poker", 5)]
    [InlineData("Tournaments", 6)]
    [InlineData("Casino", 7)]
    public void What_any_casino_has_done_is_shown_and_not_done_again(string wing, int seed)
    {
        var casino = SecondCasino.Of(seed);
        using var visitor = new Visitor(casino);
        var presser = new Presser(visitor);

        foreach (var door in visitor.DoorsOf(wing)) presser.LoseAnswers(door);

        // Faults add up over the doors, so one run reports them together.
        Assert.True(presser.Faults.Count == 0, $"With {casino}:\n{string.Join('\n', presser.Faults)}");
        Assert.DoesNotContain(visitor.Client.Lines, line => line.StartsWith("Exception"));
    }
}
