using client.diagnostics.reports;

namespace client.lobby.help;

/// <summary>
/// The help's table of contents. Each name is a key of the section "help"; a
/// topic's page is its key with "_TEXT".
/// </summary>
public static class HelpTopics
{
    public static readonly IReadOnlyList<(string Category, string[] Topics)> Menu =
    [
        ("LOBBY",
        [
            "LOGGED_INS", "BALANCE", "BUYING_CHIPS", "VIP", "BONUS_SHOP", "BONUS_POINTS", "PRIZE_LIST", "QUEEN_GIFT", "SHARE", "GAME_HISTORY",
            "PRIVATE_CHAT", "LEADERBOARDS", "NOTIFICATIONS", "PLAYER_SEARCH", "BUG_REPORT", "SETTINGS",
        ]),
        ("HOLDEM_RULES",
        [
            "HOLDEM", "BLINDS_AND_BUTTON", "PRE_FLOP_ACTION", "FLOP", "TURN", "RIVER", "SHOWDOWN", "POKER_HAND_RANKS", "POKER_TOURNAMENTS",
            "POKER_JACKPOT_RULES",
        ]),
        ("CASINO_RULES", ["VIDEO_POKERS", "VIDEO_SLOTS", "ROULETTE", "CASINO_JACKPOT_RULES"]),
        ("PROFILE", ["AVATAR", "RANK", "STATISTICS", "ACHIEVEMENTS", "OTHER_PROFILES"]),
        ("FRIENDS", ["FRIENDS", "PENDING_REQUESTS", "INVITING_FRIENDS"]),
        ("IN_GAME", ["GAME_JOINING", "FILTERS", "CREATING_TABLES", "JACKPOTS", "GIFTS", "ACCESORIES"]),
    ];

    /// <summary>What the menus don't offer here needs no explanation.</summary>
    public static bool IsOffered(string topic) => topic switch
    {
        "BUG_REPORT" => BugReportWindow.IsOffered,
        "PRIZE_LIST" => LobbyMenu.HasDeliveries,
        _ => true,
    };
}
