using core.api;
using core.models.players;
using core.state;

namespace client.shell.connection;

/// <summary>A win while the connection was away is paid, but nobody has announced it here.</summary>
internal static class ChipsMeanwhile
{
    private static double Owned => Player.self.balance + Player.self.tour_balance + GameManager.totalGameBalance();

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
}
