using core.api;
using core.models;
using core.models.players;
using core.state;

namespace client.games.casino;

/// <summary>
/// The game that a window has asked the server for and that hasn't opened yet, so that a second click asks for no second one.
/// The wait ends with the buy-in, a refusal or a new login. A slow server gives several answers before it asks for chips, so the
/// waiting sign stands meanwhile.
/// </summary>
/// <example><code>start = Node.Add(new PendingStart()); start.Begin(manager, MethodName.ChooseGameRandom);</code></example>
public sealed class PendingStart : Component
{
    private const float SignAfter = 1;

    private readonly Subscriptions always = new(), arrival = new();
    private readonly Lock startGameLock = new();
    private readonly AnswerWait sign = new();
    private Routine? waiting;

    /// <summary>The manager that was asked; empty while nothing is awaited.</summary>
    public string startingGame { get; private set; } = "";

    /// <summary>Asks a manager for a game, unless one is awaited already.</summary>
    public void Begin(string manager, MethodName request, params object?[] parameters)
    {
        lock (startGameLock)
        {
            if (startingGame != "") return;
            Requests.Ask(request, parameters, manager, onAnswer: _ => OpenIfKnown(), onRefusal: _ => Cancel());
            startingGame = manager;
            waiting = WindowManager.Instance.Run(ShowSign());
        }
    }

    public void Cancel()
    {
        lock (startGameLock) startingGame = "";
        arrival.Clear();
        WindowManager.instance?.Stop(waiting);
        sign.End();
    }

    /// <summary>The player stays at the game: it gets its tile, and a game that had none yet is shown.</summary>
    public void Complete(GameCore game)
    {
        var tables = MultiTable.Instance;
        var isNew = startingGame != "" || !tables.IsValidGame(game.iname!);
        Cancel();
        // It may have gone with the connection while its dialog was open.
        if (!tables.GameExists(game.iname!)) return;
        tables.RegisterGame(game.iname!);
        if (!isNew) return;
        // It takes the place of the question for chips at once: the window behind that would look like a refusal.
        if (WindowManager.Instance.CurrentWindow?.ID == WindowID.BuyIn) Open();
        else WindowManager.Instance.ThreadSafeCall(Open);

        void Open()
        {
            if (tables.IsValidGame(game.iname!)) tables.KindOf(game)?.Open(game);
        }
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

    // Whoever goes elsewhere meanwhile isn't kept there.
    private Steps ShowSign()
    {
        var from = WindowManager.Instance.CurrentWindow;
        yield return Wait.Seconds(SignAfter);
        if (WindowManager.Instance.CurrentWindow == from) sign.Begin();
        yield return Wait.Until(() => WindowManager.Instance.CurrentWindow != from);
        sign.End();
    }

    // After a lost answer the game has come with the list of all that are open, which asks for no chips.
    private void OpenIfKnown()
    {
        if (GameManager.open_games.FindLast(game => game.manager == startingGame) is { } game && MultiTable.Instance.IsValidGame(game.iname!))
            Complete(game);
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
