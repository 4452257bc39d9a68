using static core.api.OwnReplies;
using static core.api.ParamType;
using static core.api.RequestDefinition;

namespace core.api.requests;

/// <summary>The lobbies' lists and details that the server keeps up to date.</summary>
internal static class LobbyRequests
{
    public static readonly RequestDefinition[] All =
    [
        new(MethodName.SubscribeTournamentList, "SUBSCRIBE_TOURNAMENT_LIST", "tpoker_holdem_tour", "SUBSCRIBE_TOURNAMENT_LIST_ACK", null,
            TBool("state")),
        new(MethodName.SubscribeGameList, "SUBSCRIBE_GAME_LIST", FromCall, "SUBSCRIBE_GAME_LIST_ACK", null, TBool("state")),
        new(MethodName.SubscribeTournamentInfo, "SUBSCRIBE_OR_GET_COMPLETED_TOURNAMENT_INFO", "tpoker_holdem_tour",
            "SUBSCRIBE_OR_GET_COMPLETED_TOURNAMENT_INFO_ACK", null,
            TString("iname", min: 1, max: 100))
        {
            also = ["SUBSCRIBE_TOURNAMENT_INFO_ACK", "GET_COMPLETED_TOURNAMENT_INFO_ACK"],
            own = Repeats("iname"),
        },
        new(MethodName.UnsubscribeTournamentInfo, "SUBSCRIBE_TOURNAMENT_INFO", "tpoker_holdem_tour", "SUBSCRIBE_TOURNAMENT_INFO_ACK", null,
            TBool("state"),
            TString("iname", min: 1, max: 100)),
        new(MethodName.SubscribeGameInfo, "SUBSCRIBE_GAME_INFO", FromCall, "SUBSCRIBE_GAME_INFO_ACK", null,
            TBool("state"),
            TString("iname", min: 1, max: 100)),
        new(MethodName.ListActiveGames, "LIST_ACTIVE_GAMES", "core", "LIST_ACTIVE_GAMES_ACK", null),
    ];
}
