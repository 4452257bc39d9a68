using core.models.players;
using core.state;
using core.state.alerts;

namespace client.ui.notices.alerts;

/// <summary>Finds the words for every alert, by its subject and the reason that the server gave.</summary>
public static class AlertTexts
{
    private static readonly Dictionary<AlertID, string> titles = new()
    {
        [AlertID.AUTH_LOGIN_REJ] = "LOGIN_REJ",
        [AlertID.CASHIER_REFILL_BALANCE_REJ] = "REFILL_BALANCE_REJ",
        [AlertID.GIFTS_BUY_GIFT_REJ] = "BUY_GIFT_REJ",
        [AlertID.PLAYER_UPLOAD_AVATAR_REJ] = "UPLOAD_AVATAR_REJ",
        [AlertID.PLAYER_UPLOAD_SCREENSHOT_START_REJ] = "UPLOAD_SCREENSHOT_REJ",
        [AlertID.PLAYER_UPLOAD_SCREENSHOT_CHUNK_REJ] = "UPLOAD_SCREENSHOT_REJ",
        [AlertID.PLAYER_INVITE_BONUS_GRANTED] = "INVITE_BONUS_GRANTED",
        [AlertID.SOCIAL_PRIVATE_CHAT_REJ] = "PRIVATE_CHAT_REJ",
        [AlertID.SOCIAL_SET_DISPLAY_NAME_REJ] = "SET_DISPLAY_NAME_REJ",
        [AlertID.SOCIAL_GIVE_FRIEND_MONEY_REJ] = "GIVE_FRIEND_MONEY_REJ",
        [AlertID.SOCIAL_CHAT_MUTE_PLAYER_REJ] = "CHAT_MUTE_PLAYER_REJ",
        [AlertID.HOLDEM_CHOOSE_GAME_REJ] = "CHOOSE_GAME_REJ",
        [AlertID.HOLDEM_CREATE_GAME_REJ] = "CREATE_GAME_REJ",
    };

    /// <summary>The whole box; an empty text means that there is nothing to show.</summary>
    public static AlertBox Compose(AlertID id, AlertValues v)
    {
        var box = WithoutReason(id, v) ?? (v.Has("reason") ? ByReason(id, v) : AlertBox.Nothing);
        return titles.TryGetValue(id, out var title)
            ? box with { Text = Words(title) + "\n" + box.Text }
            : box;
    }

    private static AlertBox? WithoutReason(AlertID id, AlertValues v) => id switch
    {
        AlertID.AUTH_REACTIVATION_BONUS_FIRST_LOGIN => new(ReactivationTexts.FirstLogin(v)),
        AlertID.AUTH_REACTIVATION_BONUS_INFO => new(ReactivationTexts.Info(v)),
        AlertID.AUTH_REACTIVATION_BONUS_LOOP => new(ReactivationTexts.Loop(v)),
        AlertID.CASHIER_CHARGE_REJ => Plain("CASHIER_CHARGE_REJ"),
        AlertID.CASHIER_BONUS =>
            new(Localized.Get("buychips", "BONUS_TOKEN_POPUP_TEXT"), MessageType.Cashier),
        AlertID.CORE_SESSION_TAKE_OVER_BY => Same("SESSION_TAKE_OVER", v, "new_ip", "old_ip"),
        AlertID.CORE_SESSION_TAKE_OVER_FROM => Same("SESSION_TAKE_OVER_FROM", v, "new_ip", "old_ip"),
        AlertID.GIFTS_DELETE_GIFT_REJ => Plain("DELETE_GIFT_REJ"),
        AlertID.GIFTS_SET_ACTIVE_GIFT_REJ => Plain("SET_ACTIVE_GIFT_REJ"),
        AlertID.PLAYER_UPLOAD_SCREENSHOT_END_REJ => Plain("UPLOAD_SCREENSHOT_REJ"),
        AlertID.PLAYER_INVITE_BONUS_GRANTED => Filled(
            v.Counts("chips") && v.Counts("xp") ? "INVITE_BONUS_GRANTED_BOTH" : v.Counts("chips") ? "INVITE_BONUS_GRANTED_CHIPS" : v.Counts("xp")
                ? "INVITE_BONUS_GRANTED_XP"
                : "",
            new() { ["name"] = v["name"], ["chips"] = v.Money("chips"), ["xp"] = v["xp"] }),
        AlertID.PLAYER_KICKED => Plain("PLAYER_KICKED"),
        AlertID.PLAYER_BANNED => Plain("PLAYER_BANNED"),
        AlertID.QUIT_GAME_REJ => Plain("QUIT_GAME_REJ"),
        AlertID.HOLDEM_SEAT_LOST => Same(v.Reason == "UNKNOWN" ? "SEAT_GONE" : "SEAT_LOST", v, "name"),
        AlertID.HOLDEM_SENT_AWAY => Same("SENT_AWAY", v, "name"),
        _ => null,
    };

