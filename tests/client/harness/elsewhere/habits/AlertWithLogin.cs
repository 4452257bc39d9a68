using house.net;

namespace tests.client.harness.elsewhere.habits;

/// <summary>A reward for an invitation is told as soon as the player has come in.</summary>
internal sealed class AlertWithLogin : Habit
{
    protected override IEnumerable<Said> Tell(Guest guest, Said said) =>
        said.Is("LOGIN_ACK") ? [said, new("player", "INVITE_BONUS_GRANTED", [guest.Account.Id, "Wren", "500", "10"])] : [said];
}
