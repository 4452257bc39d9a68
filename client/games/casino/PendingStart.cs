using core.api;
using core.models;
using core.models.players;
using core.net;
using core.state;

namespace client.games.casino;

/// <summary>
/// The game that a window has asked the server for and that hasn't opened yet, so that a second click asks for no second one.
/// The wait ends with the buy-in, a refusal, a lost connection, a new login, or when the server stays silent.
/// </summary>
/// <example><code>start = Node.Add(new PendingStart()); start.Begin(manager, MethodName.ChooseGameRandom);</code></example>
public sealed class PendingStart : Component
{
    public const float TimeoutSeconds = 15;

    private readonly Subscriptions always = new(), arrival = new();
    private readonly Lock startGameLock = new();
    private string manager = "";
    private GameServerProtocol? askedOn;
    private double askedAt;

    /// <summary>The manager that was asked; empty while nothing is awaited.</summary>
    public string startingGame => askedOn == ConnectionManager.instance?.Protocol && Clock.Now - askedAt < TimeoutSeconds ? manager : "";

    /// <summary>Asks a manager for a game, unless one is awaited already.</summary>
    public void Begin(string manager, MethodName request, params object?[] parameters)
    {
        lock (startGameLock)
        {
            if (startingGame != "") return;
            Requests.Ask(request, parameters, manager, onRefusal: _ => Cancel());
            this.manager = manager;
            askedOn = ConnectionManager.Instance.Protocol;
            askedAt = Clock.Now;
        }
    }

    public void Cancel()
    {
        lock (startGameLock) manager = "";
        arrival.Clear();
    }

    /// <summary>The player stays at the game: it gets its tile, and a game that had none yet is shown in the next frame.</summary>
    public void Complete(GameCore game)
    {
        var tables = MultiTable.Instance;
        var isNew = startingGame != "" || !tables.IsValidGame(game.iname!);
        Cancel();
        // It may have gone with the connection while its dialog was open.
        if (!tables.GameExists(game.iname!)) return;
        tables.RegisterGame(game.iname!);
        if (!isNew) return;
        WindowManager.Instance.ThreadSafeCall(() =>
        {
            if (tables.IsValidGame(game.iname!)) tables.KindOf(game)?.Open(game);
        });
    }

    public void OnLogin(Message message) => Cancel();

    public void OnAddGame(Message message)
    {
        var game = (GameCore)((Record)message.data!)["game"]!;
        if (game.manager == startingGame) arrival.Add(game, GameCoreCallbacks.GAME_STATE, OnGameState);
    }

    public void OnDeletingGame(Message message)
    {
        if (((Record)message.data!)["game"] is GameCore game && game.manager == startingGame) Cancel();
    }

    /// <summary>A game at which the player has chips already asks for no buy-in, so nothing else would open it.</summary>
    public void OnGameState(Message message)
    {
        if (message.emitter is GameCore { self_sitting_here: true, self_chips: > 0 } game) Complete(game);
    }

    protected override void OnCreated()
    {
        always.Add(typeof(Player), PlayerCallbacks.SELF_LOGGED_IN, OnLogin);
        always.Add(typeof(GameManager), GameManagerCallbacks.ADD_GAME, OnAddGame);
        always.Add(typeof(GameManager), GameManagerCallbacks.DELETING_GAME, OnDeletingGame);
    }

    protected override void OnDestroyed()
    {
        always.Clear();
        arrival.Clear();
    }
}
