using core.api;
using core.models;
using core.state;

namespace client.games.multitable;

/// <summary>
/// Every game that the player has joined, each with a tile. It follows the core's registry of games: a game that comes there
/// opens its window, one that goes there loses its tile. All joining and leaving passes through here.
/// </summary>
/// <example><code>MultiTable.Instance.JoinGameByIname(iname); MultiTable.Instance.CloseGame(iname);</code></example>
public sealed partial class MultiTable : Singleton<MultiTable>
{
    // A game that opens at once needs no word.
    private const float AwaitedAfter = 1;

    private readonly Subscriptions subscriptions = new(), gameEvents = new();
    private readonly AnswerWait sign = new();
    private readonly OrderedDictionary<string, MultiTableEntry> entries = [];
    private readonly Dictionary<string, GameCore> games = [];
    private double knownAt;

    public GameKind Poker { get; } = new(WindowID.PokerGame, GameManager.HOLDEM, GameManager.OMAHA) { LeavesOverview = false };
    public GameKind Slot { get; } = new(WindowID.SlotGame, "slot");
    public GameKind VideoPoker { get; } = new(WindowID.VideoPokerGame, "vpoker");
    public GameKind Roulette { get; } = new(WindowID.RouletteGame, GameManager.ROULETTE);

    public int EntryCount => entries.Count;

    private GameKind[] Kinds => field ??= [Poker, Slot, VideoPoker, Roulette];

    /// <summary>The kind of a game; null for one that this client doesn't know.</summary>
    public GameKind? KindOf(GameCore game) => Array.Find(Kinds, kind => kind.Covers(game.manager));

    /// <summary>The player looks at this very game.</summary>
    public bool IsInFront(GameCore game) => KindOf(game)?.IsInFront(game) == true;

    /// <summary>The game has a tile: its window can be opened at once.</summary>
    public bool IsValidGame(string iname) => entries.ContainsKey(iname);

    /// <summary>The game was taken in, though it may wait for its chips and have no tile yet.</summary>
    public bool GameExists(string iname) => games.ContainsKey(iname);

    [Given] public bool IsOnlyGame(string iname) => entries.Count == 1 && IsValidGame(iname);

    /// <summary>Each kind of game has brought its tile.</summary>
    public bool AreGamesReady() => Kinds.All(kind => kind.Tile != null);

    /// <summary>The entries in the order in which they came.</summary>
    public IEnumerable<MultiTableEntry> GetGameEntries() => entries.Values;

    public IEnumerable<Node> GetGameDisplays() => entries.Values.OrderBy(entry => entry.Priority).Select(entry => entry.Display);

    /// <summary>Takes in a game that was joined. A poker table is shown as soon as it can be, other games after their buy-in.</summary>
    public void AddGame(GameCore game)
    {
        var iname = game.iname!;
        var boughtIn = game.buyin_received;
        Log.Plain($"joined to: {iname}, buy-in: {boughtIn}");
        if (!games.TryAdd(iname, game)) throw new InvalidOperationException($"Game {iname} already added!");
        gameEvents.Add(game, GameCoreCallbacks.GAME_NAME_CHANGE, OnGameNameChange);
        if (KindOf(game) is not { } kind)
        {
            Log.Error($"Unknown game manager: {game.manager} for {iname}");
            return;
        }
        this.WaitFor(() => kind.Tile != null, () => Welcome(game, kind, boughtIn));
    }

    /// <summary>The entry of a game, or a new one that isn't registered yet.</summary>
    public MultiTableEntry? GetGameEntry(string iname)
    {
        if (entries.TryGetValue(iname, out var known)) return known;
        if (!games.TryGetValue(iname, out var game))
        {
            Log.Error("Querying unregistered game " + iname);
            return null;
        }
        if (KindOf(game) is { Tile: { } tile } kind) return MakeEntry(game, kind, tile);
        Log.Error("Unknown game type " + iname);
        return null;
    }

    public void RegisterGame(string iname)
    {
        if (GetGameEntry(iname) is { } entry) RegisterGame(entry);
    }

    public void RegisterGame(MultiTableEntry entry)
    {
        entries[entry.Game.iname!] = entry;
        WindowManager.instance?.UpdateMultiTableButton();
    }

    [Given] public void UnregisterGame(MultiTableEntry entry) => entries.Remove(entry.Game.iname!);

    /// <summary>The overview of all games comes into sight.</summary>
    public void ActivateWindow() => Each(entry => entry.OnActivated());

    public void DeactivateWindow() => Each(entry => entry.OnDeactivated());

