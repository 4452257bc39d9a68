using house.net;

namespace tests.client.harness.elsewhere.habits;

/// <summary>At a machine and at roulette the player hears how many chips to bring, and then of the chair.</summary>
internal sealed class RangeBeforeChair : Habit
{
    public override IEnumerable<Said> Tell(Guest guest, IReadOnlyList<Said> together) =>
        together.Any(said => said.Is("CHOOSE_CHAIR_ACK") && !said.IsOfPoker)
            ? together.OrderByDescending(said => said.Is("BUY_IN_RANGE") && !said.IsOfPoker)
            : together;
}
