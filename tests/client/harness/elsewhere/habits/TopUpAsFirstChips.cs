using house.net;

namespace tests.client.harness.elsewhere.habits;

/// <summary>Further chips for a machine or at roulette are answered as the first ones are.</summary>
internal sealed class TopUpAsFirstChips : Habit
{
    protected override IEnumerable<Said> Tell(Guest guest, Said said) =>
        !said.Is("REBUY_ACK") || said.IsOfPoker ? [said]
        // Our machines say both.
        : said.Fields.Count < 4 ? []
        : [said with { Command = "BUY_IN_ACK" }];
}
