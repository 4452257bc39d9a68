/*
 * Notes the games outside tournaments in which the guest was told of sitting in on their own
 * chair, and refuses to quit those.
 */
using house.net;

namespace tests.client.harness.elsewhere.habits;

/// <summary>Whoever has played somewhere leaves the chair first, and then the game.</summary>
internal sealed class ChairFirst : Habit
{
    private readonly HashSet<string> playing = [];

    public override Said? Answer(Guest guest, Said request) =>
        request.Is("QUIT_GAME") && playing.Contains(request.Manager!) ? new(request.Manager, "QUIT_GAME_REJ", []) : null;

    public override void HasTold(Guest guest, Said said)
    {
        if (guest.Games.Find(game => game.Instance == said.Manager) is not { Tournament: null } game) return;
        // The seat is read from the game itself, so the first message after its loss lifts the
        // refusal.
        if (game.SeatOf(guest.Account) is not { } seat) playing.Remove(game.Instance);
        else if (said.Is("SIT_IN_ACK") && said[0] == Values.Text(seat.Chair)) playing.Add(game.Instance);
    }
}
