/*
 * Raises a toast when a roulette table that isn't in view pays the player. While it exists it
 * listens for logins and for games being added or deleted. An added Roulette gets a winnings
 * subscription, which ends when its game is deleted, at a login, or with the component itself.
 */
using core.models.casino;
using core.models.players;
using core.state;

namespace client.games.casino.roulette;

/// <summary>Tells what the player has won at a table that isn't on the screen.</summary>
public sealed class WinsElsewhere : Component
{
    /// <summary>
    /// Kept apart so that a login can drop the tables' subscriptions without losing the three that
    /// last as long as the component.
    /// </summary>
    private readonly Subscriptions always = new(), tables = new();

    public void OnAddGame(Message message)
    {
        if (((Record)message.data!)["game"] is Roulette table) tables.Add(table, RouletteCallbacks.WINNINGS, OnWinnings);
    }

    public void OnDeletingGame(Message message) => tables.Forget(((Record)message.data!)["game"]!);

    /// <summary>All games come anew.</summary>
    public void OnLogin(Message message) => tables.Clear();

    public void OnWinnings(Message message)
    {
        var table = (Roulette)message.emitter!;
        if (table.self_winnings <= 0) return;
        // The window's ID alone wouldn't do, as the window may be showing another table.
        if (WindowManager.Instance.CurrentWindow?.ID == WindowID.RouletteGame && CameraController.game == table) return;
        Screens.Toast(Localized.Later("roulette", "WON_ELSEWHERE", new LParams
        {
            ["game"] = MachineKit.NameOf(table),
            ["money"] = table.self_winnings.MoneyFormat(reduce: false),
        }));
    }

    protected override void OnCreated()
    {
        always.Add(PlayerCallbacks.SELF_LOGGED_IN, OnLogin);
        always.Add(typeof(GameManager), GameManagerCallbacks.ADD_GAME, OnAddGame);
        always.Add(typeof(GameManager), GameManagerCallbacks.DELETING_GAME, OnDeletingGame);
    }

    protected override void OnDestroyed()
    {
        always.Clear();
        tables.Clear();
    }
}
