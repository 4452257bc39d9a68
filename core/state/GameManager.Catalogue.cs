using core.models;
using core.models.players;
using core.models.poker;
using core.state.alerts;
using core.state.catalogue;
using core.tours;

namespace core.state;

/// <summary>What is on offer, and what the account has reached: games, gifts, jackpots and levels.</summary>
public static partial class GameManager
{
    public static List<GameCategory> available_game_categories = [];
    public static List<CatalogueGame> available_games = [];
    private static Dictionary<string, CatalogueGame> available_games_h = [];

    /// <summary>The managers that the server runs.</summary>
    public static List<string> server_games = [];

    private static Dictionary<string, double> jackpots_h = [];
    private static Dictionary<string, int> game_level_h = [];
    private static Dictionary<string, double> game_progress_h = [];
    private static Dictionary<int, LevelBonus> game_level_bonus_h = [];

    /// <summary>Gifts for the table, by category.</summary>
    public static Dictionary<string, List<CatalogueGift>> gifts = [];

    /// <summary>Jackpots and levels still awaited since the login; the lobby is complete when both are empty.</summary>
    public static List<string> jackpot_init_group_q = [];
    public static List<string> game_level_init_iname_q = [];
    private static bool game_level_jackpot_inited;

    /// <summary>
    /// Starts a routine that repeats every so many seconds, on the main thread. The client shell installs it.
    /// </summary>
    public static Action<Action, double>? add_timer_func;

    /// <summary>Stops all of them.</summary>
    public static Action? remove_timers_func;

    /// <summary>Takes the games and categories of the client configuration over.</summary>
    public static void setAvailableGames(IReadOnlyList<object?> managers, IReadOnlyList<object?> categories)
    {
        offer(Values.Only<Record>(managers, "game_managers").Select(game => new CatalogueGame
        {
            manager_iname = game.Text("manager", ""),
            category = game.Text("category", ""),
            icon = game.Text("icon", ""),
            name = game.Text("name", ""),
        }));
        available_game_categories = [.. Values.Only<Record>(categories, "game_categories").Select(category =>
            new GameCategory { icon = category.Text("icon", ""), name = category.Text("name", "") })];
    }

    /// <summary>
    /// Drops the games that the server doesn't run. Tournaments and groups of games
    /// are no managers of their own, so they stay.
    /// </summary>
    public static void onPluginListLoaded()
    {
        offer(available_games.Where(game => server_games.Contains(game.manager_iname)
            || game.manager_iname.StartsWith(TOURNAMENT, StringComparison.Ordinal)
            || game.manager_iname.StartsWith(TOURNAMENT_OMAHA, StringComparison.Ordinal)
            || game.manager_iname.Contains('*')));
        raise(GameManagerCallbacks.PLUGIN_LIST_LOADED);
    }

    /// <summary>The games of a category, or all of them.</summary>
    public static List<CatalogueGame> getAvailableGames(string? category_name = null) =>
        category_name == null ? available_games : available_games.FindAll(game => game.category == category_name);

    [Given] public static List<GameCategory> getAvailableGameCategories() => available_game_categories;

    public static bool isGameAvailable(string mgr_iname) =>
        available_games_h.ContainsKey(mgr_iname) || TexasHoldem.re_tour.IsMatch(mgr_iname);

    /// <summary>-1 while it isn't known.</summary>
    public static double getJackpot(string group) => jackpots_h.GetValueOrDefault(group, -1);

    public static void setJackpot(string group, double value)
    {
        jackpot_init_group_q.Remove(group);
        jackpots_h[group] = value;
        raise(GameManagerCallbacks.JACKPOT_CHANGE, new Record { ["group"] = group });
    }

    /// <summary>Somebody has won a jackpot; <paramref name="jackpot"/> is what it starts again from.</summary>
    public static void jackpotHit(string group, double jackpot, double won, string id, string name,
        string avatar_url)
    {
        Global.onNotification(NotificationType.JACKPOT_HIT, hit());
        raise(GameManagerCallbacks.JACKPOT_HIT, hit());
        setJackpot(group, jackpot);

        Record hit() => new()
        {
            ["id"] = id,
            ["group"] = group,
            ["avatar_url"] = avatar_url,
            ["name"] = name,
            ["won"] = won,
            ["jackpot"] = jackpot,
        };
    }

    /// <summary>-1 while it isn't known.</summary>
    public static int getGameLevel(string manager) => game_level_h.GetValueOrDefault(manager, -1);

    /// <inheritdoc cref="getGameLevel"/>
    public static double getGameProgress(string manager) => game_progress_h.GetValueOrDefault(manager, -1);

