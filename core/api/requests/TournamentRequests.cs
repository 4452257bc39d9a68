using static core.api.OwnReplies;
using static core.api.ParamType;
using static core.api.RequestDefinition;

namespace core.api.requests;

/// <summary>Casino and poker tournaments.</summary>
internal static class TournamentRequests
{
    public static readonly RequestDefinition[] All =
    [
        new(MethodName.ListTournaments, "LIST_TOURNAMENTS", "casino_tour", "LIST_TOURNAMENTS_ACK", null, TString("wild name", min: 1, max: 100))
        {
            own = Repeats("wild_name"),
        },
        new(MethodName.GetTournamentInfo, "GET_TOURNAMENT_INFO", "casino_tour", "GET_TOURNAMENT_INFO_ACK", "GET_TOURNAMENT_INFO_REJ",
            TString("name", min: 1, max: 100),
            TBool("closed")),
        new(MethodName.RegisterCasinoTournamentPlayer, "REGISTER_PLAYER", "casino_tour", "REGISTER_PLAYER_ACK", "REGISTER_PLAYER_REJ",
            TString("name", min: 1, max: 100)),
        new(MethodName.HoldemTournamentRegister, "REGISTER", FromCall, "REGISTER_ACK", "REGISTER_REJ",
            TString("password", optional: true, min: 1, max: 100, secret: true)),
        new(MethodName.HoldemTournamentUnregister, "UNREGISTER", FromCall, "UNREGISTER_ACK", "UNREGISTER_REJ"),
        new(MethodName.HoldemTournamentListRegisteredPlayers, "LIST_REGISTERED_PLAYERS", FromCall, "LIST_REGISTERED_PLAYERS_ACK",
            "LIST_REGISTERED_PLAYERS_REJ"),
    ];
}
