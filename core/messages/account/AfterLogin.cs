using core.state.catalogue;
using core.state.shop;

namespace core.messages.account;

/// <summary>
/// What is asked of the server after a login: once all that the lobby needs, and
/// again and again what changes by itself.
/// </summary>
internal static class AfterLogin
{
    private const uint JackpotSeconds = 60;
    private const uint SubscriptionSeconds = 180;

    // The shop's prices are those of the service's home country.
    private const string Country = "HU";

    /// <summary>Their answers hold for as long as the same account stays on the same connection.</summary>
    private static readonly MethodName[] AskedOnce =
    [
        MethodName.GetBalaneRefillParams, MethodName.GetMissingLoginProviders, MethodName.ListCountries, MethodName.ListCountriesZong,
        MethodName.GetGameLevelBonusTable, MethodName.ListChipPackages, MethodName.ListSubscriptionPackages, MethodName.ListAds,
        MethodName.GetDatabaseConfigValues, MethodName.GetUploadScreenshotParams, MethodName.ListAvailableAchievements, MethodName.GiftAutoShowEnable,
    ];

    /// <summary>One manager of each jackpot group: it answers for the group.</summary>
    private static readonly string[] JackpotManagers = ["tpoker_holdem_nl_jp", GameManager.VIDEOPOKER_ALLAMERICAN, SlotSkin.All[0].Manager];

    /// <summary>
    /// Sends everything as one batch, in the order in which the answers lean on each other: the server's time
    /// goes before all dates, the refill's terms before the balance.
    /// </summary>
    public static void ask(API api, string own_id, bool again)
    {
        var provider = (Global.default_payment_provider ?? PaymentProvider.INAPP_GOOGLE).getTag().ToLowerInvariant();
        List<List<object?>> batch =
        [
            request(MethodName.PreferFormat, API.prefer_format),
            request(MethodName.ListGamePlugins),
            request(MethodName.GetServerTime),
            request(MethodName.GetBalaneRefillParams),
            request(MethodName.GetBalance),
            request(MethodName.ListActiveGames),
            request(MethodName.ListAvailableGifts, "*"),
            request(MethodName.ListMyGifts),
            request(MethodName.GetSubscriptionStatus),
            request(MethodName.GetMissingLoginProviders),
            request(MethodName.ListCountries),
            request(MethodName.ListCountriesZong),
            request(MethodName.GetPlayerXP),
            request(MethodName.GetGameLevelBonusTable),
            request(MethodName.ListChipPackages, provider, Country),
            request(MethodName.ListSubscriptionPackages, provider, Country),
            request(MethodName.GetDepositBonus),
            request(MethodName.ListPersonalDepositBonuses),
            request(MethodName.ListAds),
            request(MethodName.GetDatabaseConfigValues, false, "client.*"),
            request(MethodName.GetUploadScreenshotParams),
            request(MethodName.ListAvailableAchievements),
            request(MethodName.GetPlayerProfile, own_id),
            request(MethodName.ListFriends),
            request(MethodName.ListFriendRequests),
            request(MethodName.GetNumberOfFriends),
            request(MethodName.GetNumberOfPlayers),
            request(MethodName.GetClientConfig),
            request(MethodName.GiftAutoShowEnable),
            request(MethodName.GetPlinthAdParams),
        ];
        if (again) batch.RemoveAll(item => AskedOnce.Contains((MethodName)item[0]!));
        GameManager.active_games_awaited = true;
        api.callMBatch(batch);

        static List<object?> request(MethodName method, params object?[] parameters) => [method, parameters];
    }

    /// <summary>The next login stops them.</summary>
    public static void startPolls(API api)
    {
        GameManager.addTimer("jackpot", () => pollJackpots(api), JackpotSeconds);
        GameManager.addTimer("subscription", () => api.callM(MethodName.GetSubscriptionStatus), SubscriptionSeconds);
    }

    private static void pollJackpots(API api) => api.callMBatch(
    [
        .. JackpotManagers.Select(manager => new List<object?> { MethodName.GetJackpot, null, manager }),
        new List<object?> { MethodName.GetNumberOfFriends },
        new List<object?> { MethodName.GetNumberOfPlayers },
    ]);
}
