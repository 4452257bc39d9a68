using house.net;

namespace tests.client.harness.elsewhere.habits;

/// <summary>Every message says more than a game needs.</summary>
internal sealed class MoreThanNeeded : Habit
{
    private const string Server = "b7";

    protected override IEnumerable<Said> Tell(Guest guest, Said said)
    {
        if (said.Members != null) said.Members["server"] = Server;
        // These are read by how many fields they have.
        else if (!said.Is("LOGIN_ACK") && !said.Command.EndsWith("_REJ", StringComparison.Ordinal)) said = said.With([.. said.Fields, Server]);
        return [said];
    }
}
