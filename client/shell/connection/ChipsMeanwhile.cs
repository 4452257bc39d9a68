using core.api;
using core.models;
using core.models.casino;
using core.models.players;
using core.models.poker;
using core.state;

namespace client.shell.connection;

/// <summary>A win while the connection was away is paid, but nobody has announced it here.</summary>
internal static class ChipsMeanwhile
{
    // A tournament's chips are worth nothing outside it, and its fee is gone with the player's place.
    private static double Owned => Player.self.balance
        + GameManager.open_games.Where(static game => game is not TexasHoldem { is_tournament: true }).Sum(InGame);

    /// <summary>Begins before anything has come anew, and tells of more chips once the account and all tables have answered.</summary>
    public static Steps Tell()
    {
        var (before, patience, isBalanceNew) = (Owned, Clock.Now + Requests.Timeout, false);
        Requests.Ask(MethodName.GetBalance, onAnswer: _ => isBalanceNew = true, words: Requests.Silence);
        while (!isBalanceNew || GameManager.open_games.Exists(static game => game.game_state_outdated))
        {
            if (Clock.Now > patience) yield break;
            yield return Wait.Frame;
        }
        if (Owned >= before + 1)
            Screens.Toast(Localized.Get("notifications", "CHIPS_MEANWHILE", new LParams { ["money"] = (Owned - before).WholeChips() }));
    }

    // A bet that comes back is no win. Roulette counts it among the chips until it has been decided.
    private static double InGame(GameCore game) => game.self_chips + (game is Roulette ? 0 : game.self_bet);
}