    private static AlertBox ByReason(AlertID id, AlertValues v) => id switch
    {
        AlertID.AUTH_LOGIN_REJ => Login(v),
        AlertID.CASHIER_REFILL_BALANCE_REJ => Refill(v),
        AlertID.GIFTS_BUY_GIFT_REJ => v.Reason switch
        {
            "NOT_AVAILABLE" => Plain("BUY_GIFT_REJ_NOT_AVAILABLE"),
            "SUBSCRIPTION_EXPIRED" => ForVIP("BUY_GIFT_REJ_SUBSCRIPTION_EXPIRED"),
            "NOT_ENOUGH_BALANCE" => ForChips("BUY_GIFT_REJ_NOT_ENOUGH_BALANCE"),
            "NOT_ENOUGH_STOCK" => Plain("BUY_GIFT_REJ_NOT_NOT_ENOUGH_STOCK"),
            _ => AlertBox.Nothing,
        },
        AlertID.PLAYER_UPLOAD_AVATAR_REJ => v.Reason switch
        {
            "BANNED" => Plain("UPLOAD_AVATAR_REJ_BANNED"),
            "SIZE" => Filled("UPLOAD_AVATAR_REJ_SIZE", new() { ["max"] = v["max_size"], ["len"] = v["len"] }),
            _ => AlertBox.Nothing,
        },
        AlertID.PLAYER_UPLOAD_SCREENSHOT_START_REJ => ScreenshotQuota(v),
        AlertID.PLAYER_UPLOAD_SCREENSHOT_CHUNK_REJ => Filled("UPLOAD_SCREENSHOT_CHUNK_REJ",
            new() { ["uploaded"] = v["uploaded_size_so_far"], ["chunk_size"] = v["this_chunk_size"], ["max_size"] = v["screenshot_max_size"] }),
        AlertID.SOCIAL_PRIVATE_CHAT_REJ => PrivateChat(v),
        AlertID.SOCIAL_SET_DISPLAY_NAME_REJ => DisplayName(v),
        AlertID.SOCIAL_GIVE_FRIEND_MONEY_REJ => v.Reason switch
        {
            "NOT_FRIENDS" => Plain("GIVE_FRIEND_MONEY_REJ_NOT_FRIENDS"),
            "BALANCE" => ForChips("GIVE_FRIEND_MONEY_REJ_BALANCE"),
            _ => AlertBox.Nothing,
        },
        AlertID.SOCIAL_CHAT_MUTE_PLAYER_REJ => Plain("CHAT_MUTE_PLAYER_REJ_OFFLINE"),
        AlertID.HOLDEM_CHOOSE_GAME_REJ => ChooseGame(v),
        AlertID.HOLDEM_CREATE_GAME_REJ => v.Reason switch
        {
            "GAMES_N_LIMIT" or "CREATE" => Plain("CREATE_GAME_REJ_" + v.Reason),
            "SUBSCRIPTION_EXPIRED" => ForVIP("CREATE_GAME_REJ_SUBSCRIPTION_EXPIRED"),
            _ => AlertBox.Nothing,
        },
        AlertID.HOLDEM_CHOOSE_CHAIR_REJ => ChooseChair(v),
        AlertID.HOLDEM_SIT_IN_REJ => v.Reason switch
        {
            "SHUTDOWN" or "GAME_CREATOR_MISSING" => Plain("SIT_IN_REJ_" + v.Reason),
            "CHIPS" => ForChips("SIT_IN_REJ_CHIPS"),
            _ => AlertBox.Nothing,
        },
        AlertID.HOLDEM_TOUR_REGISTER_REJ => RegisterForTournament(v),
        _ => AlertBox.Nothing,
    };

    private static AlertBox Login(AlertValues v) => v.Reason switch
    {
        "IP_RESTRICT" =>
            Filled("LOGIN_REJ_IP_RESTRICT", new() { ["limit"] = v["m_same_ip_login_limit"], ["mins"] = v["m_same_ip_login_period_mins"] }),
        "LOGGED_IN" when v.Has("error") => Filled("LOGIN_REJ_LOGGED_IN_DB", []),
        "LOGGED_IN" => Filled("LOGIN_REJ_LOGGED_IN", new() { ["other_ip"] = v["other_login_ip"], ["ip"] = v["this_login_ip"] }),
        "AUTH" or "SHUTDOWN" or "BLACKLISTED" or "OUT_OF_DEMO_LOGINS" or "NOT_ACTIVATED" or "DEMO_LOGIN_DISABLED" => Plain("LOGIN_REJ_" + v.Reason),
        "BANNED" => Banned("LOGIN_REJ_BANNED_", v, v["login_ban_reason"], v.Date("login_ban_until_date")),
        _ => new(v.Reason),
    };

