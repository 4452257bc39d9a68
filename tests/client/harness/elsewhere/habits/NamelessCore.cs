using house.net;

namespace tests.client.harness.elsewhere.habits;

/// <summary>What the casino says of itself names no manager.</summary>
internal sealed class NamelessCore : Habit
{
    protected override IEnumerable<Said> Tell(Guest guest, Said said) => [said.Manager == "core" ? said with { Manager = null } : said];
}
