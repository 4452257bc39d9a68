using core.models.casino;
using house.games.roulette;
using house.net;

namespace tests.client.harness.elsewhere.habits;

/// <summary>Whoever has just brought chips to roulette finds a round running, and waits for the next one.</summary>
internal sealed class WaitingNewcomer : Habit
{
    // The tables where the player has taken a chair and not yet played.
    private readonly HashSet<string> newAt = [];

    // What is told there when the next round begins.
    private readonly Dictionary<string, Said> keptBack = [];

    // Tables where only the newcomer begins a round. It has been running all the time, as far as the game knows.
    private readonly HashSet<string> resting = [];

    public override Said? Answer(Guest guest, Said request) =>
        request.Manager != null && keptBack.ContainsKey(request.Manager) && request.Is("SET_BET", "CLEAR_BET", "SET_PREV_BET")
            ? new(request.Manager, request.Command + "_REJ", [.. request.Fields.Take(1)])
            : null;

    public override IEnumerable<Said> Tell(Guest guest, IReadOnlyList<Said> together)
    {
        var begun = new HashSet<string>();
        foreach (var said in together)
        {
            if (said.Manager == null || guest.Games.Find(game => game.Instance == said.Manager) is not RouletteTable table)
            {
                yield return said;
                continue;
            }
            var isOwn = said[0] == Values.Text(table.SeatOf(guest.Account)?.Chair);
            if (said.Is("CHOOSE_CHAIR_ACK") && said[0] == guest.Account.Id) newAt.Add(said.Manager);
            if (said.Is("SIT_OUT_ACK", "LEAVE_CHAIR_ACK") && isOwn) keptBack.Remove(said.Manager);
            if (said.Is("GAME_STATE") && newAt.Contains(said.Manager)) ShowWaiting(said.Members!, guest.Account.Id);
            if (said.Is("START_ROUND") && resting.Remove(said.Manager)) continue;
            if (said.Is("SIT_IN_ACK") && isOwn && newAt.Contains(said.Manager) && !begun.Contains(said.Manager))
            {
                keptBack[said.Manager] = said;
                if (table.Stage == RouletteServerState.STATE_IDLE || together.SkipWhile(other => other != said).Any(other => other.Is("START_ROUND")))
                    resting.Add(said.Manager);
                continue;
            }
            yield return said;
            if (!said.Is("START_ROUND")) continue;
            begun.Add(said.Manager);
            if (keptBack.Remove(said.Manager, out var kept) && newAt.Remove(said.Manager)) yield return kept;
        }
    }

    private static void ShowWaiting(Record state, string player)
    {
        foreach (var seat in state.Records("players").Where(seat => seat.Text("hashed_id") == player && seat.Text("state") == "4")) seat["state"] = 3;
    }
}
