using core.messages.account;
using core.models;
using core.models.casino;
using core.models.players;
using core.models.poker;
using core.state;

namespace client.shell.connection;

/// <summary>
/// Answers have been lost, with the connection or on their own. The game asks how things stand, and only once it knows
/// does it say what came of the requests that nobody has answered, and of the chips.
/// </summary>
internal sealed class CatchingUp(ConnectionManager connection)
{
    private const float AnswerSeconds = 5, ShopSeconds = 1;
    private const int Attempts = 3;

    private Routine? work;

    // A tournament's chips are worth nothing outside it, and its fee is gone with the player's place. What has been announced counts no more.
    private static double Owned => Player.self.balance - Player.self.announced_chips
        + GameManager.open_games.Where(static game => game is not TexasHoldem { is_tournament: true }).Sum(InGame);

    /// <summary>A lost connection has returned, and the core has asked for everything anew.</summary>
    /// <param name="gamesListed">Called as soon as the player's games are known.</param>
    public void AfterReturn(Action gamesListed) => Begin(Return(gamesListed, asked: Clock.Now));

    /// <summary>A request has been left without an answer, though the connection seems to live.</summary>
    public void AfterSilence()
    {
        if (work is { IsRunning: true }) return;
        AfterLogin.askAgain(Requests.Api);
        Begin(Settle(asked: Clock.Now));
    }

    public void Stop() => work?.Stop();

    private void Begin(Steps steps)
    {
        Stop();
        work = connection.Run(steps);
    }

    private Steps Return(Action gamesListed, double asked)
    {
        var before = Owned;
        connection.BalanceTold = null;
        // A list that doesn't come is asked for again elsewhere.
        yield return Wait.Until(static () => !GameManager.active_games_awaited);
        gamesListed();
        yield return Wait.For(Settle(asked));
        var after = Owned;
        yield return Wait.Seconds(ShopSeconds);
        // What has been given up meanwhile has begun no work of its own.
        SettleLost();
        // A win while the connection was away is paid, but nobody has announced it here. What has come since then is the player's own doing.
        var gained = Math.Min(after, Owned) - before;
        if (!GameManager.is_outdated && gained >= 1 && connection.BalanceTold != Player.self.balance)
            Screens.Toast(Localized.Later("notifications", "CHIPS_MEANWHILE", new LParams { ["money"] = gained.WholeChips() }));
    }

    private Steps Settle(double asked)
    {
        for (var attempt = 1; GameManager.is_outdated && attempt <= Attempts; attempt++)
        {
            if (attempt > 1)
            {
                AfterLogin.askAgain(Requests.Api);
                asked = Clock.Now;
            }
            var until = Clock.Now + AnswerSeconds;
            yield return Wait.Until(() => !GameManager.is_outdated || Clock.Now > until);
            // Not a word has come: only this side believes in the connection.
            if (GameManager.is_outdated && !connection.HasHeardSince(asked))
            {
                connection.IntentionalReconnect();
                yield break;
            }
        }
        SettleLost();
    }

    private static void SettleLost() => Requests.SettleLost(isKnown: !GameManager.is_outdated);

    // A bet that comes back is no win. Roulette counts it among the chips until it has been decided.
    private static double InGame(GameCore game) => game.self_chips + (game is Roulette ? 0 : game.self_bet);
}
