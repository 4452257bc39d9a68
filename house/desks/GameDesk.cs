/*
 * Routes the commands that are common to the games from a request to the game instance it
 * concerns. Handlers registered through OnGame receive that instance, and the rules of play stay
 * in the instance itself. Looking on, chatting and taking a chair first pass through Joined, which
 * demands that the guest has the game open. Levels and jackpots belong to no single instance, so
 * they are registered by manager.
 */
namespace house.desks;

/// <summary>
/// What players do at every kind of game: look, sit down, bring chips, talk and
/// leave; and their levels and the jackpots.
/// </summary>
public static class GameDesk
{
    public static void Open(Casino casino, Reception reception)
    {
        On("ATTACH_VIEW", (request, game) => Joined(request, game).Attach(request.Guest));
        On("CHAT_ENABLE", (request, _) => request.Acknowledge(request[0]));
        On("CHAT", (request, game) => Joined(request, game).Chat(request.Player, request[0]));
        // The arguments are evaluated from the inside out: first the check that the guest has
        // joined, then the chair is taken, and only then is a buy-in offered to the player of that
        // seat. A refused chair therefore brings no offer.
        On("CHOOSE_CHAIR", (request, game) => game.OfferBuyIn(Joined(request, game).TakeChair(request.Player, request.Integer(0)).Player));
        On("BUY_IN", BuyIn);
        On("REBUY", (request, game) => game.Rebuy(request.Player, request.Amount(0)));
        On("SIT_IN", (request, game) => game.SitIn(request.Player));
        On("SIT_OUT", (request, game) => game.SitOut(request.Player));
        On("LEAVE_CHAIR", (request, game) => game.LeaveChair(request.Player));
        // The acknowledgement goes out before Quit changes anything between the guest and the
        // game.
        On("QUIT_GAME", (request, game) =>
        {
            request.Acknowledge();
            casino.Quit(request.Guest, game);
        });
        On("SET_ANIM_DONE", (request, game) => game.Seen(request.Player, request.Sequence));
        On("SET_DONE", (request, game) => game.Done(request.Player, request.Sequence));

        // The handler captures its own manager from the loop, so each game reports the level
        // earned at that game.
        foreach (var manager in GameCatalogue.Managers)
            reception.On(manager, "GET_GAME_LEVEL", request =>
                request.Acknowledge(Levels.Level(request.Player, manager), Levels.Progress(request.Player, manager)));
        foreach (var group in casino.Jackpots.Groups)
            reception.On(Jackpots.ManagerOf(group), "GET_JACKPOT", request => request.Guest.Send(casino.Jackpots.Message(group)));

        void On(string command, Action<Request, GameInstance> answer) => reception.OnGame(command, answer);
    }

    /// <summary>
    /// Refuses whoever has not come through the game's manager, which asks for passwords and invitations.
    /// </summary>
    public static TGame Joined<TGame>(Request request, TGame game) where TGame : GameInstance =>
        request.Guest.Games.Contains(game) ? game : throw new Refusal("INAME");

    /// <summary>
    /// Handles the refusal here instead of letting it rise, because a player who holds a seat but
    /// is sat out needs a fresh offer after the rejection to try another amount. Without a seat, or
    /// in another state, only the rejection is sent.
    /// </summary>
    private static void BuyIn(Request request, GameInstance game)
    {
        try
        {
            game.BuyIn(request.Player, request.Amount(0));
        }
        catch (Refusal refusal)
        {
            request.Reject(refusal.Fields);
            if (game.SeatOf(request.Player) is { State: SeatState.SatOut }) game.OfferBuyIn(request.Player);
        }
    }
}
