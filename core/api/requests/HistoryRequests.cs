using static core.api.ParamType;

namespace core.api.requests;

/// <summary>Sessions and rounds played before.</summary>
internal static class HistoryRequests
{
    public static readonly RequestDefinition[] All =
    [
        new(MethodName.ListLoginSessions, "LIST_LOGIN_SESSIONS", "history", "LIST_LOGIN_SESSIONS_ACK", null),
        new(MethodName.ListGameSessions, "LIST_GAME_SESSIONS", "history", "LIST_GAME_SESSIONS_ACK", "LIST_GAME_SESSIONS_REJ",
            TString("login_session_id", min: 32, max: 32)),
        new(MethodName.ListGameRounds, "LIST_GAME_ROUNDS", "history", "LIST_GAME_ROUNDS_ACK", "LIST_GAME_ROUNDS_REJ",
            TString("game_session_id", min: 32, max: 32)),
        new(MethodName.GetGameRound, "GET_GAME_ROUND", "history", "GET_GAME_ROUND_ACK", "GET_GAME_ROUND_REJ",
            TString("game_round_id", min: 32, max: 32)),
    ];
}
