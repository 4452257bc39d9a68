using house.net;

namespace tests.client.harness.elsewhere.habits;

/// <summary>Whoever writes a line to somebody who doesn't want to read it hears only that.</summary>
internal sealed class MutedLine : Habit
{
    public override IEnumerable<Said> Tell(Guest guest, IReadOnlyList<Said> together)
    {
        var muted = together.Where(said => said.Is("CHAT_ACK_MUTED")).Select(said => said.Manager).ToHashSet();
        return together.Where(said => !(said.Is("CHAT_ACK") && said[0] == guest.Account.Id && muted.Contains(said.Manager)));
    }
}
