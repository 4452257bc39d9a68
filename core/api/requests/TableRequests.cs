using static core.api.OwnReplies;
using static core.api.ParamType;
using static core.api.RequestDefinition;

namespace core.api.requests;

/// <summary>What every game answers.</summary>
internal static class TableRequests
{
    public static readonly RequestDefinition[] All =
    [
        new(MethodName.GetJackpot, "GET_JACKPOT", FromCall, "GET_JACKPOT_ACK", "GET_JACKPOT_REJ"),
        new(MethodName.QuitGame, "QUIT_GAME", FromCall, "QUIT_GAME_ACK", "QUIT_GAME_REJ"),
        new(MethodName.Chat, "CHAT", FromCall, "CHAT_ACK", "CHAT_REJ", TString("text", min: 1, max: 100))
        {
            also = ["CHAT_ACK_MUTED", "CHAT_ACK_MUTED_BY_ALL"],
            own = OfSelf,
        },
        new(MethodName.GetParams, "GET_PARAMS", FromCall, "GET_PARAMS_ACK", "GET_PARAMS_REJ"),
    ];
}
