using house.net;

namespace tests.client.harness.elsewhere.habits;

/// <summary>Whoever has just brought chips to roulette waits there for the next round.</summary>
internal sealed class WaitingNewcomer : Habit
{
    // The tables where the player has taken a chair and not yet played, with the answer that is being kept back.
    private readonly Dictionary<string, Said?> waiting = [];

    public override IEnumerable<Said> Tell(Guest guest, IReadOnlyList<Said> together)
    {
        foreach (var said in together.Where(said => said.Manager?.StartsWith("roulette", StringComparison.Ordinal) == true))
        {
            var chair = Values.Text(guest.Games.Find(game => game.Instance == said.Manager)?.SeatOf(guest.Account)?.Chair);
            if (said.Is("CHOOSE_CHAIR_ACK") && said[0] == guest.Account.Id) waiting[said.Manager!] = null;
            if (said.Is("LEAVE_CHAIR_ACK", "SIT_OUT_ACK") && said[0] == chair) waiting.Remove(said.Manager!);
            if (said.Is("GAME_STATE") && waiting.ContainsKey(said.Manager!))
                foreach (var seat in said.Members!.Records("players"))
                    if (seat.Text("hashed_id") == guest.Account.Id && seat.Text("state") == "4") seat["state"] = 3;
            if (said.Is("SIT_IN_ACK") && said[0] == chair && waiting.ContainsKey(said.Manager!)) waiting[said.Manager!] = said;
            else yield return said;
            if (said.Is("START_ROUND") && waiting.Remove(said.Manager!, out var kept) && kept != null) yield return kept;
        }
    }
}