    public static void setGameLevel(string manager, int level, double progress)
    {
        game_level_init_iname_q.Remove(manager);
        game_level_h[manager] = level;
        game_progress_h[manager] = progress;
        raise(GameManagerCallbacks.GAME_LEVEL_CHANGE, new Record { ["manager"] = manager });
    }

    public static void onLevelUp(string manager) =>
        raise(GameManagerCallbacks.GAME_LEVEL_UP, new Record { ["manager"] = manager });

    /// <summary>Announces, once in a login, that every awaited jackpot and level has come.</summary>
    public static void evaluateGameLevelJackpotInit()
    {
        if (game_level_jackpot_inited || jackpot_init_group_q.Count + game_level_init_iname_q.Count > 0)
            return;
        game_level_jackpot_inited = true;
        raise(GameManagerCallbacks.JACKPOT_GAME_LEVEL_INIT);
    }

    /// <summary>Replaces the rewards for levels; each row lists level, chips, VIP days and experience points.</summary>
    public static void setBonusTable(IReadOnlyList<object?> rows)
    {
        game_level_bonus_h = [];
        foreach (var row in rows)
            if (row is IReadOnlyList<object?> { Count: >= 4 } cells && Values.Integer(cells[0]) is { } level)
                game_level_bonus_h[level] = new LevelBonus { chips = Values.Number(cells[1]), days = unsigned(cells[2]), xp = unsigned(cells[3]) };
            else
                CoreLog.WarningOnce("A broken row was dropped from the rewards for levels");

        static uint unsigned(object? cell) => unchecked((uint)(Values.Integer(cell) ?? 0));
    }

    public static LevelBonus getBonus(int level) =>
        game_level_bonus_h.GetValueOrDefault(level) ?? throw new KeyNotFoundException("No bonus at level: " + Values.Text(level));

    /// <summary>The levels that have a bonus.</summary>
    public static IReadOnlyCollection<int> getBonusLevels() => game_level_bonus_h.Keys;

    public static List<string> getGiftCategories() => [.. gifts.Keys.Order(StringComparer.CurrentCulture)];

    public static List<CatalogueGift>? getGiftsByCategory(string category) =>
        gifts.GetValueOrDefault(category);

    /// <summary>A gift was withdrawn: every seat that shows it loses it.</summary>
    public static void deleteGift(uint id)
    {
        foreach (var game in open_games)
            foreach (var player in game.players.Where(player => player.gift is { } gift && (uint)gift.id == id))
            {
                player.gift = null;
                Callback.dispatch(game, GameCoreCallbacks.DELETE_GIFT, new Record { ["chair"] = player.chair });
            }
    }

    public static void updatePlayerAvatar(string id, string url, bool change = false)
    {
        if (id == Player.self.id) Player.onSelfUpdateAvatar(url);
        foreach (var game in open_games) game.updatePlayerAvatarById(id, url, change);
    }

    public static void updatePlayerColorNote(string id, ColorNote note)
    {
        foreach (var game in open_games) game.updatePlayerColorNoteById(id, note);
    }

    public static void updatePlayerMuted(string id, bool muted)
    {
        foreach (var game in open_games) game.updatePlayerMutedById(id, muted);
    }

    public static void updatePlayerName(string id, string name)
    {
        foreach (var game in open_games) game.updatePlayerName(id, name);
    }

    public static void onListSubscribed(string manager) =>
        raise(GameManagerCallbacks.LIST_SUBSCRIBED, new Record { ["manager"] = manager });

    /// <summary>
    /// Repeats a routine until the next login; the first time comes after one
    /// interval. The name is for the reader.
    /// </summary>
    public static void addTimer(string name, Action routine, uint interval_sec) =>
        add_timer_func?.Invoke(routine, interval_sec);

    public static void stopAndRemoveTimers() => remove_timers_func?.Invoke();

    /// <summary>
    /// Forgets the last session. No event tells of the games that were open: views
    /// look theirs up again after a login.
    /// </summary>
    public static void reset()
    {
        stopAndRemoveTimers();
        resetGames();
        // A server that was started anew gives its tournaments the same names again.
        TexasHoldem.forget_tour_winners();
        HoldemTourList.clear();
    }

    private static void offer(IEnumerable<CatalogueGame> games)
    {
        available_games = [.. games];
        available_games_h = [];
        foreach (var game in available_games) available_games_h[game.manager_iname] = game;
    }

    private static void resetGames()
    {
        open_games = [];
        iname_h = [];
        active_games_awaited = false;
        lobby_awaited = [];
        jackpots_h = [];
        game_level_h = [];
        game_progress_h = [];
        gifts = [];
        jackpot_init_group_q = [];
        game_level_init_iname_q = [];
        game_level_jackpot_inited = false;
    }

    private static void resetCatalogue()
    {
        available_game_categories = [];
        offer([]);
        server_games = [];
        game_level_bonus_h = [];
    }
}
