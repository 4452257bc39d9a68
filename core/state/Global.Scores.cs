/*
 * Keeps the account's rankings, play history and counters in static fields, and turns each server
 * notice into an event. The on... methods store nothing themselves: they pack their arguments, or
 * nothing at all, and hand them to Callback.dispatch, mostly through announce. Where an event
 * carries no data or only an id, the fields must be filled before the call, since listeners have
 * to read them there. Rankings and history are emptied by reset at a login, while the counters
 * last until resetAll.
 */
using core.models.players;
using core.state.shop;

namespace core.state;

/// <summary>
/// High scores, play history, counters and notices: handlers store them here and
/// then call the operation that announces them.
/// </summary>
public static partial class Global
{
    public static List<Record> global_higscore = [];
    public static List<Record> friend_higscore = [];
    public static List<Record> game_highscore = [];
    public static List<Record> game_friend_highscore = [];

    /// <summary>
    /// The sessions listed here are the outer level of the history: game_sessions is looked up by
    /// login session, and game_rounds by game session.
    /// </summary>
    public static List<Record> login_sessions = [];

    /// <summary>By login session.</summary>
    public static Dictionary<string, List<Record>> game_sessions = [];

    /// <summary>By game session.</summary>
    public static Dictionary<string, List<Record>> game_rounds = [];

    public static int online_friend_count;
    public static int friend_count;
    public static int online_player_count;

    /// <summary>
    /// These three start with working values instead of zero. resetCounters repeats the numbers, so
    /// a change to one must be made in both places.
    /// </summary>
    public static int screenshot_max_size_bytes = 250000;
    public static int screenshot_chunk_size_k = 12;
    public static int screenshot_chunk_delay_ms = 500;
    public static int screenshot_max_note_len;
    public static int screenshot_quota_period_hours;
    public static int screenshot_quota_plain;
    public static int screenshot_quota_subscriber;
    public static int screenshot_quota_celeb;
    /// <summary>
    /// The two flags choose the quota that getScreenshotQuota returns, and the celeb flag is tested
    /// first. With quotas of 5 plain, 10 subscriber and 20 celeb and both flags set, the result is
    /// 20; with neither set it is 5.
    /// </summary>
    public static bool screenshot_quota_is_subscriber;
    public static bool screenshot_quota_is_celeb;

    /// <summary>What watching a video pays.</summary>
    public static double ad_view_chips;
    public static int ad_view_time_window_hours;
    public static int ad_view_cnt_in_window;
    public static int ad_view_max_in_window;

    public static void onGlobalBalanceHighscore() => announce(GlobalCallbacks.GLOBAL_HIGHSCORE);

    public static void onFriendBalanceHighscore() => announce(GlobalCallbacks.FRIEND_HIGHSCORE);

    /// <summary>
    /// The games travel in the payload only; game_highscore is not touched here.
    /// </summary>
    public static void onGameHighscore(int order_index, IReadOnlyList<object?> games) =>
        announce(GlobalCallbacks.GAME_HIGHSCORE, new Record { ["games"] = games, ["order_index"] = order_index });

    public static void onFriendGameHighscore(IReadOnlyList<object?> games) =>
        announce(GlobalCallbacks.FRIEND_GAME_HIGHSCORE, new Record { ["games"] = games });

    public static void onGetLoginSessions() => announce(GlobalCallbacks.LOGIN_SESSIONS);

    /// <summary>
    /// Only the id is sent, so a listener fetches the list with getGameSessions, which gives null
    /// unless the entry was stored under that id first.
    /// </summary>
    public static void onGetGameSessions(string login_session_id) =>
        announce(GlobalCallbacks.GAME_SESSIONS, new Record { ["login_session_id"] = login_session_id });

    public static void onGetGameRounds(string game_session_id) =>
        announce(GlobalCallbacks.GAME_ROUNDS, new Record { ["game_session_id"] = game_session_id });

    /// <summary>
    /// The round's data goes out as the text it came in, neither parsed nor kept, so a listener
    /// that needs it later must hold on to it.
    /// </summary>
    public static void onGetGameRound(string id, string data) =>
        announce(GlobalCallbacks.GAME_ROUND, new Record { ["id"] = id, ["data"] = data });