    private static AlertBox Refill(AlertValues v) => v.Reason switch
    {
        "FORBIDDEN" => Plain("REFILL_BALANCE_REJ_FORBIDDEN"),
        "PLAY_BANNED" => Banned("REFILL_BALANCE_REJ_BANNED_", v, v["play_ban_reason"], v.Date("play_ban_until")),
        "BALANCE_TOO_HIGH" => Filled("REFILL_BALANCE_REJ_BALANCE_TOO_HIGH_2", new()
        {
            ["refill_fillup"] = Player.self?.refill_fillup.WholeChips(),
            ["refill_max"] = Player.self?.refill_max.WholeChips(),
            ["refill_mins"] = Player.self?.refill_period_mins,
        }),
        "REFILL_QUOTA_EXCEEDED" =>
            Filled("REFILL_QUOTA_EXCEEDED", new() { ["refill_mins"] = v["balance_refill_time_period_mins"], ["time_left"] = v.Clock("secs_left") }),
        "REFILL_IP_QUOTA_EXCEEDED" => Filled("REFILL_IP_QUOTA_EXCEEDED",
            new() { ["refill_mins"] = v["balance_refill_same_ip_period_mins"], ["time_left"] = v.Clock("secs_left") }),
        _ => AlertBox.Nothing,
    };

    private static AlertBox ScreenshotQuota(AlertValues v)
    {
        var withoutVIP = !Global.screenshot_quota_is_subscriber;
        var box = Filled("UPLOAD_SCREENSHOT_START_REJ_QUOTA" + (withoutVIP ? "_NOVIP" : ""),
            new() { ["quota"] = v["quota"], ["hours"] = Global.screenshot_quota_period_hours, ["quota_vip"] = Global.screenshot_quota_subscriber });
        return withoutVIP ? box with { Kind = MessageType.BuyVIP } : box;
    }

    private static AlertBox PrivateChat(AlertValues v) => v.Reason switch
    {
        "OFFLINE" or "MUTED" or "MUTED_BY_YOU" => Same("PRIVATE_CHAT_REJ_" + v.Reason, v, "name"),
        "BANNED" when v["type"] == "PERMA" => Same("PRIVATE_CHAT_REJ_BANNED_PERM", v, "name"),
        "BANNED" => Filled("PRIVATE_CHAT_REJ_BANNED_UNTIL", new() { ["name"] = v["name"], ["date"] = v.Date("chat_ban_until_date") }),
        "SUBSCRIPTION_EXPIRED" => ForVIP("PRIVATE_CHAT_REJ_SUBSCRIPTION_EXPIRED"),
        "DISABLED" => Plain("PRIVATE_CHAT_REJ_DISABLED"),
        _ => AlertBox.Nothing,
    };

    private static AlertBox DisplayName(AlertValues v) => v.Reason switch
    {
        "ALREADY" or "EMPTY" or "SAME" or "USED" => Plain("SET_DISPLAY_NAME_REJ_" + v.Reason),
        "TOO_LONG" => Same("SET_DISPLAY_NAME_REJ_TOO_LONG", v, "max_len"),
        "INVALID" when v["invalid_reason"] is "DIVERSITY" or "CHARS" =>
            Plain("SET_DISPLAY_NAME_REJ_INVALID_" + v["invalid_reason"]),
        _ => AlertBox.Nothing,
    };

    private static AlertBox ChooseGame(AlertValues v) => v.Reason switch
    {
        "AUTH" or "INAME" or "SHUTDOWN" or "PWD" or "PWD_TRIES" or "PLAYERS_NOT_FRIENDS" =>
            Plain("CHOOSE_GAME_REJ_" + v.Reason),
        "BALANCE" => ForChips("CHOOSE_GAME_REJ_BALANCE"),
        "GAMES_N_LIMIT" =>
            new(Words("CHOOSE_GAME_REJ_GAMES_N_LIMIT"), MessageType.Extended, () => WindowManager.Instance.ShowWindow(WindowID.MultiTable)),
        _ => Plain("CHOOSE_GAME_REJ_UNKNOWN"),
    };

