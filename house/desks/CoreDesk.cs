namespace house.desks;

/// <summary>What every client asks first: the reply format, the games, the time, the stored settings.</summary>
public static class CoreDesk
{
    // Without a word about it, a client shows private messages as switched off; here
    // they are on from the start.
    private static readonly string FirstSettings = web.ClientSettings.Pack("""{"":{"privateChat":"True"}}""");

    public static void Open(Casino casino, Reception reception)
    {
        reception.On("core", "SET_PREFERRED_REPLY_FORMAT", request => request.Acknowledge(request[0]));
        reception.On("core", "LIST_GAME_PLUGINS", request => request.Acknowledge(new Record { ["game_plugins"] = GameCatalogue.Managers }));
        // The house keeps universal time.
        reception.On("core", "GET_SERVER_TIME", request => request.Acknowledge(new Record { ["utc_to_local_offset_secs"] = "0" }));
        reception.On("core", "LIST_ACTIVE_GAMES", request =>
        {
            request.Acknowledge(new Record
            {
                ["active_games"] = new Record
                {
                    ["plain"] = request.Guest.Games.Where(game => game.Tournament == null).Select(game => game.Instance),
                    ["plain_detail"] = request.Guest.Games.Where(game => game.Tournament == null).Select(game => game.Terms),
                    ["tour"] = request.Guest.Games.Where(game => game.Tournament != null)
                        .Select(game => new[] { game.Tournament, game.Instance }),
                },
            });
            // Whoever asks this has just come in.
            request.Guest.AsksForNews = true;
        });
        reception.On("core", "GET_CLIENT_CONFIG", request =>
            request.Acknowledge(request.Guest.Account.ClientConfig is { Length: > 0 } kept ? kept : FirstSettings));
        reception.On("core", "SET_CLIENT_CONFIG", request =>
        {
            request.Guest.Account.ClientConfig = request[0];
            casino.Accounts.MarkChanged();
            request.Acknowledge();
        });
        reception.On("core", "PING", request =>
        {
            if (!casino.News.MarkHeard(request.Player, request.Integer(0))) request.Acknowledge(request[0]);
        });
        reception.On("core", "CLIENT_EXCEPTION", request =>
        {
            casino.Log.Write($"The client of {request.Guest.Account.Name} reports: {request[0]}");
            request.Acknowledge();
        });
    }
}
