namespace tests.client.doors;

/// <summary>In every window each control that can be pressed is pressed, and something must come of it.</summary>
public sealed class ControlEffectTests
{
    [Theory]
    [MemberData(nameof(Visitor.Wings), MemberType = typeof(Visitor))]
    public void No_control_that_can_be_pressed_is_without_an_effect(string wing)
    {
        using var visitor = new Visitor();
        var presser = new Presser(visitor);

        foreach (var door in visitor.DoorsOf(wing)) presser.PressAll(door);

        Assert.True(presser.Faults.Count == 0, string.Join('\n', presser.Faults));
        var errors = visitor.Client.Lines.Where(line => line.StartsWith("Exception")).ToList();
        Assert.True(errors.Count == 0, string.Join("\n", errors));
    }
}
