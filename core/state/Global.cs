using core.models.account;
using core.models.players;
using core.state.alerts;
using core.state.catalogue;

namespace core.state;

/// <summary>
/// What the client knows of the service and the account beyond single games: the configuration, the shops,
/// prizes, achievements, high scores and counters. Message handlers fill it, views read it, and it announces
/// every change.
/// </summary>
public static partial class Global
{
    /// <summary>Unknown until the configuration has been read.</summary>
    public static GameServerData? gs_data;

    /// <summary>Gift name to picture address.</summary>
    public static Dictionary<string, string?> available_gifts = [];
    public static List<LanguageInfo> available_languages = [];
    public static Dictionary<string, string?> plinth_lang_translator = [];
    public static string? default_lang;
    public static string? background_color_hex;
    public static string? background_pattern_path;
    public static string? logo_path;
    public static string? affiliate_site;
    public static bool bonus_shop_enabled;
    public static bool shipping_prizes_enabled;
    public static bool share_screenshot_enabled;
    public static bool email_invite_enabled;
    public static bool hide_empty_tables;
    public static bool hide_full_tables;

    /// <summary>Seconds from UTC to the server's local time, in which it writes its dates.</summary>
    public static double server_utc_diff_s;

    /// <summary>Seconds from UTC to the device's local time.</summary>
    public static double client_utc_diff_s;

    public static List<Ad> ads_at_startup = [];
    public static List<Ad> ads_banners = [];

    /// <summary>
    /// Reads the client configuration. A document that lacks one of its main parts
    /// changes nothing and raises a <see cref="FormatException"/>.
    /// </summary>
    public static void parse_config(string config)
    {
        var document = Record.Parse(config);
        foreach (var list in (string[])["achievements", "gifts", "payment_providers"])
            if (document[list] is not IReadOnlyList<object?>)
                throw new FormatException($"The client configuration has no list \"{list}\"");
        var languages = document.Nested("languages") ?? throw new FormatException("The client configuration has no languages");

        GameManager.setAvailableGames(document.List("game_managers"), document.List("game_categories"));
        parseAchievements(document.Records("achievements"));
        available_gifts = [];
        foreach (var gift in document.Records("gifts"))
            available_gifts[gift.Text("name", "")] = gift.Text("url");
        parseProviders(document);
        available_languages =
            [.. languages.Select(entry => (lang: entry.Key, about: entry.Value as Record)).Select(entry =>
                new LanguageInfo { icon = entry.about?.Text("icon"), lang = entry.lang, name = entry.about?.Text("locale_name") })];
        if (document.Nested("plinth_languages") is { } plinth)
            plinth_lang_translator = plinth.ToDictionary(entry => entry.Key, entry => Values.Text(entry.Value));

        share_screenshot_enabled = document.Flag("share_shot_enabled");
        email_invite_enabled = document.Flag("email_invite_enabled");
        default_lang = document.Text("language");
        background_color_hex = document.Text("background_color");
        bonus_shop_enabled = document.Flag("bonus_shop_enabled");
        shipping_prizes_enabled = document.Flag("shipping_prizes_enabled");
        affiliate_site = document.Text("affiliate_site");
        gs_data = serverData(document.Nested("gameserver") ?? []);
        logo_path = document.Text("logo");
        background_pattern_path = document.Text("background_pattern");
        hide_empty_tables = document.Flag("hide_empty");
        hide_full_tables = document.Flag("hide_full");
    }

    /// <summary>
    /// Empties at a login what belonged to the last session. The server-side settings stay when the
    /// connection had logged in before.
    /// </summary>
    public static void reset(bool logged_in_before = false)
    {
        resetScores();
        if (!logged_in_before) settings = [];
        clearDeliveryList();
        clearBonusShopStock();
        clearXpGiftCart();
    }

    /// <summary>
    /// Keeps the end of the own subscription by the device's clock, which may differ from the server's.
    /// </summary>
    public static void updateSubscriptionExpiry(DateTime now, DateTime end)
    {
        if (Player.self.subs_active) Player.self.subs_exp = CoreClock.Local + (end - now);
    }

    /// <summary>Announces a notice under its own name.</summary>
    public static void onNotification(NotificationType type, Record data) =>
        Callback.dispatch(typeof(Global), type, data);

    internal static void resetAll()
    {
        gs_data = null;
        available_gifts = [];
        available_languages = [];
        plinth_lang_translator = [];
        default_lang = background_color_hex = background_pattern_path = logo_path = affiliate_site = null;
        bonus_shop_enabled = shipping_prizes_enabled = share_screenshot_enabled = email_invite_enabled = false;
        hide_empty_tables = hide_full_tables = false;
        server_utc_diff_s = client_utc_diff_s = 0;
        ads_at_startup = [];
        ads_banners = [];
        countries = [];
        reset();
        resetAchievements();
        resetCounters();
        resetPayments();
    }

    private static GameServerData serverData(Record server) => new(
        server.Text("host"),
        [.. server.Text("ports", "").Split(',').Select(port => Values.Integer(port) ?? 0)],
        server.Text("key"),
        server.Integer("cross_port", 0),
        server.Text("ws_url"),
        server.Integer("ws_port", 0));
}
