using core.models;
using core.models.poker;

namespace core.state;

/// <summary>The games the player has open, by instance name, in the order they were opened.</summary>
public static partial class GameManager
{
    public static List<GameCore> open_games = [];
    private static Dictionary<string, GameCore> iname_h = [];

    /// <summary>
    /// The server has been asked which games the player is still in, and has yet to
    /// name them or to open one of them.
    /// </summary>
    public static bool active_games_awaited { get; internal set; }

    /// <summary>What a first login has asked for and hasn't been told yet. Nothing waits for it.</summary>
    internal static HashSet<MethodName> lobby_awaited { get; set; } = [];

    /// <summary>Answers have been lost, and the server has yet to tell how things stand with all open games.</summary>
    public static bool is_outdated => active_games_awaited || open_games.Exists(static game => game.game_state_outdated);

    /// <summary>
    /// The connection was lost, or an answer: how the open games stand must be told anew. Until then nobody could take back what was chosen in advance.
    /// </summary>
    public static void outdateGames()
    {
        foreach (var game in open_games)
        {
            game.game_state_outdated = true;
            (game as TexasHoldem)?.updateControlPanelPreActionState(ControlPanelPreactionState.PRE_NONE);
            // Those that are still there are told again, before or after the seats.
            foreach (var player in game.players) player.gift = null;
        }
    }

    public static GameCore? getGameCoreByIname(string? iname) =>
        iname == null ? null : iname_h.GetValueOrDefault(iname);

    /// <summary>Its place among the open games; -1 when it isn't open.</summary>
    public static int getGameIndex(string iname) =>
        iname_h.TryGetValue(iname, out var game) ? open_games.IndexOf(game) : -1;

    /// <summary>The place of the first open game of a manager; -1 when there is none.</summary>
    public static int getGameIndexByManager(string mgr_iname) =>
        open_games.FindIndex(game => getManagerFromIname(game.iname) == mgr_iname);

    public static GameCore? getGameCoreByManager(string mgr_iname) =>
        open_games.Find(game => getManagerFromIname(game.iname) == mgr_iname);

    /// <summary>
    /// The manager behind an instance name: "roulette-7" belongs to "roulette", "/a/b/slot_x/1" to "slot_x".
    /// A poker tournament's table names its tournament by a path of its own. Empty when the name has none.
    /// </summary>
    public static string getManagerFromIname(string? iname)
    {
        if (iname == null) return "";
        if (TexasHoldem.re_tour.IsMatch(iname)) return string.Join('/', iname.Split('/').Take(5));
        return GameCore.ManagerOf(iname);
    }

    /// <summary>Whether a name is that of one table, machine or tournament, and not of a manager.</summary>
    public static bool isGame(string? name) => name != null && (name.StartsWith('/') || name.Contains('-'));

    /// <summary>Whether two names mean the same game, or one the manager or the tournament of the other.</summary>
    public static bool belongTogether(string? a, string? b) => a == b || getManagerFromIname(a) == b || getManagerFromIname(b) == a;

    /// <summary>Registers a game that the server has opened.</summary>
    public static void addGame(GameCore game)
    {
        var iname = bare(game.iname ?? "");
        if (iname_h.ContainsKey(iname))
            throw new InvalidOperationException("ERROR: Tried to add an existing game: " + iname);
        game.iname = iname;
        open_games.Add(game);
        iname_h[iname] = game;
        raise(GameManagerCallbacks.ADD_GAME, new Record { ["game"] = game });
    }

    public static void deleteGameByIname(string iname)
    {
        var game = known(iname = bare(iname), "remove a");
        raise(GameManagerCallbacks.DELETING_GAME, new Record { ["iname"] = iname, ["game"] = game });
        iname_h.Remove(iname);
        open_games.Remove(game);
        raise(GameManagerCallbacks.DELETE_GAME, new Record { ["iname"] = iname });
    }

    /// <summary>The game goes on without a view.</summary>
    public static void detachGameByIname(string iname)
    {
        var game = known(iname = bare(iname), "detach from a");
        game.is_attached = false;
        raise(GameManagerCallbacks.DETACH_GAME, new Record { ["iname"] = iname, ["game"] = game });
    }

    /// <summary>A view shows this game, and no other. The way back may lead past one that was just left.</summary>
    public static void attachGameByIname(string iname)
    {
        foreach (var game in open_games) game.is_attached = game.iname == iname && !game.quit_requested;
    }

    /// <summary>The server has moved the player to another table of the tournament: the game goes on there.</summary>
    public static void changeName(string iname_from, string iname_to, string ename_to)
    {
        if (!iname_h.Remove(iname_from, out var game))
            throw new InvalidOperationException("ERROR: Tried to rename non-existent game: " + iname_from);
        game.iname = iname_to;
        game.name = ename_to;
        game.game_state_received = false;
        iname_h[iname_to] = game;
    }

    /// <summary>
    /// Asks the server for a place at a game; its answer opens it. A game that the player was about to leave
    /// is kept instead: then the answer is false, and it can be shown at once.
    /// </summary>
    public static bool joinGame(API api, string iname, string mgr_iname, string? password = null)
    {
        if (getGameCoreByIname(iname) is not { } game)
        {
            api.callM(MethodName.ChooseGame, string.IsNullOrEmpty(password) ? [iname] : [iname, password], mgr_iname);
            return true;
        }
        if (!game.quit_requested) return true;
        game.quit_requested = false;
        if (game is TexasHoldem { self_sitting_here: true })
        {
            api.callM(MethodName.SitOutNextRound, ["N"], game.iname);
            api.callM(MethodName.ImBack, [], game.iname);
        }
        raise(GameManagerCallbacks.ADD_GAME, new Record { ["game"] = game });
        return false;
    }

    /// <summary>The player's chips at all open games.</summary>
    [Given] public static double totalGameBalance() => open_games.Sum(game => game.self_chips);

    public static void onGameActionNeeded(string iname) =>
        raise(GameManagerCallbacks.GAME_ACTION_NEEDED, new Record { ["iname"] = iname });

    internal static void resetAll()
    {
        resetGames();
        resetCatalogue();
        add_timer_func = null;
        remove_timers_func = null;
    }

    // Names are announced with a leading at-sign, and known without.
    private static string bare(string iname) => iname.Replace("@", "");

    private static GameCore known(string iname, string what) =>
        getGameCoreByIname(iname) ?? throw new InvalidOperationException($"ERROR: Tried to {what} non-existing game: {iname}");

    private static void raise(GameManagerCallbacks type, Record? data = null) =>
        Callback.dispatch(typeof(GameManager), type, data);
}
