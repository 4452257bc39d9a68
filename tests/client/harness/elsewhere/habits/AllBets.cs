using house.net;

namespace tests.client.harness.elsewhere.habits;

/// <summary>Roulette answers a bet with all that the player has laid, the new one last.</summary>
internal sealed class AllBets : Habit
{
    // What lies at each table, in the order in which it was laid.
    private readonly Dictionary<string, List<string[]>> laid = [];

    protected override IEnumerable<Said> Tell(Guest guest, Said said)
    {
        if (said.Is("START_ROUND", "CLEAR_BET_ACK", "SET_PREV_BET_ACK", "GAME_STATE")) laid.Remove(said.Manager!);
        if (said.Is("SET_PREV_BET_ACK")) laid[said.Manager!] = [.. said.Fields.Skip(4).Chunk(2)];
        if (!said.Is("SET_BET_ACK") || said[2] == "0") return [said];
        if (!laid.TryGetValue(said.Manager!, out var bets)) laid[said.Manager!] = bets = [];
        bets.RemoveAll(bet => bet[0] == said[3]);
        bets.Add([said[3], said[4]]);
        var all = said.With([said[0], said[1], Values.Text(bets.Count)!, .. bets.SelectMany(bet => bet)]);
        bets.RemoveAll(bet => bet[1] == "0");
        return [all];
    }
}
