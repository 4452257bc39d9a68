namespace tests.client.doors;

/// <summary>In every window each control is clicked twice within a tenth of a second, and that does no harm.</summary>
public sealed class DoubleClickTests
{
    [Theory]
    [MemberData(nameof(Visitor.Wings), MemberType = typeof(Visitor))]
    public void A_double_click_does_nothing_that_one_click_would_not(string wing)
    {
        using var visitor = new Visitor();
        foreach (var isAnswered in (bool[])[true, false])
        {
            var presser = new Presser(visitor);
            foreach (var door in visitor.DoorsOf(wing)) presser.ClickAllTwice(door, isAnswered);
            Assert.True(presser.Faults.Count == 0, string.Join('\n', presser.Faults));
        }
    }
}
