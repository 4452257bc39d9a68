/*
 * Turns "N" into "0" in the first field of some delimited answers and in the status of SHOW_A.
 */
using house.net;

namespace tests.client.harness.elsewhere.habits;

/// <summary>Whatever isn't on is &quot;0&quot;, and not &quot;N&quot;.</summary>
internal sealed class ZeroForNo : Habit
{
    protected override IEnumerable<Said> Tell(Guest guest, Said said)
    {
        // A missing first field reads as "" and stays missing.
        if (said.Is("SIT_OUT_NEXT_ROUND_ACK", "SIT_IN_NEXT_BIG_BLIND_ACK", "BIG_BLIND_A", "SMALL_BLIND_A", "MISSED_AND_NEW_PLAYER_BLIND_A")
            && said[0] == "N") said = said.With(["0", .. said.Fields.Skip(1)]);
        if (said.Is("SHOW_A") && said.Members!.Text("status") == "N") said.Members["status"] = "0";
        return [said];
    }
}
