using client.shell.utils;
using core.models;
using core.models.poker;
using core.state;

namespace client.games.multitable;

// Games that come and go, as the core tells it, and their tiles.
public sealed partial class MultiTable
{
    private static bool IsOverviewShown => WindowManager.instance?.CurrentWindow?.ID == WindowID.MultiTable;

    public void OnAddGame(Message message)
    {
        var game = Game(message);
        Log.Plain("AddGame: " + game.iname);
        Screens.WithdrawToast(game.iname!);
        AddGame(game);
    }

    /// <summary>The core is about to forget a game.</summary>
    public void OnDeletingGame(Message message)
    {
        Forget(Game(message));
        gameEvents.Forget(Game(message));
    }

    /// <summary>The core keeps the game until the server is done with it, but nobody looks at it any more.</summary>
    public void OnDetachGame(Message message)
    {
        var game = Game(message);
        Log.Plain("Detach called " + game.iname);
        Forget(game);
        // Until the hand is over they are neither in the balance nor at any game to be seen.
        if (game is TexasHoldem { is_tournament: false, self_chips: > 0 })
            Screens.Toast(Localized.Later("notifications", "CHIPS_AFTER_HAND", new LParams { ["table"] = StringUtils.Shorten(game.name) }), game.iname);
    }

    /// <summary>A tournament has moved the player to another table.</summary>
    public void OnGameNameChange(Message message)
    {
        var old = ((Record)message.data!).Text("old_iname", "");
        if (entries.Remove(old, out var entry))
        {
            RegisterGame(entry);
            entry.SetTitle(entry.Game.name ?? "");
        }
        if (games.Remove(old, out var game)) games[game.iname!] = game;
        Screens.Toast(Localized.Later("notifications", "NEW_SEAT", new LParams { ["table"] = ((GameCore)message.emitter).name ?? "" }));
        // When the new table was open already, the old one has been closed under the window.
        if (WindowManager.instance?.CurrentWindow?.ID == Poker.Window && Poker.Shown()?.iname == old) Poker.Open((GameCore)message.emitter);
    }

    protected override void OnSingle()
    {
        subscriptions.Add(typeof(GameManager), GameManagerCallbacks.ADD_GAME, OnAddGame);
        subscriptions.Add(typeof(GameManager), GameManagerCallbacks.DELETING_GAME, OnDeletingGame);
        subscriptions.Add(typeof(GameManager), GameManagerCallbacks.DETACH_GAME, OnDetachGame);
        Node.Add(new StalledGames());
        Node.Add(new BuyIns());
    }

    protected override void OnFrame()
    {
        var (open, waiting) = (entries.Count > 0, IsAnyWaiting());
        WindowManager.instance?.SetMultitableButtons(open, waiting);
        InGameMenu.instance?.MultiTableButton.Follow(open, waiting);
        // What may have changed while the connection was away can't be pressed.
        var unknown = GameManager.open_games.Find(static game => !game.is_known && (Instance.IsInFront(game) || BuyIns.IsAskedFor(game)));
        if (unknown == null) knownAt = Clock.Now;
        sign.Show(unknown is { game_state_outdated: true } || Clock.Now - knownAt > AwaitedAfter);
    }

    private static GameCore Game(Message message) => (GameCore)((Record)message.data!)["game"]!;

    // Asked in each frame, so it makes nothing new.
    private bool IsAnyWaiting()
    {
        for (var i = 0; i < entries.Count; i++)
        {
            var entry = entries.GetAt(i).Value;
            if (entry.IsActionRequired() && !entry.IsCurrentWindow()) return true;
        }
        return false;
    }

    private void Welcome(GameCore game, GameKind kind, bool boughtIn)
    {
        // It may have gone again while its window was still being made.
        var iname = game.iname!;
        if (games.GetValueOrDefault(iname) != game) return;
        if (kind != Poker && !boughtIn)
        {
            kind.Bind(game);
            return;
        }
        RegisterGame(iname);
        if (kind != Poker) return;
        // A table that opens by itself takes nobody away from what they are deciding against the clock, perhaps at another one. What has no
        // clock could keep them from a tournament that they have paid for.
        this.WaitFor(() => WindowManager.instance is { HoldsNotices: false } && LoadingScreen.instance is { isFinished: true }, () =>
        {
            if (entries.TryGetValue(game.iname!, out var entry) && entry.Game == game) Open(entry);
        });
    }

    private void Open(MultiTableEntry entry) => KindOf(entry.Game)?.Open(entry.Game);

    private MultiTableEntry MakeEntry(GameCore game, GameKind kind, Func<Node> tile)
    {
        var display = tile();
        var entry = kind.NewEntry(game, display);
        display.Get<Button>()?.Clicked.Add(() => Open(entry));
        display.FindChildRecursive("CloseButton")?.Get<Button>()?.Clicked.Add(() => Leave(game.iname!, () =>
        {
            if (kind.IsShown(game)) WindowManager.Instance.CloseWindow(kind.Window);
        }));
        return entry;
    }

    private void Forget(GameCore game)
    {
        var iname = game.iname!;
        if (entries.TryGetValue(iname, out var entry))
        {
            if (IsOverviewShown) entry.OnDeactivated();
            entry.ReleaseScreenshot();
            entry.Display.Destroy();
            entries.Remove(iname);
        }
        if (entries.Count == 0 && IsOverviewShown) WindowManager.Instance.CloseWindow(WindowID.MultiTable);
        WindowManager.instance?.UpdateMultiTableButton();
        games.Remove(iname);
        Screens.WithdrawToast(iname);
    }
}