    private static AlertBox ChooseChair(AlertValues v) => v.Reason switch
    {
        "GAME_CREATOR_MISSING" or "IN_USE" or "FORBIDDEN" or "OWNER_KICKED" or "SHUTDOWN" =>
            Plain("CHOOSE_CHAIR_REJ_" + v.Reason),
        "IP_RESTRICT" when !v.Has("secs_left") => Plain("CHOOSE_CHAIR_REJ_IP_IN_USE"),
        "IP_RESTRICT" or "TIME_LIMIT" =>
            Filled("CHOOSE_CHAIR_REJ_" + v.Reason, new() { ["secs_left"] = v.Clock("secs_left") }),
        "STAT_LIMIT_EFFICIENCY" =>
            Same("CHOOSE_CHAIR_REJ_STAT_LIMIT_EFFICIENCY", v, "game_eff", "player_eff"),
        "STAT_LIMIT_ROUNDS_N" =>
            Same("CHOOSE_CHAIR_REJ_STAT_LIMIT_ROUNDS_N", v, "game_rounds_n", "player_rounds_n"),
        "SUBSCRIPTION_EXPIRED" => ForVIP("CHOOSE_CHAIR_REJ_SUBSCRIPTION_EXPIRED"),
        "BALANCE" => ForChips("CHOOSE_CHAIR_REJ_BALANCE"),
        "BANNED" => Filled(v["type"] == "PERMA" ? "CHOOSE_CHAIR_REJ_BANNED_PERM" : "CHOOSE_CHAIR_REJ_BANNED_UNTIL",
            new() { ["name"] = v.Has("name") ? v["name"] : Player.self?.name, ["date"] = v.Date("ban_until_date"), ["ban_reason"] = v["ban_reason"] }),
        _ => AlertBox.Nothing,
    };

    private static AlertBox RegisterForTournament(AlertValues v) => v.Reason switch
    {
        "STAT_LIMIT" => new(StatisticsNeeded(v)),
        "BALANCE" => Filled("TOUR_REG_REJ_BALANCE",
            new() { ["chip_balance"] = v.Money("chip_balance"), ["chip_fee"] = v.Money("chip_fee") }) with
        { Kind = MessageType.BuyChips },
        "MAXED" => Same("TOUR_REG_REJ_MAXED", v, "max_players_n"),
        "PASSWORD" => Filled("TOUR_REG_PASSWORD", []),
        "PWD_TRIES" => Filled("CHOOSE_GAME_REJ_PWD_TRIES", []),
        "MIN_REG_AGE" => Filled("TOUR_REG_REJ_MIN_REG_AGE",
            new() { ["registered_before_date"] = v.Date("registered_before_date"), ["player_reg_date"] = v.Date("player_reg_date") }),
        "SUBSCRIPTION_EXPIRED" => ForVIP("TOUR_REG_REJ_SUBSCRIPTION_EXPIRED"),
        "XP" => Filled("TOUR_REG_REJ_XP", new() { ["xp_balance"] = v.Money("xp_balance"), ["tour_fee"] = v.Money("tour_fee") }),
        _ => AlertBox.Nothing,
    };

    private static string StatisticsNeeded(AlertValues v)
    {
        var text = Words("TOUR_REGISTER_REJ_STAT_LIMIT");
        foreach (var (limit, own, key) in new[]
        {
            ("tour_min_rounds_n", "player_rounds_n", "MIN_ROUNDS_N"), ("tour_max_rounds_n", "player_rounds_n", "MAX_ROUNDS_N"),
            ("tour_min_efficiency", "player_efficiency", "MIN_EFF"), ("tour_max_efficiency", "player_efficiency", "MAX_EFF"),
        })
            if (v.Has(limit)) text += "\n-" + Same("TOUR_REG_REJ_STAT_LIMIT_" + key, v, limit, own).Text;
        return text;
    }

    // For ever or for a time, with or without a reason.
    private static AlertBox Banned(string key, AlertValues v, string reason, string until)
    {
        var type = v["type"] switch { "PERMA" => "PERM", "UNTIL" => "UNTIL", _ => "" };
        return type == ""
            ? AlertBox.Nothing
            : Filled(key + type + (reason != "" ? "_REASON" : ""), new() { ["until_date"] = until, ["reason"] = reason });
    }

    private static string Words(string key) => Localization.getString("alert", key);

    private static AlertBox Plain(string key) => new(Words(key));

    private static AlertBox ForVIP(string key) => new(Words(key), MessageType.BuyVIP);

    private static AlertBox ForChips(string key) => new(Words(key), MessageType.BuyChips);

    private static AlertBox Filled(string key, LParams values) => new(Localized.Get("alert", key, values));

    // The placeholders are called like the values.
    private static AlertBox Same(string key, AlertValues v, params ReadOnlySpan<string> names)
    {
        var values = new LParams();
        foreach (var name in names) values[name] = v[name];
        return Filled(key, values);
    }
}
