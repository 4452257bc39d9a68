using house.net;

namespace tests.client.harness.elsewhere.habits;

/// <summary>Whoever comes back to a table hears how it stands, and neither what was chosen there nor what has been asked and told before.</summary>
internal sealed class NothingRepeated : Habit
{
    private static readonly string[] repeated = ["SIT_OUT_NEXT_ROUND_ACK", "SIT_IN_NEXT_BIG_BLIND_ACK", "BUY_IN_RANGE", "BUY_IN_ACK", "REBUY_Q"];

    public override IEnumerable<Said> Tell(Guest guest, IReadOnlyList<Said> together)
    {
        var seen = together.Where(said => said.Is("GAME_STATE")).Select(said => said.Manager).ToHashSet();
        // Whoever gets a chair at this moment has heard nothing yet.
        seen.ExceptWith(together.Where(said => said.Is("CHOOSE_CHAIR_ACK")).Select(said => said.Manager));
        return together.Where(said => !seen.Contains(said.Manager) || !said.Is(repeated));
    }
}
