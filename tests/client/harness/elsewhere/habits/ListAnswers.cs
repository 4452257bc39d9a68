using house.net;

namespace tests.client.harness.elsewhere.habits;

/// <summary>The list of tournaments answers who registers, and not the tournament itself.</summary>
internal sealed class ListAnswers : Habit
{
    protected override IEnumerable<Said> Tell(Guest guest, Said said) => [said.Is("REGISTER_ACK") ? said with { Manager = "tpoker_holdem_tour" } : said];
}