    // The two counts are shown beside players, so the class of players raises them.
    public static void onFriendCountChange() =>
        Callback.dispatch(typeof(Player), GlobalCallbacks.FRIEND_COUNT_CHANGE, null);

    public static void onPlayerCountChange() =>
        Callback.dispatch(typeof(Player), GlobalCallbacks.PLAYER_COUNT_CHANGE, null);

    /// <summary>The server ends the connection; the payload is its reason as a bare text.</summary>
    public static void onDisconnect(string reason) => announce(GlobalCallbacks.SERVER_DISCONNECT, reason);

    public static void onScreenshotChunk(int total_size, int chunk_size) =>
        announce(GlobalCallbacks.SCREENSHOT_CHUNK, new Record { ["chunk_size"] = chunk_size, ["total_size"] = total_size });

    public static void onScreenshotUploaded(string url) =>
        announce(GlobalCallbacks.SCREENSHOT_UPLOADED, new Record { ["url"] = url });

    /// <summary>
    /// The payload is the gift object itself, not a Record as in most events here.
    /// </summary>
    public static void onQueensGift(QueensGift item) => announce(GlobalCallbacks.QUEENS_GIFT, item);

    /// <summary>
    /// The chips of this one view are only passed on; ad_view_chips keeps its value.
    /// </summary>
    public static void onAdView(int id, double chips, string chksum, int cnt_id) =>
        announce(GlobalCallbacks.AD_VIEW, new Record { ["chksum"] = chksum, ["id"] = id, ["cnt_id"] = cnt_id, ["chips"] = chips });

    public static void onAdViewRej() => announce(GlobalCallbacks.AD_VIEW_REJ);

    /// <summary>The games played in one login; none when they were not asked for.</summary>
    public static List<Record>? getGameSessions(string login_session_id) =>
        game_sessions.GetValueOrDefault(login_session_id);

    /// <summary>The rounds of one game session; none when they were not asked for.</summary>
    public static List<Record>? getGameRounds(string game_session_id) =>
        game_rounds.GetValueOrDefault(game_session_id);

    /// <summary>
    /// Null means either that the name is unknown or that parse_config read the gift without an
    /// address.
    /// </summary>
    [Given] public static string? getGiftUrlByName(string name) => available_gifts.GetValueOrDefault(name);

    /// <summary>How many pictures this player may share in a period.</summary>
    [Given]
    public static uint getScreenshotQuota() => (uint)(
        screenshot_quota_is_celeb ? screenshot_quota_celeb
        : screenshot_quota_is_subscriber ? screenshot_quota_subscriber
        : screenshot_quota_plain);

    private static void announce(GlobalCallbacks type, object? data = null) =>
        Callback.dispatch(typeof(Global), type, data);

    /// <summary>
    /// Puts new collections in place instead of clearing the old ones, so a view that still holds a
    /// list keeps its former contents and must read the field again.
    /// </summary>
    private static void resetScores()
    {
        global_higscore = [];
        friend_higscore = [];
        game_highscore = [];
        game_friend_highscore = [];
        login_sessions = [];
        game_sessions = [];
        game_rounds = [];
    }

    /// <summary>
    /// Runs from resetAll only, so a new login alone leaves the counts, quotas and ad limits as
    /// they were.
    /// </summary>
    private static void resetCounters()
    {
        online_friend_count = friend_count = online_player_count = 0;
        screenshot_max_size_bytes = 250000;
        screenshot_chunk_size_k = 12;
        screenshot_chunk_delay_ms = 500;
        screenshot_max_note_len = screenshot_quota_period_hours = 0;
        screenshot_quota_plain = screenshot_quota_subscriber = screenshot_quota_celeb = 0;
        screenshot_quota_is_subscriber = screenshot_quota_is_celeb = false;
        ad_view_chips = 0;
        ad_view_time_window_hours = ad_view_cnt_in_window = ad_view_max_in_window = 0;
        // resetAll names neither this value nor clearPurchases, so both steps have to stay here.
        xp_for_vip_day = 0;
        clearPurchases();
    }
}
