using house.net;

namespace tests.client.harness.elsewhere.habits;

/// <summary>Nobody leaves a game from a chair: the chair is left first.</summary>
internal sealed class ChairFirst : Habit
{
    public override Said? Answer(Guest guest, Said request) =>
        request.Is("QUIT_GAME") && guest.Games.Find(game => game.Instance == request.Manager) is { Tournament: null } game && game.SeatOf(guest.Account) != null
            ? new(request.Manager, "QUIT_GAME_REJ", [])
            : null;
}
