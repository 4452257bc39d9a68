using core.api;
using core.models.casino;

namespace client.games.casino.roulette;

/// <summary>How the table, its board and its tile speak to the server.</summary>
internal static class RouletteRequests
{
    /// <summary>Ends the state that the table is in at this moment.</summary>
    public static void Acknowledge(this Roulette game, MethodName request) => game.Send(request, game.state_seq);

    /// <summary>A view that won't show the spin or the winnings lets the table go on at once.</summary>
    public static void SkipWhatIsShown(this Roulette game)
    {
        if (game.state == RouletteServerState.STATE_WAITING_ANIM) game.Acknowledge(MethodName.AnimDone);
        else if (game.state == RouletteServerState.STATE_PAY) game.Acknowledge(MethodName.Done);
    }
}
