using tests.client.doors.connection;

namespace tests.client.doors;

/// <summary>
/// Behind every door each kind of request takes seconds to be answered, is crossed by somebody else's news, and is clicked again.
/// </summary>
public sealed class SlowLineTests
{
    [Theory]
    [MemberData(nameof(Visitor.Wings), MemberType = typeof(Visitor))]
    public void A_click_counts_once_and_only_its_own_answer_ends_the_wait(string wing)
    {
        using var visitor = new Visitor();
        var presser = new Presser(visitor);
        using var overheard = new Overheard();

        foreach (var door in visitor.DoorsOf(wing)) presser.PressOverASlowLine(door);

        Assert.True(presser.Faults.Count == 0, string.Join('\n', presser.Faults));
        Assert.DoesNotContain(visitor.Client.Lines, line => line.StartsWith("Exception"));
        // Each of these needs an example that crosses a request.
        Assert.Empty(overheard.Answers.Except(OthersNews.Known));
    }
}
