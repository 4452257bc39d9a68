using core.models.players;
using core.state.catalogue;
using core.state.shop;

namespace core.messages.account;

/// <summary>
/// What is asked of the server after a login: once all that the lobby needs, and
/// again and again what changes by itself.
/// </summary>
public static class AfterLogin
{
    private const uint JackpotSeconds = 60;
    private const uint SubscriptionSeconds = 180;
    private const uint AnswerSeconds = 10;

    // The shop's prices are those of the service's home country.
    private const string Country = "HU";

    /// <summary>Their answers hold for as long as the same account stays on the same connection.</summary>
    private static readonly MethodName[] AskedOnce =
    [
        MethodName.GetBalaneRefillParams, MethodName.GetMissingLoginProviders, MethodName.ListCountries, MethodName.ListCountriesZong,
        MethodName.GetGameLevelBonusTable, MethodName.ListChipPackages, MethodName.ListSubscriptionPackages, MethodName.ListAds,
        MethodName.GetDatabaseConfigValues, MethodName.GetUploadScreenshotParams, MethodName.ListAvailableAchievements, MethodName.GiftAutoShowEnable,
    ];

    /// <summary>What may change while nobody listens, and what a session that is taken up again doesn't tell by itself.</summary>
    private static readonly MethodName[] Changing =
    [
        MethodName.GetBalaneRefillParams, MethodName.GetBalance, MethodName.ListActiveGames, MethodName.ListMyGifts,
        MethodName.GetSubscriptionStatus, MethodName.GetPlayerXP, MethodName.GetDepositBonus, MethodName.ListPersonalDepositBonuses,
        MethodName.GetPlayerProfile, MethodName.ListFriends, MethodName.ListFriendRequests, MethodName.GetNumberOfFriends,
        MethodName.GetNumberOfPlayers,
    ];

    /// <summary>One manager of each jackpot group: it answers for the group.</summary>
    private static readonly string[] JackpotManagers = ["tpoker_holdem_nl_jp", GameManager.VIDEOPOKER_ALLAMERICAN, SlotSkin.All[0].Manager];

    /// <summary>Asks for all that the lobby needs.</summary>
    internal static void ask(API api, string own_id, bool again)
    {
        api.conn.logged_in_before = true;
        var requests = batch(own_id, method => !again || !AskedOnce.Contains(method));
        GameManager.lobby_awaited = again ? [] : [.. requests.Select(methodOf).Where(method => API.methods[method.getTag()].msg_ack != null)];
        send(api, requests);
        if (!again) Global.fetchDeliveryList(api);
    }

    /// <summary>Answers may have been lost: asks how things stand with the account and its games.</summary>
    public static void askAgain(API api)
    {
        GameManager.outdateGames();
        // The connection may have broken just after the login.
        send(api, batch(Player.self.id!, method => Changing.Contains(method) || GameManager.lobby_awaited.Contains(method)));
        if (Global.delivery_lists_awaited > 0) Global.fetchDeliveryList(api);
    }

    private static void send(API api, List<IList<object?>> requests)
    {
        GameManager.active_games_awaited = true;
        api.callMBatch([.. requests.Select(request =>
        {
            var method = methodOf(request);
            if (!GameManager.lobby_awaited.Contains(method)) return request;
            Action<Message> answered = _ => GameManager.lobby_awaited.Remove(method);
            return [.. request, null, answered, answered, AnswerSeconds];
        })]);
    }

    private static MethodName methodOf(IList<object?> request) => (MethodName)request[0]!;

    /// <summary>
    /// Everything that can be asked for, in the order in which the answers lean on each other: the server's time
    /// goes before all dates, the refill's terms before the balance.
    /// </summary>
    private static List<IList<object?>> batch(string own_id, Func<MethodName, bool> wanted)
    {
        var provider = (Global.default_payment_provider ?? PaymentProvider.INAPP_GOOGLE).getTag().ToLowerInvariant();
        List<IList<object?>> all =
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
        return all.FindAll(item => wanted(methodOf(item)));

        static List<object?> request(MethodName method, params object?[] parameters) => [method, parameters];
    }

    /// <summary>The next login stops them.</summary>
    internal static void startPolls(API api)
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
