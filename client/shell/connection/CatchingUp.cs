using core.api;
using core.messages.account;
using core.models;
using core.models.casino;
using core.models.players;
using core.models.poker;
using core.state;

namespace client.shell.connection;

/// <summary>
/// Answers have been lost, with the connection or on their own. The game asks how things stand, says what came of the requests
/// that nobody has answered, and of the chips.
/// </summary>
internal sealed class CatchingUp(ConnectionManager connection)
{
    private const float WordSeconds = 5, ShopSeconds = 1;

    /// <summary>How long the server may take to tell its games and how they stand. Nobody waits for it any longer.</summary>
    public const float GamesSeconds = 15;

    private Routine? asking, counting;

    // A tournament's chips are worth nothing outside it, and its fee is gone with the player's place. What has been announced counts no more.
    private static double Owned => Player.self.balance - Player.self.announced_chips - Player.self.announced_wins
        + GameManager.open_games.Where(static game => game is not TexasHoldem { is_tournament: true }).Sum(InGame);

    /// <summary>A lost connection has returned, and the core has asked for everything anew.</summary>
    /// <param name="gamesListed">Called as soon as the player's games are known.</param>
    public void AfterReturn(Action gamesListed)
    {
        Stop();
        asking = connection.Run(Ask());
        counting = connection.Run(Count(gamesListed));
    }

    /// <summary>A request has been left without an answer, though the connection seems to live.</summary>
    public void AfterSilence()
    {
        if (asking is { IsRunning: true }) return;
        AfterLogin.askAgain(Requests.Api);
        asking = connection.Run(Ask());
    }

    public void Stop()
    {
        asking?.Stop();
        counting?.Stop();
    }

    private Steps Ask()
    {
        var (asked, isAnswered) = (Clock.Now, false);
        // It is asked last, so the answers to the others have come before, and the news that a server repeats.
        Requests.Ask(MethodName.ListCountries, words: Requests.Silence, onAnswer: _ => isAnswered = true);
        yield return Wait.Until(() => isAnswered || Clock.Now > asked + WordSeconds);
        // Not a word has come: only this side believes in the connection.
        if (connection.HasHeardSince(asked)) Requests.SettleLost();
        else connection.IntentionalReconnect();
    }

    private Steps Count(Action gamesListed)
    {
        var (before, until, isTold) = (Owned, Clock.Now + GamesSeconds, false);
        connection.BalanceTold = null;
        Requests.Ask(MethodName.GetBalance, words: Requests.Silence, onAnswer: _ => isTold = true);
        // A list that doesn't come is asked for again elsewhere.
        yield return Wait.Until(() => !GameManager.active_games_awaited || Clock.Now > until);
        gamesListed();
        // What was bought as the connection broke tells its chips by itself.
        yield return Wait.Until(() => (isTold && !GameManager.is_outdated && !Requests.AreLost) || Clock.Now > until);
        if (!isTold || GameManager.is_outdated) yield break;
        var after = Owned;
        yield return Wait.Seconds(ShopSeconds);
        // A win while the connection was away is paid, but nobody has announced it here. What has come since then is the player's own doing.
        var gained = Math.Min(after, Owned) - before;
        if (gained >= 1 && connection.BalanceTold != Player.self.balance)
            Screens.Toast(Localized.Later("notifications", "CHIPS_MEANWHILE", new LParams { ["money"] = gained.WholeChips() }));
    }

    // A bet that comes back is no win. Roulette counts it among the chips until it has been decided. Nobody knows what lies at a game that has yet
    // to be described.
    private static double InGame(GameCore game) =>
        game.game_state_received ? game.self_chips + (game is Roulette ? 0 : game.self_bet) : double.NaN;
}