    public void UpdateEntries() => Each(entry => entry.Update());

    [Given]
    public void ActivateFirstGame()
    {
        if (entries.Count > 0) Open(entries.GetAt(0).Value);
    }

    /// <summary>Leaves a game. Whatever goes wrong is logged; the caller goes on.</summary>
    public void CloseGame(string iname)
    {
        try
        {
            GetGameEntry(iname)?.CloseGame();
        }
        catch (Exception error)
        {
            Log.Error($"Unable to close game {iname}: {error.Message}");
        }
    }

    /// <summary>Leaves a game as the player wishes, after a question when that costs something.</summary>
    /// <param name="onLeft">Not called when the player stays with it.</param>
    public void Leave(string iname, Action onLeft)
    {
        var entry = entries.GetValueOrDefault(iname);
        if (entry?.Warning is not { } warning)
        {
            Go(iname);
            return;
        }
        var (leave, stay) = (Localized.Get("menu", "BTN_LEAVE"), Localized.Get("menu", "BTN_STAY"));
        var question = WindowManager.Instance.PromptYesNo(Localized.Get("menu", warning), leave, stay, () =>
        {
            // By the time of the answer it may have ended, or gone on at another table, or leaving may cost something else.
            if (!entries.ContainsValue(entry)) return;
            if (entry.Warning is { } other && other != warning) Leave(entry.Game.iname!, onLeft);
            else Go(entry.Game.iname!);
        });
        // With the hand goes what the question is about.
        WindowManager.Instance.WaitFor(() => entry.Warning == null || !entries.ContainsValue(entry), () => WindowManager.Instance.Withdraw(question));

        // A spin goes on without a player who has left in the middle of it, and a second click finds nothing more to leave.
        void Go(string name)
        {
            if (GameExists(name)) CloseGame(name);
            onLeft();
        }
    }

    /// <summary>Leaves all games. No way back leads there any more, for the log-out that follows may be refused.</summary>
    public void CloseAll()
    {
        Each(entry => CloseGame(entry.Game.iname!));
        foreach (var kind in Kinds) WindowManager.Instance.CloseWindow(kind.Window);
    }

    /// <summary>Forgets every game and tile in the next frame, because the connection is gone. Any thread may call it.</summary>
    public void ClearGamesOnDisconnect() => WindowManager.instance?.ThreadSafeCall(() =>
    {
        if (IsOverviewShown) DeactivateWindow();
        gameEvents.Clear();
        foreach (var entry in entries.Values)
        {
            entry.ReleaseScreenshot();
            entry.Display.Destroy();
        }
        entries.Clear();
        games.Clear();
    });

    /// <summary>Makes the picture of this frame, once it is drawn, the game's tile.</summary>
    public void CaptureScreenshot(string iname)
    {
        if (!entries.TryGetValue(iname, out var entry)) throw new InvalidOperationException("Unknown game entry " + iname);
        Run(CaptureScreenAfterRender(entry));
    }

    /// <summary>Joins a poker table, or shows it when the player is there already. One that wants a password asks for it.</summary>
    public void JoinGameByIname(string iname, string? password = null, Widget? by = null)
    {
        if (!iname.Contains("tpoker")) return;
        var manager = GameManager.getManagerFromIname(iname);
        if (GameManager.getGameCoreByIname(iname) is not { } game)
            Requests.Ask(MethodName.ChooseGame, string.IsNullOrEmpty(password) ? [iname] : [iname, password],
                manager, by, onRefusal: refusal =>
                {
                    if (password == null && refusal.Reason == "PWD") AskForPassword(iname);
                });
        else if (IsValidGame(iname) || !GameManager.joinGame(Requests.Api, iname, manager)) Poker.Open(game);
    }

    /// <summary>Joins a private table with the password that the player enters.</summary>
    public void AskForPassword(string iname) =>
        WindowManager.Instance.PromptText(Localized.Get("lobby", "ENTER_PASS"), "", TextKind.Password,
            password => JoinGameByIname(iname, password), mostLetters: MethodName.ChooseGame.MaxLength("password"));

    private static Steps CaptureScreenAfterRender(MultiTableEntry entry)
    {
        yield return Wait.EndOfFrame;
        // By then another window may have taken the game's place.
        if (!entry.Display.Destroyed && entry.IsCurrentWindow()) entry.CaptureScreenAsBackground();
    }

    // An entry may go while it is asked something.
    private void Each(Action<MultiTableEntry> ask)
    {
        foreach (var entry in entries.Values.ToArray()) ask(entry);
    }
}
